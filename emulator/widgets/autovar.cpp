// Steps a variable by itself, round and round or once to its limit.
#include "emulator/widgets/interval.h"
#include "emulator/widgets/kinds.h"

#include <QtEndian>
#include <array>

namespace {

struct Fields
{
    quint16 targetAddr = 0;
    quint8 dataType = 0;
    quint16 presetAddr = 0, loopCode = 0, onceCode = 0, stopCode = 0;
    std::array<quint8, 8> minValue{}, maxValue{}; // high bytes first
    quint16 stepValue = 0, interval = 0, writeAddr = 0, endValue = 0;
    quint8 gradation = 0, reportToHost = 0;

    void layout(auto &&fields)
    {
        fields(targetAddr, dataType, presetAddr, loopCode, onceCode, stopCode, minValue, maxValue, stepValue,
               interval, writeAddr, endValue, gradation, reportToHost);
    }

    // The limits are always read as signed 64-bit numbers, whatever the type of the variable.
    qint64 lowest() const { return qFromBigEndian<qint64>(minValue.data()); }
    qint64 highest() const { return qFromBigEndian<qint64>(maxValue.data()); }
    // The sign flag is masked out before the comparison. A variable of an unknown type reads as 0
    // and is not written.
    bool isKnownType() const { return (dataType & ~DataType::Signed) <= DataType::Quad; }
};

// Stops at the largest or smallest number instead of wrapping round, which would throw a value
// from one limit to the other.
qint64 moved(qint64 value, int step) // as far as 64 bits go
{
    qint64 result = 0;
    if (__builtin_add_overflow(value, qint64(step), &result))
        return step > 0 ? std::numeric_limits<qint64>::max() : std::numeric_limits<qint64>::min();
    return result;
}

class AutoVar : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    void tick(int ticks) override
    {
        if (!interval.passes(ticks, f.interval))
            return;
        // The control variable is read anew whenever the interval has passed, so the host can
        // start or stop the stepping at any time. The loop code is tested first and wins if both
        // codes are equal.
        const int control = board.vars.word(f.presetAddr);
        if (control == f.loopCode)
            store(nextInLoop(value()));
        else if (control == f.onceCode)
            stepOnce();
    }

private:
    qint64 value() const { return f.isKnownType() ? board.vars.number(f.targetAddr, f.dataType) : 0; }
    void store(qint64 value)
    {
        if (f.isKnownType())
            board.writeNumber(f.targetAddr, f.dataType, value);
    }

    // Each limit is shown once before the jump. From 0 to 10 in steps of 4, upwards gives 0, 4, 8,
    // 10, 0 and downwards 10, 6, 2, 0, 10. A value outside the limits is brought back to the start
    // of the round if one step does not bring it inside.
    qint64 nextInLoop(qint64 value) const
    {
        const qint64 lowest = f.lowest(), highest = f.highest();
        const qint64 up = moved(value, f.stepValue), down = moved(value, -int(f.stepValue));
        if (f.gradation)
            return value >= highest || up < lowest ? lowest : qMin(up, highest);
        return value <= lowest || down > highest ? highest : qMax(down, lowest);
    }

    void stepOnce()
    {
        const qint64 next = moved(value(), f.gradation ? f.stepValue : -int(f.stepValue));
        // With 8, a step of 4 and a highest value of 10, this stores 10 and the run ends in the
        // same step.
        const qint64 limited = qMax(f.lowest(), qMin(next, f.highest()));
        store(limited);
        if (limited != (f.gradation ? f.highest() : f.lowest()))
            return;
        // The stop code replaces the once code, so that the next tick does not finish the run
        // again.
        board.writeWord(f.presetAddr, f.stopCode);
        if (f.reportToHost)
            board.reportVariable(f.targetAddr, DataType::wordsOf(f.dataType));
        if (f.writeAddr == Register::Page) // the register changes, the page stays
            board.vars.setWord(f.writeAddr, f.endValue);
        else
            board.writeWord(f.writeAddr, f.endValue);
    }

    Interval interval;
};

} // namespace

const WidgetKind autoVarKind{WidgetKind::Display, 17, makeWidget<AutoVar>};
