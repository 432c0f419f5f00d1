/*
 * Converts colours to and from numbers and bracketed texts; both text readers share
 * componentsAfter.
 */
#include "common/colours.h"

#include "common/text.h"

namespace {

QColor componentsAfter(const QString &text, const QString &word)
{
    const int at = text.indexOf(word);
    if (at < 0)
        return Qt::black;
    // Brackets before the word are skipped, and what follows the first closing one is ignored.
    const QString numbers = text.mid(at).section(u'(', 1).section(u')', 0, 0);
    const auto component = [&](int i) { return qBound(0, digitsToInt(numbers.section(u',', i, i)), 255); };
    return QColor(component(0), component(1), component(2));
}

} // namespace

int colorToRgb888(const QColor &colour)
{
    // rgb() has 0xFF on top; unmasked, red would be the negative int of 0xFFFF0000 instead of
    // 0xFF0000.
    return int(colour.rgb() & 0xFFFFFF);
}

QColor rgb888ToColor(int rgb)
{
    return QColor(QRgb(rgb) | 0xFF000000);
}

bool isColourText(const QString &text)
{
    return text.contains(QLatin1String("RGBColor"));
}

QColor rgbColorTextToColor(const QString &text)
{
    return componentsAfter(text, QStringLiteral("RGBColor"));
}

QColor rgbTextToColor(const QString &text)
{
    // "RGBColor(1,2,3)" is read too, as it starts with the same word.
    return componentsAfter(text, QStringLiteral("RGB"));
}

QString colorToRgbColorText(const QColor &colour)
{
    return QStringLiteral("RGBColor(%1,%2,%3)").arg(colour.red()).arg(colour.green()).arg(colour.blue());
}
