/*
 * Draws text with the module's bitmap fonts and measures it. A text becomes codes, a rough
 * estimate of their width sets the size of the image, and the codes become characters with
 * pictures and advances that are laid out line by line. Fonts that hold their glyphs are drawn
 * from them, and fonts that only name another font are drawn by Qt. Estimate and layout use
 * different widths, so the number of lines drawn can differ from the number the image has room
 * for.
 */
#include "common/codepages.h"
#include "common/pictures.h"
#include "fonts/fonts.h"

#include <QPainter>
#include <climits>

namespace {

QFont fontNamedBy(const FontChipDescriptor &descriptor)
{
    // The name may fill its whole field without a closing zero, so the length is bounded by the
    // field.
    const QByteArray family(descriptor.family, qstrnlen(descriptor.family, sizeof descriptor.family));
    QFont font(decodeText(family));
    if (descriptor.pointSize == 0 || descriptor.pointSize == 0xFF) // chosen by its pixel size
        font.setPixelSize(qMax(1, int(descriptor.height)));
    else
        font.setPointSize(descriptor.pointSize);
    font.setItalic(descriptor.style & ItalicStyle);
    font.setUnderline(descriptor.style & UnderlineStyle);
    font.setBold(descriptor.style & BoldStyle);
    return font;
}

// The columns that hold ink, and two more; a character without ink keeps the room its font gives it.
QRect inkedColumns(const QImage &image, int advance)
{
    // `right` stays -1 when no pixel has ink, which the return below tells by.
    int left = image.width(), right = -1;
    for (int y = 0; y < image.height(); ++y) {
        auto row = reinterpret_cast<const QRgb *>(image.constScanLine(y));
        for (int x = 0; x < image.width(); ++x)
            if (qAlpha(row[x])) {
                left = qMin(left, x);
                right = qMax(right, x);
            }
    }
    // Ink in columns 4 to 9 gives a width of 8: six columns and the two more. The rectangle may
    // reach past the image's right edge; QImage::copy() fills that part with transparent pixels.
    return right < 0 ? QRect(0, 0, advance, image.height())
                     : QRect(left, 0, right - left + 3, image.height());
}

struct Character
{
    QImage image;
    int columns = 0, advance = 0;
    bool mayWrap = false; // a space takes room on a line but never begins the next one
};

bool isSpace(const FontBinInfo &info, quint16 code)
{
    // In a custom font the code 32 is looked up like any other and may have a picture, so it may
    // wrap too.
    return code == ' ' && info.encoding != FontEncoding::Custom;
}

Character characterOf(const FontBin &font, const FontBinInfo &info, quint16 code, int spacing)
{
    const auto glyph = font.glyph(code);
    // A code the font lacks takes no room, not even the spacing, and can't start a line.
    if (!glyph)
        return {};
    const QImage image = glyph->bits.empty() ? QImage() : renderFontBinGlyph(glyph->bits, info);
    return {image, glyph->columns, glyph->advance + spacing, !isSpace(info, code)};
}

// Fonts that name another font ignore the spacing: each character advances by the width of its
// trimmed picture, and a space may begin a line there.
QVector<Character> charactersOf(const FontBin &font, const QVector<quint16> &codes, quint32 colour,
                                int spacing)
{
    FontBinInfo info = font.info();
    info.colour = colour;
    QVector<Character> characters;
    if (!font.namesFont()) {
        for (quint16 code : codes)
            characters += characterOf(font, info, code, spacing);
        return characters;
    }
    const FontChipDescriptor descriptor = font.descriptor();
    const QFont named = fontNamedBy(descriptor);
    for (quint16 code : codes) {
        const QImage image =
            renderQFontGlyph(info, named, QString(QChar(code)), {descriptor.offsetX, descriptor.offsetY});
        characters += Character{image, image.width(), image.width(), true};
    }
    return characters;
}

// The module's rougher measure, which decides the number of lines.
int estimatedWidth(const FontBin &font, const QVector<quint16> &codes, int spacing)
{
    // Spaces count two pixels more here than when drawn, and a code missing from a Unicode font
    // counts the full font width though nothing is drawn for it. With other encodings a missing
    // code counts nothing.
    const FontBinInfo &info = font.info();
    if (font.namesFont())
        return info.width * codes.size();
    int width = 0;
    for (quint16 code : codes)
        if (const auto glyph = font.glyph(code))
            width += glyph->advance + spacing + (isSpace(info, code) ? 2 : 0);
        else if (info.encoding == FontEncoding::Unicode)
            width += info.width + spacing;
    return width;
}

QSize sizeOfFontBinCodes(const FontBin &font, const QVector<quint16> &codes, int width, int hSpacing,
                         int vSpacing)
{
    if (font.isNull() || width <= 0)
        return {0, 0};
    // Without a known encoding or without text the result is a blank square of 16 by 16.
    if (font.info().encoding == FontEncoding::None || codes.isEmpty())
        return {16, 16};
    const int estimate = estimatedWidth(font, codes, hSpacing);
    // Rounds up: an estimate of 250 in a width of 100 gives 3 lines. With a height of 16 and a
    // spacing of 2 the image is 18 * 3 - 2 = 52 high, as no spacing follows the last line.
    const int lines = estimate > width ? (estimate + width - 1) / width : 1;
    return {qMin(estimate, width), (font.info().height + vSpacing) * lines - vSpacing};
}

int lastLineShift(int hAlign, int room)
{
    // 0 is left, 1 is centred and other values are right. A line that fills the image or is wider
    // starts at 0.
    return room <= 0 || hAlign == 0 ? 0 : hAlign == 1 ? room / 2 : room;
}

void drawCharacters(QImage &image, const QVector<Character> &characters, int width, int hAlign, int height,
                    int pitch)
{
    QPainter painter(&image);
    const auto drawLine = [&](auto from, auto to, int x, int y) {
        // Only the font's height is drawn of each picture, which cuts off the extra rows that
        // renderQFontGlyph() adds below.
        for (; from != to; x += from++->advance)
            if (!from->image.isNull())
                painter.drawImage(QPoint(x, y), from->image, QRect(0, 0, from->columns, height));
    };
    auto lineStart = characters.cbegin();
    int x = 0, y = 0;
    for (auto next = lineStart; next != characters.cend(); ++next) {
        // With a width of 100 and advances of 40, the third character would end at 120, so it
        // starts the next line. A space stays on its line even when it goes past the width.
        if (next->mayWrap && x + next->advance > width) {
            drawLine(lineStart, next, 0, y);
            lineStart = next;
            x = 0;
            y += pitch;
        }
        x += next->advance;
    }
    // Only the last line is aligned; the lines before it start at 0.
    drawLine(lineStart, characters.cend(), lastLineShift(hAlign, image.width() - x), y);
}

} // namespace

