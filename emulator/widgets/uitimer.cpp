// Counts seconds in a variable, up to a limit or down to 0, and shows them.
#include "emulator/widgets/iconrow.h"
#include "emulator/widgets/kinds.h"

namespace {

struct Fields
{
    quint16 presetAddr = 0, countAddr = 0, controlAddr = 0, x = 0, y = 0, firstIcon = 0;
    quint8 displayFormat = 0, countsUp = 0, globalCounting = 0, reportToHost = 0;
    quint16 writeAddr = 0, endValue = 0;

    // The visitor meets the fields in the order of this call, so a new field must be added here at
    // its proper place as well as declared above.
    void layout(auto &&fields)
    {
        fields(presetAddr, countAddr, controlAddr, x, y, firstIcon, displayFormat, countsUp, globalCounting,
               reportToHost, writeAddr, endValue);
    }
};

enum Control { Paused, Running, Cancelled };
enum Format { Nothing, HoursToSeconds, HoursAndMinutes, MinutesAndSeconds, Seconds };

QByteArray twoDigits(int number)
{
    return QByteArray::number(number % 100).rightJustified(2, '0');
}

class UiTimer : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    // Counting up from 0 with a preset of 3, three calls write 1, 2 and 3. On a shown page the
    // fourth call ends the timer, so the 3 stays visible for a second.
    void second() override
    {
        if (isOver || board.vars.word(f.controlAddr) != Running || !isUsable())
            return;
        // Checked before counting, because a count of 0 less 1 would wrap to 65535.
        if (isAtEnd())
            return end();
        board.writeWord(f.countAddr, quint16(count() + (f.countsUp ? 1 : -1)));
        if (isLeft && isAtEnd()) // one that nobody sees ends without showing its last second
            end();
    }

    bool leave() override
    {
        isLeft = true;
        return f.globalCounting == 1 && isUsable();
    }
    // Timers match by preset address alone; the cast gives null for a widget of another kind.
    bool follows(const Widget &left) const override
    {
        const auto *timer = dynamic_cast<const UiTimer *>(&left);
        return timer && timer->f.presetAddr == f.presetAddr;
    }

private:
    bool isUsable() const
    {
        return VarMemory::holds(f.presetAddr) && VarMemory::holds(f.countAddr) &&
               VarMemory::holds(f.controlAddr);
    }
    int count() const { return board.vars.word(f.countAddr); }
    int preset() const { return board.vars.word(f.presetAddr); }
    bool isAtEnd() const { return f.countsUp ? count() >= preset() : count() == 0; }

    void end()
    {
        // A timer that ends while its page is shown can run again once the control word is set
        // back to Running.
        isOver = isLeft;
        // Without this the next second would find the timer still Running at its end and report
        // again.
        board.writeWord(f.controlAddr, Paused);
        board.writeWord(f.writeAddr, f.endValue);
        if (f.reportToHost)
            board.report(f.writeAddr, highByteFirst(f.endValue));
    }

    // Minutes and seconds drop whole hours: 3725 gives 02:05.
    QByteArray text() const
    {
        const QByteArray hours = twoDigits(count() / 3600), minutes = twoDigits(count() / 60 % 60),
                         seconds = twoDigits(count() % 60);
        switch (f.displayFormat) {
        case HoursToSeconds:
            return hours + ':' + minutes + ':' + seconds;
        case HoursAndMinutes:
            return hours + ':' + minutes;
        case MinutesAndSeconds:
            return minutes + ':' + seconds;
        case Seconds: {
            // The preset sets the width: with a preset of 120 a count of 7 shows as 007. A longer
            // count loses its leading digits.
            const int digits = QByteArray::number(preset()).size();
            return QByteArray::number(count()).rightJustified(digits, '0').right(digits);
        }
        default:
            return {};
        }
    }

    bool showsChange() const override
    {
        // The control word matters because Cancelled hides the digits, the preset because its
        // length sets the number of digits.
        return board.vars.changed(f.countAddr) || board.vars.changed(f.controlAddr) ||
               board.vars.changed(f.presetAddr);
    }

    QRegion draw(const Canvas &canvas) override
    {
        if (!isUsable() || board.vars.word(f.controlAddr) == Cancelled)
            return {};
        return IconRow(board, f.firstIcon, text()).draw(canvas, {f.x, f.y});
    }

    bool isLeft = false; // its page is
    bool isOver = false; // one that is left ends for good
};

} // namespace

const WidgetKind uiTimerKind{WidgetKind::Display, 16, makeWidget<UiTimer>};
