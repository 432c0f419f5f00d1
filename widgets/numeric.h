// What the displays of a variable as a decimal number share, whatever draws the digits.
#pragma once

#include "widgets/numbers.h"
#include "widgets/widgetpara.h"

struct NumericPara : WidgetPara
{
    quint16 writeAddr = 0;
    quint16 byteLength = 2;
    quint16 disappear_Addr = noAddress, disappear_Value = 0xFFFF; // the variable that can hide the number
    quint8 integerDigit = 4, decimalDigit = 0;
    QString dataType = "short", defaultNumber;
    bool leadingZero = false;

    void start(const Creation &creation) override;
    void takeAddresses(FreeAddresses &free) override;

    int bytesAt(const Field &field) const override
    {
        return field.is<&NumericPara::writeAddr>() ? byteLengthOfType(dataType) : 2;
    }

    std::optional<NumberLayout> numberLayout() const override
    {
        return NumberLayout{writeAddr, dataType, integerDigit, decimalDigit};
    }
    void tellFaults(WidgetFaults &faults) const override;

    // The point that the module aligns the number to; `side` is 0 for left, 1 for middle, 2 for right.
    Point16 anchor(int side) const { return {quint16(X + W * side / 2), quint16(Y)}; }
};

namespace fields {

std::vector<Field> hideControl();

} // namespace fields

// The first values of the number and of the variable that can hide it.
void storeNumeric(RecordWriter &record, const NumericPara &para, const NumberMessages &messages = {});
