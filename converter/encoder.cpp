#include "converter/encoder.h"

#include "converter/writes.h"
#include "widgets/types.h"

namespace {

// What a click, a double click or a long press does.
struct Action
{
    QString pageGoto;
    QString time; // of the gap between the clicks, or of the press, in 50 ms
    QString report = "Disable";
    VariableWrite write = {};

    bool isUsed() const { return !pageGoto.isEmpty() || write.address != VariableWrite::noAddress; }
};

const QString doubleClickGap = "2", longPressDuration = "20";

template <class Value> QString respelled(const QString &text, const Form &form)
{
    Value value{};
    form.read(&value, text);
    return form.write(&value);
}

QString hex(const QString &text)
{
    return respelled<quint16>(text, form::hex4);
}

QString number(const QString &text)
{
    return respelled<qint16>(text, form::signedDecimal);
}

QString toggle(const QString &text)
{
    return respelled<QString>(text, form::toggle);
}

QString toggle(bool isOn)
{
    return isOn ? "Enable" : "Disable";
}

QString hex(quint32 value)
{
    quint16 word = quint16(value);
    return form::hex4.write(&word);
}

QStringList clickItem(const QStringList &old)
{
    return {"1",    hex(old[1]), "short",       number(old[2]), number(old[3]), number(old[4]),
            old[5], old[6],      toggle(old[7])};
}

QStringList rotationItem(const QStringList &old)
{
    return {"2",  hex(old[1]), "short",  number(old[2]), number(old[3]), number(old[4]),
            "10", "100",       "Enable", toggle(old[5])};
}

QStringList comboItem(const Action &click, const Action &doubleClick, const Action &longPress)
{
    QStringList item{"3", toggle(click.isUsed()), toggle(doubleClick.isUsed()), toggle(longPress.isUsed())};
    for (const Action *action : {&click, &doubleClick, &longPress}) {
        item += action->pageGoto;
        if (action != &click)
            item += action->time;
        item += {action->report, hex(action->write.address), hex(action->write.value)};
    }
    return item;
}

QStringList pageGotoItem(const QStringList &old, VariableBatches &batches)
{
    const Action click{old[1], {}, toggle(old[18]), addBatch(batches, readWrites(old.mid(2), form::hex4))};
    return comboItem(click, {{}, doubleClickGap}, {{}, longPressDuration});
}

Action readAction(const QString &pageGoto, const QString &time, const QStringList &reportAndWrites,
                  VariableBatches &batches)
{
    const auto writes = readWrites(reportAndWrites.mid(1), form::hex4);
    return {pageGoto, respelled<quint8>(time, form::decimal), reportAndWrites[0],
            writes.isEmpty() ? VariableWrite() : addBatch(batches, writes)};
}

QStringList comboItem(const QStringList &old, VariableBatches &batches)
{
    const Action click = readAction(old[1], {}, old.mid(2), batches);
    const Action doubleClick = readAction(old[19], old[20], old.mid(21), batches);
    const Action longPress = readAction(old[38], old[39], old.mid(40), batches);
    return comboItem(click, doubleClick, longPress);
}

// The number of values tells an item's kind. Nothing for an unknown one.
QStringList convertItem(const QStringList &old, VariableBatches &batches)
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
        return {};
    }
}

} // namespace

ConvertedEncoder convertEncoder(const QString &line, VariableBatches &batches)
{
    const WidgetType &type = *typeOf(line);
    const QString whole = type.toCfg(*type.fromCfg(line));
    constexpr int valuesBefore = 6;
    const QString head = whole.section(u',', 0, valuesBefore - 1);
    QStringList items = whole.section(u',', valuesBefore).split(u';'); // and the lock

    ConvertedEncoder encoder;
    const QString none = "NULL";
    for (int i = 0; i < items.size() - 2; ++i) {
        if (items[i] == none)
            continue;
        const QStringList item = convertItem(items[i].split(u','), batches);
        if (item.isEmpty())
            encoder.lost += QStringLiteral("item%1").arg(i);
        items[i] = item.isEmpty() ? none : item.join(u',');
    }
    encoder.line = head + u',' + items.join(u';');
    return encoder;
}
