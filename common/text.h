// Numbers and texts as page lines, settings and file names spell them. Nothing here fails: what cannot be
// read gives the value each function names.
#pragma once

#include <QStringList>
#include <optional>

class QDateTime;

QString intToDecTextPadded(int value, int digits);
QString intToHexText(int value, int digits); // 0xFF, 4 -> "0x00FF"
QString intToHexDigits(int value, int digits);

// "yyyy-MM-dd" -> "2025-03-04". What a date writes itself has the digits of the system's language.
QString timeText(const QDateTime &time, const char *format);

// The hexadecimal digits after the first "x" (else "X"), at most 8, other characters skipped, up to a "/".
int hexTextToInt(const QString &text);     // 0 without "x" or digits
int hexTextToAddress(const QString &text); // 0xFFFF without "x": no address

// A number as a user types it: "0x" and hexadecimal digits, or digits of the base alone. Nothing when it is
// none, or more than the most.
std::optional<int> typedNumber(const QString &text, int base, int most = 0xFFFF);
std::optional<QString> typedAddress(const QString &text); // completed: "1f" -> "0x001F"

int firstNumberOf(const QString &text); // first 8 digits, all else skipped; -1 without any
int digitsToInt(const QString &text);   // first 10 digits; 0 without any

// User texts travel in page lines as "*Hex:" and the hexadecimal of their UTF-8 bytes.
QString escapeHexText(const QString &text);
QString unescapeHexText(const QString &text);
quint8 hexPairToByte(QChar high, QChar low);

QString clipNumberDigits(const QString &text, int digits); // the last digits of a number text, sign kept

QString lineNameOf(const QString &line); // "icon_3:1,2;" -> "icon_3"
QString lineKeyOf(const QString &line);  // "icon_3:1,2;" -> "icon_3:"
QString fileNameOfPath(const QString &path);
QString folderOfPath(const QString &path); // up to and including the last "/"

int fileNumberOf(const QString &fileName); // "0012_on.png" -> 12, else -1
int fontIdOf(const QString &fileName);     // "03_Font.bin" -> 3, else -1
int nextNumber(const QStringList &fileNames, int (*numberOf)(const QString &)); // 0 when none has a number

bool isValidPageRef(const QString &reference, int pageCount); // empty, or "Page0003" of an existing page

// A text typed by the user as a value of a page line: its separators and line breaks would shift all that
// follows.
QString withoutSeparators(QString text);
