// The rotary encoder with one fixed action each for a click, a double click, a long press and a turn.
#include "common/names.h"
#include "widgets/numbers.h"
#include "widgets/types.h"

namespace {

// Each press has its own page, address and value, while turning has an address, a type, limits and
// three steps. The switches that enable the actions and those that report them are separate, and
// compileRecord packs each set into one byte.
struct IEncoderPara : WidgetPara
{
    bool Click_Function = false, DoubleClick_Function = false;
    bool LongPress_Function = false, Rotation_function = false;
    bool Click_reportToHost = false, DoubleClick_reportToHost = false;
    bool LongPress_reportToHost = false, Rotation_reportToHost = false;

    QString Click_PageGoto, DoubleClick_PageGoto, LongPress_PageGoto;
    quint16 clickwriteAddr = noAddress, clickwriteAddr_value = 0xFFFF;
    quint16 doubleclickwriteAddr = noAddress, doubleclickwriteAddr_value = 0xFFFF;
    quint16 longpresswriteAddr = noAddress, longpresswriteAddr_value = 0xFFFF;
    // The default of 10 means 100 ms. The record has one byte for each delay, so the longest it
    // can hold is 255, or 2550 ms.
    qint32 DoubleClick_delay = 10, LongPress_delay = 10; // in 10 ms

    quint16 RotationwriteAddr = noAddress;
    QString dataType = "short";
    bool cyclicalCounting = false;
    qint32 minValue = 0, maxValue = 100;
    qint16 adjStep1 = 1, adjStep2 = 10, adjStep3 = 100; // slow, medium and fast turning

    QString labelText() const override { return name; }
    // Judged from the limits of the rotation alone; the values written by the presses do not count
    // here.
    int highestDigitWritten() const override { return highestDigit(minValue, maxValue); }
    int bytesAt(const Field &field) const override
    {
        // The variable of the rotation is as wide as its data type. The presses write one 16-bit
        // word each, so their addresses cover 2 bytes.
        return field.is<&IEncoderPara::RotationwriteAddr>() ? byteLengthOfType(dataType) : 2;
    }
    bool reports(const Field &field) const override
    {
        // A press reports through its value field, and only while its own switch is on.
        // Rotation_reportToHost is absent because turning has no fixed value; it still reaches the
        // record.
        return (Click_reportToHost && field.is<&IEncoderPara::clickwriteAddr_value>()) ||
               (DoubleClick_reportToHost && field.is<&IEncoderPara::doubleclickwriteAddr_value>()) ||
               (LongPress_reportToHost && field.is<&IEncoderPara::longpresswriteAddr_value>());
    }
    void compileRecord(RecordWriter &record) const override;
};

using P = IEncoderPara;

// Shared by the three value rows, each of which directly follows the row of its address in the
// table.
const Caption valueCaption("    _赋值", "    _value");

// Writes both switch bytes, then the click, the double click, the long press and the rotation. The
// fields carry no marks of their own, so a changed order or width would shift everything behind
// it.
void IEncoderPara::compileRecord(RecordWriter &record) const
{
    record.stayOnPage();
    record.display(19);
    // This list and the next name the actions in the same order, so an action has the same place
    // in both bytes. A new order must be made in both.
    record.u8(enabledBits({Click_Function, DoubleClick_Function, LongPress_Function, Rotation_function}));
    record.u8(enabledBits(
        {Click_reportToHost, DoubleClick_reportToHost, LongPress_reportToHost, Rotation_reportToHost}));
    // The click block starts with its page; the blocks of the double click and the long press have
    // the delay in front of it.
    record.page(Click_PageGoto);
    record.le16(clickwriteAddr).le16(clickwriteAddr_value);
    // Held as qint32 but written as one byte, which fits the byte form that the field has in the
    // table. The long press below is treated alike.
    record.u8(DoubleClick_delay);
    record.page(DoubleClick_PageGoto);
    record.le16(doubleclickwriteAddr).le16(doubleclickwriteAddr_value);
    record.u8(LongPress_delay);
    record.page(LongPress_PageGoto);
    record.le16(longpresswriteAddr).le16(longpresswriteAddr_value);
    // The type code tells how wide the number at this address is, so it has to agree with bytesAt,
    // which takes its width from the same dataType.
    record.le16(RotationwriteAddr).u8(dataTypeToCode(dataType));
    // The maximum comes before the minimum, the other way round than in the table. The cast keeps
    // the bits of a negative limit: -100 becomes 0xFFFFFF9C and is stored as 9C FF FF FF.
    record.le32(quint32(maxValue)).le32(quint32(minValue));
    // From the slow to the fast step; swapping them would make slow turning jump and fast turning
    // creep.
    record.le16(adjStep1).le16(adjStep2).le16(adjStep3);
    record.u8(cyclicalCounting);
}

} // namespace

