/*
 * Makes pictures from the bytes of a text and places them on a canvas that may be turned. A
 * DeviceFont works with either bitmaps or outlines, and its render methods branch on which it has:
 * outlines get a decoded string, bitmaps the character codes from codesOf(). The functions after
 * the class work out places as the viewer sees them, and onPanel() and turned() then lead to the
 * panel's own pixels.
 */
#include "emulator/core/text.h"

#include "common/codepages.h"
#include "common/pictures.h"
#include "emulator/core/direction.h"

#include <QFontMetrics>
#include <QtEndian>
#include <algorithm>

namespace {

constexpr quint16 lineFeed = '\n';
// The line height of an outline font when the wanted one is 0 or less.
constexpr int usualHeight = 24;

// Both end a text, except one of 16-bit characters: no encoding uses 0xFF.
QByteArray upToEnd(const QByteArray &text)
{
    const auto isEnd = [](char byte) { return byte == 0 || byte == '\xFF'; };
    return text.left(int(std::find_if(text.begin(), text.end(), isEnd) - text.begin()));
}

// Takes two bytes per character, high byte first, up to a zero code; an odd last byte is left out.
// The bytes 00 41 00 42 00 00 give 0x41 and 0x42.
QVector<quint16> wideCodes(const QByteArray &text)
{
    QVector<quint16> codes;
    for (int i = 0; i + 1 < text.size(); i += 2) {
        const quint16 code = qFromBigEndian<quint16>(text.constData() + i);
        if (code == 0)
            break;
        codes += code;
    }
    return codes;
}

QVector<quint16> asciiCodes(const QByteArray &text)
{
    QVector<quint16> codes;
    for (char character : text) {
        if (character <= 0) // also those from 0x80 on
            break;
        codes += quint16(character);
    }
    return codes;
}

// There is at least one line, and a line feed at the end adds an empty one.
QVector<QVector<quint16>> linesOf(const QVector<quint16> &codes)
{
    QVector<QVector<quint16>> lines(1);
    for (quint16 code : codes)
        if (code == lineFeed)
            lines.append(QVector<quint16>());
        else
            lines.last() += code;
    return lines;
}

// Stacks the blocks into one picture; a null block is an empty line and takes emptyHeight. The
// height starts at -gap because the last block has no gap after it: two blocks of 24 with a gap of
// 4 give -4 + 28 + 28 = 52.
QImage below(const QVector<QImage> &blocks, int emptyHeight, int gap, int hAlign)
{
    if (blocks.size() == 1)
        return blocks.first();
    int width = 0, height = -gap;
    for (const QImage &block : blocks) {
        width = qMax(width, block.width());
        height += (block.isNull() ? emptyHeight : block.height()) + gap;
    }
    QImage all = transparentImage(width, height);
    if (all.isNull())
        return all;
    QPainter painter(&all);
    int y = 0;
    for (const QImage &block : blocks) {
        painter.drawImage((width - block.width()) * hAlign / 2, y, block);
        y += (block.isNull() ? emptyHeight : block.height()) + gap;
    }
    return all;
}

QString outlineText(const QByteArray &text, const TextStyle &style)
{
    const QString shown = decodeText(upToEnd(text));
    // One star for each unit of the decoded string, not for each byte of the text.
    return style.asStars ? QString(shown.size(), u'*') : shown;
}

int horizontal(int alignment) // 0 left, 1 middle, 2 right
{
    return alignment > 8 ? 0 : alignment % 3;
}

// The rows run middle, top, bottom, three alignments each: 7 is the bottom row, and 7 % 3 = 1 puts
// it in the middle of that row. Anything above 8 counts as left and middle, like 0.
int vertical(int alignment) // 0 top, 1 middle, 2 bottom
{
    return alignment > 8 || alignment < 3 ? 1 : alignment < 6 ? 0 : 2;
}

// A picture larger than its room starts at the beginning whatever the alignment, so the overflow
// is at the end: a room of -10 gives 0, one of 80 with 1 gives 40.
int placed(int room, int where) // 0 at the start, 1 in the middle, 2 at the end
{
    return room > 0 ? room * where / 2 : 0;
}

} // namespace

DeviceFont::DeviceFont(const QByteArray &file)
    : bitmaps(file)
{
    // A file without a bitmap encoding is taken as an outline font. The bitmaps are emptied
    // because the other methods choose between the two by bitmaps.isNull().
    if (bitmaps.info().encoding == FontEncoding::None) {
        bitmaps = FontBin();
        outlines = TtfFont::fromBytes(file);
    }
}

int DeviceFont::height(int wanted) const
{
    // The wanted height has no effect on a bitmap font.
    return !bitmaps.isNull() ? bitmaps.info().height : wanted > 0 ? wanted : usualHeight;
}

