// A window on a strip of icons that a finger moves. The icons are widgets that lie on the strip.
#include "emulator/core/direction.h"
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/touch.h"

namespace {

constexpr int leastWay = 25; // from where a finger moves the strip, and presses no icon

struct Fields
{
    quint16 writeAddr = 0;
    TouchArea area;
    quint8 id = 0;
    quint16 page = 0; // whose picture is the strip
    quint8 direction = 0;

    void layout(auto &&field)
    {
        field(writeAddr);
        area.layout(field);
        field(id);
        field(page);
        field(direction);
    }

    bool runsAlongX() const { return direction & 1; }
    bool isEndless() const { return direction & 0x80; }
    QRect window() const { return {area.corner(), QPoint(area.X1, area.Y1)}; }
};

class SlidemenuPro : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    bool wants(const Touch &touch) const override
    {
        return f.area.contains(touch.first) && qAbs(along(touch.point) - along(touch.first)) > leastWay;
    }
    void press(QPoint point) override { last = along(point); }
    void drag(QPoint point) override
    {
        const int now = along(point);
        if (now == last)
            return;
        moveTo(strip().scroll + last - now);
        last = now;
        redraw();
    }

private:
    Strip &strip() const { return *board.strip; }
    QPoint step() const { return f.runsAlongX() ? QPoint(1, 0) : QPoint(0, 1); }
    int along(QPoint point) const { return f.runsAlongX() ? point.x() : point.y(); }
    int windowLength() const { return f.runsAlongX() ? f.window().width() : f.window().height(); }

    void moveTo(int scroll)
    {
        const int length = strip().length();
        if (f.isEndless() && length > 0)
            strip().scroll = (scroll % length + length) % length;
        else
            strip().scroll = qMax(0, qMin(scroll, length - windowLength()));
    }

    void read(const ImageReader &from) override
    {
        WidgetOf::read(from);
        const QImage picture = board.image.pagePicture(f.page);
        board.strip =
            std::make_unique<Strip>(Strip{Layer(picture.size()), f.window(), f.runsAlongX(), f.isEndless()});
        Canvas(strip().layer).draw({}, picture);
        strip().layer.background = strip().layer.picture;
        const QPoint way = asSeen(step(), board.image.rotation());
        if (way.x() + way.y() < 0) // who looks at the turned screen sees the strip begin at its far end
            moveTo(strip().length() - windowLength());
    }

    bool showsChange() const override { return !strip().layer.changed.isEmpty(); }

    QRegion draw(const Canvas &canvas) override
    {
        strip().layer.changed = {};
        const Canvas inside = canvas.within(f.window());
        const QPoint start = f.area.corner() - strip().scroll * step();
        inside.draw(start, strip().layer.picture);
        if (f.isEndless())
            inside.draw(start + strip().length() * step(), strip().layer.picture);
        return f.window();
    }

    int last = 0;
};

} // namespace

const WidgetKind slidemenuProKind{WidgetKind::Touch, 0x0F, makeWidget<SlidemenuPro>, WidgetKind::IsLive};
