// Where widgets draw: the panel, or the strip of a sliding icon menu.
#pragma once

#include <QImage>
#include <QPainter>
#include <QRegion>

struct Layer
{
    explicit Layer(QSize size = {}, QColor colour = Qt::black); // transparent ones can be drawn over others

    QImage picture;    // as it is seen
    QImage background; // what lies under the widgets
    QRect changed;     // of the picture, since the last look
};

// A layer as the widgets of one page see it: the origin is that of their page, and what lies outside the clip
// stays as it is.
class Canvas
{
public:
    explicit Canvas(Layer &layer, QPoint origin = {}, const QRegion &hidden = {});

    // A part of what is being drawn, such as a container with the widgets it holds: what comes next lies over
    // what is there.
    Canvas within(QRect area) const;
    bool isContainer() const { return inContainer; }

    void restore(QRect area) const; // the background
    void fill(QRect area, QRgb colour) const;
    void draw(QPoint at, const QImage &picture) const { draw(at, picture, picture.rect()); }
    void draw(QPoint at, const QImage &picture, QRect part) const;
    void replace(QPoint at, const QImage &picture) const; // shows the background through a transparent one

    QImage copy(QRect area) const;
    QImage background(QRect area) const;
    void setBackground(QPoint at, const QImage &picture) const; // not seen before it is restored

    // For all else; `area` tells what may change.
    template <class Paint> void paint(QRect area, Paint &&use) const
    {
        if (!mark(area))
            return;
        QPainter painter(&layer.picture);
        prepare(painter);
        use(painter);
    }

private:
    bool mark(QRect area) const; // false when nothing of it can be seen
    void prepare(QPainter &painter) const;

    Layer &layer;
    QPoint origin;
    QRegion clip; // in the layer's pixels
    bool inContainer = false;
};
