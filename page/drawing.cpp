/*
 * Works out in which order widgets are drawn and recorded, and repaints what lies below them.
 * drawingOrder() gives each widget a sort key taken from its holder, so that contents follow their
 * container, and notes whether the ground must show through. recordRank() serves both orders.
 * Ground paints its layers from the bottom up: colour, page, then animations as they were added.
 */
#include "page/drawing.h"

#include "page/containers.h"
#include "widgets/type.h"

#include <QPainter>
#include <algorithm>
#include <tuple>

namespace {

// Those that hold others come first.
int recordRank(const WidgetTraits &traits)
{
    constexpr int others = 1000;
    if (!traits.container)
        return others;
    // Containers that can lie in others come in reverse, just before the rest: container 2 gives
    // 998, container 3 gives 997. Those that can't keep their own number and come first.
    return traits.contained ? others - traits.container : traits.container;
}

// Of the page's encoder.
quint16 selectionAddrOn(const std::vector<const WidgetPara *> &widgets)
{
    for (const WidgetPara *widget : widgets)
        if (widget->selectionAddr() != WidgetPara::noAddress)
            return widget->selectionAddr();
    return WidgetPara::noAddress;
}

} // namespace

std::vector<DrawnWidget> drawingOrder(const std::vector<const WidgetPara *> &widgets,
                                      const std::vector<int> &raised)
{
    struct Place
    {
        bool isRaised;
        int layer, record, holder;
        bool isContained;

        // Compares the members as they are declared, so their order is the drawing order: raised
        // widgets last and thus on top, then by layer, record and holder, with a container before
        // its contents.
        auto operator<=>(const Place &) const = default;
    };
    std::vector<bool> isRaised(widgets.size());
    for (int position : raised)
        isRaised[size_t(position)] = true;
    const std::vector<int> holders = holdersOf(widgets);
    const quint16 selectionAddr = selectionAddrOn(widgets);
    std::vector<std::pair<Place, DrawnWidget>> order;
    for (int i = 0; i < int(widgets.size()); ++i) {
        // A button at position 3 that holds the widgets at 1 and 5 shares its traits and holder
        // number with them, which gives the order 3, 1, 5. Raising the button raises both.
        const int holder = holders[size_t(i)];
        const WidgetTraits &traits = widgets[size_t(holder)]->type->traits;
        const bool isContained = holder != i;
        order.push_back(
            {{isRaised[size_t(i)] || isRaised[size_t(holder)], traits.layer, recordRank(traits), holder,
              isContained},
             {i, isContained || widgets[size_t(i)]->showsOthers(selectionAddr), traits.isGround}});
    }
    std::stable_sort(order.begin(), order.end(),
                     [](const auto &a, const auto &b) { return a.first < b.first; });

    std::vector<DrawnWidget> drawn;
    for (const auto &[place, widget] : order)
        drawn.push_back(widget);
    return drawn;
}

void sortForRecords(std::vector<const WidgetPara *> &widgets)
{
    std::stable_sort(widgets.begin(), widgets.end(), [](const WidgetPara *a, const WidgetPara *b) {
        return recordRank(a->type->traits) < recordRank(b->type->traits);
    });
}

void Ground::restore(QPainter &painter, const QRect &area) const
{
    if (area.isEmpty()) // which would stand for the whole picture
        return;
    // Wipes what was drawn here before; without it, transparent parts of the page would let the
    // old picture through.
    painter.fillRect(area, colour);
    painter.drawImage(area.topLeft(), page, area);
    // The overlap is in page coordinates and the source in those of the picture: for an animation
    // at 100, a part starting at 120 is read from 20.
    for (const Animation &animation : animations)
        if (const QRect part = area & QRect(animation.corner, animation.picture.size()); !part.isEmpty())
            painter.drawImage(part.topLeft(), animation.picture, part.translated(-animation.corner));
}
