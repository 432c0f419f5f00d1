// Between design pixels, which pages are made of, and canvas pixels, which the user sees.
#pragma once

#include <QImage>
#include <QRect>

class Zoom
{
public:
    void in();  // 20 % more, up to 300 %
    void out(); // 20 % less, down to 40 %
    void reset() { factor = 1; }
    int percent() const;

    int toCanvas(int design) const { return int(double(factor) * design); }
    QSize toCanvas(QSize design) const { return {toCanvas(design.width()), toCanvas(design.height())}; }
    QRect toCanvas(const QRect &design) const;
    QImage toCanvas(const QImage &design) const;

    int toDesign(int canvas) const { return int(canvas / double(factor) + tolerance); }
    QPoint toDesign(QPoint canvas) const { return {toDesign(canvas.x()), toDesign(canvas.y())}; }
    QSize toDesign(QSize canvas) const { return {toDesign(canvas.width()), toDesign(canvas.height())}; }
    QRect toDesign(const QRect &canvas) const; // each edge by itself

private:
    static constexpr double tolerance = 0.01; // the factor for 200 % lies just above 2
    float factor = 1;                         // its rounding is part of where widgets land
};

// Where what is dragged starts so that it stays in the room. What is longer than that starts at 0.
QPoint startInside(QPoint start, QSize size, QSize room);
