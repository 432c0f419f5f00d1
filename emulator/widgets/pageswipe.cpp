// Leaves the page for its neighbour when a finger crosses the screen.
#include "emulator/widgets/kinds.h"

#include <array>

namespace {

constexpr int shortestSwipe = 50;
constexpr int fastStart = 24; // a touch that is already this far when it is first seen presses nothing

struct Fields
{
    enum Side { Up, Down, Left, Right };
    std::array<quint16, 8> neighbours{}; // page and return value for each side

    void layout(auto &&fields) { fields(neighbours); }
    int page(Side side) const { return neighbours[2 * side]; }
    quint16 returnValue(Side side) const { return neighbours[2 * side + 1]; }
};

class PageSwipe : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    void watch(const Touch &touch) override
    {
        const QPoint way = touch.point - touch.first;
        const int length = qMax(qAbs(way.x()), qAbs(way.y()));
        const bool ends = !touch.pressed && isPressed;
        startsFast = touch.pressed && !isPressed && length > fastStart;
        isPressed = touch.pressed;
        if (ends && length >= shortestSwipe)
            swipe(qAbs(way.y()) > qAbs(way.x()) ? (way.y() < 0 ? Fields::Up : Fields::Down)
                                                : (way.x() < 0 ? Fields::Left : Fields::Right));
    }
    bool wants(const Touch &) const override { return startsFast; }

private:
    void swipe(Fields::Side side)
    {
        if (f.page(side) == Record::none)
            return;
        if (record.reports())
            board.reportKey(f.returnValue(side));
        board.showPage(f.page(side));
    }

    bool isPressed = false, startsFast = false;
};

} // namespace

const WidgetKind pageSwipeKind{WidgetKind::Touch, 0x00, makeWidget<PageSwipe>};
