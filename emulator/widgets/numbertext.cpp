/*
 * Builds the text from the digits of the magnitude and adds point and sign last.
 */
#include "emulator/widgets/numbertext.h"

QByteArray numberText(qint64 value, bool isSigned, const NumberFormat &format)
{
    const bool isNegative = isSigned && value < 0;
    const int decimals = format.decimalDigits, all = format.integerDigits + decimals;
    // Unsigned negation also suits the lowest qint64. With two digits on either side, 123456 keeps
    // "3456" and becomes "34.56".
    QByteArray text = QByteArray::number(isNegative ? 0 - quint64(value) : quint64(value)).right(all);
    while (text.startsWith('0'))
        text.remove(0, 1);
    // One digit before the point must remain: 5 with two decimals becomes "005", then "0.05".
    text = text.rightJustified(qMax(decimals + 1, format.leadingZeros ? all : 0), '0');
    if (decimals > 0)
        text.insert(text.size() - decimals, '.');
    return isNegative ? '-' + text : text;
}
