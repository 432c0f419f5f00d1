// The variables that widgets use, by the fields that name them.
#pragma once

#include "page/pagecontents.h"

class Project;

struct WidgetVariable
{
    quint16 address = WidgetPara::noAddress;
    int bytes = 2;

    bool exists() const { return address != WidgetPara::noAddress; }
};

// What the widget shows or sets; of several the one that it is about.
WidgetVariable variableOf(const WidgetPara &para);

// Behind all variables that the project's pages use, for the next new widget.
int nextFreeWriteAddr(Project &project);
