// The variables that widgets use, by the fields that name them.
#pragma once

#include "page/pagecontents.h"

class Project;

struct WidgetVariable
{
    quint16 address = 0;
    int bytes = 2;
};

// What the widget shows or sets, and not what it does so with.
QVector<WidgetVariable> variablesOf(const WidgetPara &para);

// For the next new widget: where most room is left by the variables that the project's pages use.
int nextFreeWriteAddr(Project &project);
