/*
 * Converts between numbers and their decimal or hexadecimal texts, and takes lines, paths and file
 * names apart. The lenient readers share three helpers, firstDigitsOf, leadingNumber and
 * hexAfterX, which skip characters that do not fit. Numbers typed by the user go through
 * typedNumber instead, which refuses such characters.
 */
#include "common/text.h"

#include <QByteArray>
#include <QDateTime>
#include <QLocale>

namespace {

// Only the ASCII digits: QChar::isDigit() also takes those of other scripts, for which subtracting
// '0' gives no digit value.
bool isDigit(QChar c)
{
    return c >= u'0' && c <= u'9';
}

int hexDigitOf(QChar c)
{
    if (isDigit(c))
        return c.unicode() - u'0';
    if (c >= u'A' && c <= u'F')
        return c.unicode() - u'A' + 10;
    if (c >= u'a' && c <= u'f')
        return c.unicode() - u'a' + 10;
    return -1;
}

QString firstDigitsOf(const QString &text, int most)
{
    QString digits;
    for (QChar c : text)
        if (isDigit(c) && digits.size() < most)
            digits += c;
    return digits;
}

// The number of a file named "NNNN_title": exactly `count` digits before the first "_".
int leadingNumber(const QString &name, int count)
{
    int number = 0, digits = 0;
    // One character beyond the count is read, so that a longer number is noticed: "00123_a" with 4
    // has five digits and gives -1. The "_" itself is not required: "0012.png" gives 12.
    for (QChar c : name.leftRef(count + 1)) {
        if (c == u'_')
            break;
        if (isDigit(c)) {
            number = 10 * number + c.digitValue();
            ++digits;
        }
    }
    return digits == count ? number : -1;
}

int hexAfterX(const QString &text, int withoutX)
{
    int at = text.indexOf(u'x');
    if (at < 0)
        at = text.indexOf(u'X');
    if (at < 0)
        return withoutX;
    // Eight digits fill the 32 bits exactly, so "0xFFFFFFFF" comes back as -1. "0x1F/0x20" ends at
    // the slash and gives 31.
    quint32 value = 0;
    int digits = 0;
    for (int i = at + 1; i < text.size() && text[i] != u'/' && digits < 8; ++i) {
        const int digit = hexDigitOf(text[i]);
        if (digit >= 0) {
            value = value << 4 | quint32(digit);
            ++digits;
        }
    }
    return int(value);
}

const QString hexPrefix = QStringLiteral("*Hex:");

} // namespace

QString intToDecTextPadded(int value, int digits)
{
    return QString::number(value).rightJustified(digits, u'0');
}

QString intToHexText(int value, int digits)
{
    return QStringLiteral("0x") + intToHexDigits(value, digits);
}

// A negative value is written as its 32 bits, and longer texts are not cut: -1 with 4 digits gives
// "FFFFFFFF".
QString intToHexDigits(int value, int digits)
{
    return QString::number(quint32(value), 16).toUpper().rightJustified(digits, u'0');
}

QString timeText(const QDateTime &time, const char *format)
{
    return QLocale::c().toString(time, QLatin1String(format));
}

int hexTextToInt(const QString &text)
{
    return hexAfterX(text, 0);
}

int hexTextToAddress(const QString &text)
{
    return hexAfterX(text, 0xFFFF);
}

std::optional<int> typedNumber(const QString &text, int base, int most)
{
    QString digits = text.trimmed();
    if (digits.startsWith(QLatin1String("0x"), Qt::CaseInsensitive)) {
        digits.remove(0, 2);
        base = 16;
    }
    // toUInt() alone would take a leading "+".
    bool isNumber = !digits.isEmpty() && hexDigitOf(digits[0]) >= 0; // no sign
    const uint number = isNumber ? digits.toUInt(&isNumber, base) : 0;
    return isNumber && number <= uint(most) ? std::optional(int(number)) : std::nullopt;
}

std::optional<QString> typedAddress(const QString &text)
{
    const std::optional<int> address = typedNumber(text, 16);
    return address ? std::optional(intToHexText(*address, 4)) : std::nullopt;
}

int firstNumberOf(const QString &text)
{
    // Eight digits always fit into an int.
    const QString digits = firstDigitsOf(text, 8);
    return digits.isEmpty() ? -1 : digits.toInt();
}

int digitsToInt(const QString &text)
{
    // Ten digits may exceed an int, so they are read as 64 bits and then narrowed: "4294967295"
    // gives -1.
    return int(firstDigitsOf(text, 10).toLongLong());
}

QString escapeHexText(const QString &text)
{
    return hexPrefix + QString::fromLatin1(text.toUtf8().toHex().toUpper());
}

QString unescapeHexText(const QString &text)
{
    if (!text.startsWith(hexPrefix))
        return text;
    return QString::fromUtf8(QByteArray::fromHex(text.mid(hexPrefix.size()).toLatin1()));
}

quint8 hexPairToByte(QChar high, QChar low)
{
    // A bad low digit makes the whole byte 0, while a bad high digit only counts as 0: "?" and "A"
    // give 10.
    if (hexDigitOf(low) < 0)
        return 0;
    return quint8(qMax(0, hexDigitOf(high)) << 4 | hexDigitOf(low));
}

QString clipNumberDigits(const QString &text, int digits)
{
    // "-1234" with 2 digits takes "34" from the end, and the sign is put back in front: "-34".
    const QString clipped = digits < text.size() ? firstDigitsOf(text.right(qMax(0, digits)), digits)
                                                 : firstDigitsOf(text, digits);
    return text.startsWith(u'-') ? u'-' + clipped : clipped;
}

QString lineNameOf(const QString &line)
{
    const int colon = line.indexOf(u':');
    // Without a colon the last character is dropped, so "icon_3;" gives "icon_3". An empty line
    // stays empty.
    return colon < 0 ? line.chopped(qMin(1, line.size())) : line.left(colon);
}

QString lineKeyOf(const QString &line)
{
    // Without a colon indexOf() gives -1, so the key is empty.
    return line.left(line.indexOf(u':') + 1);
}

QString fileNameOfPath(const QString &path)
{
    return path.mid(path.lastIndexOf(u'/') + 1);
}

QString folderOfPath(const QString &path)
{
    return path.left(path.lastIndexOf(u'/') + 1);
}

int fileNumberOf(const QString &fileName)
{
    return leadingNumber(fileName, 4);
}

int fontIdOf(const QString &fileName)
{
    return leadingNumber(fileName, 2);
}

int nextNumber(const QStringList &fileNames, int (*numberOf)(const QString &))
{
    int next = 0;
    // The highest number counts and gaps are not filled: 3 and 7 give 8. Names without a number
    // give -1 and so add nothing.
    for (const QString &name : fileNames)
        next = qMax(next, numberOf(name) + 1);
    return next;
}

bool isValidPageRef(const QString &reference, int pageCount)
{
    if (reference.isEmpty())
        return true;
    if (!reference.startsWith(QLatin1String("Page")) || reference.size() != 8)
        return false;
    const QString number = reference.mid(4);
    // Comparing with the digits alone refuses "Page+001", whose number toInt() would accept.
    return firstDigitsOf(number, 4) == number && number.toInt() < pageCount;
}

QString withoutSeparators(QString text)
{
    for (QChar separator : {u',', u';', u'\r', u'\n'})
        text.remove(separator);
    return text;
}
