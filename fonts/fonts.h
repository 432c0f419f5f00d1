// Texts drawn in the fonts of a project: bitmap font bins and TrueType files. Every image is
// ARGB32 premultiplied on a transparent background. A file that cannot be used draws nothing.
#pragma once

#include "fonts/fontbin.h"
#include "fonts/ttffont.h"

bool isTtfFile(const QString &path);
void listTtfFiles(const QString &folder); // in advance, so that no thread must wait for the main one
FontBin loadFontBin(const QString &path); // read once for each version of the file

struct FontInfo
{
    quint16 width = 32, height = 32;
    quint16 startCode = 0, endCode = 0;
    quint32 fileSize = 0;
    quint8 pixelFormat = 0, encoding = FontEncoding::None;
};

bool isWholeFont(const QString &path); // of either kind; one that is cut off or damaged shows no text
// The first character of a text that the font lacks, or nothing. Spaces don't matter, and a font that is no
// whole one is not looked at.
QString characterLackedBy(const QString &path, const QString &text);
QString fontFileOf(const QString &folder, int fontId); // the path of the first font with that id, or empty
// A TrueType font gives width 0 and the height passed in, an id whose file is missing 32 and that height, any
// other without a usable file 32 x 32.
FontInfo fontInfoOf(const QString &folder, int fontId, int height);
FontInfo fontInfoOfFile(const QString &path, int height);

// All fonts by their id, up to the highest id and at most 64. An id without a usable file has width 0, height
// 0 and no encoding; so has a TrueType font, but for its encoding.
QVector<FontInfo> listFonts(const QString &folder);

// Horizontal alignments: 0 left, 1 middle, 2 right. Colours are 0xRRGGBB.

// Makes a font's point size mean the same on every screen: 96 dots an inch.
constexpr int dotsPerMeterOfFonts = 3780;

// A character of a system font, cut to its inked width.
QImage renderQFontGlyph(const FontBinInfo &info, const QFont &font, const QString &character,
                        QPoint offset = {});

// As the module lays a text out: wrapped at `width`, only the last line aligned. As wide as the text needs,
// at most `width`; one glyph height and `vSpacing` a line.
QImage renderFontBinCodes(const FontBin &font, const QVector<quint16> &codes, int width, int hAlign,
                          quint32 colour, int hSpacing = 0, int vSpacing = 0);
QImage label_RenderText(int width, int hAlign, const QString &text, const QString &fontFile, quint32 colour,
                        int hSpacing = 0, int vSpacing = 0);
// That of the picture, without drawing it.
int label_TextHeight(int width, const QString &text, const QString &fontFile, int hSpacing, int vSpacing);

// One line, in a font bin or a TrueType file; the latter in `ttfHeight` pixels.
constexpr int usualTtfHeight = 32; // where a widget does not tell one
QImage renderFontBinText(const QString &text, const QString &fontFile, quint32 colour,
                         int ttfHeight = usualTtfHeight);

constexpr quint32 noBackground = 0x80000000;

// Wrapped at `width`, every line aligned; as high as its lines. Colours above 0xFFFFFF are 0xAARRGGBB.
QImage renderTtfTextBlock(int width, int pixelSize, int hAlign, const QString &text, const TtfFont &font,
                          quint32 colour, int letterSpacing = 0, int lineSpacing = 0,
                          quint32 background = noBackground);
int ttfTextBlockHeight(int width, int pixelSize, const QString &text, const TtfFont &font, int letterSpacing,
                       int lineSpacing);
// One line in the largest size that fits the height; wider than `width` when the text needs it.
QImage renderTtfFitText(int width, int height, const QString &text, const TtfFont &font, quint32 colour,
                        int alignment);
// One line in an image of exactly this size; a glyph width of 0 leaves the font's own widths.
QImage renderTtfTextLine(int width, int height, int glyphWidth, int pixelSize, int alignment,
                         const QString &text, const TtfFont &font, quint32 colour);
