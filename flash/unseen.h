#pragma once

#include "flash/pagesets.h"
#include "widgets/compile.h"

// Tells of everything on the pages that the module will not show, and why: of pictures, fonts, sounds and
// constant texts that are missing or damaged, and of widgets that are never drawn or do nothing. `built` is
// what the pages were compiled with, and has the variables' first values.
QStringList findUnseen(const std::vector<PageContents> &pages, const PageSets &sets,
                       const CompileContext &built, int threads);
