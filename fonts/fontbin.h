// The bitmap font file ("font bin"): its header, the place of each character's glyph and the packing of
// pixels. Writers and readers share all of it.
#pragma once

#include <QByteArray>
#include <QImage>
#include <QVector>
#include <QtEndian>
#include <optional>
#include <string_view>

namespace FontEncoding {
enum Code : quint8 {
    Gb2312,
    Gbk,
    Big5,
    Unicode,
    Ascii,
    None,          // a font of no known kind, or none at all
    UnicodeWidths, // each glyph preceded by its inked width
    ChipFont,      // names a font instead of holding glyphs, as SystemFont does
    SystemFont,
    Custom, // holds only the characters of its code table
    TrueType,
};
}

constexpr int asciiGlyphs = 95; // 0x20 to 0x7E

// The first 104 bytes of a file, exactly. A custom font has only the first 9 of them: `startCode` then counts
// its characters, `endCode` is "UN", and the code table follows.
struct FontBinHeader
{
    char tag[2] = {};
    quint8 width = 0, height = 0;
    quint16_le startCode{0}, endCode{0};
    quint8 pixelFormat = 0;
    quint8 asciiWidths[asciiGlyphs] = {}; // inked widths
};
static_assert(sizeof(FontBinHeader) == 104);
constexpr int customHeaderBytes = 9;

// A whole file of the kinds ChipFont and SystemFont. Unset bytes are 0xFF.
struct FontChipDescriptor
{
    char tag[2];
    quint8 width, height;
    quint16_le startCode, endCode;
    quint8 pixelFormat;
    char model[17];
    quint8 style; // FontStyle bits
    quint8 pointSize;
    qint8 offsetX, offsetY;
    quint8 reserved[2];
    char family[76]; // GBK, ended by a zero byte
};
static_assert(sizeof(FontChipDescriptor) == 108);
enum FontStyle : quint8 { ItalicStyle = 1, UnderlineStyle = 2, BoldStyle = 4, AlwaysSetStyle = 0x80 };

struct FontBinInfo : FontBinHeader
{
    quint8 encoding = FontEncoding::None;
    int glyphBytes = 0;
    int recordBytes = 0; // a glyph of the range, with its width byte where the encoding has one
    quint32 colour = 0;  // 0xRRGGBB, set by whoever draws
};

// Short or damaged input gives what it holds, the rest 0; an unknown pixel format counts as 1 bit.
FontBinInfo parseFontBinHeader(const QByteArray &bytes);
const char *fontTagOf(FontEncoding::Code encoding); // "GB", "GK" ...

// The place of a double-byte code in the range block; -1 for a code without a place. Places are counted from
// the set's first lead byte whatever range a file names.
int firstLeadOf(FontEncoding::Code encoding);
int fontSlotOf(FontEncoding::Code encoding, quint16 code);

// Pixel formats 0 to 4 hold 1, 2, 4, 8 and 16 (aRGB4444) bits a pixel; each row begins on a new byte.
constexpr int glyphBytesOf(int width, int height, int pixelFormat)
{
    return ((width << pixelFormat) + 7) / 8 * height;
}
// `gray` is Format_Grayscale8, white on black; with 1 bit a pixel is set above the limit. Writes glyphBytesOf
// bytes.
void packGlyph(const QImage &gray, int pixelFormat, int grayLimit, char *to);
// The glyph in the info's colour; blank when there are fewer bytes than a glyph has.
QImage renderFontBinGlyph(std::string_view glyph, const FontBinInfo &info);

constexpr int glyphGap = 2; // behind a character that takes only its inked width

struct FontGlyph
{
    std::string_view bits; // empty: blank
    int columns = 0;       // drawn, counted from the left
    int advance = 0;       // without the text's own spacing
};

// A font bin in memory. A damaged or foreign file gives blank glyphs.
class FontBin
{
public:
    FontBin() = default;
    explicit FontBin(const QByteArray &file);

    bool isNull() const { return bytes.isEmpty(); }
    int size() const { return bytes.size(); }
    const FontBinInfo &info() const { return header; }
    bool isWhole() const;   // holds the last glyph that its header promises
    bool namesFont() const; // has no glyphs: its characters come from descriptor()'s font
    FontChipDescriptor descriptor() const;

    QVector<quint16> codesOf(const QString &text) const;
    std::optional<FontGlyph> glyph(quint16 code) const; // nothing for a character the font does not have

private:
    std::string_view bytesAt(qint64 position, int count) const;
    std::optional<FontGlyph> customGlyph(quint16 code) const;
    std::optional<FontGlyph> rangeGlyph(quint16 code) const;

    QByteArray bytes;
    FontBinInfo header;
};

// Where an ASCII text ends for the module: before the first character of another kind.
int asciiLengthOf(const QString &text);

// The characters of a double-byte text; bytes that begin none are skipped.
QVector<quint16> doubleByteCodes(const QByteArray &text);
