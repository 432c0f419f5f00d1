#include "page/containers.h"

#include "widgets/type.h"

#include <algorithm>

namespace {

struct Linked
{
    const WidgetPara *para;
    QRect area;
    ContainerLink link;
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

bool linkWidgetsIn(const Linked &container, std::vector<Linked> &widgets, int number)
{
    bool holdsAny = false;
    for (Linked &widget : widgets) {
        if (&widget == &container || !widget.traits().contained || !container.area.contains(widget.area))
            continue;
        holdsAny = true;
        // Icons that cover one another are all drawn with the page, in its order.
        const bool isStack =
            container.traits().contained && widget.traits().container && widget.area == container.area;
        widget.link = {number, !isStack};
        // An icon on a button cannot hold a text on the same button; an icon on another icon can.
        widget.mayHoldWidgets = widget.mayHoldWidgets && container.traits().contained;
    }
    return holdsAny;
}

} // namespace

std::vector<ContainerLink> linkContainedWidgets(const std::vector<const WidgetPara *> &widgets)
{
    std::vector<Linked> linked;
    for (const WidgetPara *para : widgets)
        linked.push_back({para, {para->X, para->Y, para->W, para->H}, {}});
    int number = 1;
    for (Linked *container : containersOf(linked))
        if (container->mayHoldWidgets && linkWidgetsIn(*container, linked, number))
            container->link = {number++, false};

    std::vector<ContainerLink> links;
    for (const Linked &widget : linked)
        links.push_back(widget.link);
    return links;
}

std::vector<int> holdersOf(const std::vector<const WidgetPara *> &widgets)
{
    const std::vector<ContainerLink> links = linkContainedWidgets(widgets);
    std::vector<int> containers(widgets.size() + 1, -1); // by number, the topmost of a stack
    for (int i = 0; i < int(links.size()); ++i)
        if (!links[size_t(i)].isContained)
            containers[size_t(links[size_t(i)].number)] = i;

    std::vector<int> holders;
    for (int i = 0; i < int(links.size()); ++i)
        holders.push_back(links[size_t(i)].isContained ? containers[size_t(links[size_t(i)].number)] : i);
    return holders;
}
