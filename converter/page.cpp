/*
 * Turns the records of an old page into lines of a new one and collects the names of what could
 * not be taken over. convertPage() sorts the records: the page's own line and types without keys
 * are copied, encoders go to convertEncoder(), and other known types are rebuilt by
 * convertWidget() with the help of a WidgetFiller. They share one list of batches, so the batches
 * are numbered through the whole page.
 */
#include "converter/page.h"

#include "common/text.h"
#include "converter/encoder.h"
#include "converter/oldtypes.h"
#include "converter/writes.h"
#include "project/pagefile.h"
#include "widgets/types.h"

namespace {

// Empty fields stay in the list, since the place of a value is all that tells its key.
QStringList valuesOf(const QString &line)
{
    QString values = line.mid(lineKeyOf(line).size());
    if (values.endsWith(u';'))
        values.chop(1);
    return values.split(u',');
}

QString respelled(const OldType &old, const QByteArray &key, const QString &text)
{
    for (const Respelling &respelling : old.respelled)
        if (key == respelling.key)
            return respelling.convert(text);
    return text;
}

// Sets values of a new widget by what old lines call them.
class WidgetFiller
{
public:
    WidgetFiller(const OldType &old, WidgetPara &para, VariableBatches &batches)
        : old(old)
        , para(para)
        , batches(batches)
    {
    }

    void fill(const QStringList &values)
    {
        // These come first, so that a value from the old line for the same key is set after them.
        for (const NewValue &value : old.added)
            para.setValue(value.key, value.text);
        int next = 0;
        for (const QByteArray &keys : QByteArray(old.keys).split(' ')) {
            if (keys == "writes") {
                fillWrite(readWrites(values.mid(next), form::address));
                // The pairs take up 16 values whether they are set or not; the keys behind them
                // depend on that.
                next += 2 * oldWriteCount;
                continue;
            }
            // A line that ends early gives empty texts for the remaining keys.
            const QString value = values.value(next++);
            for (const QByteArray &key : keys.split('/'))
                para.setValue(key.constData(), respelled(old, key, value));
        }
    }

private:
    void fillWrite(const QVector<VariableWrite> &writes)
    {
        if (writes.isEmpty())
            return;
        // With directWrites at 1, a single write goes into the widget itself and two make a batch.
        // With 0, a single one makes a batch, too.
        const bool isDirect = writes.size() <= old.directWrites;
        const VariableWrite write = isDirect ? writes.first() : addBatch(batches, writes);
        para.setValue(old.writeAddr, intToHexText(int(write.address), 4));
        para.setValue("writeAddr_value", intToHexText(int(write.value), 4));
    }

    // References only: the type, the widget and the batches must outlive the filler.
    const OldType &old;
    WidgetPara &para;
    VariableBatches &batches;
};

QString convertWidget(const OldType &old, QString line, const QString &newName, VariableBatches &batches)
{
    const bool changesType = qstrcmp(old.word, old.newWord) != 0;
    if (const WidgetType *former = changesType ? typeOf(line) : nullptr)
        line = former->fromCfg(line)->toCfg(); // with that type's own corrections

    const WidgetType &type = *typeOf(newName);
    const WidgetPtr draft = type.fromCfg(newName + u':');
    // Cleared so that a name found after filling can only come from the old line.
    draft->name.clear();
    WidgetFiller(old, *draft, batches).fill(valuesOf(line));

    const WidgetPtr para = type.fromCfg(draft->toCfg()); // corrected as a whole
    // Without a user name the widget takes the name of its line, unless the type lets it stay
    // empty.
    para->name = draft->name.isEmpty() && !old.emptyName ? lineNameOf(line) : draft->name;
    return para->toCfg();
}

// A widget that changes its type keeps its slot where that is free. Nothing when the page has no room left.
QString newNameOf(const QString &oldName, const OldType &old, const QStringList &taken)
{
    if (qstrcmp(old.word, old.newWord) == 0)
        return oldName;
    const QString word = QLatin1String(old.newWord) + u'_';
    // batVar_3 becomes comboButton_3 if the page has no such widget yet; otherwise the lowest free
    // slot is taken.
    const QString likely = word + QString::number(firstNumberOf(oldName));
    if (!taken.contains(likely))
        return likely;
    for (int slot = 0; slot < typeOf(word)->traits.capacity; ++slot)
        if (!taken.contains(word + QString::number(slot)))
            return word + QString::number(slot);
    return QString();
}

} // namespace

ConvertedPage convertPage(const QStringList &records)
{
    // All names are gathered before the first record is converted. Otherwise a widget that changes
    // its type could take the slot of one further down the page.
    QStringList names;
    for (const QString &record : records)
        names += lineNameOf(record);

    ConvertedPage page;
    for (const QString &record : records) {
        const QString name = record.section(u':', 0, 0);
        const bool isWidget = isRecordStartLine(record); // else the rest of one, at the top of a cut file
        const OldType *old = isWidget ? oldTypeOf(record) : nullptr;
        const QString newName = old ? newNameOf(name, *old, names) : QString();
        if (record.startsWith(QLatin1String("Page:")) || (old && !*old->keys)) {
            page.lines += record;
        } else if (isWidget && name.startsWith(QLatin1String("encoder_"))) {
            const ConvertedEncoder encoder = convertEncoder(record, page.batches);
            page.lines += encoder.line;
            for (const QString &item : encoder.lost)
                page.lost += name + u' ' + item;
        } else if (!newName.isEmpty()) {
            // A new name is only set together with a type, so the type is not null here.
            page.lines += convertWidget(*old, record, newName, page.batches);
            names += newName;
        } else if (!record.trimmed().isEmpty()) {
            // Unknown types end here, but also widgets for which no slot was free and the rest of
            // a cut record.
            page.lost += name;
        }
    }
    return page;
}
