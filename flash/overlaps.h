#pragma once

#include "page/pagecontents.h"

// Tells of variables that overlap without being the same: what the host writes to one changes the other.
QStringList findOverlaps(const std::vector<PageContents> &pages);
