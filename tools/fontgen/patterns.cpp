/*
 * Enlarges a glyph image four times, either plainly or with each gray passed through the rounding
 * of a pixel format, and gives both results the same size.
 */
#include "tools/fontgen/patterns.h"

namespace {

constexpr int dot = 4;

// A gray of 200 becomes 255 in format 1, 204 in format 2, 200 in format 3 and 192 in format 4.
int storedLevel(int gray, int pixelFormat, int grayLimit)
{
    switch (pixelFormat) {
    case 1:
        return gray / 64 * 0x55;
    case 2:
        return gray / 16 * 0x11;
    case 3:
        return gray;
    case 4:
        return gray & 0xF0;
    default:
        return gray > grayLimit ? 255 : 0;
    }
}

QSize patternSize(const QImage &glyph)
{
    // The extra pixel closes the grid at the right and the bottom: 16 pixels become 65.
    return glyph.size() * dot + QSize(1, 1);
}

} // namespace

QImage systemPattern(const QImage &glyph)
{
    return glyph.scaled(patternSize(glyph));
}

QImage userPattern(const QImage &glyph, int pixelFormat, int grayLimit)
{
    QImage pattern(patternSize(glyph), QImage::Format_Grayscale8);
    pattern.fill(0x77); // the grid
    for (int y = 0; y < pattern.height(); ++y) {
        if (y % dot == 0)
            continue;
        const uchar *from = glyph.constScanLine(y / dot);
        uchar *to = pattern.scanLine(y);
        for (int x = 0; x < pattern.width(); ++x)
            if (x % dot)
                to[x] = uchar(storedLevel(from[x / dot], pixelFormat, grayLimit));
    }
    return pattern;
}
