#include "widgets/numbers.h"

#include "common/names.h"
#include "widgets/compile.h"
#include "widgets/widgetpara.h"

#include <QtEndian>
#include <cmath>
#include <limits>

namespace {

enum Kind { Byte = 0, Word = 1, DoubleWord = 2, HighByte = 4 };

int kindOf(const QString &dataType)
{
    return dataTypeToCode(dataType) & 0x7F;
}

} // namespace

NumberStorage storageOf(const QString &dataType)
{
    const int kind = kindOf(dataType);
    const bool isByte = kind == Byte || kind == HighByte;
    const int size = isByte ? 1 : kind == Word ? 2 : kind == DoubleWord ? 4 : 8;
    return {kind == Byte ? 1 : 0, size, size == 8 || dataTypeToCode(dataType) & 0x80};
}

quint16 byteLengthOfType(const QString &dataType)
{
    const int code = dataTypeToCode(dataType);
    return code == 131 ? 8 : kindOf(dataType) == Byte ? 1 : kindOf(dataType) == DoubleWord ? 4 : 2;
}

int wordsOfType(const QString &dataType)
{
    const int kind = kindOf(dataType);
    return kind <= Word ? 1 : kind == DoubleWord ? 2 : 4;
}

int highestDigit(qint64 lowest, qint64 highest)
{
    int digit = 0;
    for (qint64 number = lowest; number <= highest && digit < 9; ++number) // one of ten ends with 9
        for (QChar character : QString::number(number))
            digit = qMax(digit, character.digitValue());
    return digit;
}

qint64 powerOfTen(int exponent)
{
    qint64 power = 1;
    for (int i = 0; i < exponent; ++i) {
        if (power > std::numeric_limits<qint64>::max() / 10)
            return std::numeric_limits<qint64>::max();
        power *= 10;
    }
    return power;
}

qint64 scaledNumber(const QString &text, int decimals)
{
    const auto times = [](qint64 value, qint64 factor) { return qint64(quint64(value) * quint64(factor)); };
    const int point = text.indexOf(u'.');
    if (point < 1)
        return times(text.toLongLong(), powerOfTen(decimals));
    const quint64 whole = quint64(times(text.left(point).toLongLong(), powerOfTen(decimals)));
    const quint64 fraction =
        text.mid(point + 1, decimals).leftJustified(qMin(decimals, 18), u'0').toULongLong();
    return qint64(text.startsWith(u'-') ? whole - fraction : whole + fraction);
}

bool tellNumberFault(WidgetFaults &faults, const QString &text, int decimals, const QString &dataType)
{
    const NumberStorage storage = storageOf(dataType);
    const double value = std::trunc(text.toDouble() * std::pow(10., decimals));
    const double end = std::ldexp(1., 8 * storage.size - storage.isSigned); // the first number too large
    if (value < end && value >= (storage.isSigned ? -end : 0))
        return false;
    const QString fraction = text.section(u'.', 1).leftJustified(decimals, u'0', true);
    const QString shown = text.section(u'.', 0, 0) + (decimals > 0 ? u'.' + fraction : QString());
    faults.add(faults.tr("%1 does not fit the data type %2").arg(shown, dataType));
    return true;
}

void storeNumber(RecordWriter &record, quint16 writeAddr, const QString &dataType, qint64 value,
                 const NumberMessages &messages)
{
    VariableImage &variables = record.build.varImage;
    const NumberStorage storage = storageOf(dataType);
    if (storage.size == 1) {
        if (!variables.storeByte(2 * writeAddr + storage.offset, quint8(value)))
            record.error(messages.narrow);
        return;
    }
    char highFirst[8];
    qToBigEndian(value, highFirst);
    if (!variables.store(writeAddr, QByteArray(highFirst + 8 - storage.size, storage.size)))
        record.error(storage.size == 8 ? messages.narrow : messages.wide);
}
