/*
 * Turns a text into a gray picture of one cell. GlyphPen draws it white on black on a page higher
 * than the cell, then copies out the part that the offset or the left alignment selects. inkWidth
 * measures such a picture and applyOrientation mirrors and turns it without changing its size.
 * restyled finds the bold or italic face that belongs to a font.
 */
#include "tools/fontgen/glyphs.h"

#include "fonts/fonts.h"

#include <QFontDatabase>
#include <QRegularExpression>
#include <algorithm>

namespace {

// Made anew rather than copied: what copies of a font share belongs to one thread.
QFont glyphFont(const GlyphStyle &style)
{
    QFont font(style.font.family());
    // A QFont has its size either in pixels or in points and reports -1 for the other, so only the
    // one that is set may be passed on.
    if (style.font.pixelSize() > 0)
        font.setPixelSize(style.font.pixelSize());
    else
        font.setPointSizeF(style.font.pointSizeF());
    font.setWeight(style.font.weight());
    font.setStyle(style.font.style());
    font.setStyleName(style.font.styleName()); // weight and slant alone don't tell "Condensed"
    font.setUnderline(style.font.underline());
    font.setStrikeOut(style.font.strikeOut());
    font.setStyleStrategy(QFont::NoSubpixelAntialias); // coloured edges would make wrong grays
    return font;
}

// Fonts place their text high or low.
int pageHeightOf(int cellHeight)
{
    // A cell of 32 gets a page of 32 + 8 + 4 = 44 rows, so parts above or below the cell are still
    // there when an offset moves them in.
    return cellHeight + cellHeight / 4 + 4;
}

QImage blackPage(QSize cell)
{
    // The pixels are not set yet; drawGlyph blackens the page before each text. The fixed
    // resolution makes a point size give the same number of pixels whatever the screen.
    QImage page(cell.width(), pageHeightOf(cell.height()), QImage::Format_RGB32);
    page.setDotsPerMeterX(dotsPerMeterOfFonts);
    page.setDotsPerMeterY(dotsPerMeterOfFonts);
    return page;
}

const QRgb *rowOf(const QImage &page, int y)
{
    return reinterpret_cast<const QRgb *>(page.constScanLine(y));
}

// Each row is searched only up to the best column so far. A blank page gives its full width, and
// drawGlyph then copies nothing. The mask drops the alpha byte, which is set even in black pixels.
int firstInkedColumn(const QImage &page)
{
    int first = page.width();
    for (int y = 0; y < page.height(); ++y) {
        const QRgb *row = rowOf(page, y);
        first = int(std::find_if(row, row + first, [](QRgb pixel) { return pixel & 0xFFFFFF; }) - row);
    }
    return first;
}

// What tells "Condensed Bold" from "Bold".
QString widthAndWeightOf(const QString &styleName)
{
    // Whole words only: "Condensed Bold" leaves "Condensed" and "Bold" leaves nothing, but
    // "SemiBold" stays as it is.
    static const QRegularExpression others("\\b(Bold|Italic|Oblique|Regular|Normal|Book|Roman)\\b");
    return QString(styleName).remove(others).simplified();
}

} // namespace

int centringOffset(int cellHeight)
{
    // Negative, as the page is the higher one: for 32 it is (32 - 44) / 2 = -6, so the cell's row
    // 0 shows row 6 of the page.
    return (cellHeight - pageHeightOf(cellHeight)) / 2;
}

QFont restyled(const QFont &font, bool bold, bool italic)
{
    if (font.bold() == bold && font.italic() == italic)
        return font;
    QFont wanted(font);
    // A style name left in place would count for more than the weight and slant set below. If no
    // face matches, the font goes out without one and Qt picks or imitates the style.
    wanted.setStyleName({});
    wanted.setBold(bold);
    wanted.setItalic(italic);
    const QFontDatabase fonts;
    for (const QString &name : fonts.styles(font.family())) {
        // The size 10 serves only this lookup; the result keeps the size of the given font.
        const QFont face = fonts.font(font.family(), name, 10);
        if (face.bold() != bold || face.italic() != italic ||
            widthAndWeightOf(name) != widthAndWeightOf(font.styleName()))
            continue;
        wanted.setWeight(face.weight());
        wanted.setStyle(face.style());
        wanted.setStyleName(name);
        break;
    }
    return wanted;
}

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
    // Ink that begins in column 5 gives a shift of -5, which brings it to column 0.
    const int shift = align == GlyphAlign::Left ? -firstInkedColumn(page) : style.offset.x();
    QImage glyph(style.cell, QImage::Format_Grayscale8);
    glyph.fill(0);
    for (int y = 0; y < glyph.height(); ++y) {
        const int from = y - style.offset.y();
        // Cell rows that lie outside the page stay black from the fill above.
        if (from < 0 || from >= page.height())
            continue;
        const QRgb *row = rowOf(page, from);
        uchar *to = glyph.scanLine(y);
        // Keeps both x and x - shift inside the row. At a width of 32, a shift of 3 fills columns
        // 3 to 31 from 0 to 28, and one of -5 fills 0 to 26 from 5 to 31.
        for (int x = std::max(0, shift); x < std::min(width, width + shift); ++x)
            to[x] = uchar(qGray(row[x - shift]));
    }
    return glyph;
}

// Ink in columns 4 to 9 gives 6. Any gray above 0 counts, whatever the style's grayLimit.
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
    // Turning a cell of 24 by 32 gives 32 by 24. The copy brings it back to 24 by 32, cutting 8
    // columns and adding 8 black rows, so that the packed glyph keeps its planned size.
    return mirrored.transformed(QTransform().rotate(style.rotation == 1 ? 90 : -90)).copy(glyph.rect());
}
