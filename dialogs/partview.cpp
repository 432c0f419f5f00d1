#include "dialogs/partview.h"

#include <QMouseEvent>
#include <QPainter>

namespace {

constexpr int cornerReach = 9, leastSide = 20;
constexpr QColor frameColour{255, 140, 0};

} // namespace

PartView::PartView(const QImage &backdrop, const QImage &part, const Zoom &zoom, QWidget *parent)
    : QWidget(parent)
    , backdrop(zoom.toCanvas(backdrop))
    , part(zoom.toCanvas(part))
    , zoom(zoom)
{
    setFixedSize(this->backdrop.size());
    setMouseTracking(true);
}

void PartView::setPlace(const QRect &place)
{
    partPlace = place;
    update();
}

QRect PartView::frame() const
{
    const QRect frame = zoom.toCanvas(partPlace);
    const QSize size = part.isNull() ? frame.size().boundedTo(this->size()) : part.size();
    return {QPoint(startInside(frame.x(), size.width(), width()),
                   startInside(frame.y(), size.height(), height())),
            size};
}

void PartView::paintEvent(QPaintEvent *)
{
    QPainter painter(this);
    painter.drawImage(0, 0, backdrop);
    if (part.isNull())
        painter.fillRect(frame(), QColor(255, 180, 0, 90));
    else
        painter.drawImage(frame().topLeft(), part);
    painter.setPen(frameColour);
    painter.drawRect(frame().adjusted(0, 0, -1, -1));
    if (isResizable)
        painter.fillRect(QRect(frame().bottomRight() - QPoint(5, 5), QSize(6, 6)), frameColour);
}

bool PartView::isAtCorner(QPoint point) const
{
    const QPoint gap = frame().bottomRight() + QPoint(1, 1) - point;
    return isResizable && frame().contains(point) && gap.x() <= cornerReach && gap.y() <= cornerReach;
}

void PartView::mousePressEvent(QMouseEvent *event)
{
    if (event->button() != Qt::LeftButton || !frame().contains(event->pos()))
        return;
    drag = isAtCorner(event->pos()) ? Resizing : Moving;
    pressPoint = event->pos();
    pressFrame = frame();
}

void PartView::mouseMoveEvent(QMouseEvent *event)
{
    const QPoint way = event->pos() - pressPoint;
    if (drag == Moving)
        moveTo(pressFrame.topLeft() + way);
    else if (drag == Resizing)
        resizeTo(pressFrame.size() + QSize(way.x(), way.y()));
    else
        setCursor(isAtCorner(event->pos())         ? Qt::SizeFDiagCursor
                  : frame().contains(event->pos()) ? Qt::SizeAllCursor
                                                   : Qt::ArrowCursor);
}

void PartView::mouseReleaseEvent(QMouseEvent *)
{
    drag = Nothing;
}

void PartView::moveTo(QPoint corner)
{
    const int x = startInside(corner.x(), pressFrame.width(), width());
    const int y = startInside(corner.y(), pressFrame.height(), height());
    partPlace.moveTo(zoom.toDesign(x, partPlace.x()), zoom.toDesign(y, partPlace.y()));
    update();
    emit placeChanged();
}

void PartView::resizeTo(QSize size)
{
    const int w = qMin(qMax(leastSide, size.width()), width() - pressFrame.x());
    const int h = qMin(qMax(leastSide, size.height()), height() - pressFrame.y());
    partPlace.setSize({zoom.toDesign(w, partPlace.width()), zoom.toDesign(h, partPlace.height())});
    update();
    emit placeChanged();
}
