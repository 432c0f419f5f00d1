// Numbers as the module writes them.
#pragma once

#include <QByteArray>

struct NumberFormat
{
    int integerDigits = 0, decimalDigits = 0;
    bool leadingZeros = false;
};

// "-12.50": the value counts units of the last decimal digit, and digits that it has too many are left out.
QByteArray numberText(qint64 value, bool isSigned, const NumberFormat &format);
