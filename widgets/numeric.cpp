#include "widgets/numeric.h"

#include "widgets/numberentry.h"

void NumericPara::start(const Creation &creation)
{
    writeAddr = creation.addresses.take(4); // room for the largest type
}

void NumericPara::takeAddresses(FreeAddresses &free)
{
    writeAddr = free.take(wordsOfType(dataType));
}

void NumericPara::tellFaults(WidgetFaults &faults) const
{
    if (!tellNumberFault(faults, defaultNumber, decimalDigit, dataType))
        tellLostDigits(faults, {writeAddr, dataType, integerDigit, decimalDigit}, dataType);
    if (faults.variables.firstValueAt(disappear_Addr) == 0xFFFF) // as nobody has chosen it
        faults.add(faults.tr("it begins hidden: the value at its hide address is not 0"));
}

namespace fields {

std::vector<Field> hideControl()
{
    using P = NumericPara;
    return {{"disappear_Addr", at<&P::disappear_Addr>, form::lateAddress, Caption("控制显示地址", "addr")},
            {"disappear_Value", at<&P::disappear_Value>, form::hex4, Caption("    _赋值", "    _value")}};
}

} // namespace fields

void storeNumeric(RecordWriter &record, const NumericPara &para, const NumberMessages &messages)
{
    storeNumber(record, para.writeAddr, para.dataType, scaledNumber(para.defaultNumber, para.decimalDigit),
                messages);
    if (para.disappear_Addr != WidgetPara::noAddress &&
        !record.build.varImage.storeWord(para.disappear_Addr, para.disappear_Value))
        record.error(": write address is more than Max value");
}