QImage renderQFontGlyph(const FontBinInfo &info, const QFont &font, const QString &character, QPoint offset)
{
    // The picture is higher than the font, 24 rows for a height of 16, so that low parts of
    // letters and shifted characters still fit.
    QImage image = transparentImage(info.width, info.height + info.height / 4 + 4);
    if (info.width == 0)
        return image;
    const auto fonts = holdListedFonts();
    // The resolution must be set before the painter begins, since point sizes are turned into
    // pixels by it.
    image.setDotsPerMeterX(dotsPerMeterOfFonts);
    image.setDotsPerMeterY(dotsPerMeterOfFonts);
    QPainter painter(&image);
    painter.setFont(font);
    painter.setPen(QColor(QRgb(info.colour)));
    painter.drawText(image.rect().translated(offset), int(Qt::AlignCenter) | Qt::TextDontClip, character);
    const int advance = painter.fontMetrics().horizontalAdvance(character);
    painter.end();
    return image.copy(inkedColumns(image, advance));
}

QImage renderFontBinCodes(const FontBin &font, const QVector<quint16> &codes, int width, int hAlign,
                          quint32 colour, int hSpacing, int vSpacing)
{
    const QSize size = sizeOfFontBinCodes(font, codes, width, hSpacing, vSpacing);
    QImage image = transparentImage(size.width(), size.height());
    if (!image.isNull() && font.info().encoding != FontEncoding::None)
        drawCharacters(image, charactersOf(font, codes, colour, hSpacing), width, hAlign, font.info().height,
                       font.info().height + vSpacing);
    return image;
}

QImage label_RenderText(int width, int hAlign, const QString &text, const QString &fontFile, quint32 colour,
                        int hSpacing, int vSpacing)
{
    const FontBin font = loadFontBin(fontFile);
    return renderFontBinCodes(font, font.codesOf(text), width, hAlign, colour, hSpacing, vSpacing);
}

// Uses the same measure as label_RenderText(), so the height is that of the picture without
// drawing it.
int label_TextHeight(int width, const QString &text, const QString &fontFile, int hSpacing, int vSpacing)
{
    const FontBin font = loadFontBin(fontFile);
    return sizeOfFontBinCodes(font, font.codesOf(text), width, hSpacing, vSpacing).height();
}

QImage renderFontBinText(const QString &text, const QString &fontFile, quint32 colour, int ttfHeight)
{
    // The largest short as the width keeps the text on one line unless its estimate is over 32767
    // pixels.
    return isTtfFile(fontFile) ? renderTtfFitText(1, ttfHeight, text, fontFile, colour, 0)
                               : label_RenderText(SHRT_MAX, 0, text, fontFile, colour);
}
