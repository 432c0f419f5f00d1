/*
 * Draws a clock hand from its tail through the centre to its tip. Quarter turns use whole-pixel
 * ellipses and a line; other angles rotate the painter, whose state is restored afterwards.
 */
#include "common/clockhand.h"

namespace {

void drawStraight(QPainter &painter, QPoint centre, const ClockHand &hand, QPoint towards)
{
    const int half = hand.width / 2;
    // The pen adds a pixel to the box: width 5 gives half 2 and a box of 4, covering -2 to 2.
    const QRect end(-half, -half, hand.width - 1, hand.width - 1);
    painter.setPen(hand.colour);
    painter.setBrush(hand.colour);
    painter.drawEllipse(end.translated(centre + towards * hand.length));
    painter.drawEllipse(end.translated(centre - towards * hand.tail));
    painter.setPen(QPen(hand.colour, hand.width));
    // The pen's default square cap adds half the width again, hence the shorter line.
    painter.drawLine(centre + towards * (hand.length - half), centre - towards * (hand.tail - half));
}

void drawSlanted(QPainter &painter, QPoint centre, const ClockHand &hand, double turn)
{
    const double middle = hand.width % 2 / 2.0; // of the pixel, as for straight ones
    painter.setRenderHint(QPainter::Antialiasing);
    painter.translate(centre.x() + middle, centre.y() + middle);
    painter.rotate(turn);
    painter.setPen(QPen(hand.colour, hand.width, Qt::SolidLine, Qt::RoundCap));
    painter.drawLine(QPoint(0, -hand.length), QPoint(0, hand.tail));
}

} // namespace

void drawClockHand(QPainter &painter, QPoint centre, const ClockHand &hand, double turn)
{
    static const QPoint directions[]{{0, -1}, {1, 0}, {0, 1}, {-1, 0}};
    const int quarters = int(turn / 90);
    painter.save();
    // Negative turns wrap too: -90 gives -1 quarters, and -1 & 3 is 3, left.
    if (90 * quarters == turn)
        drawStraight(painter, centre, hand, directions[quarters & 3]);
    else
        drawSlanted(painter, centre, hand, turn);
    painter.restore();
}
