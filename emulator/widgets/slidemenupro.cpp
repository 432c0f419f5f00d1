// A window on a strip of icons that a finger moves. The icons are widgets that lie on the strip.
#include "emulator/core/direction.h"
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/touch.h"

namespace {

constexpr int leastWay = 25; // from where a finger moves the strip, and presses no icon

// How fast the finger moves, in pixels a cycle, from when it gets fast until it rests.
class SpeedMeasure
{
public:
    void start(int place)
    {
        last = place;
        lastStep = cycles = 0;
        isRunning = false;
    }

    // It takes two steps in a row above 5 pixels in the same direction to start measuring, and two
    // of at most 5 to drop it; a mixed pair changes nothing. From start(100), the places 90, 80,
    // 70 set `from` to 80 in the second cycle and count one cycle in the third, so the speed is
    // 10.
    void move(int place) // in each cycle
    {
        // Counted before the test below, so the cycle that sets `from` is not counted itself.
        cycles += isRunning;
        const int step = last - place;
        if (qMin(step, lastStep) > slow || qMax(step, lastStep) < -slow) {
            if (!isRunning)
                from = place;
            isRunning = true;
        } else if (qMax(qAbs(step), qAbs(lastStep)) <= slow) {
            isRunning = false;
            cycles = 0;
        }
        last = place;
        lastStep = step;
    }

    // The mean since the finger got fast, positive when the scroll position grows. A finger that
    // rested before it left has no cycles and gives 0, which also avoids the division by zero.
    double speed() const { return cycles ? double(from - last) / cycles : 0; }

private:
    static constexpr int slow = 5;

    int last = 0, lastStep = 0, from = 0, cycles = 0;
    bool isRunning = false;
};

// The way that the strip goes on by itself once a fast finger has left it.
class Inertia
{
public:
    // Speed only picks one of three step sizes: up to 10 gives 8, up to 15 gives 12, above that
    // 16, with the sign of the speed. Zero starts nothing.
    void start(double speed)
    {
        const double size = qAbs(speed);
        fastStep = (size > 15 ? 16 : size > 10 ? 12 : 8) * (speed < 0 ? -1 : 1);
        stepsLeft = speed == 0 ? 0 : allSteps;
        waits = false;
    }
    void stop() { stepsLeft = 0; }

    // Gives 32 full steps and then 8 steps of 4 pixels, each after a cycle that returns 0. At
    // speed 12 that makes 32 * 12 + 8 * 4 = 416 pixels in 48 cycles. A result of 0 can thus mean a
    // pause as well as the end.
    int nextStep() // of each cycle
    {
        if (stepsLeft == 0)
            return 0;
        const bool isSlow = stepsLeft <= slowSteps;
        // Thanks to the short circuit `waits` flips in the slow part only, so that part begins
        // with a pause.
        if (isSlow && (waits = !waits))
            return 0;
        --stepsLeft;
        return isSlow ? (fastStep < 0 ? -4 : 4) : fastStep;
    }

private:
    static constexpr int allSteps = 40, slowSteps = 8; // the last ones, in every second cycle

    int fastStep = 0, stepsLeft = 0;
    bool waits = false;
};

struct Fields
{
    quint16 writeAddr = 0;
    TouchArea area;
    quint8 id = 0;
    quint16 page = 0; // whose picture is the strip
    quint8 direction = 0;

    void layout(auto &&fields) { fields(writeAddr, area, id, page, direction); }

    bool runsAlongX() const { return direction & 1; }
    bool isEndless() const { return direction & 0x80; }
    QRect window() const { return {area.corner(), QPoint(area.X1, area.Y1)}; }
};

class SlidemenuPro : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    Height height() const override { return Window; }
    // Only the way along the strip counts; a finger that moves across it does not take hold of the
    // strip.
    bool wants(const Touch &touch) const override
    {
        return f.area.contains(touch.first) && qAbs(along(touch.point) - along(touch.first)) > leastWay;
    }
    // A touch in the window stops a running strip at once, before it has moved far enough for
    // wants().
    void watch(const Touch &touch) override
    {
        if (touch.pressed && f.area.contains(touch.first))
            inertia.stop();
    }
    void press(QPoint point) override
    {
        last = along(point);
        finger.start(last);
    }
    void drag(QPoint point) override
    {
        const int now = along(point);
        // Must come before the early return: a finger at rest has to be measured as steps of 0, or
        // its old speed would still drive the strip on release.
        finger.move(now);
        if (now == last)
            return;
        moveTo(strip().scroll + last - now);
        last = now;
        redraw();
    }
    bool letsGo() const override { return false; }
    void release() override { inertia.start(finger.speed()); }

    void tick(int) override
    {
        const int step = inertia.nextStep();
        if (step == 0)
            return;
        const int wanted = strip().scroll + step;
        moveTo(wanted);
        // moveTo() changes the wanted position of a bounded strip only at its ends, so a
        // difference means there is no way left. An endless strip wraps there and runs on.
        if (!f.isEndless() && strip().scroll != wanted)
            inertia.stop();
        redraw();
    }

private:
    // read() has to have created the strip before any other method uses it.
    Strip &strip() const { return *board.strip; }
    QPoint step() const { return f.runsAlongX() ? QPoint(1, 0) : QPoint(0, 1); }
    int along(QPoint point) const { return f.runsAlongX() ? point.x() : point.y(); }
    int windowLength() const { return f.runsAlongX() ? f.window().width() : f.window().height(); }

    // An endless strip of length 300 turns -10 into 290 and 310 into 10. A bounded one stops where
    // its end meets the window's; taking the maximum with 0 last keeps a strip shorter than its
    // window at 0.
    void moveTo(int scroll)
    {
        const int length = strip().length();
        if (f.isEndless() && length > 0)
            strip().scroll = (scroll % length + length) % length;
        else
            strip().scroll = qMax(0, qMin(scroll, length - windowLength()));
    }

    // Each read builds the strip anew from the page's picture, with the scroll position at its
    // beginning unless the turn of the screen calls for the far end.
    void read(const ImageReader &from) override
    {
        WidgetOf::read(from);
        const QImage picture = board.image.pagePicture(f.page);
        board.strip =
            std::make_unique<Strip>(Strip{Layer(picture.size()), f.window(), f.runsAlongX(), f.isEndless()});
        strip().layer.lay({}, picture);
        const QPoint way = asSeen(step(), board.image.rotation());
        if (way.x() + way.y() < 0) // who looks at the turned screen sees the strip begin at its far end
            moveTo(strip().length() - windowLength());
    }

    bool showsChange() const override { return !strip().layer.changed.isEmpty(); }

    QRegion draw(const Canvas &canvas) override
    {
        // showsChange() looks at this region, so it is emptied here, or the widget would count as
        // changed for good.
        strip().layer.changed = {};
        const Canvas inside = canvas.within(f.window());
        const QPoint start = f.area.corner() - strip().scroll * step();
        inside.draw(start, strip().layer.picture);
        // The second copy fills the window past the strip's end: with length 300 and scroll 250,
        // the first covers 50 pixels and the second goes on from there.
        if (f.isEndless())
            inside.draw(start + strip().length() * step(), strip().layer.picture);
        return f.window();
    }

    int last = 0;
    SpeedMeasure finger;
    Inertia inertia;
};

} // namespace

const WidgetKind slidemenuProKind{WidgetKind::Touch, 0x0F, makeWidget<SlidemenuPro>, WidgetKind::IsLive};
