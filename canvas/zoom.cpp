/*
 * Steps the zoom factor and converts rectangles and pictures by it, cutting off fractions of a
 * pixel.
 */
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

QImage Zoom::toCanvas(const QImage &design) const
{
    const QSize size = toCanvas(design.size());
    return design.isNull() || design.size() == size
               ? design
               : design.scaled(size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
}

QRect Zoom::toDesign(const QRect &canvas) const
{
    const int x = toDesign(canvas.x()), y = toDesign(canvas.y());
    // At 200 % a band from 3 to 6 has its edges at 1 and 3 and so a width of 2; its width of 3
    // alone would give 1.
    return {x, y, toDesign(canvas.x() + canvas.width()) - x, toDesign(canvas.y() + canvas.height()) - y};
}

QPoint startInside(QPoint start, QSize size, QSize room)
{
    // With a room of 100 and a size of 30, a start of 90 becomes 70.
    return {qMax(0, qMin(start.x(), room.width() - size.width())),
            qMax(0, qMin(start.y(), room.height() - size.height()))};
}
