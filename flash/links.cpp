/*
 * Turns the link numbers of one page into numbers that are unique across pages, and sorts the
 * widgets by whether they lie in a container.
 */
#include "flash/links.h"

#include "page/containers.h"

DrawnWidgets linkContainedWidgets(const PageContents &page, int &nextLink)
{
    std::vector<const WidgetPara *> widgets;
    for (const PageWidget &widget : page.widgets)
        widgets.push_back(widget.para.get());
    const std::vector<ContainerLink> links = linkContainedWidgets(widgets);

    DrawnWidgets drawn;
    int highest = 0;
    for (size_t i = 0; i < links.size(); ++i) {
        const auto &[number, isContained] = links[i];
        // From nextLink 5, numbers 1 and 2 become 5 and 6, and the next page begins at 7.
        page.widgets[i].para->overlay = number ? quint16(nextLink + number - 1) : WidgetPara::noAddress;
        (isContained ? drawn.withContainer : drawn.withPage).push_back(widgets[i]);
        highest = qMax(highest, number);
    }
    nextLink += highest;
    return drawn;
}
