// The variables that the widgets of a project use.
#pragma once

#include "widgets/widgetpara.h"

class Project;

struct VariableRange
{
    int address, words;
    int room; // that it may still need
};
using VariableRanges = std::vector<VariableRange>;

void addRanges(const WidgetPara &widget, VariableRanges &ranges);
VariableRanges rangesOfPage(Project &project, int page);
