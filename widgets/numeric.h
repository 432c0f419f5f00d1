// What the displays of a variable as a decimal number share, whatever draws the digits.
#pragma once

#include "widgets/numbers.h"
#include "widgets/widgetpara.h"

struct NumericPara : WidgetPara
{
    quint16 parameterAddr = noAddress;
    quint16 writeAddr = 0;
    quint16 byteLength = 2;
    quint16 disappear_Addr = noAddress, disappear_Value = 0xFFFF; // the variable that can hide the number
    quint8 integerDigit = 4, decimalDigit = 0;
    QString dataType = "short", defaultNumber, leadingZero = "Disable";

    void start(const Creation &creation) override;
    void takeAddresses(int &next) override;

    bool hasLeadingZeros() const { return leadingZero == QLatin1String("Enable"); }
    // The point that the module aligns the number to; `side` is 0 for left, 1 for middle, 2 for right.
    Point16 anchor(int side) const { return {quint16(X + W * side / 2), quint16(Y)}; }
};

namespace fields {

std::vector<Field> hideControl(int firstRow);

} // namespace fields

// The first values of the number and of the variable that can hide it.
void storeNumeric(RecordWriter &record, const NumericPara &para, const NumberMessages &messages = {});
