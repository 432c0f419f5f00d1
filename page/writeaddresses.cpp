#include "page/writeaddresses.h"

#include "page/pagecontents.h"
#include "project/project.h"

void addRanges(const WidgetPara &widget, VariableRanges &ranges)
{
    constexpr int parameterWords = 32; // more than any widget's parameters take
    constexpr int numberWords = 4;     // a number may still get the largest type
    ranges.push_back({widget.parameterAddr, parameterWords});
    for (const ParaVariable &variable : widget.variables())
        ranges.push_back({variable.address, qMax(numberWords, variable.words())});
}

VariableRanges rangesOfPage(Project &project, int page)
{
    VariableRanges ranges;
    for (const PageWidget &widget : parsePage(project.loadPage(page).lines).widgets)
        addRanges(*widget.para, ranges);
    return ranges;
}
