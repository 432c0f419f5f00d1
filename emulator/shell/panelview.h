// The panel as it hangs on the wall: turned, zoomed, and as bright as its backlight. The mouse is the finger,
// five keys are the encoder.
#pragma once

#include "emulator/core/board.h"

#include <QWidget>

class PanelView : public QWidget
{
    Q_OBJECT

public:
    explicit PanelView(QWidget *parent = nullptr);

    void setPanel(QSize size, int rotation); // black until the first picture
    void showPicture(const QImage &picture, const QRect &changed, int darkness);

    QRect panelRect() const { return panel.rect(); }
    double zoom() const { return viewZoom; }
    void setZoom(double zoom); // from 0.4 to 3, in steps of 0.2

    // Over the panel, in its pixels; a null picture takes it away. The picture stands upright for who looks
    // at the turned panel.
    void showVideo(const QImage &frame, const QRect &area);
    // Turned with the panel.
    void showCamera(const QImage &frame, const QRect &area);
    void showOverCamera(const QImage &picture); // as large as its area

signals:
    void touched(QPoint point); // in pixels of the unturned panel
    void released();
    void encoderKeyPressed(EncoderKey key);
    void otherKeyPressed();

protected:
    void paintEvent(QPaintEvent *event) override;
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void focusOutEvent(QFocusEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;

private:
    struct Overlay
    {
        QImage frame;
        QRect area;
    };

    void setOverlay(Overlay &overlay, const QImage &frame, const QRect &area);
    void fitSize();
    void letGo();
    void paintPanel(QPainter &painter) const;
    QTransform fromPanel() const;

    QImage panel;
    Overlay video, camera;
    QImage overCamera;
    int screenRotation = 0, brightnessAlpha = 0;
    double viewZoom = 1;
    bool isTouching = false;
};
