// "PageWidget.h": page numbers, variable addresses and return values by name, for the host's program in C.
#pragma once

#include "page/pagecontents.h"

QString cHeader(const std::vector<PageContents> &pages);
