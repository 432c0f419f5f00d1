/*
 * Reads the module's font files: it parses the header, tells whether the file is complete, turns
 * text into the font's codes and finds a code's bitmap and advance. The tag in the header chooses
 * the encoding, and that decides how codes are numbered and whether a width byte precedes each
 * bitmap. ASCII glyphs follow the header, then the glyphs of the code range; custom fonts have a
 * list of codes and then their records instead. Glyphs are handed out as views into the font's
 * bytes, and every read is checked against the file's size. Bitmaps are packed and unpacked here
 * as well.
 */
#include "fonts/fontbin.h"

#include "common/codepages.h"

#include <algorithm>
#include <cstring>

namespace {

// The tags are compared with their case: "UN" and "un" are different encodings, and only the
// second has width bytes.
const struct
{
    const char *tag;
    FontEncoding::Code encoding;
} tags[] = {
    {"GB", FontEncoding::Gb2312},   {"GK", FontEncoding::Gbk},        {"BG", FontEncoding::Big5},
    {"UN", FontEncoding::Unicode},  {"AS", FontEncoding::Ascii},      {"un", FontEncoding::UnicodeWidths},
    {"GT", FontEncoding::ChipFont}, {"TF", FontEncoding::SystemFont}, {"SS", FontEncoding::Custom}};

template <class Record> Record recordFrom(const QByteArray &bytes)
{
    // A file shorter than the record fills only its beginning; the rest keeps its initial values.
    Record record{};
    std::memcpy(static_cast<void *>(&record), bytes.constData(),
                std::min(sizeof record, size_t(bytes.size())));
    return record;
}

bool hasWidthBytes(quint8 encoding)
{
    return encoding == FontEncoding::UnicodeWidths || encoding == FontEncoding::Custom;
}

// 0 to 255. The little-endian words of aRGB4444 have their opacity in the second byte.
int opacityAt(const uchar *row, int x, int pixelFormat)
{
    if (pixelFormat == 4)
        return (row[2 * x + 1] >> 4) * 17;
    // Formats 0 to 3 have 1, 2, 4 or 8 bits a pixel, the leftmost pixel in the highest bits. In
    // format 1, pixel 2 begins at bit 4 of the first byte, so the byte is shifted right by 2 and
    // the value 0 to 3 is multiplied by 85.
    const int bits = 1 << pixelFormat, most = (1 << bits) - 1, at = x << pixelFormat;
    return (row[at >> 3] >> (8 - bits - (at & 7)) & most) * (255 / most);
}

void packPixel(uchar *row, int x, int gray, int pixelFormat)
{
    if (pixelFormat == 4) {
        // Puts the same upper four bits into all four channels, opacity included: a gray of 200
        // gives 12 * 17, which is 0xCC in both bytes.
        row[2 * x] = row[2 * x + 1] = uchar(gray / 16 * 17);
        return;
    }
    const int bits = 1 << pixelFormat;
    // The bits are only added, so the row must be zeroed beforehand, as packGlyph() does. In
    // format 2 a gray of 200 at pixel 1 becomes 12 in the lower half of the first byte.
    row[x * bits / 8] |= uchar(gray >> (8 - bits) << (8 - bits - x * bits % 8));
}

} // namespace

FontBinInfo parseFontBinHeader(const QByteArray &bytes)
{
    FontBinInfo info;
    static_cast<FontBinHeader &>(info) = recordFrom<FontBinHeader>(bytes);
    for (const auto &known : tags)
        if (std::equal(info.tag, info.tag + 2, known.tag))
            info.encoding = known.encoding;
    // An unknown format counts as one bit a pixel. This must come before the sizes below, which
    // depend on it.
    if (info.pixelFormat > 4)
        info.pixelFormat = 0;
    info.glyphBytes = glyphBytesOf(info.width, info.height, info.pixelFormat);
    info.recordBytes = info.glyphBytes + hasWidthBytes(info.encoding);
    return info;
}

const char *fontTagOf(FontEncoding::Code encoding)
{
    const auto known =
        std::find_if(std::begin(tags), std::end(tags), [&](auto &t) { return t.encoding == encoding; });
    return known == std::end(tags) ? "" : known->tag;
}

int firstLeadOf(FontEncoding::Code encoding)
{
    return encoding == FontEncoding::Gbk ? 0x81 : 0xA1;
}

