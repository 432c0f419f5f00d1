/*
 * Rewrites the items of an old encoder widget as new ones. convertEncoder() splits each item at
 * its commas, and convertItem() picks the builder by the number of values. Old items list their
 * variable writes in place; these go into the caller's batches, and the new item keeps only the
 * one write that addBatch() returns. The first value of an item is never read.
 */
#include "converter/encoder.h"

#include "common/text.h"
#include "converter/writes.h"
#include "widgets/encoderitems.h"
#include "widgets/types.h"

namespace {

// What a click, a double click or a long press does.
struct Action
{
    QString pageGoto;
    QString time; // of the gap between the clicks, or of the press, in 50 ms
    QString report = "Disable";
    VariableWrite write = {};

    // A report alone does not count: an action needs a page to go to or an address to write.
    bool isUsed() const { return !pageGoto.isEmpty() || write.address != VariableWrite::noAddress; }
};

// The old items hold 16 bits.
QString number(const QString &text)
{
    qint32 value = 0;
    form::signedDecimal.read(&value, text);
    // Larger numbers wrap around, so "65535" becomes "-1".
    return QString::number(qint16(value));
}

// Keys and values are matched by position, so there must be at least as many values as keys.
void setValues(EncoderItem &item, const QStringList &keys, const QStringList &values)
{
    for (int i = 0; i < keys.size(); ++i)
        item.setValue(qPrintable(keys[i]), values[i]);
}

EncoderItemPtr clickItem(const QStringList &old)
{
    auto item = std::make_unique<EncoderClickItem>();
    setValues(*item, {"writeAddr", "minValue", "maxValue", "adjStep", "gradation", "loop", "reportToHost"},
              {old[1], number(old[2]), number(old[3]), number(old[4]), old[5], old[6], old[7]});
    return item;
}

EncoderItemPtr rotationItem(const QStringList &old)
{
    auto item = std::make_unique<EncoderRotationItem>();
    setValues(*item, {"writeAddr", "minValue", "maxValue", "adjStep1", "reportToHost"},
              {old[1], number(old[2]), number(old[3]), number(old[4]), old[5]});
    return item;
}

// Actions that are left out stay at their defaults and count as unused.
EncoderItemPtr comboItem(const Action &click, const Action &doubleClick = {}, const Action &longPress = {})
{
    auto item = std::make_unique<EncoderComboItem>();
    item->Click_Function = click.isUsed();
    item->DoubleClick_Function = doubleClick.isUsed();
    item->LongPress_Function = longPress.isUsed();
    const std::pair<const char *, const Action *> actions[]{
        {"singleClick", &click}, {"doubleClick", &doubleClick}, {"longPress", &longPress}};
    // Unused actions are written as well; the three flags above tell which of them count.
    for (const auto &[name, action] : actions) {
        const QString key = name;
        const QString address = intToHexText(int(action->write.address), 4);
        setValues(*item, {key + "PageGoto", key + "Report", key + "_Addr", key + "_Addr_value"},
                  {action->pageGoto, action->report, address, intToHexText(int(action->write.value), 4)});
    }
    // A time that was never given is null, and the item then keeps its own.
    if (!doubleClick.time.isNull())
        item->setValue("doubleClickTimeGap", doubleClick.time);
    if (!longPress.time.isNull())
        item->setValue("longPressDuration", longPress.time);
    return item;
}

EncoderItemPtr pageGotoItem(const QStringList &old, VariableBatches &batches)
{
    // The report stands last here, at 18, whereas in a combo item it comes before the writes.
    return comboItem({old[1], {}, old[18], addBatch(batches, readWrites(old.mid(2), form::hex4))});
}

Action readAction(const QString &pageGoto, const QString &time, const QStringList &reportAndWrites,
                  VariableBatches &batches)
{
    const auto writes = readWrites(reportAndWrites.mid(1), form::hex4);
    // Without writes no batch is added.
    return {pageGoto, time, reportAndWrites[0],
            writes.isEmpty() ? VariableWrite() : addBatch(batches, writes)};
}

EncoderItemPtr comboItem(const QStringList &old, VariableBatches &batches)
{
    // Each action has 16 values of writes behind its report: 3 to 18, 22 to 37 and 41 to 56. The
    // lists passed on run to the end of the item, beyond the action's own part.
    const Action click = readAction(old[1], {}, old.mid(2), batches);
    const Action doubleClick = readAction(old[19], old[20], old.mid(21), batches);
    const Action longPress = readAction(old[38], old[39], old.mid(40), batches);
    return comboItem(click, doubleClick, longPress);
}

// The number of values tells an item's kind. Null for an unknown one.
EncoderItemPtr convertItem(const QStringList &old, VariableBatches &batches)
{
    switch (old.size()) {
    case 6:
        return rotationItem(old);
    case 8:
        return clickItem(old);
    case 19:
        return pageGotoItem(old, batches);
    case 57:
        return comboItem(old, batches);
    default:
        return nullptr;
    }
}

} // namespace

ConvertedEncoder convertEncoder(const QString &line, VariableBatches &batches)
{
    // The line must be of a known type, as the result of typeOf() is used at once.
    const WidgetPtr encoder = typeOf(line)->fromCfg(line);
    const QString none = "NULL";
    QStringList lost;
    for (const Field &field : encoder->fields()) {
        if (field.editor.kind != Editor::Items)
            continue;
        // A reference into the widget: what is assigned to it is what toCfg() writes out.
        QString &item = *std::get<QString *>(field.at(*encoder));
        if (item == none)
            continue;
        const EncoderItemPtr converted = convertItem(item.split(u','), batches);
        // An item of unknown kind is emptied, and its key is reported as lost.
        if (!converted)
            lost += field.key;
        item = converted ? converted->text() : none;
    }
    return {encoder->toCfg(), lost};
}
