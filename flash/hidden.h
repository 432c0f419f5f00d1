// Widgets that are never seen or touched on the module, as others lie over them.
#pragma once

#include "page/pagecontents.h"

struct Hider
{
    enum Way { Covers, CoversWhatSticksOut, LosesItsPicture };

    const WidgetPara *para = nullptr; // null for most widgets
    Way way = Covers;                 // in the others it would hold the widget, which sticks out of it
};

// For each widget of a page, the one that hides it or whose picture it spoils.
std::vector<Hider> hidingWidgets(const std::vector<PageWidget> &widgets, int page,
                                 const ProjectFacts &project);

// A widget that this one takes most touches of; null for most.
const WidgetPara *untouchedBy(const WidgetPara &taker, const std::vector<PageWidget> &widgets);
