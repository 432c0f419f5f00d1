// What the remarks on one widget must know of all the others, on whatever page.
#pragma once

#include "page/pagecontents.h"

TypedTexts typedTextsOf(const std::vector<PageContents> &pages);
QSet<int> packedIconsOf(const std::vector<PageContents> &pages, const ProjectFacts &project);
