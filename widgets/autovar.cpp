// A variable that the module counts up or down by itself.
#include "common/names.h"
#include "widgets/numbers.h"
#include "widgets/types.h"

#include <QtEndian>

namespace {

// minValue and maxValue are kept as text and turned into 64-bit numbers where they are needed;
// text that is no number counts as 0 there.
struct AutoVarPara : WidgetPara
{
    quint16 presetAddr = 0, presetAddr_value = 0; // the control variable, which holds one of the codes
    quint16 loopCode = 0, onceCode = 1, stopCode = 2;
    quint16 stepValue = 1, interval = 1; // the interval in 10 ms
    quint16 targetAddr = noAddress;
    quint16 writeAddr = noAddress, writeAddr_value = 0xFFFF; // written when a single run ends
    QString dataType = "short", minValue = "0", maxValue = "100", gradation = "+";
    bool reportToHost = false;

    // Only the control variable gets an address here; targetAddr stays at noAddress until one is
    // chosen, and tellFaults reports that.
    void start(const Creation &creation) override { presetAddr = creation.addresses.take(); }
    void repair() override;
    // The counted variable is as long as its dataType says, while the other fields answer with one
    // word.
    int bytesAt(const Field &field) const override
    {
        return field.is<&AutoVarPara::targetAddr>() ? byteLengthOfType(dataType) : 2;
    }
    int highestDigitWritten() const override
    {
        // Without a maxValue there is no range to examine, so 9 is assumed.
        return maxValue.isEmpty() ? 9 : highestDigit(minValue.toLongLong(), maxValue.toLongLong());
    }
    void tellFaults(WidgetFaults &faults) const override
    {
        if (targetAddr == noAddress)
            faults.add(faults.tr("it changes nothing: no targetAddr is chosen"));
    }
    void compileRecord(RecordWriter &record) const override;
};

using P = AutoVarPara;

// Drops the decimal point before reading, so "12.5" becomes 125.
void readBound(const ValueRef &to, const QString &text)
{
    form::numberText.read(to, QString(text).remove(u'.'));
}

// 0 in lines that lack it.
const Form lateParameters{form::hex4.read, form::parameters.write, nullptr, form::parameters.apply};

// Only the reading is special: the bound is written as the text it is, and a cell is applied like
// other decimals.
const Form bound{readBound, form::text.write, nullptr, form::decimal.apply};

// toLongLong gives 0 for empty text. qToBigEndian orders the bytes in memory, so 258 becomes six
// zero bytes, then 1 and 2.
QByteArray highFirst(const QString &number)
{
    const qint64 value = qToBigEndian(number.toLongLong());
    return QByteArray(reinterpret_cast<const char *>(&value), sizeof value);
}

// Codes that are alike are moved apart, each one once.
void AutoVarPara::repair()
{
    if (onceCode == loopCode)
        ++onceCode;
    if (stopCode == loopCode)
        stopCode += 2;
    // Must follow the step of 2, which can land on onceCode: with loopCode 5, onceCode 7 and
    // stopCode 5, stopCode goes to 7 and then to 8.
    if (stopCode == onceCode)
        ++stopCode;
    interval = qMax<quint16>(interval, 1);
    const qint64 lowest = minValue.toLongLong();
    qint64 highest = maxValue.toLongLong();
    if (highest < lowest) {
        // minValue is left alone, only the upper limit is written back. An empty maxValue counts
        // as 0, so it is replaced when minValue is positive.
        orderLimits(lowest, highest);
        maxValue = QString::number(highest);
    }
}

// The order and widths of these calls are the layout of the record. Each limit takes 8 bytes
// whatever the dataType, so the fields behind them don't move when it changes.
void AutoVarPara::compileRecord(RecordWriter &record) const
{
    record.display(17);
    record.le16(targetAddr).u8(dataTypeToCode(dataType));
    record.le16(presetAddr).le16(loopCode).le16(onceCode).le16(stopCode);
    record.bytes(highFirst(minValue)).bytes(highFirst(maxValue));
    record.le16(stepValue).le16(interval).le16(writeAddr).le16(writeAddr_value);
    // Whatever isn't "-" is stored as 1, like "+".
    record.u8(gradation == QLatin1String("-") ? 0 : 1);
    record.u8(reportToHost);

    // The start value goes into the image of the variables, not into the record. By default it is
    // 0, the same as loopCode.
    record.build.varImage.storeWord(presetAddr, presetAddr_value);
    record.parameterBlock(": autoVar parameterAddr + datas are more than Max value");
}

} // namespace

// The type is built at the first call, and later calls return the same object.
const WidgetType &autoVarType()
{
    static const WidgetTypeOf<P> type(
        {.word = "autoVar",
         .capacity = 64,
         .refusal = "Error AutoVar index:",
         .full = "New autoVar id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"autoVar", "  Ready to make a new autoVar", "Automatic variable"}}},
        {{"parameterAddr", at<&P::parameterAddr>, lateParameters, "参数地址"},
         fields::rectangle(),
         {"presetAddr", at<&P::presetAddr>, form::lateAddress, "变量地址"},
         {"presetAddr_value", at<&P::presetAddr_value>, form::decimal,
          Caption("    _初始化值", "    _value")},
         {"loopCode", at<&P::loopCode>, form::decimal, "循环控制值"},
         {"onceCode", at<&P::onceCode>, form::decimal, "单次执行值"},
         {"stopCode", at<&P::stopCode>, form::decimal, "停止控制值"},
         {"stepValue", at<&P::stepValue>, form::decimal, "步进"},
         {"interval", at<&P::interval>, form::decimal, Caption("步进间隔(10ms)", "interval(10ms)")},
         {"targetAddr", at<&P::targetAddr>, form::lateAddress, "目标变量地址"},
         {"dataType", at<&P::dataType>, form::text, Caption("    _数据类型", "    dataType"),
          edit::dataTypeLong},
         {"minValue", at<&P::minValue>, bound, "最小值"},
         {"maxValue", at<&P::maxValue>, bound, "最大值"},
         {"gradation", at<&P::gradation>, form::text, "自动变化模式", edit::plusMinus},
         {"reportToHost", at<&P::reportToHost>, form::toggle, "串口反馈使能", edit::enableDisable},
         {"writeAddr", at<&P::writeAddr>, form::address, "操作变量地址"},
         {"writeAddr_value", at<&P::writeAddr_value>, form::word, Caption("    _赋值", "    _value")},
         fields::name(),
         fields::lock()});
    return type;
}
