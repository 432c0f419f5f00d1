// A picker: the strip of values that a finger moves through its window sets a variable.
#include "common/pictures.h"
#include "common/slidemenu.h"
#include "emulator/core/direction.h"
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/touch.h"

namespace {

struct Fields
{
    quint16 writeAddr = 0;
    TouchArea area;         // its right and bottom edges are the first pixels outside
    quint16 L1 = 0, L2 = 0; // before and behind the window in the middle
    quint8 direction = 0;
    quint16 foreground = 0, background = 0, minValue = 0, maxValue = 0, adjStep = 0;

    void layout(auto &&fields)
    {
        fields(writeAddr, area, L1, L2, direction, foreground, background, minValue, maxValue, adjStep);
    }

    QSize size() const { return {area.X1 - area.X0, area.Y1 - area.Y0}; }
    bool runsAlongX() const { return direction & 1; }
    // The opposite sense of the same bit in SlidemenuPro, where it makes the strip endless.
    bool isBounded() const { return direction & 0x80; }
};

// All of this is measured on the turned screen.
class Slmenu : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    // Brings a value above the maximum back to it, but not while a finger holds the strip. Values
    // below the minimum are left alone.
    void tick(int) override
    {
        if (!isHeld && board.vars.word(f.writeAddr) > f.maxValue)
            board.writeWord(f.writeAddr, f.maxValue);
    }

    // A step of 0 makes the pitch 0 and the menu untouchable, which keeps release() from dividing
    // by zero.
    bool covers(QPoint point) const override { return pitch() > 0 && f.area.contains(point); }
    void press(QPoint point) override
    {
        isHeld = true;
        last = along(point);
    }

    void drag(QPoint point) override
    {
        // The days that the month lacks are cut off the strip's end. With a pitch of 40 and 31
        // days, a month of 28 leaves 1240 - 3 * 40 = 1120 pixels, and a bounded strip stops at
        // 1080, on the 28th.
        const int now = along(point), most = length() - missingDays() * pitch();
        scroll += last - now;
        if (f.isBounded())
            scroll = qMax(0, qMin(scroll, most - pitch()));
        else if (most > 0)
            scroll = (scroll % most + most) % most;
        if (now != last)
            redraw();
        last = now;
    }

    bool letsGo() const override { return false; }
    // Once isHeld is false, draw() takes the scroll position from the variable again, so a touch
    // that is broken off springs back.
    void cancel() override
    {
        isHeld = false;
        redraw();
    }
    void release() override
    {
        cancel();
        // The nearest item, where an exact half goes to the lower one: with pitch 40, scroll 60
        // gives 1 and 61 gives 2. `scroll` must still be the finger's here, so follow() comes only
        // after the write.
        const int item = (scroll + (pitch() - 1) / 2) / pitch();
        const int value = f.minValue + f.adjStep * item;
        // An endless strip can round up past its last item. With days from 1 and a month of 28,
        // scroll 1110 gives item 28 and value 29, so the first value is taken.
        board.writeWord(f.writeAddr, quint16(value <= f.maxValue - missingDays() ? value : f.minValue));
        if (record.reports())
            board.reportVariable(f.writeAddr, 1);
        follow();
    }

private:
    // A quarter turn swaps the axes, so a strip along the panel's x runs vertically for who looks
    // at it.
    bool isHorizontal() const { return f.runsAlongX() != (board.image.rotation() % 2 == 1); }
    int along(QPoint point) const
    {
        const QPoint seen = asSeen(point, board.image.rotation());
        return isHorizontal() ? seen.x() : seen.y();
    }
    // Sizes are taken along the panel's own axis, unlike points, which are turned first.
    int along(QSize size) const { return f.runsAlongX() ? size.width() : size.height(); }
    int pitch() const { return f.adjStep ? along(f.size()) - f.L1 - f.L2 : 0; } // from one value to the next
    int length() const { return along(board.icon(f.background).size()); }

    // A menu of days ends with those of the clock's month.
    int missingDays() const
    {
        const VarMemory &vars = board.vars;
        // A month register of 0 or 13 makes an invalid date, and then no days are cut off.
        const QDate month(2000 + (vars.word(Register::Year) & 0xFF), vars.word(Register::Month) & 0xFF, 1);
        return f.writeAddr == Register::Day && month.isValid() ? qMax(0, f.maxValue - month.daysInMonth())
                                                               : 0;
    }

    // Shows the item at or below the value: with minimum 0, step 5 and pitch 40, the value 13 is
    // item 2 at scroll 80. Values outside the limits show the first or the last item.
    void follow()
    {
        const int value = qMin(board.vars.word(f.writeAddr), f.maxValue);
        scroll = f.adjStep ? qMax(0, value - f.minValue) / f.adjStep * pitch() : 0;
    }

    // While a finger holds the strip, changes of the variable from elsewhere do not redraw it.
    bool showsChange() const override { return !isHeld && board.vars.changed(f.writeAddr); }

    QRegion draw(const Canvas &canvas) override
    {
        if (!isHeld)
            follow();
        const QRect area(f.area.corner(), f.size());
        paintTurned(canvas, area, board.image.rotation(), [this](QPainter &painter) { paintMenu(painter); });
        return area;
    }

    void paintMenu(QPainter &painter) const
    {
        const int rotation = board.image.rotation();
        // Pictures are turned back and the size is swapped to match, so the menu is painted
        // upright and paintTurned() brings it to the panel.
        drawSlideMenu(painter, {.size = asSeen(f.size(), rotation),
                                .before = f.L1,
                                .after = f.L2,
                                .isHorizontal = isHorizontal(),
                                .scroll = scroll,
                                .values = turned(board.icon(f.background), -rotation),
                                .chosen = turned(board.icon(f.foreground), -rotation)});
    }

    int scroll = 0, last = 0;
    bool isHeld = false;
};

} // namespace

const WidgetKind slmenuKind{WidgetKind::Touch, 0x06, makeWidget<Slmenu>};
