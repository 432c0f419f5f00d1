// The encoder's line is the old one, but the texts of its items have other shapes.
#pragma once

#include "project/variablecontrol.h"

#include <QStringList>

struct ConvertedEncoder
{
    QString line;
    QStringList lost; // "item3": its place is now empty
};

ConvertedEncoder convertEncoder(const QString &line, VariableBatches &batches);
