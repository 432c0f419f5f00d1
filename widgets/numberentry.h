// A number that is entered into a variable, and how other widgets show it.
#pragma once

#include "widgets/numbers.h"

#include <QRect>

struct WidgetFaults;

struct NumberEntry
{
    NumberLayout layout;
    QRect frame; // where it is touched
    bool isLimited = false;
    qint64 least = 0, most = 0; // in units of the last decimal digit
    bool hasMinus = false;      // among its keys
};

// Entered numbers that appear as others where they are touched, else wherever they are shown: one variable
// may be shown in several units on purpose.
void tellMisfit(WidgetFaults &faults, const NumberEntry &entry);
