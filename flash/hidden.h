// Widgets that others hide on the module, though the page shows them.
#pragma once

#include "page/pagecontents.h"

// For each widget of a page, the one that hides it; null for most.
std::vector<const WidgetPara *> hidingWidgets(const std::vector<PageWidget> &widgets,
                                              const ProjectFacts &project);
