#include "emulator/widgets/ring.h"

#include "common/pictures.h"
#include "common/ring.h"
#include "emulator/widgets/bar.h"
#include "emulator/widgets/iconrow.h"
#include "emulator/widgets/numbertext.h"

namespace {

enum NumberMode { NoNumber, FontNumber, IconNumber };

void drawNumber(const Canvas &canvas, const Board &board, const RingNumber &number, int value)
{
    const QByteArray text = numberText(value, true, {number.integerDigit, number.decimalDigit});
    const QPoint anchor(number.x, number.y);
    const int alignment = qMin<int>(number.alignment, 2), rotation = board.image.rotation();
    if (number.mode == IconNumber)
        IconRow(board, number.firstIcon, text).draw(canvas, anchor, alignment);
    if (number.mode != FontNumber)
        return;
    const QImage line = board.image.font(number.fontID)
                            .renderLine(text, {board.image.colour(number.fontColor)}, DeviceFont::Ascii);
    drawTurned(canvas, lineBox(anchor, line.size(), alignment, rotation), line, 0, rotation);
}

} // namespace

int Ring::angleOf(int value) const
{
    return startAngle + shareOf(finalAngle - startAngle, value, minValue, maxValue);
}

QRect Ring::draw(const Canvas &canvas, const Board &board, QPoint corner, int value) const
{
    const int rotation = board.image.rotation();
    const QImage back = board.icon(background), ring = board.icon(foreground);
    const QRect whole(corner, back.isNull() ? ring.size() : back.size());
    const Canvas inside = canvas.within(whole);
    canvas.replace(corner, back);
    inside.draw(corner, turned(ringUpTo(turned(ring, -rotation), angleOf(value)), rotation));
    drawNumber(inside, board, number, value);
    return whole;
}
