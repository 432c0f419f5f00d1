// What a font file will hold: its bytes with the header filled in, and the glyphs still to be drawn into
// them.
#pragma once

#include "fonts/fontbin.h"
#include "tools/fontgen/glyphs.h"

#include <functional>
#include <vector>

struct PlannedGlyph
{
    quint16 code; // in the file's character set
    QString text;
    GlyphAlign align;
    qint64 position;     // of its pixels in the file
    qint64 widthAt = -1; // of its width, where the file has one
    int gap = 0;         // in that width, where readers add none
    int inkWidth = 0;    // set when drawn
};

struct FontPlan
{
    QByteArray file;
    std::vector<PlannedGlyph> glyphs;
};

struct CharacterSet
{
    const char *name;
    FontEncoding::Code encoding;
    int startCode, endCode; // proposed
    int leastCode, mostCode;
};
extern const CharacterSet characterSets[4];

QString characterOf(const CharacterSet &set, quint16 code); // empty for the code 0

constexpr qint64 mostFontBytes = 1 << 30;

// Empty when the set has all codes of the range.
QString codeRangeFault(const CharacterSet &set, int startCode, int endCode);

FontPlan planAscii(const GlyphStyle &style, int spaceWidth);
// The ASCII glyphs and those of the range; for a double-byte set of every lead byte in the range. No file
// when it would exceed mostFontBytes.
FontPlan planLibrary(const CharacterSet &set, int startCode, int endCode, const GlyphStyle &style,
                     int spaceWidth);
FontPlan planString(const QString &text, const GlyphStyle &style,
                    int spaceWidth); // each character of the text once

// Draws on all processors. `progress` is called with 0 to 100 several times a second from the calling thread;
// false stops the work, and so the result is false.
bool drawGlyphs(FontPlan &plan, const GlyphStyle &style, const std::function<bool(int)> &progress);

// The widths of the full-width forms (lead byte 0xA3) of a drawn GBK library, as an array initialiser.
QString fullWidthFormWidths(const FontPlan &library);

QByteArray fontDescriptor(FontEncoding::Code kind, int startCode, int endCode, const GlyphStyle &style);
