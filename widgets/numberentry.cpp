#include "widgets/numberentry.h"

#include "widgets/compile.h"
#include "widgets/faults.h"

#include <QtEndian>

namespace {

QByteArray memoryAt(int address, const WidgetFaults &faults)
{
    return faults.variables.data().mid(2 * address, 8).leftJustified(8, '\0');
}

qint64 numberIn(const QByteArray &memory, const NumberStorage &storage)
{
    const bool isNegative = storage.isSigned && memory.at(storage.offset) < 0;
    const QByteArray number =
        memory.mid(storage.offset, storage.size).rightJustified(8, isNegative ? '\xFF' : '\0');
    return qFromBigEndian<qint64>(number.constData());
}

// What is left of a number that is written as one type and read as another one.
qint64 reread(qint64 value, const NumberStorage &written, const NumberStorage &read, QByteArray memory)
{
    char bytes[8];
    qToBigEndian(value, bytes);
    memory.replace(written.offset, written.size, bytes + 8 - written.size, written.size);
    return numberIn(memory, read);
}

qint64 mostDigitsOf(const NumberLayout &layout)
{
    return powerOfTen(layout.integerDigits + layout.decimals) - 1;
}

struct Range
{
    qint64 least, most;
};

// Whatever the limits say.
Range typeableIn(const NumberEntry &entry)
{
    const NumberStorage storage = storageOf(entry.layout.dataType);
    const int bits = 8 * storage.size - storage.isSigned;
    const qint64 most = qMin(qint64((quint64(1) << bits) - 1), mostDigitsOf(entry.layout));
    return {storage.isSigned && entry.hasMinus ? -most : 0, most};
}

Range rangeOf(const NumberEntry &entry)
{
    const Range all = typeableIn(entry);
    return entry.isLimited
               ? Range{qBound(all.least, entry.least, all.most), qBound(all.least, entry.most, all.most)}
               : all;
}

// A usual number, and the ends of the range if somebody has chosen them.
QVector<qint64> examplesFor(const NumberEntry &entry, const NumberLayout &shown)
{
    const Range range = rangeOf(entry);
    const qint64 usual = qBound(
        range.least, qMin(25 * powerOfTen(qMin(entry.layout.decimals, 16)), mostDigitsOf(shown)), range.most);
    QVector<qint64> examples{usual};
    if (entry.isLimited || entry.layout.integerDigits < NumberEntry::anyDigits)
        examples += range.most;
    if (range.least < 0)
        examples += entry.isLimited ? range.least : -usual;
    return examples;
}

QString spelled(qint64 value, int decimals)
{
    QString text = QString::number(value).remove(u'-').rightJustified(decimals + 1, u'0');
    if (decimals > 0)
        text.insert(text.size() - decimals, u'.');
    return value < 0 ? u'-' + text : text;
}

QString misfitOf(const NumberEntry &entry, const ShownNumber &number, const QByteArray &memory)
{
    const NumberLayout &here = entry.layout, &there = number.layout;
    for (const qint64 value : examplesFor(entry, there)) {
        const qint64 read = reread(value, storageOf(here.dataType), storageOf(there.dataType), memory);
        const qint64 shown = read % (mostDigitsOf(there) + 1);
        const auto misfit = [&](const QString &row, const auto &ofEntry, const auto &ofNumber) {
            return WidgetFaults::tr(
                       "%1 entered here shows as %2 in %3: give both the same %4 (here %5, there %6)")
                .arg(spelled(value, here.decimals), spelled(shown, there.decimals), number.widget, row)
                .arg(ofEntry)
                .arg(ofNumber);
        };
        if (read != value)
            return misfit(WidgetFaults::tr("dataType"), here.dataType, there.dataType);
        if (value != 0 && here.decimals != there.decimals)
            return misfit(WidgetFaults::tr("decimalDigit"), here.decimals, there.decimals);
        if (shown != value)
            return misfit(WidgetFaults::tr("integerDigit"), here.integerDigits, there.integerDigits);
    }
    return {};
}

void tellUselessLimits(WidgetFaults &faults, const NumberEntry &entry)
{
    const Range typeable = typeableIn(entry);
    const QString least = spelled(entry.least, entry.layout.decimals);
    const QString most = spelled(entry.most, entry.layout.decimals);
    if (entry.least > typeable.most || entry.most < typeable.least)
        faults.add(faults.tr("no number from %1 to %2 can be typed: see integerDigit, dataType and the keys")
                       .arg(least, most));
    else if (entry.least == entry.most)
        faults.add(faults.tr("only %1 is accepted, as input_Min and input_Max are the same").arg(least));
}

} // namespace

void tellLostDigits(WidgetFaults &faults, const NumberLayout &layout, const QString &storedType)
{
    const qint64 value = numberIn(memoryAt(layout.address, faults), storageOf(storedType));
    const int needed = QString::number(value).remove(u'-').size() - layout.decimals;
    if (value != 0 && needed > layout.integerDigits)
        faults.add(faults.tr("its first value %1 needs an integerDigit of %2")
                       .arg(spelled(value, layout.decimals))
                       .arg(needed));
}

void tellMisfit(WidgetFaults &faults, const NumberEntry &entry)
{
    if (entry.isLimited)
        tellUselessLimits(faults, entry);
    const QVector<ShownNumber> all = faults.others.shownNumbers.value(entry.layout.address);
    QVector<ShownNumber> touched;
    for (const ShownNumber &number : all)
        if (number.page == faults.page && number.frame.intersects(entry.frame))
            touched += number;

    const QByteArray memory = memoryAt(entry.layout.address, faults);
    QString first;
    for (const ShownNumber &number : touched.isEmpty() ? all : touched) {
        const QString misfit = misfitOf(entry, number, memory);
        if (misfit.isEmpty())
            return tellLostDigits(faults, entry.layout, number.layout.dataType);
        if (first.isEmpty())
            first = misfit;
    }
    faults.add(first);
}