const WidgetType &iEncoderType()
{
    // Page and value of a press are tied by onlyWith to the switch that enables it, while its
    // address, delay and report rows are not. A further press needs its fields here, its flag in
    // both lists of compileRecord, and its value in reports.
    static const WidgetTypeOf<P> type(
        {.word = "I-encoder",
         .capacity = 8,
         .refusal = "Error Encoder index:",
         .full = "New I-Encoder id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"I-encoder", "  Ready to make a new I-Encoder", "Encoder I"}},
         .group = WidgetGroup::Input},
        {fields::rectangle(),
         fields::name(),
         {"Click_Function", at<&P::Click_Function>, form::toggle, Caption("单击功能", "click"),
          edit::enableDisable},
         {"DoubleClick_Function", at<&P::DoubleClick_Function>, form::toggle,
          Caption("双击功能", "double click"), edit::enableDisable},
         {"LongPress_Function", at<&P::LongPress_Function>, form::toggle, Caption("长按功能", "long press"),
          edit::enableDisable},
         {"Rotation_function", at<&P::Rotation_function>, form::toggle, Caption("旋转功能", "Rotation"),
          edit::enableDisable},
         Field("Click_PageGoto", at<&P::Click_PageGoto>, form::text, "单击跳转页面", edit::page)
             .onlyWith(at<&P::Click_Function>),
         {"clickwriteAddr", at<&P::clickwriteAddr>, form::address, Caption("单击变量地址", "writeAddr")},
         Field("clickwriteAddr_value", at<&P::clickwriteAddr_value>, form::word, valueCaption)
             .onlyWith(at<&P::Click_Function>),
         {"Click_reportToHost", at<&P::Click_reportToHost>, form::toggle, "单击串口返回使能",
          edit::enableDisable},
         {"DoubleClick_delay", at<&P::DoubleClick_delay>, form::byte,
          Caption("双击间隔有效时间(10ms)", "DoubleClick_delay(10ms)")},
         Field("DoubleClick_PageGoto", at<&P::DoubleClick_PageGoto>, form::text, "双击跳转页面", edit::page)
             .onlyWith(at<&P::DoubleClick_Function>),
         {"doubleclickwriteAddr", at<&P::doubleclickwriteAddr>, form::address,
          Caption("双击变量地址", "writeAddr")},
         Field("doubleclickwriteAddr_value", at<&P::doubleclickwriteAddr_value>, form::word, valueCaption)
             .onlyWith(at<&P::DoubleClick_Function>),
         {"DoubleClick_reportToHost", at<&P::DoubleClick_reportToHost>, form::toggle, "双击串口返回使能",
          edit::enableDisable},
         {"LongPress_delay", at<&P::LongPress_delay>, form::byte,
          Caption("长按最短时间(10ms)", "LongPress_delay(10ms)")},
         Field("LongPress_PageGoto", at<&P::LongPress_PageGoto>, form::text, "长按跳转页面", edit::page)
             .onlyWith(at<&P::LongPress_Function>),
         {"longpresswriteAddr", at<&P::longpresswriteAddr>, form::address,
          Caption("长按变量地址", "writeAddr")},
         Field("longpresswriteAddr_value", at<&P::longpresswriteAddr_value>, form::word, valueCaption)
             .onlyWith(at<&P::LongPress_Function>),
         {"LongPress_reportToHost", at<&P::LongPress_reportToHost>, form::toggle, "长按串口返回使能",
          edit::enableDisable},
         {"RotationwriteAddr", at<&P::RotationwriteAddr>, form::variable,
          Caption("旋转变量地址", "writeAddr")},
         {"dataType", at<&P::dataType>, form::dataType, "数据类型", edit::dataTypeShort},
         {"minValue", at<&P::minValue>, form::signedDecimal, "最小值"},
         {"maxValue", at<&P::maxValue>, form::signedDecimal, "最大值"},
         {"adjStep1", at<&P::adjStep1>, form::decimal, Caption("步进一", "adjStep")},
         {"adjStep2", at<&P::adjStep2>, form::decimal, Caption("步进二", "adjStep")},
         {"adjStep3", at<&P::adjStep3>, form::decimal, Caption("步进三", "adjStep")},
         {"cyclicalCounting", at<&P::cyclicalCounting>, form::toggle, Caption("循环使能", "loop"),
          edit::enableDisable},
         {"Rotation_reportToHost", at<&P::Rotation_reportToHost>, form::toggle, "旋转串口返回使能",
          edit::enableDisable},
         fields::lock()});
    return type;
}
