#include "emulator/widgets/iconrow.h"

#include "emulator/core/direction.h"
#include "format/digitpictures.h"

IconRow::IconRow(const Board &board, int firstIcon, const QByteArray &text)
    : rotation(board.image.rotation())
{
    for (char character : text) {
        if (character == ' ') {
            signs += Sign{{}, blankWidth};
            continue;
        }
        const QImage icon = board.icon(firstIcon + digitPictureOf(char16_t(character)));
        if (!icon.isNull())
            signs += Sign{icon, asSeen(icon.size(), rotation).width()};
    }
}

int IconRow::length() const
{
    int length = 0;
    for (const Sign &sign : signs)
        length += sign.length;
    return length + length % 2;
}

QRect IconRow::draw(const Canvas &canvas, QPoint anchor, int alignment) const
{
    int passed = -length() * alignment / 2 + (rotation == 0 && alignment == 2 ? 1 : 0);
    QRect covered;
    for (const Sign &sign : signs) {
        const int end = passed + sign.length;
        const QPoint place = rotation == 0   ? QPoint(passed, 0)
                             : rotation == 1 ? QPoint(-signs.first().icon.width(), passed)
                             : rotation == 2 ? QPoint(-end, -sign.icon.height())
                                             : QPoint(0, -end);
        canvas.draw(anchor + place, sign.icon);
        covered |= QRect(anchor + place, sign.icon.size());
        passed = end;
    }
    return covered;
}
