// A button that tells clicks, double clicks and long presses apart.
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/touch.h"

namespace {

struct Action
{
    quint16 key = 0, page = 0, address = 0, value = 0;
};

struct Fields
{
    TouchArea area;
    quint16 unpressedIcon = 0, pressedIcon = 0;
    quint8 functions = 0;
    Action click, doubleClick, longPress;
    quint16 spare = 0;
    quint8 doubleClickGap = 0, longPressTime = 0; // in 50 ms; in 10 ms

    void layout(auto &&fields)
    {
        // Double click and long press share this order, with the time in the middle. The click has
        // no time, and the icon for the pressed state lies among its fields, so it is listed by
        // hand.
        const auto other = [&](Action &action, quint8 &time) {
            fields(action.key, spare, time, action.page, action.address, action.value);
        };
        fields(area, unpressedIcon, functions, click.key, pressedIcon, click.page, click.address,
               click.value);
        other(doubleClick, doubleClickGap);
        other(longPress, longPressTime);
    }

    enum Function { Click = 1, DoubleClick = 2, LongPress = 4 };
    bool has(Function function) const { return functions & function; }
};

class ComboButton : public TouchKey<Fields>
{
public:
    using TouchKey::TouchKey;

    void press(QPoint point) override
    {
        // Must come before waits is set anew: a touch is a second one if the click before it is
        // still waiting.
        isSecond = waits;
        waits = f.has(Fields::DoubleClick);
        waitTicks = heldTicks = 0;
        wasLong = false;
        TouchKey::press(point);
    }

    void tick(int ticks) override
    {
        heldTicks += ticks;
        waitTicks += ticks;
        // wasLong keeps a long press from acting again during the same touch.
        const bool isFirst = !wasLong || f.longPressTime == 0; // without a time it acts in each cycle
        if (isPressed && f.has(Fields::LongPress) && heldTicks >= f.longPressTime && isFirst) {
            wasLong = true;
            waits = isSecond = false;
            run(f.longPress);
        }
        // A single click is held back until no second can follow. One unit of the gap is 5 ticks,
        // so a gap of 6 runs the click after more than 30.
        if (!isPressed && waits && f.has(Fields::Click) && waitTicks > 5 * f.doubleClickGap) {
            waits = false;
            run(f.click);
        }
    }

    void cancel() override
    {
        // If this was a second touch, the first click goes on waiting and tick() runs it later;
        // the wait counts from the cancelled touch.
        waits = std::exchange(isSecond, false); // for the click before, whose second one this would have been
        TouchKey::cancel();
    }

    void trigger() override
    {
        if (f.has(Fields::Click))
            run(f.click);
    }

private:
    // With no function set, the button does not show its pressed picture.
    int iconNumber(bool pressed) const override { return TouchKey::iconNumber(pressed && f.functions); }

    // The end of a touch.
    void act() override
    {
        // The long press has already acted in tick(), so letting go adds nothing.
        if (wasLong)
            return;
        if (isSecond) {
            waits = false;
            // Reached only if double clicks are enabled, since otherwise waits is never set. When
            // the first of two clicks ends, neither branch runs and tick() decides.
            run(f.doubleClick);
        } else if (!waits && f.has(Fields::Click)) {
            run(f.click);
        }
    }

    // The variable is written first, so it already holds the new value when the key is reported
    // and the page opens.
    void run(const Action &action)
    {
        board.writeWord(action.address, action.value);
        if (record.reports())
            board.reportKey(action.key);
        board.showPage(action.page);
    }

    bool waits = false;    // for a second click
    bool isSecond = false; // this touch is one
    bool wasLong = false;
    int waitTicks = 0, heldTicks = 0;
};

} // namespace

const WidgetKind comboButtonKind{WidgetKind::Touch, 0x0B, makeWidget<ComboButton>, WidgetKind::IsContainer};
