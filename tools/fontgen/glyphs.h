// One character as a glyph: drawn, measured and turned. Glyph images are Format_Grayscale8, white on black.
#pragma once

#include <QFont>
#include <QImage>
#include <QPainter>

struct GlyphStyle
{
    QFont font;
    QSize cell{32, 32};
    QPoint offset; // of the drawn text inside its cell; centringOffset() puts it in the middle
    int pixelFormat = 0;
    int grayLimit = 50;
    bool reverseX = false, reverseY = false;
    int rotation = 0; // 0 none, 1 right, 2 left
};

enum class GlyphAlign { Centre, Left }; // Left begins in column 0, whatever the horizontal offset

// Draws many glyphs of one style. Each thread needs its own.
class GlyphPen
{
public:
    explicit GlyphPen(const GlyphStyle &style);
    QImage drawGlyph(const QString &text, GlyphAlign align);

private:
    const GlyphStyle style;
    QImage page; // higher than the cell
    QPainter painter;
};

int centringOffset(int cellHeight);

// The face of the same family with these properties, such as "Condensed Bold" for "Condensed".
QFont restyled(const QFont &font, bool bold, bool italic);

int inkWidth(const QImage &glyph); // 1 for a blank one
QImage applyOrientation(const QImage &glyph, const GlyphStyle &style);
