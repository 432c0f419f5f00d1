// A page that moves with the finger, its neighbours beside it.
#include "emulator/core/direction.h"
#include "emulator/widgets/kinds.h"

#include <array>

namespace {

// Lets a page follow the finger and turns to its neighbour if it was moved far enough. wants()
// claims a touch, press() keeps the current picture, drag() picks a side and sets the offset, and
// release() either shows the neighbour or cancels. The movement is judged in the turned screen's
// directions and converted to the panel's for drawing. The pictures are kept while the finger
// holds the page, and the next draw() after that drops them.
constexpr int leastWay = 25;
constexpr int shareToTurn = 4; // of the page's length, that it must have moved to be left

struct Fields
{
    enum Side { Up, Down, Left, Right }; // where the finger moves, on the turned screen
    std::array<quint16, 8> neighbours{}; // page and return value for each side
    quint16 top = 0, bottom = 0;         // of the part that moves; all of it when there is none

    void layout(auto &&fields) { fields(neighbours, top, bottom); }
    int page(Side side) const { return neighbours[2 * side]; }
    quint16 returnValue(Side side) const { return neighbours[2 * side + 1]; }
};

class PageSlide : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    Height height() const override { return Screen; }

    bool wants(const Touch &touch) const override
    {
        const QPoint way = asSeen(touch.point - touch.first, board.image.rotation());
        // The touch must have begun in the moving part and gone at least 26 pixels along one axis,
        // towards a side that has a page.
        return touch.pressed && area().contains(touch.first) &&
               qMax(qAbs(way.x()), qAbs(way.y())) > leastWay && hasPage(sideOf(way));
    }

    void press(QPoint point) override
    {
        start = point;
        here = board.panel.picture;
        isHeld = true;
        side.reset();
        offset = 0;
    }

    void drag(QPoint point) override
    {
        const QPoint way = asSeen(point - start, board.image.rotation());
        // The side stays fixed once a page was found, so a later change of direction alters the
        // offset alone. If the side has no page it stays open, and the next movement may choose
        // another.
        if (!side && !way.isNull()) {
            side = sideOf(way);
            if (!hasPage(*side))
                side.reset();
            else
                neighbour = board.previewPage(f.page(*side));
        }
        // The offset counts the movement towards the chosen side: for Left, a way of (-30, 5)
        // gives 30. Moving back beyond the start gives 0, and the neighbour can't be pulled past
        // its place.
        if (side)
            offset = qMax(0, qMin(length(), QPoint::dotProduct(way, towards(*side))));
        redraw();
    }

    bool letsGo() const override { return false; }
    void release() override
    {
        isHeld = false;
        // More than a quarter is needed: of 480 pixels, 120 are too few and 121 suffice.
        if (side && offset * shareToTurn > length()) {
            // The return value is reported before the page changes.
            if (record.reports())
                board.reportKey(f.returnValue(*side));
            return board.showPage(f.page(*side));
        }
        cancel();
    }

    void cancel() override
    {
        isHeld = false;
        offset = 0;
        redraw();
    }

private:
    static Fields::Side sideOf(QPoint way)
    {
        // An equal movement on both axes counts as horizontal, and no movement as Right, which is
        // why drag() first checks for a null way.
        if (qAbs(way.y()) > qAbs(way.x()))
            return way.y() < 0 ? Fields::Up : Fields::Down;
        return way.x() < 0 ? Fields::Left : Fields::Right;
    }
    static QPoint towards(Fields::Side side)
    {
        // The order must match that of Side, whose value is the index.
        static const QPoint ways[]{{0, -1}, {0, 1}, {-1, 0}, {1, 0}};
        return ways[side];
    }
    // A number beyond the image's last page means that there is no neighbour.
    bool hasPage(Fields::Side side) const { return f.page(side) < board.image.pageCount(); }

    QRect area() const
    {
        const int rotation = board.image.rotation();
        const QSize panel = board.image.panelSize();
        if (f.bottom <= f.top)
            return {{0, 0}, panel};
        // The strip spans the turned screen's full width, is converted to the panel and then cut
        // to it.
        return onPanel({0, f.top, asSeen(panel, rotation).width(), f.bottom - f.top}, panel, rotation) &
               QRect({0, 0}, panel);
    }
    int length() const // of the way to the neighbour
    {
        // A side must have been chosen before this is called. On a screen turned by a quarter,
        // Left and Right run along the panel's height.
        const bool isAlongX = onPanel(towards(*side), board.image.rotation()).x() != 0;
        return isAlongX ? area().width() : area().height();
    }

    QRegion draw(const Canvas &canvas) override
    {
        if (!isHeld) {
            // Both pictures are released here, at the first drawing after the finger has gone.
            here = neighbour = QImage();
            return {};
        }
        const QRect area = this->area();
        const QPoint panel = canvas.area().topLeft(); // as a pop-up sees it
        const Canvas inside = canvas.within(area.translated(panel));
        const QPoint way = side ? onPanel(towards(*side), board.image.rotation()) : QPoint();
        inside.draw(panel + area.topLeft() + way * offset, here, area);
        // The neighbour follows without a gap: moving Left by 100 of 480, the page stands at -100
        // and the neighbour at 380, where the page ends.
        if (side && offset > 0)
            inside.draw(panel + area.topLeft() + way * (offset - length()), neighbour, area);
        return area.translated(panel);
    }

    QImage here, neighbour;
    std::optional<Fields::Side> side;
    QPoint start;
    int offset = 0;
    bool isHeld = false;
};

} // namespace

const WidgetKind pageSlideKind{WidgetKind::Touch, 0x0C, makeWidget<PageSlide>};
