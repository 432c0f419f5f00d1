// A page whose slide menu shows another page is compiled together with it: the two are a set.
#pragma once

#include "flash/log.h"
#include "page/pagecontents.h"

#include <QMap>
#include <QSet>

struct PageSets
{
    QMap<int, QVector<int>> pageSetMap; // by page: those that slide within it
    QSet<int> pageSetPages;             // all that slide within another; they are not compiled by themselves
};

PageSets buildPageSets(const std::vector<PageContents> &pages, BuildLog &log);
