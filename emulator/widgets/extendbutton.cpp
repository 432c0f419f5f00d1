// A button that also copies variables.
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/touch.h"

namespace {

struct Fields
{
    TouchArea area;
    quint16 returnValue = 0, unpressedIcon = 0, pressedIcon = 0, page = 0;
    quint16 target = 0, source = 0, words = 0;

    void layout(auto &&fields)
    {
        fields(area, returnValue, unpressedIcon, pressedIcon, page, target, source, words);
    }
};

class ExtendButton : public ButtonKey<Fields>
{
public:
    using ButtonKey::ButtonKey;

private:
    void act() override
    {
        board.write(f.target, board.vars.bytes(f.source, 2 * f.words));
        if (record.reports())
            board.reportKey(f.returnValue);
        board.showPage(f.page);
    }
};

} // namespace

const WidgetKind extendButtonKind{WidgetKind::Touch, 0x0E, makeWidget<ExtendButton>, WidgetKind::IsContainer};
