/*
 * Builds font files in two steps. A plan function lays out the bytes, with the header filled in
 * and zeros where pixels will go, and notes for each glyph where its pixels and, if stored, its
 * width belong. drawGlyphs then fills those places from several threads, which works because the
 * layout is fixed by then. fullWidthFormWidths reads ink widths that exist only after drawing, so
 * it must come last. A plan with an empty file means the font would be too large.
 */
#include "tools/fontgen/fontplan.h"

#include "common/codepages.h"
#include "common/text.h"

#include <QSet>
#include <QTextCodec>
#include <QThread>
#include <atomic>
#include <cstddef>
#include <cstring>
#include <thread>

using namespace FontEncoding;

// MainWindow finds a set by its row number in the list box, so the order here and there must
// agree. For the double-byte sets the name is also the one QTextCodec is asked for, so changing it
// changes more than the label.
const CharacterSet characterSets[4] = {
    {"GB2312", Gb2312, 0xA1A0, 0xF7FE, 0xA1A0, 0xF7FE},
    {"BIG5", Big5, 0xA140, 0xF9FF, 0xA140, 0xF9FF},
    {"GBK", Gbk, 0x8140, 0xFEBF, 0x8140, 0xFEFE},
    {"UniCode", UnicodeWidths, 0x4E00, 0x9FA5, 0, 0xFFFF},
};

namespace {

constexpr int fullWidthForms = 0xA3; // lead byte of full-width Latin letters and digits in GB2312 and GBK

// Sizes are stored in one byte and codes in two. Larger values would be cut without notice, so a
// cell may be at most 255 by 255.
FontBinHeader headerOf(Code encoding, int startCode, int endCode, const GlyphStyle &style)
{
    FontBinHeader header;
    std::memcpy(header.tag, fontTagOf(encoding), sizeof header.tag);
    header.width = quint8(style.cell.width());
    header.height = quint8(style.cell.height());
    header.startCode = quint16(startCode);
    header.endCode = quint16(endCode);
    header.pixelFormat = quint8(style.pixelFormat);
    return header;
}

int cellBytes(const GlyphStyle &style)
{
    return glyphBytesOf(style.cell.width(), style.cell.height(), style.pixelFormat);
}

// The record's memory goes into the file as it is. Record must therefore be a plain type without
// pointers, and its member order and padding are part of the file format.
template <class Record> QByteArray bytesOf(const Record &record)
{
    return {reinterpret_cast<const char *>(&record), sizeof record};
}

// The header and the 95 ASCII glyphs that begin every font but the string font. The space stays blank.
FontPlan planBeginning(Code encoding, int startCode, int endCode, const GlyphStyle &style, int spaceWidth)
{
    FontBinHeader header = headerOf(encoding, startCode, endCode, style);
    header.asciiWidths[0] = quint8(spaceWidth);
    const int glyphBytes = cellBytes(style);
    FontPlan plan{bytesOf(header) + QByteArray(asciiGlyphs * glyphBytes, '\0'), {}};
    // Glyph i has the code 32 + i. 'A' is 65, so its i is 33, its width goes to asciiWidths[33]
    // and its pixels begin 33 glyphs after the header. The loop starts at 1 because the space
    // already has its width and its zero bytes are its picture. The gap stays 0, so these widths
    // are of the ink alone.
    for (int i = 1; i < asciiGlyphs; ++i) {
        const auto code = quint16(' ' + i);
        plan.glyphs.push_back({code, QChar(code), GlyphAlign::Left, qint64(sizeof header) + i * glyphBytes,
                               qint64(offsetof(FontBinHeader, asciiWidths)) + i});
    }
    return plan;
}

void planUnicode(FontPlan &plan, qint64 at, const CharacterSet &set, int startCode, int endCode,
                 int glyphBytes)
{
    // Each record is one width byte followed by the pixels, so the record of a code begins at
    // (code - startCode) * (1 + glyphBytes) after the first. The counter is an int because a
    // quint16 could never pass an endCode of 0xFFFF and the loop would not end.
    for (int code = startCode; code <= endCode; ++code, at += 1 + glyphBytes)
        plan.glyphs.push_back(
            {quint16(code), characterOf(set, quint16(code)), GlyphAlign::Left, at + 1, at, glyphGap});
}

// Readers count a set's lead bytes from its first one, so rows before the range are left blank.
void planDoubleByte(FontPlan &plan, qint64 at, const CharacterSet &set, int firstLead, int lastLead,
                    int glyphBytes)
{
    for (int lead = firstLead; lead <= lastLead; ++lead) {
        // Full-width forms begin in column 0, so that the ink width alone tells how far each one
        // reaches. In Big5 the lead byte 0xA3 stands for other characters, which stay centred like
        // the rest.
        const bool left = lead == fullWidthForms && set.encoding != Big5;
        for (int trail = 0; trail <= 0xFF; ++trail) {
            const auto code = quint16(lead << 8 | trail);
            // A negative slot marks a trail byte without a place in the font. The slot is widened
            // before the multiplication, since the product may not fit an int. These glyphs keep
            // widthAt at -1, so no width is stored for them.
            if (const int slot = fontSlotOf(set.encoding, code); slot >= 0)
                plan.glyphs.push_back({code, characterOf(set, code),
                                       left ? GlyphAlign::Left : GlyphAlign::Centre,
                                       at + qint64(slot) * glyphBytes});
        }
    }
}

// Keeps the order of first appearance: "hello" becomes "helo". planString relies on this order for
// both its code list and its records.
QString charactersOnce(const QString &text)
{
    QString characters;
    QSet<QChar> seen;
    for (QChar c : text) {
        if (!seen.contains(c))
            characters += c;
        seen += c;
    }
    return characters;
}

// The room includes the closing zero, so at most room - 1 bytes of the text are kept. Bytes after
// the zero keep what they held before.
void copyText(char *to, int room, const QByteArray &text)
{
    std::memcpy(to, text.constData(), size_t(qMin(room - 1, text.size())));
    to[qMin(room - 1, text.size())] = '\0';
}

} // namespace

