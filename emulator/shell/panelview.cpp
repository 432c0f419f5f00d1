/*
 * Draws the panel's picture, camera and video over it and the backlight's darkness on top, and
 * turns mouse and keys into signals. fromPanel() is the one mapping between panel pixels and the
 * view: painting, partial updates and the widget's size rest on it, and its inverse finds the
 * touched pixel. It depends on panel size, rotation and zoom, so setPanel() and setZoom() end with
 * fitSize().
 */
#include "emulator/shell/panelview.h"

#include <QKeyEvent>
#include <QMouseEvent>
#include <QPainter>
#include <QtMath>

namespace {

// From the unturned panel to the turned one.
QTransform turn(QSize panel, int rotation)
{
    // The last two numbers shift the turned panel back to start at 0, 0. For rotation 1 a point x,
    // y of an 800 by 480 panel goes to y, 800 - x, so its top edge becomes the left one.
    switch (rotation) {
    case 1:
        return {0, -1, 1, 0, 0, double(panel.width())};
    case 2:
        return {-1, 0, 0, -1, double(panel.width()), double(panel.height())};
    case 3:
        return {0, 1, -1, 0, double(panel.height()), 0};
    default:
        return {};
    }
}

} // namespace

PanelView::PanelView(QWidget *parent)
    : QWidget(parent)
{
    setFocusPolicy(Qt::StrongFocus);
    setAttribute(Qt::WA_OpaquePaintEvent);
    setPanel({800, 480}, 0);
}

void PanelView::setPanel(QSize size, int rotation)
{
    panel = QImage(size, QImage::Format_ARGB32_Premultiplied);
    panel.fill(Qt::black);
    screenRotation = rotation;
    brightnessAlpha = 0;
    video = camera = {};
    fitSize();
}

void PanelView::showPicture(const QImage &picture, const QRect &changed, int darkness)
{
    panel = picture;
    // A new darkness changes the whole view. Otherwise only the changed part is drawn, one pixel
    // wider on each side because smooth scaling mixes neighbours.
    const bool isAll = std::exchange(brightnessAlpha, darkness) != darkness;
    update(isAll ? rect() : fromPanel().mapRect(QRectF(changed)).toAlignedRect().adjusted(-1, -1, 1, 1));
}

void PanelView::setZoom(double zoom)
{
    // Counted in whole fifths: 1.5 gives 7.5, rounds to 8 and becomes 1.6, while 5 is held at 15
    // fifths, which is 3.
    viewZoom = qBound(2, qRound(zoom * 5), 15) / 5.0;
    fitSize();
}

void PanelView::showVideo(const QImage &frame, const QRect &area)
{
    setOverlay(video, frame, area);
}

void PanelView::showCamera(const QImage &frame, const QRect &area)
{
    setOverlay(camera, frame, area);
}

void PanelView::showOverCamera(const QImage &picture)
{
    overCamera = picture;
    update(fromPanel().mapRect(QRectF(camera.area)).toAlignedRect());
}

void PanelView::setOverlay(Overlay &overlay, const QImage &frame, const QRect &area)
{
    // The old area is repainted too, or a moved or removed frame would stay visible.
    const QRect both = overlay.area | area;
    overlay = {area.isEmpty() ? QImage() : frame, area};
    update(fromPanel().mapRect(QRectF(both)).toAlignedRect());
}

void PanelView::fitSize()
{
    const QSizeF size = fromPanel().mapRect(QRectF(panel.rect())).size();
    // Rounds down, but the small addition keeps a product just below a whole number from losing a
    // pixel.
    setFixedSize(int(size.width() + 0.001), int(size.height() + 0.001));
    update();
}

QTransform PanelView::fromPanel() const
{
    return turn(panel.size(), screenRotation) * QTransform::fromScale(viewZoom, viewZoom);
}

void PanelView::paintEvent(QPaintEvent *)
{
    QPainter painter(this);
    painter.setRenderHint(QPainter::SmoothPixmapTransform, viewZoom * devicePixelRatioF() != 1);
    paintPanel(painter);

    if (!camera.frame.isNull()) {
        painter.setTransform(fromPanel());
        painter.drawImage(camera.area, camera.frame);
        painter.drawImage(camera.area.topLeft(), overCamera);
        painter.resetTransform();
    }
    if (!video.frame.isNull()) {
        // Mapping the area instead of the painter keeps the video upright. A frame of 640 by 480
        // in a mapped area of 400 by 240 is drawn 320 by 240, with 40 left free on both sides.
        const QRectF area = fromPanel().mapRect(QRectF(video.area));
        const QSizeF size = QSizeF(video.frame.size()).scaled(area.size(), Qt::KeepAspectRatio);
        QRectF place({}, size);
        place.moveCenter(area.center());
        painter.drawImage(place, video.frame);
    }
    painter.fillRect(rect(), QColor(0, 0, 0, brightnessAlpha));
}

void PanelView::paintPanel(QPainter &painter) const
{
    const double factor = viewZoom * devicePixelRatioF();
    if (factor >= 1) {
        painter.setTransform(fromPanel());
        painter.drawImage(0, 0, panel);
        painter.resetTransform();
        return;
    }
    // A painter leaves out pixels when it makes a picture smaller.
    const QImage turned = panel.transformed(turn(panel.size(), screenRotation));
    painter.drawImage(
        rect(), turned.scaled(size() * devicePixelRatioF(), Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
}

void PanelView::mousePressEvent(QMouseEvent *event)
{
    mouseMoveEvent(event);
}

// A finger that leaves the panel lets go; when it comes back, it touches anew.
void PanelView::mouseMoveEvent(QMouseEvent *event)
{
    const QPointF at = event->localPos();
    // The middle of the mouse's pixel is mapped, not its corner. With rotation 1, zoom 1 and a
    // width of 800, y = 0 would give x = 800, outside the panel; 0.5 gives 799.5 and so pixel 799.
    const QPointF place = fromPanel().inverted().map(QPointF(qFloor(at.x()) + 0.5, qFloor(at.y()) + 0.5));
    const QPoint pixel(qFloor(place.x()), qFloor(place.y()));
    if (!panel.rect().contains(pixel))
        return letGo();
    isTouching = true;
    emit touched(pixel);
}

void PanelView::mouseReleaseEvent(QMouseEvent *)
{
    letGo();
}

// A window that comes up takes the mouse away.
void PanelView::focusOutEvent(QFocusEvent *event)
{
    letGo();
    QWidget::focusOutEvent(event);
}

void PanelView::letGo()
{
    // Leaving the panel, letting go and losing focus may follow one another, yet released() comes
    // once per touch.
    if (std::exchange(isTouching, false))
        emit released();
}

void PanelView::keyPressEvent(QKeyEvent *event)
{
    static const QHash<int, EncoderKey> keys{{Qt::Key_Right, EncoderKey::Right},
                                             {Qt::Key_Left, EncoderKey::Left},
                                             {Qt::Key_1, EncoderKey::Click},
                                             {Qt::Key_2, EncoderKey::DoubleClick},
                                             {Qt::Key_3, EncoderKey::LongPress}};
    const auto key = keys.find(event->key());
    if (key != keys.end()) {
        emit encoderKeyPressed(*key);
        return;
    }
    emit otherKeyPressed();
    QWidget::keyPressEvent(event);
}
