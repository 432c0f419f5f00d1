// A picture with one part on it that the mouse moves, and resizes where it may. It stays on the picture as
// far as it was there.
#pragma once

#include "canvas/zoom.h"

#include <QWidget>

class PartView : public QWidget
{
    Q_OBJECT

public:
    // The part shows its own picture, or else an empty frame. With a middle it may hang over the edges of the
    // picture up to there.
    PartView(const QImage &backdrop, const QImage &part, QPoint middle, const Zoom &zoom,
             QWidget *parent = nullptr);

    void setPlace(const QRect &place); // in design pixels
    const QRect &place() const { return partPlace; }
    void setResizable(bool resizable) { isResizable = resizable; }

signals:
    void placeChanged();

protected:
    void paintEvent(QPaintEvent *event) override;
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;

private:
    QRect frame() const; // in canvas pixels
    bool isAtCorner(QPoint point) const;
    int dragged(int stored, int start, int way, int least, int most) const;
    void move(QPoint way);
    void resize(QPoint way);

    const QImage backdrop, part;
    const Zoom zoom;
    const QPoint overhang, margin; // in design and in canvas pixels
    QRect partPlace;
    bool isResizable = false;

    enum { Nothing, Moving, Resizing } drag = Nothing;
    QPoint pressPoint;
    QRect pressFrame, pressPlace;
};
