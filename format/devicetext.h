// Texts as the module stores them: in the encoding that their font has.
#pragma once

#include <QByteArray>
#include <QString>

// `fontEncoding` is a FontEncoding::Code. UTF-16 with the high byte first, UTF-8 for a TrueType font, else
// GBK or BIG5; no terminator. The text ends at a U+0000, and before the first character that does not fit.
QString fittingDeviceText(const QString &text, int fontEncoding, int mostBytes); // what is left of it
QByteArray encodeDeviceText(const QString &text, int fontEncoding, int mostBytes = INT_MAX);
