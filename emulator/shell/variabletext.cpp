/*
 * Converts variables between their bytes in memory and the texts a user reads or types. Addresses
 * count words of two bytes, and numbers are laid out with the high byte first. variableBytes()
 * answers bad input with an empty array, which isWritable() then refuses, so a caller can go from
 * one to the other without a check between.
 */
#include "emulator/shell/variabletext.h"

#include "common/codepages.h"
#include "emulator/core/curves.h"

#include <QRegularExpression>
#include <QtEndian>

namespace {

constexpr int userWords = 0x6000;
// A text is looked for in this many bytes from its address, which is 4096 words.
constexpr int mostTextBytes = 8192;

bool isChar(ValueType type)
{
    return type == ValueType::Char || type == ValueType::Uchar;
}

int dataTypeOf(ValueType type) // all but the longest are shown without a sign
{
    switch (type) {
    case ValueType::Char:
    case ValueType::Uchar:
        return DataType::Byte;
    case ValueType::Int:
    case ValueType::Uint:
        return DataType::Double;
    case ValueType::Longlong:
        return DataType::Quad | DataType::Signed;
    default:
        return DataType::Word;
    }
}

int wordsOf(ValueType type)
{
    return DataType::wordsOf(dataTypeOf(type));
}

bool isReachable(int address, int bytes, const VariableType &type)
{
    // Addresses are doubled to compare bytes. Two bytes at 0x5FFF end exactly at the limit,
    // 0xC000, and fit; four bytes there would end at 0xC002 and don't. Past the limit only a
    // number of type Word gets through, and only where single words are taken.
    const bool isWord = !type.isText && dataTypeOf(type.number) == DataType::Word;
    return address >= 0 && (2 * address + bytes <= 2 * userWords || (isWord && takesSingleWords(address)));
}

TextEncoding hexEncoding(VariableEncoding encoding)
{
    // The enum value is the index, so the order must follow VariableEncoding, and a new encoding
    // needs an entry.
    static constexpr TextEncoding encodings[] = {TextEncoding::Gb2312, TextEncoding::Gbk, TextEncoding::Gbk,
                                                 TextEncoding::Unicode, TextEncoding::Utf8};
    return encodings[int(encoding)];
}

QString readText(const VarMemory &variables, int address, VariableEncoding encoding)
{
    QByteArray bytes = variables.bytes(address, mostTextBytes);
    // Unicode is decoded before the end is looked for, because a zero byte is an ordinary half of
    // a character there: "A" is 00 41.
    if (encoding == VariableEncoding::Unicode) {
        const QString text = hexBytesToText(QString::fromLatin1(bytes.toHex()), TextEncoding::Unicode);
        return text.left(text.indexOf(QChar(0)));
    }
    bytes = bytes.left(bytes.indexOf('\0')); // all of them without a zero byte
    if (encoding == VariableEncoding::Utf8)
        return QString::fromUtf8(bytes);
    return encoding == VariableEncoding::Big5 ? fromBig5(bytes) : fromGbk(bytes);
}

} // namespace

QString readVariableText(const VarMemory &variables, int address, const VariableType &type)
{
    if (type.isText)
        return readText(variables, address, type.encoding);
    // A number that is out of reach is shown as 0 and memory is not asked for it.
    const bool isThere = isReachable(address, 2 * wordsOf(type.number), type);
    return QString::number(isThere ? variables.number(address, dataTypeOf(type.number)) : 0);
}

QByteArray variableBytes(const QString &value, const VariableType &type)
{
    if (!type.isText) {
        bool isNumber = false;
        const qint64 number = value.toLongLong(&isNumber);
        QByteArray bytes(8, '\0');
        // The number fills eight bytes, of which the last ones are kept, as many as the type
        // takes. The mask keeps the sign of a negative char out of the byte above it: -1 becomes
        // 255.
        qToBigEndian(isChar(type.number) ? number & 0xFF : number, bytes.data());
        return isNumber ? bytes.right(2 * wordsOf(type.number)) : QByteArray();
    }
    if (value.isEmpty())
        return {};
    if (type.encoding == VariableEncoding::Big5)
        return toBig5(value) + '\0';
    QByteArray bytes = QByteArray::fromHex(textToHexBytes(value, hexEncoding(type.encoding)).toLatin1());
    // One zero byte ends these texts, so 41 42 00 00 becomes 41 42 00. Unicode keeps both, as its
    // closing character has two bytes.
    if (type.encoding != VariableEncoding::Unicode && bytes.endsWith(QByteArray(2, '\0')))
        bytes.chop(1); // it fills the last word
    return bytes;
}

bool takesSingleWords(int address)
{
    return VarMemory::isRegister(address) || CurveChannels::holds(address);
}

bool isWritable(int address, const QByteArray &bytes, const VariableType &type)
{
    return !bytes.isEmpty() && isReachable(address, bytes.size(), type);
}

QString valueOfHex(const QString &digits, const VariableType &type)
{
    static const QRegularExpression onlyDigits("^[0-9A-Fa-f]+$");
    const QString hex = withoutBlanks(digits);
    if (!hex.contains(onlyDigits))
        return {};
    if (type.isText)
        return hexBytesToText(hex, hexEncoding(type.encoding)).remove(QChar(0));
    // A char counts as one byte here although variables hold it in whole words: "1FF" is cut to
    // "FF".
    const int bytes = isChar(type.number) ? 1 : 2 * wordsOf(type.number);
    return hexBytesToList(hex.right(2 * bytes), type.number, CharWidth::Byte);
}
