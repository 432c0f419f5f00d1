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
    QStringList problems; // lines left out: what is no widget, and repeated names, of which the first counts
};

PageContents parsePage(const QStringList &lines);
