// A picture with one part on it that the mouse moves, and resizes where it may, within the picture.
#pragma once

#include "canvas/zoom.h"

#include <QWidget>

class PartView : public QWidget
{
    Q_OBJECT

public:
    // The part shows its own picture, or else an empty frame.
    PartView(const QImage &backdrop, const QImage &part, const Zoom &zoom, QWidget *parent = nullptr);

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
    QRect frame() const; // in canvas pixels; never outside the picture, whatever was typed
    bool isAtCorner(QPoint point) const;
    void moveTo(QPoint corner);
    void resizeTo(QSize size);

    const QImage backdrop, part;
    const Zoom zoom;
    QRect partPlace;
    bool isResizable = false;

    enum { Nothing, Moving, Resizing } drag = Nothing;
    QPoint pressPoint;
    QRect pressFrame;
};