QString characterOf(const CharacterSet &set, quint16 code)
{
    if (set.encoding == UnicodeWidths)
        return code ? QString(QChar(code)) : QString();
    // The lead byte comes first: 0xB0A1 becomes the bytes B0 A1. The codec reads up to the zero,
    // so a code below 0x100 gives an empty text.
    const char bytes[] = {char(code >> 8), char(code), '\0'};
    return QTextCodec::codecForName(set.name)->toUnicode(bytes);
}

// Compares only the ends with the set's limits and reports the first fault found. That the start
// isn't above the end is checked by MainWindow::codeRange.
QString codeRangeFault(const CharacterSet &set, int startCode, int endCode)
{
    if (startCode < set.leastCode)
        return QStringLiteral("Font Start Code is less ") + intToHexText(set.leastCode, 4);
    if (endCode > set.mostCode)
        return QStringLiteral("Font End Code is over ") + intToHexText(set.mostCode, 4);
    return {};
}

FontPlan planAscii(const GlyphStyle &style, int spaceWidth)
{
    return planBeginning(Ascii, 0xFFFF, 0xFFFF, style, spaceWidth);
}

FontPlan planLibrary(const CharacterSet &set, int startCode, int endCode, const GlyphStyle &style,
                     int spaceWidth)
{
    FontPlan plan = planBeginning(set.encoding, startCode, endCode, style, spaceWidth);
    const int glyphBytes = cellBytes(style);
    const qint64 range = plan.file.size();
    if (set.encoding == UnicodeWidths)
        planUnicode(plan, range, set, startCode, endCode, glyphBytes);
    else
        planDoubleByte(plan, range, set, startCode >> 8, endCode >> 8, glyphBytes);
    // The last glyph planned must also be the last in the file, so slots have to rise with the
    // codes. If the range added no glyph, this is the end of the last ASCII glyph, and nothing is
    // appended.
    const qint64 size = plan.glyphs.back().position + glyphBytes;
    // Tested before the bytes are allocated. The limit also makes the cast to int below lossless.
    if (size > mostFontBytes)
        return {};
    plan.file.append(int(size - range), '\0');
    return plan;
}

// The file is a shortened header, the list of codes at two bytes each, then one record of width
// and pixels per character in the same order. The header's start code holds the number of
// characters. "abba" gives a count of 2, so the records begin 4 bytes after the header, and that
// of 'b' follows 1 + glyphBytes later.
FontPlan planString(const QString &text, const GlyphStyle &style, int spaceWidth)
{
    const QString characters = charactersOnce(text);
    const int glyphBytes = cellBytes(style), count = characters.size();
    const FontBinHeader header = headerOf(Custom, count, 'U' | 'N' << 8, style);
    FontPlan plan{bytesOf(header).left(customHeaderBytes), {}};
    const qint64 records = customHeaderBytes + 2 * count, size = records + qint64(count) * (1 + glyphBytes);
    if (size > mostFontBytes)
        return {};
    for (QChar c : characters)
        plan.file += bytesOf(quint16_le(c.unicode()));
    plan.file.append(int(size - records), '\0');
    qint64 at = records;
    for (QChar c : characters) {
        // The space is not drawn, so its width has to be written here; the pixels stay zero. A
        // space narrower than the gap is stored as 0 instead of wrapping round to a large byte.
        if (c == u' ')
            plan.file[int(at)] = char(qMax(0, spaceWidth - glyphGap)); // readers add the gap
        else
            plan.glyphs.push_back({c.unicode(), c, GlyphAlign::Left, at + 1, at});
        at += 1 + glyphBytes;
    }
    return plan;
}

