// Steps a variable up or down, once or for as long as it is held.
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/touch.h"

namespace {

constexpr int ticksBeforeRepeat = 50, ticksBetweenRepeats = 10;

struct Fields
{
    TouchArea area;
    quint16 writeAddr = 0;
    quint8 dataType = 0, adds = 0, loops = 0;
    quint16 adjStep = 0, maxValue = 0, minValue = 0, unpressedIcon = 0, pressedIcon = 0;
    quint8 repeats = 0;

    void layout(auto &&fields)
    {
        fields(area, writeAddr, dataType, adds, loops, adjStep, maxValue, minValue, unpressedIcon,
               pressedIcon, repeats);
    }

    bool isSigned() const { return dataType & DataType::Signed; }
    // The same 16 bits read two ways: 0xFFF6 is -10 for a signed type and 65526 for an unsigned
    // one.
    int limit(quint16 stored) const { return isSigned() ? qint16(stored) : stored; }
};

class VarAdj : public TouchKey<Fields>
{
public:
    using TouchKey::TouchKey;

    void press(QPoint point) override
    {
        ticksToRepeat = ticksBeforeRepeat;
        TouchKey::press(point);
    }

    // The remainder must fall below 0, so with single ticks the first repeat comes on the 51st and
    // the next 11 ticks later. One call makes at most one step, however many ticks it brings.
    void tick(int ticks) override
    {
        if (!isPressed || f.repeats != 1)
            return;
        ticksToRepeat -= ticks;
        if (ticksToRepeat >= 0)
            return;
        ticksToRepeat = ticksBetweenRepeats;
        act();
    }

private:
    // Works in 64 bits so that a step past the end of the variable's type is still seen as too
    // high or too low. With limits 0 and 2 and a step of 1, 2 becomes 0 when looping and stays 2
    // otherwise. Landing exactly on a limit doesn't loop.
    qint64 next(qint64 value) const
    {
        const int lowest = f.limit(f.minValue), highest = f.limit(f.maxValue);
        value += f.adds ? f.adjStep : -int(f.adjStep);
        if (f.loops && (f.adds ? value > highest : value < lowest))
            return f.adds ? lowest : highest;
        return qMin<qint64>(highest, qMax<qint64>(lowest, value));
    }

    void act() override
    {
        const int words = DataType::wordsOf(f.dataType);
        if (!VarMemory::holds(f.writeAddr, words))
            return;
        const qint64 value = board.vars.number(f.writeAddr, f.dataType);
        // A bit is flipped, whatever the step, direction and limits say.
        board.writeNumber(f.writeAddr, f.dataType, DataType::isBit(f.dataType) ? !value : next(value));
        if (record.reports())
            board.reportVariable(f.writeAddr, words);
    }

    int ticksToRepeat = 0;
};

} // namespace

const WidgetKind varAdjKind{WidgetKind::Touch, 0x03, makeWidget<VarAdj>};
