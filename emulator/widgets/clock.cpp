// An analog clock.
#include "emulator/widgets/kinds.h"

#include <array>

namespace {

struct Hand
{
    quint8 length = 0, tail = 0, width = 0; // from the centre to both ends, and across
    quint32 colour = 0;

    void layout(auto &&field)
    {
        field(length);
        field(tail);
        field(width);
        field(colour, 3);
    }
};

struct Fields
{
    quint16 x = 0, y = 0, background = 0;
    Hand hour, minute, second;
    quint16 centreIcon = 0;

    void layout(auto &&field)
    {
        for (quint16 *word : {&x, &y, &background})
            field(*word);
        for (Hand *hand : {&hour, &minute, &second})
            hand->layout(field);
        field(centreIcon);
    }
};

class Clock : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    void second() override { redraw(); }

private:
    void drawHand(QPainter &painter, const Hand &hand, double turn) const
    {
        const double rest = hand.width / 2.0; // the round ends belong to the hand's length
        painter.save();
        painter.rotate(360 * turn + 90 * board.image.rotation());
        painter.setPen(
            QPen(QColor::fromRgb(board.image.colour(hand.colour)), hand.width, Qt::SolidLine, Qt::RoundCap));
        painter.drawLine(QPointF(0, rest - hand.length), QPointF(0, hand.tail - rest));
        painter.restore();
    }

    QRegion draw(const Canvas &canvas) override
    {
        const QImage background = board.icon(f.background), cap = board.icon(f.centreIcon);
        const QRect area({f.x, f.y}, background.size());
        canvas.replace(area.topLeft(), background);
        const QPoint centre = area.topLeft() + QPoint(area.width() / 2, area.height() / 2);
        const QTime time = board.clock.time();
        const double minutes = time.minute() / 60.0;
        canvas.within(area).paint(area, [&](QPainter &painter) {
            painter.setRenderHint(QPainter::Antialiasing);
            painter.translate(centre);
            drawHand(painter, f.hour, (time.hour() % 12 + minutes) / 12);
            drawHand(painter, f.minute, minutes);
            drawHand(painter, f.second, time.second() / 60.0);
        });
        canvas.draw(centre - QPoint(cap.width() / 2, cap.height() / 2), cap);
        return area;
    }
};

} // namespace

const WidgetKind clockKind{WidgetKind::Display, 8, makeWidget<Clock>};
