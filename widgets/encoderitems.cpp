/*
 * Converts the items of an encoder's list between their text, their editable fields and their
 * bytes in the record. The first character of a text selects the kind, encoder_NewItem creates the
 * matching object with its defaults, and read() fills it from the text. Click and rotation items
 * share their first and last fields and the start of their record, and add their own steps in
 * between. A combo item has its own table and layout. In all three layouts the second byte is the
 * count of bytes that follow it.
 */
#include "widgets/encoderitems.h"

#include "common/names.h"
#include "common/text.h"
#include "widgets/compile.h"
#include "widgets/numbers.h"

namespace {

// These pointers refer to members of the common base, so one list serves both click and rotation
// items. controlMode stands first, matching encoder_ItemKind, which takes the kind from the first
// character of an item's text.
std::vector<Field> variableFields()
{
    using P = EncoderVariableItem;
    return {{"controlMode", at<&P::controlMode>, form::decimal, "功能名称", edit::fixed},
            {"writeAddr", at<&P::writeAddr>, form::address, "变量地址"},
            {"dataType", at<&P::dataType>, form::dataType, "数据类型", edit::dataTypeShort},
            {"minValue", at<&P::minValue>, form::signedDecimal, "最小值"},
            {"maxValue", at<&P::maxValue>, form::signedDecimal, "最大值"}};
}

// Kept apart from variableFields because the steps of the derived items go between the two lists.
std::vector<Field> endFields()
{
    using P = EncoderVariableItem;
    return {{"loop", at<&P::loop>, form::toggle, "循环使能", edit::enableDisable},
            Field("reportToHost", at<&P::reportToHost>, form::toggle, "串口返回使能", edit::enableDisable)
                .below("controlMode")};
}

// `length` counts the bytes after the length byte itself. This function writes 11 of them: 2 for
// the address, 1 for the type and 4 for each limit. A caller that appends more has to raise its
// number to match.
void compileVariable(const EncoderVariableItem &item, int length, ByteWriter &record)
{
    // The report flag shares a byte with the kind: a click item, kind 1, that reports gives 0x81.
    record.u8(item.controlMode | enabledBits({item.reportToHost}) << 7).u8(length);
    record.le16(item.writeAddr).u8(dataTypeToCode(item.dataType));
    // The maximum goes before the minimum, the reverse of the field order. The casts keep the bit
    // pattern of negative limits, so -1 is passed as 0xFFFFFFFF.
    record.le32(quint32(item.maxValue)).le32(quint32(item.minValue));
}

} // namespace

EncoderKind encoder_ItemKind(const QString &item)
{
    // The size test comes first, so item[0] is not reached for an empty text. "NULL" has exactly
    // four bytes and ends here too.
    if (item.toUtf8().size() <= 4 || item[0] < u'1' || item[0] > u'4')
        return EncoderKind::Empty;
    return EncoderKind(item[0].unicode() - u'0');
}

EncoderItemPtr encoder_NewItem(EncoderKind kind)
{
    switch (kind) {
    case EncoderKind::Click:
        return std::make_unique<EncoderClickItem>();
    case EncoderKind::Rotation:
        return std::make_unique<EncoderRotationItem>();
    case EncoderKind::Combo:
        return std::make_unique<EncoderComboItem>();
    // Covers PageGoto as well as Empty: a text starting with 4 has a kind but gets no object, so
    // callers must test for null.
    default:
        return nullptr;
    }
}

// complete() is not called here, so a range read from a text is taken as it stands.
EncoderItemPtr encoder_ParseItem(const QString &text)
{
    EncoderItemPtr item = encoder_NewItem(encoder_ItemKind(text));
    if (item)
        item->read(text);
    return item;
}

void EncoderRotationItem::complete()
{
    const bool isWide = byteLengthOfType(dataType) > 2;
    const int most = isWide ? std::numeric_limits<qint32>::max() : std::numeric_limits<qint16>::max();
    // The minimum stops one below the top, which leaves room for a larger maximum and keeps
    // minValue + 1 from overflowing. For a short, a range of 40000 to 100 becomes 32766 to 32767.
    // The minimum has to be settled first, as it is the lower bound for the maximum.
    minValue = qBound(-most - 1, minValue, most - 1);
    maxValue = qBound(minValue + 1, maxValue, most);
}

// The field can be ignored, because writeAddr is the one address in these items and its size
// follows from the chosen data type.
int EncoderVariableItem::bytesAt(const Field &) const
{
    return byteLengthOfType(dataType);
}

const Fields &EncoderClickItem::fields() const
{
    using P = EncoderClickItem;
    static const Fields fields{variableFields(),
                               {"adjStep", at<&P::adjStep>, form::signedDecimal, "步进"},
                               {"gradation", at<&P::gradation>, form::text, "变量变化模式", edit::plusMinus},
                               endFields()};
    return fields;
}