// The place of a double-byte code among the font's glyphs, counted row by row from the first lead
// byte, or -1 for a code that has none. In GB2312, 0xB0A1 is row 15 and trail 0, so its slot is 15
// * 94 = 1410.
int fontSlotOf(FontEncoding::Code encoding, quint16 code)
{
    const int row = (code >> 8) - firstLeadOf(encoding), trail = code & 0xFF;
    if (row < 0)
        return -1;
    switch (encoding) {
    case FontEncoding::Gb2312:
        return trail < 0xA1 || trail == 0xFF ? -1 : row * 94 + trail - 0xA1;
    case FontEncoding::Gbk:
        // The trail 0x7F is unused, so later trails move down by one: 0x7E is place 62 and 0x80 is
        // place 63.
        return trail < 0x40 || trail == 0x7F || trail == 0xFF
                   ? -1
                   : row * 190 + trail - (trail < 0x7F ? 0x40 : 0x41);
    case FontEncoding::Big5:
        // The trails 0x80 to 0x9F are left out, so 0x7F is place 63 and 0xA0 is place 64.
        return trail < 0x40 || (trail >= 0x80 && trail < 0xA0)
                   ? -1
                   : row * 160 + trail - (trail < 0x80 ? 0x40 : 0x60);
    default:
        return -1;
    }
}

// `to` needs room for all rows, each rounded to whole bytes, and `gray` must have one byte a
// pixel. The limit matters only in format 0, where a pixel has to be brighter than it to be set.
void packGlyph(const QImage &gray, int pixelFormat, int grayLimit, char *to)
{
    const int width = gray.width(), rowBytes = glyphBytesOf(width, 1, pixelFormat);
    std::fill_n(to, rowBytes * gray.height(), '\0');
    for (int y = 0; y < gray.height(); ++y) {
        const uchar *from = gray.constScanLine(y);
        uchar *row = reinterpret_cast<uchar *>(to) + y * rowBytes;
        for (int x = 0; x < width; ++x)
            packPixel(row, x, pixelFormat ? from[x] : (from[x] > grayLimit) * 255, pixelFormat);
    }
}

