#pragma once

#include "flash/build.h"

// Each page's batches of variable writes, which the host starts by their keys.
void packVariableLists(FlashBuild &build, int pageCount);