void EncoderClickItem::compile(ByteWriter &record) const
{
    // The 11 bytes of the common part, 2 for the step and 1 each for direction and loop make 15.
    compileVariable(*this, 15, record);
    record.le16(adjStep).u8(gradation == QLatin1String("+")).u8(enabledBits({loop}));
}

const Fields &EncoderRotationItem::fields() const
{
    using P = EncoderRotationItem;
    static const Fields fields{variableFields(),
                               {"adjStep1", at<&P::adjStep1>, form::signedDecimal, "步进一"},
                               {"adjStep2", at<&P::adjStep2>, form::signedDecimal, "步进二"},
                               {"adjStep3", at<&P::adjStep3>, form::signedDecimal, "步进三"},
                               endFields()};
    return fields;
}

void EncoderRotationItem::compile(ByteWriter &record) const
{
    // The 11 common bytes, three steps of 2 bytes and the loop byte make 18.
    compileVariable(*this, 18, record);
    record.le16(adjStep1).le16(adjStep2).le16(adjStep3).u8(enabledBits({loop}));
}

const Fields &EncoderComboItem::fields() const
{
    using P = EncoderComboItem;
    const Caption value("    _赋值", "    _value");
    // onlyWith ties the page and value rows to the toggle of their function. The report, address
    // and time rows are not tied to it.
    static const Fields fields{
        {"controlMode", at<&P::controlMode>, form::decimal, "功能名称", edit::fixed},
        {"Click_Function", at<&P::Click_Function>, form::toggle, Caption("单击功能", "click"),
         edit::enableDisable},
        {"DoubleClick_Function", at<&P::DoubleClick_Function>, form::toggle,
         Caption("双击功能", "double click"), edit::enableDisable},
        {"LongPress_Function", at<&P::LongPress_Function>, form::toggle, Caption("长按功能", "long press"),
         edit::enableDisable},
        Field("singleClickPageGoto", at<&P::singleClickPageGoto>, form::text, "单击跳转页面", edit::page)
            .onlyWith(at<&P::Click_Function>),
        {"singleClickReport", at<&P::singleClickReport>, form::toggle, "单击串口返回使能",
         edit::enableDisable},
        {"singleClick_Addr", at<&P::singleClick_Addr>, form::address, "操作变量地址"},
        Field("singleClick_Addr_value", at<&P::singleClick_Addr_value>, form::word, value)
            .onlyWith(at<&P::Click_Function>),
        Field("doubleClickPageGoto", at<&P::doubleClickPageGoto>, form::text, "双击跳转页面", edit::page)
            .onlyWith(at<&P::DoubleClick_Function>),
        {"doubleClickTimeGap", at<&P::doubleClickTimeGap>, form::upTo<0xFF>,
         Caption("双击触发的有效时间(50ms)", "doubleClickTimeGap(50ms)")},
        {"doubleClickReport", at<&P::doubleClickReport>, form::toggle, "双击串口返回使能",
         edit::enableDisable},
        {"doubleClick_Addr", at<&P::doubleClick_Addr>, form::address, "操作变量地址"},
        Field("doubleClick_Addr_value", at<&P::doubleClick_Addr_value>, form::word, value)
            .onlyWith(at<&P::DoubleClick_Function>),
        Field("longPressPageGoto", at<&P::longPressPageGoto>, form::text, "长按跳转页面", edit::page)
            .onlyWith(at<&P::LongPress_Function>),
        {"longPressDuration", at<&P::longPressDuration>, form::upTo<0xFF>,
         Caption("长按触发的有效时间(50ms)", "longPressDuration(50ms)")},
        {"longPressReport", at<&P::longPressReport>, form::toggle, "长按串口返回使能", edit::enableDisable},
        {"longPress_Addr", at<&P::longPress_Addr>, form::address, "操作变量地址"},
        Field("longPress_Addr_value", at<&P::longPress_Addr_value>, form::word, value)
            .onlyWith(at<&P::LongPress_Function>)};
    return fields;
}

// Writes the values of all three functions even when they are switched off, so the length stays
// fixed. Each function takes 7 bytes, 6 for page, address and value and 1 for a flag or time byte,
// which makes 21.
void EncoderComboItem::compile(ByteWriter &record) const
{
    // The report flags are listed from long press to single click, the opposite order to the
    // function flags two lines below. They are shifted by 5 to lie above the kind.
    record.u8(controlMode | enabledBits({longPressReport, doubleClickReport, singleClickReport}) << 5);
    record.u8(21);
    record.u8(enabledBits({Click_Function, DoubleClick_Function, LongPress_Function}));
    record.le16(firstNumberOf(singleClickPageGoto));
    record.le16(singleClick_Addr).le16(singleClick_Addr_value);
    record.u8(doubleClickTimeGap).le16(firstNumberOf(doubleClickPageGoto));
    record.le16(doubleClick_Addr).le16(doubleClick_Addr_value);
    record.u8(longPressDuration).le16(firstNumberOf(longPressPageGoto));
    record.le16(longPress_Addr).le16(longPress_Addr_value);
}
