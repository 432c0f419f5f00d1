/*
 * Converts texts to and from two legacy code pages through Qt's codecs, with Unicode in between.
 * The named pairs only pass their codec to encode and decode, while decodeText tries UTF first and
 * falls back to fromGbk.
 */
#include "common/codepages.h"

#include <QTextCodec>
#include <algorithm>

namespace {

bool isAscii(const QString &text)
{
    return std::all_of(text.begin(), text.end(), [](QChar c) { return c < 0x80; });
}

QByteArray encode(const char *codec, const QString &text)
{
    if (isAscii(text)) // the same in all code pages, and most texts are; a converter is slow to open
        return text.toLatin1();

    QTextCodec::ConverterState state;
    state.flags = QTextCodec::IgnoreHeader | QTextCodec::ConvertInvalidToNull;
    // The converter marks unmappable characters with 0; a text's own U+0000 is kept.
    QByteArray bytes;
    // Zeros from the converter become "?" part by part, and the text's own are put back between
    // the parts.
    for (const QString &part : text.split(QChar(0))) {
        if (!bytes.isNull())
            bytes += '\0';
        bytes += QTextCodec::codecForName(codec)
                     ->fromUnicode(part.constData(), part.size(), &state)
                     .replace('\0', '?');
        // No longer null even after an empty first part, so a leading U+0000 still gets its zero
        // byte.
        if (bytes.isNull())
            bytes = "";
    }
    return bytes;
}

QString decode(const char *codec, const QByteArray &bytes)
{
    return QTextCodec::codecForName(codec)->toUnicode(bytes);
}

} // namespace

QByteArray toGbk(const QString &text)
{
    return encode("GBK", text);
}

QString fromGbk(const QByteArray &bytes)
{
    return decode("GBK", bytes);
}

QByteArray toBig5(const QString &text)
{
    return encode("Big5", text);
}

QString fromBig5(const QByteArray &bytes)
{
    return decode("Big5", bytes);
}

QByteArray gbkToBig5(const QByteArray &gbk)
{
    return toBig5(fromGbk(gbk));
}

QString decodeText(const QByteArray &bytes)
{
    QTextCodec::ConverterState state;
    const QTextCodec *codec = QTextCodec::codecForUtfText(bytes, QTextCodec::codecForName("UTF-8"));
    const QString text = codec->toUnicode(bytes.constData(), bytes.size(), &state);
    // remainingChars counts a sequence cut off at the end, which the codec keeps in the state
    // instead of calling it invalid.
    return state.invalidChars || state.remainingChars ? fromGbk(bytes) : text;
}
