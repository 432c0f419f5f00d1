// An analog clock.
#include "common/clockhand.h"
#include "common/pictures.h"
#include "emulator/widgets/kinds.h"

#include <array>

namespace {

struct Hand
{
    quint8 length = 0, tail = 0, width = 0; // from the centre to both ends, and across
    quint32 colour = 0;

    // The colour takes three bytes in the layout, though its field has four.
    void layout(auto &&fields) { fields(length, tail, width, low24(colour)); }
};

struct Fields
{
    quint16 x = 0, y = 0, background = 0;
    Hand hour, minute, second;
    quint16 centreIcon = 0;

    void layout(auto &&fields) { fields(x, y, background, hour, minute, second, centreIcon); }
};

class Clock : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    void second() override { redraw(); }

private:
    QRegion draw(const Canvas &canvas) override
    {
        const int rotation = board.image.rotation();
        const QImage background = board.icon(f.background);
        if (background.isNull()) // its size is the clock's
            return {};
        // Face and cap are turned back first, so that the hands can be drawn as on an upright
        // clock; the finished picture is then turned as a whole.
        QImage clock = turned(background, -rotation);
        const QImage cap = turned(board.icon(f.centreIcon), -rotation);
        const QPoint centre(clock.width() / 2, clock.height() / 2);
        QPainter painter(&clock);
        // Read once, so that the three hands agree.
        const QTime time = board.clock.time();
        const double minutes = time.minute() / 60.0;
        // The hour hand moves on with the minutes: 15:30 gives (3 + 0.5) / 12 of a turn, which is
        // 105 degrees. The minute hand ignores the seconds and jumps once a minute.
        drawHand(painter, centre, f.hour, (time.hour() % 12 + minutes) / 12);
        drawHand(painter, centre, f.minute, minutes);
        drawHand(painter, centre, f.second, time.second() / 60.0);
        // Drawn last, to lie over the hands where they meet.
        painter.drawImage((clock.width() - cap.width()) / 2, (clock.height() - cap.height()) / 2, cap);
        painter.end();
        canvas.draw({f.x, f.y}, turned(clock, rotation));
        // The size before turning back is the one the clock has on the panel.
        return QRect({f.x, f.y}, background.size());
    }

    void drawHand(QPainter &painter, QPoint centre, const Hand &hand, double turn) const
    {
        const QColor colour = QColor::fromRgb(board.image.colour(hand.colour));
        drawClockHand(painter, centre, {hand.length, hand.tail, hand.width, colour}, 360 * turn);
    }
};

} // namespace

const WidgetKind clockKind{WidgetKind::Display, 8, makeWidget<Clock>};
