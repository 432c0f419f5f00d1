// What must be right before a project is built. The answers are texts for the user, empty when all is well.
#pragma once

#include "page/pagecontents.h"

QString checkPageLines(const std::vector<PageContents> &pages);
QString checkMaterialSizes(const std::vector<PageContents> &pages, const ProjectFacts &project);
