// Widgets that are never seen on the module, as others are drawn over them.
#pragma once

#include "page/pagecontents.h"

struct Hider
{
    const WidgetPara *para = nullptr; // null for most widgets
    bool isCard = false;              // it would hold the widget, which sticks out of it
};

// For each widget of a page, the one that hides it.
std::vector<Hider> hidingWidgets(const std::vector<PageWidget> &widgets, const ProjectFacts &project);
