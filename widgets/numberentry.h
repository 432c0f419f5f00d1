// A number that is entered into a variable, and how other widgets show it.
#pragma once

#include "widgets/numbers.h"

#include <QRect>

struct WidgetFaults;

struct NumberEntry
{
    static constexpr int anyDigits = 20; // of a new keypad: nobody has chosen how many

    NumberLayout layout;
    QRect frame; // where it is touched
    bool isLimited = false;
    qint64 least = 0, most = 0; // in units of the last decimal digit
    bool hasMinus = false;      // among its keys
};

// A first value that is longer than the number that shows or enters it.
void tellLostDigits(WidgetFaults &faults, const NumberLayout &layout, const QString &storedType);

// Entered numbers that appear as others where they are touched, else wherever they are shown: one variable
// may be shown in several units on purpose.
void tellMisfit(WidgetFaults &faults, const NumberEntry &entry);
