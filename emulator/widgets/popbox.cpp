// Opens a page over the current one.
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/touch.h"

namespace {

// Requests a pop-up page when its key acts, placed in the box that the record gives. The touch
// handling and the key's area come from TouchKey.
struct Fields
{
    TouchArea area;
    quint16 returnValue = 0, unpressedIcon = 0, pressedIcon = 0, page = 0;
    Place box;
    quint8 flags = 0;

    void layout(auto &&fields) { fields(area, returnValue, unpressedIcon, pressedIcon, page, box, flags); }
};

enum Flag { Dims = 1, ClearsLast = 2 };

class Popbox : public TouchKey<Fields>
{
public:
    using TouchKey::TouchKey;

private:
    void act() override
    {
        // The key is reported before the page is asked for.
        if (record.reports())
            board.reportKey(f.returnValue);
        // The two flags are separate bits, so 3 sets both.
        board.ask({PageRequest::PopUp, f.page, f.box, bool(f.flags & Dims), bool(f.flags & ClearsLast)});
    }
};

} // namespace

const WidgetKind popboxKind{WidgetKind::Touch, 0x08, makeWidget<Popbox>};
