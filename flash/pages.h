#pragma once

#include "flash/build.h"
#include "flash/pagesets.h"
#include "widgets/compile.h"

// The pages' compiled widgets: what each page displays and what reacts to touches, then the widgets that are
// drawn with their containers. Fills the variables with the widgets' first values.
void packPages(FlashBuild &build, const std::vector<PageContents> &pages, const PageSets &sets,
               CompileContext &context);
