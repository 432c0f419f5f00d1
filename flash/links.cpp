#include "flash/links.h"

#include <algorithm>

namespace {

struct Linked
{
    WidgetPara *para;
    QRect area;
    bool isContained = false;
    bool mayHoldWidgets = true;

    const WidgetTraits &traits() const { return para->type->traits; }
};

// In the order in which they take widgets from one another.
std::vector<Linked *> containersOf(std::vector<Linked> &widgets)
{
    std::vector<Linked *> containers;
    for (Linked &widget : widgets)
        if (widget.para->holdsWidgets())
            containers.push_back(&widget);
    std::stable_sort(containers.begin(), containers.end(), [](const Linked *a, const Linked *b) {
        return a->traits().container < b->traits().container;
    });
    return containers;
}

bool linkWidgetsIn(const Linked &container, std::vector<Linked> &widgets, int link)
{
    bool holdsAny = false;
    for (Linked &widget : widgets) {
        if (&widget == &container || !widget.traits().contained || !container.area.contains(widget.area))
            continue;
        holdsAny = true;
        widget.para->overlay = quint16(link);
        // Icons that cover one another are all drawn with the page, in its order.
        const bool isStack =
            container.traits().contained && widget.traits().container && widget.area == container.area;
        widget.isContained = !isStack;
        // An icon on a button cannot hold a text on the same button; an icon on another icon can.
        widget.mayHoldWidgets = widget.mayHoldWidgets && container.traits().contained;
    }
    return holdsAny;
}

} // namespace

DrawnWidgets linkContainedWidgets(const PageContents &page, int &nextLink)
{
    std::vector<Linked> widgets;
    for (const PageWidget &widget : page.widgets) {
        WidgetPara &para = *widget.para;
        para.overlay = WidgetPara::noAddress;
        widgets.push_back({&para, {para.X, para.Y, para.W, para.H}});
    }
    for (Linked *container : containersOf(widgets))
        if (container->mayHoldWidgets && linkWidgetsIn(*container, widgets, nextLink)) {
            container->para->overlay = quint16(nextLink++);
            container->isContained = false;
        }

    DrawnWidgets drawn;
    for (const Linked &widget : widgets)
        (widget.isContained ? drawn.withContainer : drawn.withPage).push_back(widget.para);
    return drawn;
}
