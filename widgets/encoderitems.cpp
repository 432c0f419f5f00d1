#include "widgets/encoderitems.h"

#include "common/names.h"
#include "common/text.h"
#include "widgets/compile.h"
#include "widgets/fields.h"

#include <QStringList>

namespace {

// The values of an item text after its kind digit, taken one after the other.
class ItemValues
{
public:
    explicit ItemValues(const QString &item)
        : values(item.mid(2).section(u';', 0, 0).split(u','))
    {
    }

    QString text() { return values.value(next++); }
    QString toggle() { return read<QString>(form::toggle); }
    quint16 hex() { return read<quint16>(form::hex4); }
    qint32 number() { return read<qint32>(form::signedDecimal); }
    QString dataType() { return read<QString>(form::dataType); }

private:
    template <class Value> Value read(const Form &form)
    {
        Value value{};
        form.read(&value, text());
        return value;
    }

    QStringList values;
    int next = 0;
};

// Click and rotation items begin alike: a variable and its range.
template <class Item> void parseVariable(ItemValues &values, Item &item)
{
    item.writeAddr = values.hex();
    item.dataType = values.dataType();
    item.minValue = values.number();
    item.maxValue = values.number();
}

template <class Item> void compileVariable(const Item &item, int length, ByteWriter &record)
{
    record.u8(item.controlMode | enabledBits({item.reportToHost}) << 7).u8(length);
    record.le16(item.writeAddr).u8(dataTypeToCode(item.dataType));
    record.le32(quint32(item.maxValue)).le32(quint32(item.minValue));
}

void compile(const EncoderClickItem &item, ByteWriter &record)
{
    compileVariable(item, 15, record);
    record.le16(item.adjStep).u8(item.gradation == QLatin1String("+")).u8(enabledBits({item.loop}));
}

void compile(const EncoderRotationItem &item, ByteWriter &record)
{
    compileVariable(item, 18, record);
    record.le16(item.adjStep1).le16(item.adjStep2).le16(item.adjStep3).u8(enabledBits({item.loop}));
}

void compile(const EncoderComboItem &item, ByteWriter &record)
{
    record.u8(item.controlMode |
              enabledBits({item.longPressReport, item.doubleClickReport, item.singleClickReport}) << 5);
    record.u8(21);
    record.u8(enabledBits({item.Click_Function, item.DoubleClick_Function, item.LongPress_Function}));
    record.le16(firstNumberOf(item.singleClickPageGoto));
    record.le16(item.singleClick_Addr).le16(item.singleClick_Addr_value);
    record.u8(item.doubleClickTimeGap).le16(firstNumberOf(item.doubleClickPageGoto));
    record.le16(item.doubleClick_Addr).le16(item.doubleClick_Addr_value);
    record.u8(item.longPressDuration).le16(firstNumberOf(item.longPressPageGoto));
    record.le16(item.longPress_Addr).le16(item.longPress_Addr_value);
}

} // namespace

EncoderKind encoder_ItemKind(const QString &item)
{
    if (item.toUtf8().size() <= 4 || item[0] < u'1' || item[0] > u'4')
        return EncoderKind::Empty;
    return EncoderKind(item[0].unicode() - u'0');
}

EncoderClickItem encoder_ParseClickItem(const QString &text)
{
    ItemValues values(text);
    EncoderClickItem item;
    parseVariable(values, item);
    item.adjStep = quint16(values.number());
    item.gradation = values.text();
    item.loop = values.text();
    item.reportToHost = values.toggle();
    return item;
}

EncoderRotationItem encoder_ParseRotationItem(const QString &text)
{
    ItemValues values(text);
    EncoderRotationItem item;
    parseVariable(values, item);
    item.adjStep1 = quint16(values.number());
    item.adjStep2 = quint16(values.number());
    item.adjStep3 = quint16(values.number());
    item.loop = values.text();
    item.reportToHost = values.toggle();
    return item;
}

EncoderComboItem encoder_ParseComboItem(const QString &text)
{
    ItemValues values(text);
    EncoderComboItem item;
    item.Click_Function = values.toggle();
    item.DoubleClick_Function = values.toggle();
    item.LongPress_Function = values.toggle();
    item.singleClickPageGoto = values.text();
    item.singleClickReport = values.text();
    item.singleClick_Addr = values.hex();
    item.singleClick_Addr_value = values.hex();
    item.doubleClickPageGoto = values.text();
    item.doubleClickTimeGap = quint8(values.number());
    item.doubleClickReport = values.text();
    item.doubleClick_Addr = values.hex();
    item.doubleClick_Addr_value = values.hex();
    item.longPressPageGoto = values.text();
    item.longPressDuration = quint8(values.number());
    item.longPressReport = values.text();
    item.longPress_Addr = values.hex();
    item.longPress_Addr_value = values.hex();
    return item;
}

void encoder_CompileItem(const QString &item, ByteWriter &record)
{
    switch (encoder_ItemKind(item)) {
    case EncoderKind::Click:
        return compile(encoder_ParseClickItem(item), record);
    case EncoderKind::Rotation:
        return compile(encoder_ParseRotationItem(item), record);
    case EncoderKind::Combo:
        return compile(encoder_ParseComboItem(item), record);
    case EncoderKind::Empty:
    case EncoderKind::PageGoto:
        break;
    }
}
