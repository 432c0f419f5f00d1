#pragma once

#include "flash/pagesets.h"
#include "flash/settings.h"

// Tells of everything on the pages that the module will not show, and why: of pictures, fonts, sounds and
// constant texts that are missing or damaged, and of widgets that lie outside or where they are never drawn.
// The image is made all the same.
void checkVisibility(const std::vector<PageContents> &pages, const PageSets &sets,
                     const ProjectFacts &project, BuildLog &log);

struct OutsideWidget
{
    int page;
    QString objectName;
    QPoint corner; // as written: a record drops its signs
};

// A page that slides within another is as large as its picture, all others as the design.
QVector<OutsideWidget> widgetsOutside(const std::vector<PageContents> &pages, const PageSets &sets,
                                      const ProjectFacts &project);
