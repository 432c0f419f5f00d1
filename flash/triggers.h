#pragma once

#include "flash/pagesets.h"

// Tells of widgets that the host cannot press: others on the screen have the same trigger value.
QStringList findSharedTriggers(const std::vector<PageContents> &pages, const PageSets &sets);
