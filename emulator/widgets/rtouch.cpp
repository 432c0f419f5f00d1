// A slider along a ring.
#include "common/ring.h"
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

    void layout(auto &&field)
    {
        for (quint16 *word :
             {&writeAddr, &x, &y, &ring.foreground, &ring.background, &slideButton, &slideRadius})
            field(*word);
        field(halfWidth);
        for (qint16 *word : {&ring.minValue, &ring.maxValue, &ring.startAngle, &ring.finalAngle})
            field(*word);
        ring.number.layout(field);
        field(touch);
    }
};

class Rtouch : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    bool covers(QPoint point) const override
    {
        const QPoint from = point - centre();
        return f.touch == 1 && qAbs(std::hypot(from.x(), from.y()) - f.slideRadius) <= f.halfWidth &&
               valueAt(point);
    }
    void drag(QPoint point) override
    {
        if (covers(point))
            board.writeWord(f.writeAddr, quint16(*valueAt(point)));
    }
    void release() override
    {
        if (record.reports())
            board.reportVariable(f.writeAddr, 1);
    }

private:
    QPoint centre() const
    {
        const QSize size = board.icon(f.ring.foreground).size();
        return QPoint(f.x, f.y) + (size.isEmpty() ? QPoint(f.slideRadius, f.slideRadius)
                                                  : QPoint(size.width() / 2, size.height() / 2));
    }

    // Nothing too far from the part of the ring that has values.
    std::optional<int> valueAt(QPoint point) const
    {
        const Ring &ring = f.ring;
        const QPoint from = point - centre();
        const int onPanel = qRound(qRadiansToDegrees(qAtan2(-from.x(), from.y())));
        const int angle = (onPanel - 90 * board.image.rotation() + 720) % 360;
        if (angle >= ring.startAngle && angle <= ring.finalAngle)
            return ring.minValue +
                   shareOf(ring.maxValue - ring.minValue, angle, ring.startAngle, ring.finalAngle);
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
        const QImage button = board.icon(f.slideButton);
        QRect place({0, 0}, button.size());
        place.moveCenter(
            pointOnRing(centre(), f.slideRadius, f.ring.angleOf(value) + 90 * board.image.rotation()));
        canvas.draw(place.topLeft(), button);
        return whole | place;
    }
};

} // namespace

const WidgetKind rtouchKind{WidgetKind::Touch, 0x07, makeWidget<Rtouch>, WidgetKind::IsContainer};
