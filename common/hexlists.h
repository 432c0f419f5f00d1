// Typed values and texts as hexadecimal bytes, as variables hold them: "1,-2" as short is "00 01 FF FE". The
// most significant byte comes first. Nothing here fails: what is no value of its type is 0.
#pragma once

#include <QString>

enum class ValueType { Int, Uint, Char, Uchar, Short, Ushort, Longlong }; // in the order of the type boxes
enum class CharWidth { Byte = 1, Word = 2 };

QString listToHexBytes(const QString &values, ValueType type, CharWidth charWidth = CharWidth::Word);
QString hexBytesToList(const QString &hex, ValueType type, CharWidth charWidth = CharWidth::Word);

enum class TextEncoding { Gb2312, Gbk, Unicode, Utf8 };

QString textToHexBytes(const QString &text, TextEncoding encoding); // ends in zeros that fill the last word
QString hexBytesToText(const QString &hex, TextEncoding encoding);

// Data as it is typed: hexadecimal digits, blanks between whole bytes, "quoted text" and a remark after "/".
// Digits right before a quote are dropped. Nothing when a run of digits is odd.
QByteArray typedDataToBytes(const QString &text, QByteArray (*encode)(const QString &quoted));

QString bytesToHexText(const QByteArray &bytes);  // "5A A5"
QString spacedHexBytes(const QString &hexDigits); // paired from the right end: "ABC" -> "A BC"
QString withoutBlanks(QString text);
