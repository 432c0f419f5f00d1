// The widgets of an old page, as new ones.
#pragma once

#include "project/variablecontrol.h"

#include <QStringList>

struct ConvertedPage
{
    QStringList lines;
    VariableBatches batches;
    QStringList lost; // "camera_0": what has no counterpart
};

ConvertedPage convertPage(const QStringList &records);
