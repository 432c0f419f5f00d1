// Shows the state that a variable has, and starts a list of writes for each state.
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/touch.h"

namespace {

struct Fields
{
    TouchArea area;
    quint16 writeAddr = 0, firstState = 0, lastState = 0, firstIcon = 0, firstList = 0;

    void layout(auto &&fields) { fields(area, writeAddr, firstState, lastState, firstIcon, firstList); }
};

class StateButton : public ButtonKey<Fields>
{
public:
    using ButtonKey::ButtonKey;

private:
    // -1 when the variable has none of the states.
    int state() const
    {
        const int value = board.vars.word(f.writeAddr);
        return value < f.firstState || value > f.lastState ? -1 : value - f.firstState;
    }

    int iconNumber(bool pressed) const override
    {
        return f.firstIcon == Record::none || state() < 0 ? -1 : f.firstIcon + 2 * state() + pressed;
    }
    bool showsChange() const override { return board.vars.changed(f.writeAddr); }

    void act() override
    {
        if (state() >= 0)
            board.writeWord(Register::VariableControl, quint16(f.firstList + state()));
        if (record.reports())
            board.reportVariable(f.writeAddr, 1);
    }
};

} // namespace

const WidgetKind stateButtonKind{WidgetKind::Touch, 0x0D, makeWidget<StateButton>, WidgetKind::IsContainer};
