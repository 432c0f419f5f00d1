#include "tools/fontgen/glyphs.h"

#include "fonts/fonts.h"

#include <algorithm>

namespace {

// Made anew rather than copied: what copies of a font share belongs to one thread.
QFont glyphFont(const GlyphStyle &style)
{
    QFont font(style.font.family());
    if (style.font.pixelSize() > 0)
        font.setPixelSize(style.font.pixelSize());
    else
        font.setPointSizeF(style.font.pointSizeF());
    font.setBold(style.bold);
    font.setItalic(style.italic);
    font.setUnderline(style.font.underline());
    font.setStrikeOut(style.font.strikeOut());
    font.setStyleStrategy(QFont::NoSubpixelAntialias); // coloured edges would make wrong grays
    return font;
}

QImage blackPage(QSize cell)
{
    QImage page(cell.width(), cell.height() + cell.height() / 4 + 4, QImage::Format_RGB32);
    page.setDotsPerMeterX(dotsPerMeterOfFonts);
    page.setDotsPerMeterY(dotsPerMeterOfFonts);
    return page;
}

const QRgb *rowOf(const QImage &page, int y)
{
    return reinterpret_cast<const QRgb *>(page.constScanLine(y));
}

int firstInkedColumn(const QImage &page)
{
    int first = page.width();
    for (int y = 0; y < page.height(); ++y) {
        const QRgb *row = rowOf(page, y);
        first = int(std::find_if(row, row + first, [](QRgb pixel) { return pixel & 0xFFFFFF; }) - row);
    }
    return first;
}

} // namespace

GlyphPen::GlyphPen(const GlyphStyle &style)
    : style(style)
    , page(blackPage(style.cell))
    , painter(&page)
{
    painter.setPen(Qt::white);
    painter.setFont(glyphFont(style));
}

QImage GlyphPen::drawGlyph(const QString &text, GlyphAlign align)
{
    painter.fillRect(page.rect(), Qt::black);
    painter.drawText(page.rect(), Qt::AlignCenter, text);
    const int width = style.cell.width();
    const int shift = align == GlyphAlign::Left ? -firstInkedColumn(page) : style.offset.x();
    QImage glyph(style.cell, QImage::Format_Grayscale8);
    glyph.fill(0);
    for (int y = 0; y < glyph.height(); ++y) {
        const int from = y - style.offset.y();
        if (from < 0 || from >= page.height())
            continue;
        const QRgb *row = rowOf(page, from);
        uchar *to = glyph.scanLine(y);
        for (int x = std::max(0, shift); x < std::min(width, width + shift); ++x)
            to[x] = uchar(qGray(row[x - shift]));
    }
    return glyph;
}

int inkWidth(const QImage &glyph)
{
    int left = glyph.width(), right = -1;
    for (int y = 0; y < glyph.height(); ++y) {
        const uchar *row = glyph.constScanLine(y);
        left = int(std::find_if(row, row + left, [](uchar gray) { return gray; }) - row);
        for (int x = glyph.width() - 1; x > right; --x)
            if (row[x])
                right = x;
    }
    return right < 0 ? 1 : right - left + 1;
}

QImage applyOrientation(const QImage &glyph, const GlyphStyle &style)
{
    if (!style.reverseX && !style.reverseY && !style.rotation)
        return glyph;
    const QImage mirrored = glyph.mirrored(style.reverseX, style.reverseY);
    if (!style.rotation)
        return mirrored;
    return mirrored.transformed(QTransform().rotate(style.rotation == 1 ? 90 : -90)).copy(glyph.rect());
}
