#include "canvas/zoom.h"

namespace {

constexpr double step = 0.2;

}

void Zoom::in()
{
    if (factor < 3.0)
        factor = float(factor + step);
}

void Zoom::out()
{
    if (factor > 0.6) // at 60 % the float lies just above it
        factor = float(factor - step);
}

int Zoom::percent() const
{
    return int(double(factor) * 100);
}

QRect Zoom::toCanvas(const QRect &design) const
{
    return {QPoint(toCanvas(design.x()), toCanvas(design.y())), toCanvas(design.size())};
}

QRect Zoom::toDesign(const QRect &canvas) const
{
    const int x = toDesign(canvas.x()), y = toDesign(canvas.y());
    return {x, y, toDesign(canvas.x() + canvas.width()) - x, toDesign(canvas.y() + canvas.height()) - y};
}
