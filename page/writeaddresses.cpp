/*
 * Collects the stretches of variables that widgets occupy, with the words in use and the room to
 * keep for them.
 */
#include "page/writeaddresses.h"

#include "page/pagecontents.h"
#include "project/project.h"

void addRanges(const WidgetPara &widget, VariableRanges &ranges)
{
    // A widget without a parameter address counts as 0 words and adds no range here.
    if (const int words = widget.parameterAddr == WidgetPara::noAddress ? 0 : widget.parameterWords())
        ranges.push_back({widget.parameterAddr, words, words});
    constexpr int longestNumber = 4;
    // Where there is a dataType, a variable of 1 word keeps room for 4, while one of 6 keeps 6.
    const int least = widget.valueOf("dataType").isNull() ? 0 : longestNumber;
    for (const ParaVariable &variable : widget.variables())
        ranges.push_back({variable.address, variable.words(), qMax(least, variable.words())});
}

VariableRanges rangesOfPage(Project &project, int page)
{
    VariableRanges ranges;
    for (const PageWidget &widget : parsePage(project.loadPage(page).lines).widgets)
        addRanges(*widget.para, ranges);
    return ranges;
}
