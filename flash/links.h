#pragma once

#include "page/pagecontents.h"

// A page's widgets, each in page order.
struct DrawnWidgets
{
    std::vector<const WidgetPara *> withPage, withContainer;
};

// Widgets that lie on a picture of another widget are drawn again after it: the container and the widgets in
// it get a number in common, their `overlay`. Numbers begin at `nextLink` and go on from page to page of a
// set.
DrawnWidgets linkContainedWidgets(const PageContents &page, int &nextLink);
