// Numbers of variables: their size, the value that a default text gives, and how many of its digits are
// shown.
#pragma once

#include <QString>
#include <limits>

class RecordWriter;
struct WidgetFaults;

// How a type lies in its variable, in bytes.
struct NumberStorage
{
    int offset, size;
    bool isSigned;
};

NumberStorage storageOf(const QString &dataType);
quint16 byteLengthOfType(const QString &dataType); // 1, 2, 4 or 8
int wordsOfType(const QString &dataType);          // variables that a pasted number takes

// A number in a variable, as it is shown or entered.
struct NumberLayout
{
    quint16 address = 0;
    QString dataType;
    int integerDigits = 0, decimals = 0;
};

// Of all numbers from the lowest to the highest one.
int highestDigit(qint64 lowest, qint64 highest);

// The value times 10 to the power of `decimals`, cut: "-12.5", 2 -> -1250.
qint64 scaledNumber(const QString &text, int decimals);

// An initial value that the variable would hold as another one; false without such a fault.
bool tellNumberFault(WidgetFaults &faults, const QString &text, int decimals, const QString &dataType);

// The upper limit of a range never lies below the lower one, and a value lies within both.
template <class Number> void orderLimits(const Number &lowest, Number &highest)
{
    if (highest < lowest)
        highest = lowest < std::numeric_limits<Number>::max() ? Number(lowest + 1) : lowest;
}

template <class Number> void orderLimits(const Number &lowest, Number &highest, Number &value)
{
    orderLimits(lowest, highest);
    value = qBound(lowest, value, highest);
}

// 10 to the power of `exponent`, as large as 64 bits allow.
qint64 powerOfTen(int exponent);

struct NumberMessages
{
    const char *narrow =
        ": write address is more than Max value"; // of 1 and 8 byte numbers and the hide control
    const char *wide = narrow;                    // of 2 and 4 byte numbers
};

// The number's initial value at its address, in the form of its type; too high an address is an error line.
void storeNumber(RecordWriter &record, quint16 writeAddr, const QString &dataType, qint64 value,
                 const NumberMessages &messages = {});
