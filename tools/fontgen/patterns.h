// The enlarged glyphs that show a font before it is made: each glyph pixel becomes 4 x 4 pixels.
#pragma once

#include <QImage>

QImage systemPattern(const QImage &glyph);                               // as drawn
QImage userPattern(const QImage &glyph, int pixelFormat, int grayLimit); // as stored, in a grid
