/*
 * Draws a ring up to the angle that stands for a value, over an optional background, and writes
 * the value as a number in a font or in icons. place() finds the ring's corner within the
 * background, and draw() uses it to set the cut picture.
 */
#include "emulator/widgets/ring.h"

#include "common/pictures.h"
#include "common/ring.h"
#include "emulator/core/direction.h"
#include "emulator/widgets/bar.h"
#include "emulator/widgets/iconrow.h"
#include "emulator/widgets/numbertext.h"

namespace {

enum NumberMode { NoNumber, FontNumber, IconNumber };

} // namespace

int Ring::angleOf(int value) const
{
    return startAngle + shareOf(finalAngle - startAngle, value, minValue, maxValue);
}

QRect Ring::place(const Board &board, QPoint corner) const
{
    const int rotation = board.image.rotation();
    const QSize ring = board.icon(foreground).size(), back = board.icon(background).size();
    // The ring starts at the top left corner as the viewer sees it, which on a turned screen is
    // another corner of the background. Without a background the ring's own size serves.
    return onPanel({{0, 0}, asSeen(ring, rotation)}, back.isEmpty() ? ring : back, rotation)
        .translated(corner);
}

QRect Ring::draw(const Canvas &canvas, const Board &board, QPoint corner, int value) const
{
    const int rotation = board.image.rotation();
    const QImage back = board.icon(background), ring = board.icon(foreground);
    const QRect whole(corner, back.isNull() ? ring.size() : back.size());
    const Canvas inside = canvas.within(whole);
    canvas.draw(corner, back);
    // The picture is turned upright before it is cut, so that the angle counts as the viewer sees
    // it, and is turned back afterwards.
    inside.draw(place(board, corner).topLeft(),
                turned(ringUpTo(turned(ring, -rotation), angleOf(value)), rotation));
    return whole;
}

void Ring::drawNumber(const Canvas &canvas, const Board &board, int value) const
{
    const QByteArray text = numberText(value, true, {number.integerDigit, number.decimalDigit});
    const QPoint anchor(number.x, number.y);
    const int alignment = qMin<int>(number.alignment, 2), rotation = board.image.rotation();
    if (number.mode == IconNumber) { // aligned as if all its signs were as wide as a digit
        const QSize digit = asSeen(board.icon(number.firstIcon).size(), rotation);
        const int width = text.size() * digit.width();
        // Alignment 1 moves the row back by half its width and 2 by all of it: four signs of 20
        // pixels give 80, so -40 or -80.
        IconRow(board, number.firstIcon, text)
            .draw(canvas, anchor + onPanel({-width * alignment / 2, 0}, rotation));
    }
    if (number.mode != FontNumber)
        return;
    const TextStyle style{board.image.colour(number.fontColor), 0, 0, 0, usualTtfHeight};
    const QImage line = board.image.font(number.fontID).renderLine(text, style, DeviceFont::Ascii);
    // The same shift as for icons, but with the rendered line's real width, which is why the line
    // itself is drawn with alignment 0.
    const QRect box = onPanel({{-line.width() * alignment / 2, 0}, line.size()}, {0, 0}, rotation);
    drawTurned(canvas, box.translated(anchor), line, 0, rotation);
}
