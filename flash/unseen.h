#pragma once

#include "flash/pagesets.h"

// Tells of everything on the pages that the module will not show, and why: of pictures, fonts, sounds and
// constant texts that are missing or damaged, and of widgets that are never drawn or do nothing. The image is
// made all the same.
void checkVisibility(const std::vector<PageContents> &pages, const PageSets &sets,
                     const ProjectFacts &project, BuildLog &log);