bool drawGlyphs(FontPlan &plan, const GlyphStyle &style, const std::function<bool(int)> &progress)
{
    // Taken once before the threads start, because data() may detach the array. The workers then
    // write through this pointer without a lock, each only to the bytes of the glyph it has
    // claimed.
    char *file = plan.file.data();
    const size_t count = plan.glyphs.size();
    std::atomic<size_t> next = 0, drawn = 0;
    std::atomic<bool> stopped = false;
    const auto draw = [&] {
        GlyphPen pen(style);
        // next++ hands each index to one worker only. A glyph is counted in drawn after its bytes
        // are written, so drawn == count means that the file is complete.
        for (size_t i = next++; i < count && !stopped; i = next++, ++drawn) {
            PlannedGlyph &planned = plan.glyphs[i];
            const QImage glyph = pen.drawGlyph(planned.text, planned.align);
            // Measured before the glyph is turned, since the width counts along the line of text.
            planned.inkWidth = inkWidth(glyph);
            if (planned.widthAt >= 0)
                file[planned.widthAt] = char(qMin(planned.inkWidth + planned.gap, 0xFF));
            packGlyph(applyOrientation(glyph, style), style.pixelFormat, style.grayLimit,
                      file + planned.position);
        }
    };
    // Declared after the counters and the lambda, so it is destroyed first: its jthreads are
    // joined while what they use still exists, and before the caller gets the plan back.
    std::vector<std::jthread> workers;
    for (int i = 0; i < QThread::idealThreadCount(); ++i)
        workers.emplace_back(draw);
    // With no glyphs the loop is skipped, and with it the division by zero. A refusal by progress
    // makes the result false even if the last glyph was finished meanwhile.
    while (drawn < count && !stopped) {
        QThread::msleep(10);
        stopped = !progress(int(drawn * 100 / count));
    }
    return !stopped;
}

QString fullWidthFormWidths(const FontPlan &library)
{
    QString list = QStringLiteral("{0,");
    for (const PlannedGlyph &glyph : library.glyphs) {
        if (glyph.code < (fullWidthForms << 8 | 0xA0) || glyph.code > (fullWidthForms << 8 | 0xFE))
            continue;
        list += QString::number(glyph.inkWidth) + u',';
        // Ends a line after each code whose last hex digit is F, such as 0xA3AF, so that a line
        // holds the codes of one row of 16.
        if (glyph.code % 16 == 15)
            list += QLatin1String("\r\n");
    }
    return list + QLatin1String("\r\n};");
}

QByteArray fontDescriptor(Code kind, int startCode, int endCode, const GlyphStyle &style)
{
    FontChipDescriptor descriptor;
    // Whatever is not set below stays 0xFF, including the bytes behind the closing zeros of the
    // two names.
    std::memset(static_cast<void *>(&descriptor), 0xFF, sizeof descriptor);
    const FontBinHeader header = headerOf(kind, startCode, endCode, style);
    // The descriptor begins with the same fields as a font header, so the header is copied over it
    // as far as the model name.
    std::memcpy(static_cast<void *>(&descriptor), &header, offsetof(FontChipDescriptor, model));
    copyText(descriptor.model, sizeof descriptor.model, kind == ChipFont ? "GT5SLAD3BFA" : "KQ7700 TTF Font");
    descriptor.style = AlwaysSetStyle | (style.font.italic() ? ItalicStyle : 0) |
                       (style.font.underline() ? UnderlineStyle : 0) | (style.font.bold() ? BoldStyle : 0);
    descriptor.pointSize = quint8(style.font.pointSize());
    descriptor.offsetX = qint8(style.offset.x());
    descriptor.offsetY = qint8(style.offset.y());
    const QByteArray family = toGbk(style.font.family());
    const int room = sizeof descriptor.family;
    copyText(descriptor.family, room, family.size() < room ? family : family.left(55));
    return bytesOf(descriptor);
}
