// A slider along a ring.
#include "common/ring.h"
#include "emulator/core/direction.h"
#include "emulator/widgets/bar.h"
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/ring.h"

#include <QtMath>
#include <cmath>

namespace {

constexpr int tolerance = 9; // degrees beyond the ring's ends

struct Fields
{
    quint16 writeAddr = 0, x = 0, y = 0, slideButton = 0, slideRadius = 0;
    quint8 halfWidth = 0; // of the band around that radius which can be touched
    Ring ring;
    quint8 touch = 0;

    void layout(auto &&fields)
    {
        fields(writeAddr, x, y, ring.foreground, ring.background, slideButton, slideRadius, halfWidth,
               ring.minValue, ring.maxValue, ring.startAngle, ring.finalAngle, ring.number, touch);
    }
};

class Rtouch : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    // The point must lie in the band and at an angle that has a value. With radius 100 and half
    // width 10, distances from 90 to 110 pass. valueAt() is tested for having a value, so a value
    // of 0 counts as well.
    bool covers(QPoint point) const override
    {
        const QPoint from = point - centre();
        return f.touch == 1 && qAbs(std::hypot(from.x(), from.y()) - f.slideRadius) <= f.halfWidth &&
               valueAt(point);
    }
    // The check also guards the dereference, since valueAt() can be empty. A finger that strays
    // from the band leaves the variable at its last value.
    void drag(QPoint point) override
    {
        if (covers(point))
            board.writeWord(f.writeAddr, quint16(*valueAt(point)));
    }
    bool letsGo() const override { return false; }
    // drag() only writes the variable; the host is told once, when the touch ends.
    void release() override
    {
        if (record.reports())
            board.reportVariable(f.writeAddr, 1);
    }

private:
    // covers() and valueAt() both measure from here. Without a ring picture the size comes from
    // slideRadius, as if the ring's square began at x, y.
    QPoint centre() const
    {
        const QRect ring = f.ring.place(board, {f.x, f.y});
        return ring.isEmpty() ? QPoint(f.x + f.slideRadius, f.y + f.slideRadius)
                              : ring.topLeft() + QPoint(ring.width() / 2, ring.height() / 2);
    }

    // Nothing too far from the part of the ring that has values.
    std::optional<int> valueAt(QPoint point) const
    {
        const Ring &ring = f.ring;
        const QPoint from = point - centre();
        // Screen y grows downwards, so these arguments give 0 straight below the centre, 90 to the
        // left, 180 above and -90 to the right.
        const int onPanel = qRound(qRadiansToDegrees(qAtan2(-from.x(), from.y())));
        // Each quarter turn of the screen takes off 90 degrees. The 720 keeps the sum positive
        // before the remainder: -90 without rotation becomes 630 % 360 = 270.
        const int angle = (onPanel - 90 * board.image.rotation() + 720) % 360;
        if (angle >= ring.startAngle && angle <= ring.finalAngle)
            return ring.minValue +
                   shareOf(ring.maxValue - ring.minValue, angle, ring.startAngle, ring.finalAngle);
        // Past the ends the value sticks to the nearer limit, also across straight down: with
        // startAngle 5, an angle of 358 is 7 degrees before it and gives minValue. Where both ends
        // are within the tolerance, this test comes first and maxValue wins.
        if ((angle - ring.finalAngle + 720) % 360 <= tolerance)
            return ring.maxValue;
        if ((ring.startAngle - angle + 720) % 360 <= tolerance)
            return ring.minValue;
        return std::nullopt;
    }

    bool showsChange() const override { return board.vars.changed(f.writeAddr); }

    QRegion draw(const Canvas &canvas) override
    {
        const int value = qint16(board.vars.word(f.writeAddr));
        const QRect whole = f.ring.draw(canvas, board, {f.x, f.y}, value);
        const int rotation = board.image.rotation();
        const QImage button = board.icon(f.slideButton);
        const QRect ring = f.ring.place(board, {f.x, f.y});
        const QSize ringSize = asSeen(ring.size(), rotation), buttonSize = asSeen(button.size(), rotation);
        // The button's place is worked out as seen on the turned screen, relative to the ring's
        // own corner. onPanel() turns it back, and only then is it moved to where the ring lies,
        // which need not be the corner of `whole`.
        const QPoint middle =
            pointOnRing({ringSize.width() / 2, ringSize.height() / 2}, f.slideRadius, f.ring.angleOf(value));
        const QPoint corner = middle - QPoint(buttonSize.width() / 2, buttonSize.height() / 2);
        const QRect place = onPanel({corner, buttonSize}, ring.size(), rotation).translated(ring.topLeft());
        const Canvas inside = canvas.within(whole);
        inside.draw(place.topLeft(), button);
        f.ring.drawNumber(inside, board, value);
        return whole;
    }
};

} // namespace

const WidgetKind rtouchKind{WidgetKind::Touch, 0x07, makeWidget<Rtouch>, WidgetKind::IsContainer};
