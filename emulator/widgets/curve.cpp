// The newest samples of a channel as a line. Curves with the same area are drawn on one another.
#include "emulator/core/direction.h"
#include "emulator/widgets/kinds.h"

namespace {

struct Fields
{
    quint16 x1 = 0, y1 = 0, x2 = 0, y2 = 0, refLine = 0, refValue = 0, scale = 0; // pixels a unit, times 256
    quint32 lineColor = 0;
    quint8 channel = 0, spacing = 0, lineWidth = 0;

    void layout(auto &&fields)
    {
        fields(x1, y1, x2, y2, refLine, refValue, scale, low24(lineColor), channel, spacing, lineWidth);
    }

    QRect area() const { return {QPoint(x1, y1), QPoint(x2, y2)}; }
    bool runsRight() const { return channel & 0x80; } // the newest sample is at the left edge
};

class Curve : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    bool joins(const Widget &earlier) const override
    {
        const auto *curve = dynamic_cast<const Curve *>(&earlier);
        return curve && curve->f.area() == f.area();
    }

private:
    int channel() const { return qMin(f.channel & 0x7F, CurveChannels::channelCount - 1); }
    bool showsChange() const override { return drawnChanges != board.curves.changes(channel()); }

    int pixelsFor(quint16 value) const { return int(quint32(value) * f.scale >> 8); }
    int heightOf(quint16 sample, int height) const
    {
        const int y = f.refLine + pixelsFor(f.refValue) - pixelsFor(sample);
        return qMax(0, qMin(y, height - f.lineWidth));
    }

    void drawLine(QPainter &painter, QPoint from, QPoint to) const
    {
        const QPoint aside = from.y() == to.y() ? QPoint(0, 1) : QPoint(1, 0);
        for (int i = 0; i < f.lineWidth; ++i)
            painter.drawLine(from + i * aside, to + i * aside);
    }

    QRegion draw(const Canvas &canvas) override
    {
        drawnChanges = board.curves.changes(channel());
        if (f.spacing > 0)
            paintTurned(canvas, f.area(), board.image.rotation(),
                        [this](QPainter &painter) { plot(painter); });
        return f.area();
    }

    void plot(QPainter &painter) const
    {
        const QSize size = asSeen(f.area().size(), board.image.rotation());
        painter.setPen(QColor::fromRgb(board.image.colour(f.lineColor)));
        const int last = size.width() - f.lineWidth;
        const auto pointOf = [&](int age) {
            const int way = age * f.spacing;
            return QPoint(f.runsRight() ? way : last - way,
                          heightOf(board.curves.sample(channel(), age), size.height()));
        };
        for (int age = 0; (age + 1) * f.spacing <= last; ++age)
            drawLine(painter, pointOf(age), pointOf(age + 1));
    }

    int drawnChanges = -1;
};

} // namespace

const WidgetKind curveKind{WidgetKind::Display, 13, makeWidget<Curve>};
