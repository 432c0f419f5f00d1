// What the remarks on one widget must know of all the others, on whatever page.
#pragma once

#include "page/pagecontents.h"

OtherWidgets otherWidgetsOf(const std::vector<PageContents> &pages, const ProjectFacts &project);
