// The variables that the variable dialog lists: the system registers, then those of the widgets, told by the
// lists that the designer writes beside the image.
#pragma once

#include "emulator/shell/variabletext.h"

#include <QVector>

struct AddressRow
{
    QString page, widgetName, description;
    QString address; // "0x7000"
    VariableType type = {};
};

QVector<AddressRow> systemRows();

// Pages in ascending order. Empty unless both files are there.
QVector<AddressRow> loadWidgetCsv(const QString &displayCsvPath, const QString &touchCsvPath);
