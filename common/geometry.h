// Screen rotation and trigonometry as the module computes them: 16-bit coordinates that wrap, sines from a
// table.
#pragma once

#include <QtGlobal>

struct Rect16
{
    quint16 x = 0, y = 0, w = 0, h = 0;
    bool operator==(const Rect16 &) const = default;
};

struct Point16
{
    quint16 x = 0, y = 0;
    bool operator==(const Point16 &) const = default;
};

struct Extent
{
    int width = 0, height = 0;
    bool operator==(const Extent &) const = default;
};

// Rotation 0 to 3 stands for 0, 90, 180 and 270 degrees; the extent is that of the turned panel or page.
Rect16 rotateRect(Rect16 rect, Extent extent, int rotation);
Point16 rotatePoint(Point16 point, Extent extent, int rotation);

float sinDeg(int degrees);
float cosDeg(int degrees);
