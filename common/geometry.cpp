/*
 * Turns 16-bit rectangles and points by quarter turns and gives sines and cosines of whole
 * degrees. Cosine goes through sine, which folds an angle into the first quadrant and reads a
 * table built on first use. Coordinates are computed as int and then cut to 16 bits.
 */
#include "common/geometry.h"

#include <array>
#include <cmath>

namespace {

constexpr double radiansPerDegree = 3.14159265358979323846 / 180;

float sixDecimals(double value)
{
    return float(std::round(value * 1e6) / 1e6);
}

float quadrantSine(int degrees)
{
    static const auto table = [] {
        std::array<float, 91> sines{};
        for (int i = 0; i <= 90; ++i)
            sines[size_t(i)] = sixDecimals(std::sin(i * radiansPerDegree));
        return sines;
    }();
    return table[size_t(degrees)];
}

} // namespace

Rect16 rotateRect(Rect16 r, Extent extent, int rotation)
{
    switch (rotation) {
    case 1:
        // In an extent 480 wide, {10, 20, 30, 40} becomes {420, 10, 40, 30}: the new left edge is
        // 480 - 20 - 40.
        return {quint16(extent.width - r.y - r.h), r.x, r.h, r.w};
    case 2:
        return {quint16(extent.width - r.x - r.w), quint16(extent.height - r.y - r.h), r.w, r.h};
    case 3:
        return {r.y, quint16(extent.height - r.x - r.w), r.h, r.w};
    default:
        return r;
    }
}

Point16 rotatePoint(Point16 p, Extent extent, int rotation)
{
    switch (rotation) {
    case 1:
        return {quint16(extent.width - p.y), p.x};
    case 2:
        return {quint16(extent.width - p.x), quint16(extent.height - p.y)};
    case 3:
        return {p.y, quint16(extent.height - p.x)};
    default:
        return p;
    }
}

float sinDeg(int degrees)
{
    degrees = (degrees % 360 + 360) % 360;
    // -30 becomes 330, then -sinDeg(150), which reads entry 30: -0.5.
    if (degrees > 180)
        return -sinDeg(degrees - 180);
    return quadrantSine(degrees > 90 ? 180 - degrees : degrees);
}

float cosDeg(int degrees)
{
    // The remainder is taken first so that adding 90 cannot overflow.
    return sinDeg(degrees % 360 + 90);
}
