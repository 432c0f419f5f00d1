#include "emulator/widgets/numbertext.h"

namespace {

constexpr int mostDigits = 18; // that a power of ten has in 64 bits

quint64 powerOfTen(int exponent)
{
    quint64 power = 1;
    for (int i = 0; i < exponent; ++i)
        power *= 10;
    return power;
}

} // namespace

QByteArray numberText(qint64 value, bool isSigned, const NumberFormat &format)
{
    const bool isNegative = isSigned && value < 0;
    const int decimals = qMin(format.decimalDigits, mostDigits);
    const int digits = qMin(format.integerDigits + decimals, mostDigits);
    const quint64 shown = (isNegative ? 0 - quint64(value) : quint64(value)) % powerOfTen(digits);

    QByteArray text = QByteArray::number(shown / powerOfTen(decimals));
    if (format.leadingZeros)
        text = text.rightJustified(digits - decimals, '0');
    if (decimals > 0)
        text += '.' + QByteArray::number(shown % powerOfTen(decimals)).rightJustified(decimals, '0');
    return isNegative ? '-' + text : text;
}
