// Widgets that lie outside their page.
#pragma once

#include "flash/pagesets.h"

struct OutsideWidget
{
    int page;
    QString objectName;
    QPoint corner; // as written: a record drops its signs
};

// A page that slides within another is as large as its picture, all others as the design.
QVector<OutsideWidget> widgetsOutside(const std::vector<PageContents> &pages, const PageSets &sets,
                                      const ProjectFacts &project);
