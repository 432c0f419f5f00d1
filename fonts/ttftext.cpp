/*
 * Draws text with Qt in a TrueType font in three ways: as a wrapped block, as one line shrunk to
 * fit a height, and as one line in an image of fixed size. TtfTextBlock lays out the block for
 * both the drawing and the height query, so that the two agree. Line feeds break the lines of a
 * block but are dropped from single lines.
 */
#include "fonts/fonts.h"

#include "common/pictures.h"

#include <QPainter>
#include <QTextLayout>
#include <QtMath>

namespace {

// 0xFF0000 is opaque red, 0x80FF0000 the same at half opacity. A colour with alpha 0 comes out
// opaque.
QColor colourOf(quint32 colour)
{
    return colour > 0xFFFFFF ? QColor::fromRgba(colour) : QColor(QRgb(colour));
}

Qt::Alignment alignmentOf(int hAlign)
{
    return hAlign == 1 ? Qt::AlignHCenter : hAlign == 2 ? Qt::AlignRight : Qt::AlignLeft;
}

QString withoutLineEnds(QString text)
{
    return text.remove(u'\r').remove(u'\n');
}

struct TtfTextBlock
{
    TtfTextBlock(int width, int pixelSize, int hAlign, const QString &text, const TtfFont &ttf,
                 int letterSpacing, int lineSpacing)
        : layout(QString(text).remove(u'\r').replace(u'\n', QChar::LineSeparator))
    {
        QFont font = ttf.sized(pixelSize);
        font.setLetterSpacing(QFont::AbsoluteSpacing, letterSpacing);
        layout.setFont(font);
        QTextOption option(alignmentOf(hAlign));
        option.setWrapMode(QTextOption::WrapAnywhere); // as the module breaks its lines
        layout.setTextOption(option);
        layout.beginLayout();
        for (QTextLine line = layout.createLine(); line.isValid(); line = layout.createLine()) {
            line.setLineWidth(width);
            line.setPosition({0, qreal(height)});
            height += qCeil(line.height()) + lineSpacing;
        }
        layout.endLayout();
        height -= lineSpacing;
    }

    QTextLayout layout;
    int height = 0;
};

} // namespace

QImage renderTtfTextBlock(int width, int pixelSize, int hAlign, const QString &text, const TtfFont &ttf,
                          quint32 colour, int letterSpacing, int lineSpacing, quint32 background)
{
    if (ttf.isNull() || width <= 0)
        return {};
    const TtfTextBlock block(width, pixelSize, hAlign, text, ttf, letterSpacing, lineSpacing);
    QImage image = transparentImage(width, block.height);
    if (image.isNull())
        return image;
    // The fill replaces the transparent pixels. 0x80000000 is reserved for "none", so black at
    // half opacity cannot be a background.
    if (background != noBackground)
        image.fill(colourOf(background));
    QPainter painter(&image);
    painter.setPen(colourOf(colour));
    block.layout.draw(&painter, {0, 0});
    return image;
}

int ttfTextBlockHeight(int width, int pixelSize, const QString &text, const TtfFont &ttf, int letterSpacing,
                       int lineSpacing)
{
    return ttf.isNull() || width <= 0
               ? 0
               : TtfTextBlock(width, pixelSize, 0, text, ttf, letterSpacing, lineSpacing).height;
}

QImage renderTtfFitText(int width, int height, const QString &text, const TtfFont &ttf, quint32 colour,
                        int alignment)
{
    if (width <= 0 || height <= 0)
        return {};
    QFont font = ttf.sized(height);
    // Scales by the excess, but goes down at least one pixel each time and at most seven times.
    // For height 40, a 40-pixel font that measures 48 becomes 40 * 40 / 48 = 33.
    for (int tries = 1; tries < 8 && QFontMetrics(font).height() > height && font.pixelSize() > 1; ++tries)
        font = ttf.sized(qMin(font.pixelSize() - 1, font.pixelSize() * height / QFontMetrics(font).height()));
    const QString line = withoutLineEnds(text);
    QImage image = transparentImage(qMax(width, QFontMetrics(font).horizontalAdvance(line)), height);
    // Without a usable font the image is blank but has a size, where renderTtfTextBlock gives a
    // null one.
    if (ttf.isNull() || image.isNull())
        return image;
    QPainter painter(&image);
    painter.setFont(font);
    painter.setPen(colourOf(colour));
    painter.drawText(image.rect(), int(alignmentOf(alignment) | Qt::AlignVCenter) | Qt::TextSingleLine, line);
    return image;
}

QImage renderTtfTextLine(int width, int height, int glyphWidth, int pixelSize, int alignment,
                         const QString &text, const TtfFont &ttf, quint32 colour)
{
    QImage image = transparentImage(width, height);
    if (ttf.isNull() || image.isNull())
        return image;
    const int pixels = pixelSize < 1 ? 16 : pixelSize;
    const qreal stretch = glyphWidth > 0 ? qreal(glyphWidth) / pixels : 1;
    QPainter painter(&image);
    painter.setFont(ttf.sized(pixels));
    painter.setPen(colourOf(colour));
    painter.scale(stretch, 1);
    // The painter scales the rectangle, too. A glyph width of 8 at 16 pixels gives 0.5, so an
    // image 100 wide needs a rectangle of 200, or centred and right-aligned text would be
    // misplaced.
    painter.drawText(QRectF(0, 0, width / stretch, height),
                     int(alignmentOf(alignment) | Qt::AlignVCenter) | Qt::TextSingleLine,
                     withoutLineEnds(text));
    return image;
}
