// Colours as numbers 0xRRGGBB, as RGB565 and as the texts of page lines.
#pragma once

#include <QColor>
#include <QString>

constexpr quint16 rgb888ToRgb565(quint32 colour)
{
    return quint16((colour >> 8 & 0xF800) + (colour >> 5 & 0x07E0) + (colour >> 3 & 0x001F));
}

constexpr quint32 rgb565ToRgb888(quint16 colour) // full brightness stays full
{
    const quint32 red = colour >> 11, green = colour >> 5 & 0x3F, blue = colour & 0x1F;
    return (red << 3 | red >> 2) << 16 | (green << 2 | green >> 4) << 8 | (blue << 3 | blue >> 2);
}

// As compiled records hold it: RGB565 when the project's widget colours are (index 0), else 24 bits.
constexpr quint32 deviceColour(quint32 rgb, int colorOutputIndex)
{
    return colorOutputIndex == 0 ? rgb888ToRgb565(rgb) : rgb;
}

int colorToRgb888(const QColor &colour);
QColor rgb888ToColor(int rgb); // opaque

bool isColourText(const QString &text);          // what stands where a page has no picture
QColor rgbColorTextToColor(const QString &text); // "RGBColor(r,g,b)"; opaque black for anything else
QColor rgbTextToColor(const QString &text);      // the same for any text holding "RGB"
QString colorToRgbColorText(const QColor &colour);
