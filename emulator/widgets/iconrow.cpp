#include "emulator/widgets/iconrow.h"

namespace {

int lengthOf(const QImage &icon, int rotation)
{
    return rotation % 2 ? icon.height() : icon.width();
}

} // namespace

IconRow::IconRow(const Board &board, int firstIcon, const QVector<int> &codes)
    : rotation(board.image.rotation())
{
    for (int code : codes) {
        const QImage icon = board.icon(firstIcon + code);
        if (!icon.isNull())
            icons += icon;
    }
}

int IconRow::length() const
{
    int length = 0;
    for (const QImage &icon : icons)
        length += lengthOf(icon, rotation);
    return length;
}

QRect IconRow::draw(const Canvas &canvas, QPoint anchor, int alignment) const
{
    const bool isBackward = rotation > 1;
    const int even = length() + length() % 2;
    int passed = -even * alignment / 2 + (rotation == 0 && alignment == 2 ? 1 : 0);
    QRect covered;
    for (const QImage &icon : icons) {
        const int end = passed + lengthOf(icon, rotation);
        const int along = isBackward ? -end : passed;
        const QPoint first(-icons.first().width(), 0), low(0, -icon.height());
        const QPoint place = rotation == 0   ? anchor + QPoint(along, 0)
                             : rotation == 1 ? anchor + QPoint(0, along) + first
                             : rotation == 2 ? anchor + QPoint(along, 0) + low
                                             : anchor + QPoint(0, along);
        canvas.replace(place, icon);
        covered |= QRect(place, icon.size());
        passed = end;
    }
    return covered;
}

QVector<int> iconCodesOf(const QByteArray &number)
{
    QVector<int> codes;
    for (char character : number)
        codes += character == '.' ? IconRow::Point : character == '-' ? IconRow::Minus : character - '0';
    return codes;
}
