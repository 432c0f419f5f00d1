/*
 * Encodes a text for the module and cuts it to a number of bytes. The cut is made on the text, not
 * on the encoded bytes, so no character is stored in part.
 */
#include "format/devicetext.h"

#include "common/codepages.h"
#include "fonts/fontbin.h"

namespace {

QByteArray toUtf16HighFirst(const QString &text)
{
    QByteArray bytes;
    for (QChar unit : text)
        bytes.append(char(unit.row())).append(char(unit.cell()));
    return bytes;
}

QByteArray encode(const QString &text, int fontEncoding)
{
    switch (fontEncoding) {
    case FontEncoding::Unicode:
    case FontEncoding::UnicodeWidths:
    case FontEncoding::Custom:
        return toUtf16HighFirst(text);
    case FontEncoding::TrueType:
        return text.toUtf8();
    case FontEncoding::Big5:
        return gbkToBig5(toGbk(text));
    default:
        return toGbk(text);
    }
}

} // namespace

QString fittingDeviceText(const QString &text, int fontEncoding, int mostBytes)
{
    // Without a U+0000 indexOf gives -1, and left(-1) is the whole text.
    const QString whole = text.left(text.indexOf(QChar(0)));
    if (encode(whole, fontEncoding).size() <= mostBytes)
        return whole;

    int at = 0;
    for (int size = 0, units = 0; at < whole.size(); at += units) {
        // A surrogate pair is measured and kept as one. With room for 5 bytes, three UTF-16
        // characters of 2 bytes are cut after the second.
        units = whole[at].isHighSurrogate() ? 2 : 1;
        size += encode(whole.mid(at, units), fontEncoding).size();
        if (size > mostBytes)
            break;
    }
    return whole.left(at);
}

QByteArray encodeDeviceText(const QString &text, int fontEncoding, int mostBytes)
{
    return encode(fittingDeviceText(text, fontEncoding, mostBytes), fontEncoding);
}
