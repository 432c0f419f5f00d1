// A key of a keyboard. Its pressed look is a part of another page's picture.
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/touch.h"

namespace {

struct Fields
{
    TouchArea area;
    quint16 keyCode = 0, pressedPage = 0;

    void layout(auto &&fields) { fields(area, keyCode, pressedPage); }
};

class Kbkey : public TouchField<Fields>
{
public:
    using TouchField::TouchField;

private:
    void act() override { staysDown = board.keyboard && board.keyboard->type(f.keyCode); }

    QRegion draw(const Canvas &canvas) override
    {
        if (!isPressed && !staysDown)
            return {};
        const QRect area(f.area.corner(), QPoint(f.area.X1, f.area.Y1));
        canvas.draw(area.topLeft(), board.image.pagePicture(f.pressedPage), area);
        return area;
    }

    bool staysDown = false;
};

} // namespace

const WidgetKind kbkeyKind{WidgetKind::Touch, 0x05, makeWidget<Kbkey>};