QVector<quint16> DeviceFont::codesOf(const QByteArray &text, const TextStyle &style, Encoding encoding) const
{
    const quint8 own = bitmaps.info().encoding;
    const bool isWide =
        own == FontEncoding::Unicode || own == FontEncoding::UnicodeWidths || own == FontEncoding::Custom;
    const QByteArray shown = upToEnd(text);
    QVector<quint16> codes;
    if (encoding == Ascii || own == FontEncoding::Ascii)
        codes = asciiCodes(text);
    else if (encoding == Gbk)
        codes = bitmaps.codesOf(fromGbk(shown));
    else
        codes = isWide ? wideCodes(text) : doubleByteCodes(shown);
    // Line feeds become stars as well, so a hidden text in renderBlock() has no line breaks of its
    // own.
    if (style.asStars)
        codes.fill('*');
    return codes;
}

QImage DeviceFont::renderLine(const QByteArray &text, const TextStyle &style, Encoding encoding) const
{
    if (bitmaps.isNull()) {
        const QString shown = outlineText(text, style);
        return shown.isEmpty() ? QImage()
                               : renderTtfFitText(1, height(style.height), shown, outlines, style.colour,
                                                  horizontal(style.alignment));
    }
    const QVector<quint16> codes = codesOf(text, style, encoding);
    // renderBlock() passes its wrapping width in the place of SHRT_MAX, which is wide enough here
    // to keep the text on one line.
    return codes.isEmpty() ? QImage()
                           : renderFontBinCodes(bitmaps, codes, SHRT_MAX, 0, style.colour, style.hSpacing);
}

QImage DeviceFont::renderStrip(const QByteArray &text, int thickness, const TextStyle &style) const
{
    // The thickness counts for outlines only; a bitmap line is as high as its font.
    if (!bitmaps.isNull())
        return renderLine(text, style);
    const QString shown = outlineText(text, style);
    // Measured at the full size, so that the picture grows with the text instead of the text
    // shrinking to fit.
    const int length = QFontMetrics(outlines.sized(height(style.height))).horizontalAdvance(shown);
    return renderTtfTextLine(length, thickness, 0, height(style.height), 0, shown, outlines, style.colour);
}

QImage DeviceFont::renderBlock(const QByteArray &text, int width, const TextStyle &style) const
{
    const int hAlign = horizontal(style.alignment);
    if (bitmaps.isNull()) {
        const QString shown = outlineText(text, style);
        return shown.isEmpty() ? QImage()
                               : renderTtfTextBlock(width, height(style.height), hAlign, shown, outlines,
                                                    style.colour, style.hSpacing, style.vSpacing);
    }
    const QVector<quint16> codes = codesOf(text, style, Own);
    if (codes.isEmpty())
        return {};
    QVector<QImage> blocks;
    // Lines are rendered one by one, and empty ones are passed on as null pictures so that below()
    // leaves room for them; without these the later lines would move up.
    for (const QVector<quint16> &line : linesOf(codes))
        blocks += line.isEmpty() ? QImage()
                                 : renderFontBinCodes(bitmaps, line, width, hAlign, style.colour,
                                                      style.hSpacing, style.vSpacing);
    return below(blocks, height(), style.vSpacing, hAlign);
}

void drawTurned(const Canvas &canvas, QRect box, const QImage &picture, int alignment, int rotation)
{
    if (picture.isNull())
        return;
    // The alignment is worked out in the box as the viewer sees it; only then are the place and
    // the picture turned to the panel.
    const QSize room = asSeen(box.size(), rotation);
    const QPoint corner(placed(room.width() - picture.width(), horizontal(alignment)),
                        placed(room.height() - picture.height(), vertical(alignment)));
    const QRect place = onPanel({corner, picture.size()}, box.size(), rotation);
    canvas.within(box).draw(box.topLeft() + place.topLeft(), turned(picture, rotation));
}

void paintTurned(const Canvas &canvas, QRect box, int rotation, const std::function<void(QPainter &)> &paint)
{
    const QRect shown = box & canvas.area();
    // Only the part of the box that lies on the canvas gets a picture. 4 - rotation leads the
    // other way, from the panel to the viewer: for rotation 1 it is 3, and together they make a
    // full turn.
    const QRect seen = onPanel(shown.translated(-box.topLeft()), asSeen(box.size(), rotation), 4 - rotation);
    QImage picture = transparentImage(seen.width(), seen.height());
    if (picture.isNull())
        return;
    QPainter painter(&picture);
    // Lets the caller count from the seen corner of the whole box, although the picture may hold
    // only a part of it.
    painter.translate(-seen.topLeft());
    paint(painter);
    painter.end();
    canvas.draw(shown.topLeft(), turned(picture, rotation));
}

QRect lineBox(QPoint anchor, QSize line, int alignment, int rotation)
{
    const QPoint corner(-(line.width() * alignment + 1) / 2, 0);
    return onPanel({corner, line}, {0, 0}, rotation).translated(anchor);
}

// Behind is where reading goes on: right, down, left or up for rotations 0 to 3. The + 1 is needed
// because right() and bottom() of a QRect are its last pixels: a line from 10 with a size of 20
// ends at 29, and the box begins at 30.
QRect boxBehind(QRect line, int width, int rotation)
{
    switch (rotation) {
    case 1:
        return {line.left(), line.bottom() + 1, line.width(), width};
    case 2:
        return {line.left() - width, line.top(), width, line.height()};
    case 3:
        return {line.left(), line.top() - width, line.width(), width};
    default:
        return {line.right() + 1, line.top(), width, line.height()};
    }
}
