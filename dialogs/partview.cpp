/*
 * Shows a part over a picture and lets the left mouse button move or resize it. The place is kept
 * in design pixels, and frame() turns it into canvas pixels for painting and hit tests. A press
 * records the mouse, the frame and the place; later moves are reckoned from that record and not
 * from the last step, so rounding does not add up. Dragging emits placeChanged(), but setPlace()
 * does not, so an owner may call it without an echo.
 */
#include "dialogs/partview.h"

#include <QMouseEvent>
#include <QPainter>

namespace {

constexpr int cornerReach = 9, leastSide = 20;
constexpr QColor frameColour{255, 140, 0};

} // namespace

PartView::PartView(const QImage &backdrop, const QImage &part, QPoint middle, const Zoom &zoom,
                   QWidget *parent)
    : QWidget(parent)
    , backdrop(zoom.toCanvas(backdrop))
    , part(zoom.toCanvas(part))
    , zoom(zoom)
    , overhang(middle)
    , margin(zoom.toCanvas(middle.x()), zoom.toCanvas(middle.y()))
{
    // The parameters hide the members of the same name: this-> takes the pictures already scaled
    // to the canvas.
    setFixedSize(this->backdrop.size() + (middle.isNull() ? QSize(0, 0) : this->part.size()));
    // Without tracking, moves with no button down would not arrive and the cursor could not change
    // over the frame.
    setMouseTracking(true);
}

void PartView::setPlace(const QRect &place)
{
    partPlace = place;
    update();
}

// What lies wholly outside is shown at the edge, where the mouse can fetch it.
QRect PartView::frame() const
{
    QRect frame = zoom.toCanvas(partPlace).translated(margin);
    if (!part.isNull())
        frame.setSize(part.size());
    if (!frame.intersects(rect()))
        frame.moveTo(startInside(frame.topLeft(), frame.size(), size()));
    return frame;
}

void PartView::paintEvent(QPaintEvent *)
{
    QPainter painter(this);
    painter.drawImage(margin, backdrop);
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
    // bottomRight() is the last pixel inside, hence the added 1: in a frame 100 wide at x 0, the
    // corner reaches from x 91 to 99.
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
    pressPlace = partPlace;
}

void PartView::mouseMoveEvent(QMouseEvent *event)
{
    const QPoint way = event->pos() - pressPoint;
    if (drag == Moving)
        move(way);
    else if (drag == Resizing)
        resize(way);
    else
        setCursor(isAtCorner(event->pos())         ? Qt::SizeFDiagCursor
                  : frame().contains(event->pos()) ? Qt::SizeAllCursor
                                                   : Qt::ArrowCursor);
}

void PartView::mouseReleaseEvent(QMouseEvent *)
{
    drag = Nothing;
}

// What the mouse did not move keeps its value, also beyond the limits.
int PartView::dragged(int stored, int start, int way, int least, int most) const
{
    // A start beyond a limit widens that limit: from -5 with least 0, the part cannot go below -5,
    // but is not thrown to 0 either.
    const int end = qBound(qMin(least, start), start + way, qMax(most, start));
    return end == start ? stored : zoom.toDesign(end);
}

void PartView::move(QPoint way)
{
    // The overhang makes the place count from the view's corner, as pressFrame does; it is taken
    // off again below.
    const QPoint stored = pressPlace.topLeft() + overhang;
    const QSize room = size() - pressFrame.size();
    partPlace.moveTo(QPoint(dragged(stored.x(), pressFrame.x(), way.x(), 0, room.width()),
                            dragged(stored.y(), pressFrame.y(), way.y(), 0, room.height())) -
                     overhang);
    update();
    emit placeChanged();
}

void PartView::resize(QPoint way)
{
    const QSize room = size() - QSize(pressFrame.x(), pressFrame.y());
    partPlace.setSize({dragged(pressPlace.width(), pressFrame.width(), way.x(), leastSide, room.width()),
                       dragged(pressPlace.height(), pressFrame.height(), way.y(), leastSide, room.height())});
    update();
    emit placeChanged();
}
