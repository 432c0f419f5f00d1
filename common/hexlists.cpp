/*
 * Converts lists of numbers and texts to hexadecimal bytes and back, and parses typed data. For
 * numbers, a Range gives the limits of the type and the bytes that one value takes up; both
 * directions use the same one, so a list must be read with the type and width it was written with.
 * Texts go through a codec, or through big-endian UTF-16 for Unicode.
 */
#include "common/hexlists.h"

#include "common/text.h"

#include <QStringList>
#include <QTextCodec>
#include <QtEndian>
#include <limits>

namespace {

struct Range
{
    int bytes;
    qint64 lowest, highest;
    // All bits of the type set. It cuts a negative value to its own width: -2 as short gives FFFE
    // instead of sixteen digits.
    quint64 mask() const { return quint64(highest) - quint64(lowest); }
};

template <typename Integer> constexpr Range rangeOf()
{
    return {sizeof(Integer), std::numeric_limits<Integer>::min(), std::numeric_limits<Integer>::max()};
}

Range rangeOf(ValueType type, CharWidth charWidth)
{
    // Indexed by ValueType, so the order must follow that enum.
    static constexpr Range ranges[] = {rangeOf<qint32>(), rangeOf<quint32>(), rangeOf<qint8>(),
                                       rangeOf<quint8>(), rangeOf<qint16>(),  rangeOf<quint16>(),
                                       rangeOf<qint64>()};
    Range range = ranges[int(type)];
    // A char kept in a word takes two bytes, but its mask stays at eight bits: -1 becomes 00 FF.
    range.bytes = qMax(range.bytes, int(charWidth));
    return range;
}

QByteArray encode(const QString &text, TextEncoding encoding)
{
    static const char *const codecs[] = {"GB2312", "GBK", nullptr, "UTF-8"};
    if (encoding != TextEncoding::Unicode)
        return QTextCodec::codecForName(codecs[int(encoding)])->fromUnicode(text);
    QByteArray bytes(text.size() * 2, '\0');
    qToBigEndian<quint16>(text.utf16(), text.size(), bytes.data());
    return bytes;
}

bool appendDigits(QByteArray &bytes, QString &digits)
{
    // An odd run is refused before anything is appended. An empty run passes, so repeated blanks
    // are accepted.
    if (digits.size() % 2)
        return false;
    for (int i = 0; i < digits.size(); i += 2)
        bytes += char(hexPairToByte(digits[i], digits[i + 1]));
    digits.clear();
    return true;
}

} // namespace

QString listToHexBytes(const QString &values, ValueType type, CharWidth charWidth)
{
    const Range range = rangeOf(type, charWidth);
    QString digits;
    for (const QString &part : values.split(u',')) {
        const qint64 typed = part.toLongLong(); // 0 for what is no number
        const qint64 value = typed < range.lowest || typed > range.highest ? 0 : typed;
        digits += QString::number(quint64(value) & range.mask(), 16).rightJustified(range.bytes * 2, u'0');
    }
    return spacedHexBytes(digits.toUpper());
}

QString hexBytesToList(const QString &hex, ValueType type, CharWidth charWidth)
{
    const Range range = rangeOf(type, charWidth);
    QString digits = withoutBlanks(hex);
    QStringList values;
    // Values are cut off from the right, so a group with too few digits can occur only at the left
    // and is read as if filled with zeros. The body runs once even for an empty text, which gives
    // "0".
    do {
        const quint64 bits = digits.right(range.bytes * 2).toULongLong(nullptr, 16) & range.mask();
        const bool isNegative = range.lowest < 0 && bits > quint64(range.highest);
        // FFFE as short: 65534 - 65535 - 1 = -2.
        const qint64 value = qint64(isNegative ? bits - range.mask() - 1 : bits);
        values.prepend(QString::number(value));
        digits.chop(range.bytes * 2);
    } while (!digits.isEmpty());
    return values.join(u',');
}

QString textToHexBytes(const QString &text, TextEncoding encoding)
{
    const QByteArray bytes = encode(text, encoding);
    // At least one zero always follows the text: an odd length gets one, an even length two. "AB"
    // becomes 41 42 00 00, and "ABC" becomes 41 42 43 00.
    return bytesToHexText(bytes + QByteArray(2 - bytes.size() % 2, '\0'));
}

QString hexBytesToText(const QString &hex, TextEncoding encoding)
{
    QByteArray bytes = QByteArray::fromHex(hex.toLatin1());
    if (encoding == TextEncoding::Utf8)
        return QString::fromUtf8(bytes);
    if (encoding != TextEncoding::Unicode)
        return QTextCodec::codecForName("GBK")->toUnicode(bytes);
    // A last byte without a partner becomes the low half of its own character: 00 41 42 is read as
    // 00 41 00 42, "AB".
    if (bytes.size() % 2)
        bytes.insert(bytes.size() - 1, '\0');
    QString text(bytes.size() / 2, QChar());
    qFromBigEndian<quint16>(bytes.constData(), text.size(), text.data());
    return text;
}

QByteArray typedDataToBytes(const QString &text, QByteArray (*encode)(const QString &))
{
    QByteArray bytes;
    QString digits;
    for (int at = 0; at < text.size() && text[at] != u'/'; ++at) {
        const QChar c = text[at];
        if (c == u'"') {
            const int end = text.indexOf(u'"', at + 1);
            digits.clear();
            bytes += encode(text.mid(at + 1, end < 0 ? -1 : end - at - 1));
            // Skipping to the closing quote keeps a "/" inside the quotes from starting a remark.
            // Without a closing quote the rest of the text is quoted and the loop ends.
            at = end < 0 ? text.size() : end;
        } else if (c == u' ') {
            if (!appendDigits(bytes, digits))
                return {};
        } else if (c > u' ' && c.unicode() < 0x80) {
            digits += c;
        }
    }
    return appendDigits(bytes, digits) ? bytes : QByteArray();
}

QString bytesToHexText(const QByteArray &bytes)
{
    return QString::fromLatin1(bytes.toHex(' ').toUpper());
}

QString spacedHexBytes(const QString &hexDigits)
{
    QString spaced = hexDigits;
    // Going from right to left keeps the positions still to come valid while blanks are inserted.
    for (int at = spaced.size() - 2; at > 0; at -= 2)
        spaced.insert(at, u' ');
    return spaced;
}

QString withoutBlanks(QString text)
{
    return text.remove(u' ');
}
