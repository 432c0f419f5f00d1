/*
 * Turns rows of comma-separated cells into numbered texts and back, and one version of a text into
 * its binary record. Reading keeps a language without cells as a version of null strings.
 * inLanguage fills such gaps from the first language, while writing leaves them empty, so a gap
 * survives being read and saved.
 */
#include "format/constanttexts.h"

#include "common/colours.h"
#include "common/files.h"
#include "common/text.h"
#include "format/bytes.h"
#include "format/devicetext.h"

namespace {

constexpr int longestRecord = 0x4000;

ConstantText parseConstantText(const QString &line)
{
    const QStringList cells = line.split(u',');
    ConstantText text{cells[0], {}};
    // After the number come groups of three cells: a row of 7 cells holds two languages, at 1 and
    // 4. A group of empty cells becomes a missing version.
    for (int at = 1; at < cells.size(); at += 3) {
        const bool isMissing = cells.mid(at, 3).join(QString()).isEmpty();
        text.versions += isMissing ? ConstantText::Version{{}, {}, {}}
                                   : ConstantText::Version{unescapeHexText(cells[at]), cells.value(at + 1),
                                                           cells.value(at + 2)};
    }
    return text;
}

} // namespace

ConstantText::Version ConstantText::inLanguage(int language) const
{
    const Version first = versions.value(0);
    // The fallback is all null, since a default Version has a colour and a font that would hide
    // the first language's.
    const Version own = versions.value(language, {{}, {}, {}});
    return {own.text.isNull() ? first.text : own.text, own.colour.isNull() ? first.colour : own.colour,
            own.fontId.isNull() ? first.fontId : own.fontId};
}

std::optional<ConstantTexts> readConstantTexts(const QString &path)
{
    const auto lines = readTextLines(path).emptyIfMissing();
    if (!lines)
        return std::nullopt;
    ConstantTexts texts;
    // A file without lines is a valid empty list; any other needs at least one row with a number
    // above 0.
    bool isList = lines->isEmpty();
    for (const QString &line : *lines) {
        texts += parseConstantText(line);
        isList |= texts.last().number.toInt() > 0;
    }
    return isList ? std::optional(texts) : std::nullopt;
}

bool writeConstantTexts(const QString &path, const ConstantTexts &texts)
{
    QString file;
    for (const ConstantText &text : texts) {
        QVector<ConstantText::Version> versions = text.versions;
        // Missing languages at the end need no cells, but one in between keeps its three so that
        // later languages stay in their columns.
        while (!versions.isEmpty() && versions.last().isMissing())
            versions.removeLast();
        QStringList cells{text.number};
        for (const ConstantText::Version &version : qAsConst(versions))
            if (version.isMissing())
                cells << QString() << QString() << QString();
            else
                cells << escapeHexText(version.text) << version.colour
                      << (version.fontId.isEmpty() ? QStringLiteral("0") : version.fontId);
        file += cells.join(u',') + u'\n';
    }
    return writeText(path, file, ByteOrderMark::Yes, LineEnd::CrLf);
}

const ConstantText *findConstantText(const ConstantTexts &texts, const QString &number)
{
    for (auto text = texts.rbegin(); text != texts.rend(); ++text)
        if (text->number == number)
            return &*text;
    return texts.isEmpty() ? nullptr : &texts.first();
}

QByteArray label_EncodeConstantText(const ConstantText::Version &text, int fontEncoding, int colorOutputIndex)
{
    ByteWriter record;
    record.le24(deviceColour(quint32(hexTextToInt(text.colour)), colorOutputIndex)).u8(text.fontId.toInt());
    // Colour and font take 4 bytes and the length 2, which leaves 0x4000 - 6 = 16378 for the text.
    const QByteArray bytes = encodeDeviceText(text.text, fontEncoding, longestRecord - record.size() - 2);
    return record.le16(bytes.size()).bytes(bytes).data();
}
