// Colours as numbers 0xRRGGBB, as RGB565 and as the texts of page lines.
#pragma once

#include <QColor>
#include <QString>

constexpr quint16 rgb888ToRgb565(quint32 colour)
{
    return quint16((colour >> 8 & 0xF800) + (colour >> 5 & 0x07E0) + (colour >> 3 & 0x001F));
}

int colorToRgb888(const QColor &colour);
QColor rgb888ToColor(int rgb); // opaque

QColor rgbColorTextToColor(const QString &text); // "RGBColor(r,g,b)"; opaque black for anything else
QColor rgbTextToColor(const QString &text);      // the same for any text holding "RGB"
QString colorToRgbColorText(const QColor &colour);
