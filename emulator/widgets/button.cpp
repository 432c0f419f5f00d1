// Tells the host its value and opens a page.
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/touch.h"

namespace {

struct Fields
{
    TouchArea area;
    quint16 returnValue = 0, unpressedIcon = 0, pressedIcon = 0, page = 0;

    void layout(auto &&fields) { fields(area, returnValue, unpressedIcon, pressedIcon, page); }
};

// Adds only what the key does; the rest comes from ButtonKey.
class Button : public ButtonKey<Fields>
{
public:
    using ButtonKey::ButtonKey;

private:
    // The value is reported before the page changes. A button whose record asks for no report
    // still opens its page.
    void act() override
    {
        if (record.reports())
            board.reportKey(f.returnValue);
        board.showPage(f.page);
    }
};

} // namespace

const WidgetKind buttonKind{WidgetKind::Touch, 0x01, makeWidget<Button>, WidgetKind::IsContainer};
