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

QByteArray encodeDeviceText(const QString &text, int fontEncoding, int mostBytes)
{
    const QString whole = text.left(text.indexOf(QChar(0)));
    const QByteArray bytes = encode(whole, fontEncoding);
    if (bytes.size() <= mostBytes)
        return bytes;

    int fitting = 0;
    for (int at = 0; at < whole.size();) {
        const int units = whole[at].isHighSurrogate() ? 2 : 1;
        const int size = encode(whole.mid(at, units), fontEncoding).size();
        if (fitting + size > mostBytes)
            break;
        fitting += size;
        at += units;
    }
    return bytes.left(fitting);
}
