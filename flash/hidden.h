// Widgets that are never seen on the module, as others are drawn over them.
#pragma once

#include "page/pagecontents.h"

// For each widget of a page, the one that hides it; null for most.
std::vector<const WidgetPara *> hidingWidgets(const std::vector<PageWidget> &widgets,
                                              const ProjectFacts &project);
