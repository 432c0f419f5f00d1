// What a widget looks like, and the canvas on which it draws that.
#pragma once

#include <QImage>
#include <QPainter>
#include <QRegion>
#include <QVector>

// Kept, so that a part of it can be shown again without asking the widget. Places are those of its page.
class Drawing
{
public:
    void add(QPoint at, const QImage &picture, QRect part);
    void add(QRect area, QRgb colour);
    void cover(const QRegion &area) { covered += area; } // also where nothing is drawn

    const QRegion &area() const { return covered; }
    void paint(QPainter &painter) const;

private:
    struct Step
    {
        QRect area;
        QPoint start; // of this area in the picture
        QImage picture;
        QRgb colour; // without a picture
    };

    QVector<Step> steps;
    QRegion covered;
};

class Canvas
{
public:
    Canvas(Drawing &drawing, QRect area); // nothing is drawn outside

    QRect area() const { return clip; }
    QPoint panel() const { return corner; } // where the whole panel begins: not at 0 for a pop-up's page

    // A part of what is being drawn, such as a container with the widgets it holds: what comes next lies over
    // what is there.
    Canvas within(QRect area) const;
    bool isContainer() const { return inContainer; }

    void fill(QRect area, QRgb colour) const;
    void draw(QPoint at, const QImage &picture) const { draw(at, picture, picture.rect()); }
    void draw(QPoint at, const QImage &picture, QRect part) const;

    // For all else.
    template <class Paint> void paint(QRect area, Paint &&use) const
    {
        QImage picture = emptyPicture(area);
        if (picture.isNull())
            return;
        QPainter painter(&picture);
        painter.translate(-visible(area).topLeft());
        use(painter);
        painter.end();
        draw(visible(area).topLeft(), picture);
    }

private:
    QRect visible(QRect area) const { return area.isEmpty() ? QRect() : area & clip; }
    QImage emptyPicture(QRect area) const;

    Drawing &drawing;
    QRect clip;
    QPoint corner;
    bool inContainer = false;
};