QImage renderFontBinGlyph(std::string_view glyph, const FontBinInfo &info)
{
    QImage image(info.width, info.height, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    // A glyph with too few bytes gives a wholly transparent picture instead of a read past its
    // end.
    if (image.isNull() || int(glyph.size()) < info.glyphBytes)
        return image;
    const int rowBytes = glyphBytesOf(info.width, 1, info.pixelFormat);
    auto row = reinterpret_cast<const uchar *>(glyph.data());
    for (int y = 0; y < info.height; ++y, row += rowBytes) {
        auto to = reinterpret_cast<QRgb *>(image.scanLine(y));
        for (int x = 0; x < info.width; ++x)
            if (const int opacity = opacityAt(row, x, info.pixelFormat))
                to[x] = qPremultiply((info.colour & 0xFFFFFF) | QRgb(opacity) << 24);
    }
    return image;
}

FontBin::FontBin(const QByteArray &file)
    : header(parseFontBinHeader(file))
{
    // When the file is too short, `bytes` stays empty though the header has been parsed, so no
    // glyph data is found in it.
    const int least =
        header.encoding == FontEncoding::Custom ? customHeaderBytes : int(sizeof(FontBinHeader)) + 1;
    if (file.size() >= least)
        bytes = file;
}

bool FontBin::isWhole() const
{
    const qint64 ascii = qint64(sizeof(FontBinHeader)) + asciiGlyphs * header.glyphBytes;
    const auto encoding = FontEncoding::Code(header.encoding);
    int places = 0;
    switch (encoding) {
    case FontEncoding::None:
        return false;
    case FontEncoding::ChipFont:
    case FontEncoding::SystemFont:
        return !isNull();
    case FontEncoding::Custom:
        // In a custom font the start code is the number of characters; each has two bytes of code
        // and one record.
        return customHeaderBytes + header.startCode * (2LL + header.recordBytes) <= bytes.size();
    case FontEncoding::Unicode:
    case FontEncoding::UnicodeWidths:
        places = header.endCode - header.startCode + 1;
        break;
    case FontEncoding::Gb2312:
    case FontEncoding::Gbk:
    case FontEncoding::Big5:
        // The glyphs must reach up to the slot of the end code. An end code without a slot gives
        // -1 and so no places, and only the ASCII glyphs are asked for.
        places = fontSlotOf(encoding, header.endCode) + 1;
        break;
    default:
        break;
    }
    return ascii + qint64(places) * header.recordBytes <= bytes.size();
}

bool FontBin::namesFont() const
{
    return header.encoding == FontEncoding::ChipFont || header.encoding == FontEncoding::SystemFont;
}

FontChipDescriptor FontBin::descriptor() const
{
    return recordFrom<FontChipDescriptor>(bytes);
}

QVector<quint16> FontBin::codesOf(const QString &text) const
{
    switch (header.encoding) {
    case FontEncoding::Ascii:
        // The text ends at its first character beyond ASCII; what follows is dropped, even if it
        // is ASCII again.
        return QVector<quint16>(text.utf16(), text.utf16() + asciiLengthOf(text));
    case FontEncoding::Gb2312:
    case FontEncoding::Gbk:
        return doubleByteCodes(toGbk(text));
    case FontEncoding::Big5:
        return doubleByteCodes(gbkToBig5(toGbk(text)));
    default:
        // These are UTF-16 units, so a character beyond 0xFFFF becomes two codes.
        return QVector<quint16>(text.utf16(), text.utf16() + text.size());
    }
}

int asciiLengthOf(const QString &text)
{
    return int(std::find_if(text.begin(), text.end(), [](QChar unit) { return unit >= 0x80; }) -
               text.begin());
}

// The bytes 41 B0 A1 become the codes 0x41 and 0xB0A1. The bytes 0, 0x80 and 0xFF are skipped
// where a character would begin, and so is a lead byte at the very end.
QVector<quint16> doubleByteCodes(const QByteArray &text)
{
    QVector<quint16> codes;
    for (int i = 0; i < text.size(); ++i) {
        const quint8 lead = quint8(text[i]);
        if (lead > 0 && lead < 0x80)
            codes += lead;
        else if (lead > 0x80 && lead < 0xFF && i + 1 < text.size())
            codes += quint16(lead << 8 | quint8(text[++i]));
    }
    return codes;
}

// No value means that the font doesn't have the code; a glyph with empty bits takes room but draws
// nothing. A space is such a glyph, and its advance is its width without the gap that other ASCII
// characters get.
std::optional<FontGlyph> FontBin::glyph(quint16 code) const
{
    if (header.encoding == FontEncoding::Custom)
        return customGlyph(code);
    if (code == ' ')
        return FontGlyph{{}, 0, header.asciiWidths[0]};
    if (code < ' ' || code >= ' ' + asciiGlyphs)
        return rangeGlyph(code);
    const int index = code - ' ', width = header.asciiWidths[index];
    // ASCII glyphs have their widths in the header, so they lie glyphBytes apart even in fonts
    // whose other records begin with a width byte.
    return FontGlyph{bytesAt(qint64(sizeof(FontBinHeader)) + index * header.glyphBytes, header.glyphBytes),
                     width, width + glyphGap};
}

// The last entry of a code that occurs twice counts.
std::optional<FontGlyph> FontBin::customGlyph(quint16 code) const
{
    const int count = header.startCode;
    for (int i = count - 1; i >= 0; --i) {
        const std::string_view entry = bytesAt(customHeaderBytes + 2 * i, 2);
        if (entry.empty() || qFromLittleEndian<quint16>(entry.data()) != code)
            continue;
        // All the codes come first, then the records in the same order. With 10 characters, record
        // 3 begins 20 + 3 * recordBytes after the header.
        const std::string_view record =
            bytesAt(customHeaderBytes + 2 * count + qint64(i) * header.recordBytes, header.recordBytes);
        // The code is listed but its record lies past the end of the file, so it becomes a blank
        // of the font's width.
        if (record.empty())
            return FontGlyph{{}, header.width, header.width + glyphGap};
        return FontGlyph{record.substr(1), header.width, quint8(record[0]) + glyphGap};
    }
    return std::nullopt;
}

std::optional<FontGlyph> FontBin::rangeGlyph(quint16 code) const
{
    const auto encoding = FontEncoding::Code(header.encoding);
    qint64 slot = -1;
    switch (encoding) {
    case FontEncoding::Unicode:
    case FontEncoding::UnicodeWidths:
        if (code < header.startCode || code > header.endCode)
            return std::nullopt;
        slot = code - header.startCode;
        break;
    case FontEncoding::Gb2312:
    case FontEncoding::Gbk:
    case FontEncoding::Big5:
        // A lead byte below the first row means the code is missing, while a trail byte without a
        // slot gives a blank glyph of the font's width. The end code isn't compared here; the
        // file's size is the limit.
        if (code >> 8 < firstLeadOf(encoding))
            return std::nullopt;
        slot = fontSlotOf(encoding, code);
        break;
    default:
        return std::nullopt;
    }
    const qint64 rangeStart = qint64(sizeof(FontBinHeader)) + asciiGlyphs * header.glyphBytes;
    const std::string_view record =
        slot < 0 ? std::string_view() : bytesAt(rangeStart + slot * header.recordBytes, header.recordBytes);
    if (record.empty() || !hasWidthBytes(encoding))
        return FontGlyph{record, header.width, header.width};
    // The first byte is the advance, used without the gap that ASCII and custom glyphs add.
    return FontGlyph{record.substr(1), header.width, quint8(record[0])};
}

// The view is valid only as long as the font's bytes are. A range that is not wholly inside the
// file gives an empty view, never a shortened one.
std::string_view FontBin::bytesAt(qint64 position, int count) const
{
    if (position < 0 || position + count > bytes.size())
        return {};
    return {bytes.constData() + position, size_t(count)};
}
