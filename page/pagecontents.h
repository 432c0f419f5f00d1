// What a page file holds, read into records.
#pragma once

#include "page/pagepara.h"
#include "project/pagefile.h"
#include "widgets/type.h"

#include <vector>

struct PageWidget
{
    WidgetPtr para;
    QString line; // as read
};

struct PageContents
{
    PagePara para;
    QString paraLine; // empty when the file has none
    std::vector<PageWidget> widgets;
    // Lines left out (what is no widget, and repeated names, of which the first counts) and slots that the
    // module does not have.
    QStringList problems;
};

PageContents parsePage(const QStringList &lines);
// As canvas and module show it: its widgets as large as their pictures now are, and its texts on the page.
// The lines stay as they were.
PageContents parseShownPage(const QStringList &lines, int page, const ProjectFacts &project);
