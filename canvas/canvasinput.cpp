// What the mouse and the arrow keys do on the canvas.
#include "canvas/canvas.h"

#include "look/messages.h"
#include "page/band.h"
#include "page/spacing.h"

#include <QMouseEvent>
#include <QScopedValueRollback>
#include <utility>

namespace {

constexpr int leastSize = 20; // of a widget that is drawn or resized
constexpr int cornerSize = 9; // at the bottom right, where dragging resizes

} // namespace

QRect Canvas::selectionFrame(bool onlyUnlocked) const
{
    QRect frame;
    for (int position : page->selection())
        if (!onlyUnlocked || !page->widget(position).isLocked()) {
            const QRect place = shown.place(position);
            frame |= QRect(place.topLeft(), place.size().expandedTo({1, 1})); // also one without a size
        }
    return frame;
}

bool Canvas::isResizeCorner(int position, QPoint point) const
{
    const QRect place = shown.place(position);
    return place.contains(point) && place.right() - point.x() < cornerSize &&
           place.bottom() - point.y() < cornerSize && !page->widget(position).isLocked();
}

void Canvas::updateCursor(QPoint point)
{
    if (tool != Tool::Select)
        return;
    const int current = page->currentWidget();
    setCursor(current >= 0 && isResizeCorner(current, point) ? Qt::SizeFDiagCursor : Qt::ArrowCursor);
}

void Canvas::mousePressEvent(QMouseEvent *event)
{
    if (!isPageOpen() || drag != Drag::None)
        return;
    if (event->button() == Qt::RightButton)
        page->selectPage(); // the context menu that follows ends the tool
    else
        startDrag(event->pos());
}

void Canvas::startDrag(QPoint point)
{
    press = point;
    band = {};
    if (tool != Tool::Select) {
        drag = Drag::Band;
        return;
    }
    if (!isGroupSelected() || !selectionFrame(false).contains(point)) {
        const int pressed = shown.widgetAt(*page, point);
        emit logged("objNameStr: " +
                    (pressed < 0 ? QString("label_Show") : page->widget(pressed).objectName));
        if (pressed < 0) {
            resetEditMode();
            drag = Drag::Band;
            return;
        }
        page->select({pressed});
    }
    const int current = page->currentWidget();
    drag = current >= 0 && isResizeCorner(current, point) ? Drag::Resize : Drag::Move;
    dragged = selectionFrame(true);
}

void Canvas::mouseMoveEvent(QMouseEvent *event)
{
    if (!isPageOpen())
        return;
    if (event->buttons() == Qt::NoButton)
        drag = Drag::None; // a window that opened meanwhile may have taken the release
    const QPoint point = event->pos(), way = point - press;
    switch (drag) {
    case Drag::None:
        updateCursor(point);
        break;
    case Drag::Band:
        stretchBand(point);
        break;
    case Drag::Move:
        moveSelection(dragged.topLeft() + way);
        break;
    case Drag::Resize:
        resizeWidget(page->currentWidget(), dragged.size() + QSize(way.x(), way.y()));
        break;
    }
}

void Canvas::moveSelection(QPoint place)
{
    const QRect frame = selectionFrame(true);
    if (frame.isEmpty())
        return;
    const int current = page->currentWidget();
    const QSize room = size() - (current >= 0 ? shown.sideRoom(current) : QSize(0, 0));
    const QPoint offset = QPoint(startInside(place.x(), frame.width(), room.width()),
                                 startInside(place.y(), frame.height(), room.height())) -
                          frame.topLeft();
    if (offset.isNull())
        return;
    for (int position : page->selection())
        if (!page->widget(position).isLocked())
            moveWidget(position, shown.place(position).topLeft() + offset);
    isModified = true;
}

void Canvas::moveWidget(int position, QPoint place)
{
    const QScopedValueRollback own(isChanging, true);
    page->changeWidget(position, [&](WidgetPara &widget) {
        widget.X = qint16(shown.zoom.toDesign(place.x(), widget.X));
        widget.Y = qint16(shown.zoom.toDesign(place.y(), widget.Y));
    });
    update(shown.moveWidget(position, place));
}

void Canvas::resizeWidget(int position, QSize size)
{
    const QPoint place = dragged.topLeft();
    const int width = qMin(qMax(leastSize, size.width()), this->width() - place.x());
    const int height = qMin(qMax(leastSize, size.height()), this->height() - place.y());
    page->changeWidget(position, [&](WidgetPara &widget) {
        widget.W = qint16(qMax(1, shown.zoom.toDesign(width, widget.W)));
        widget.H = qint16(qMax(1, shown.zoom.toDesign(height, widget.H)));
        widget.takePreviewSize(page->size(), page->facts());
    });
    isModified = true;
}

void Canvas::mouseReleaseEvent(QMouseEvent *event)
{
    if (event->buttons() != Qt::NoButton)
        return;
    if (std::exchange(drag, Drag::None) == Drag::Band)
        finishBand(event->pos());
    else
        saveModified();
}

void Canvas::saveModified()
{
    if (std::exchange(isModified, false))
        page->saveStep();
}

// Only bands that select can be drawn in any direction; the others are empty when drawn to the left or up.
void Canvas::stretchBand(QPoint point)
{
    const QRect old = band;
    band = QRect(press, QSize(point.x() - press.x(), point.y() - press.y()));
    if (tool == Tool::Select)
        band = {QPoint(qMin(press.x(), point.x()), qMin(press.y(), point.y())),
                QSize(qAbs(band.width()), qAbs(band.height()))};
    update(old);
    update(band);
}

void Canvas::finishBand(QPoint point)
{
    stretchBand(point);
    if (tool == Tool::Draw)
        createWidget(point);
    else if (band.isEmpty())
        return;
    else if (tool == Tool::Align)
        alignWidgets(*page, shown.zoom.toDesign(band), alignment, reference);
    else if (tool == Tool::Space)
        spaceWidgets(*page, shown.zoom.toDesign(band), spacing);
    else
        selectWidgets();
}

void Canvas::createWidget(QPoint point)
{
    if (point.x() >= width() || point.y() >= height()) {
        showErrors(tr("The focus is out of the effective range"));
        return;
    }
    const int clicked = point == press ? shown.widgetAt(*page, point) : -1;
    if (clicked >= 0)
        page->select({clicked}); // which ends the drawing
    if (band.isEmpty())
        return;
    const QSize size = shown.zoom.toDesign(band.size().expandedTo({leastSize, leastSize}));
    const QPoint place = shown.zoom.toDesign(band.topLeft());
    const QScopedValueRollback own(isChanging, true);
    if (page->createWidget(*drawnType, {place, size}, drawnTool) < 0)
        emit logged(drawnType->fullText());
}

void Canvas::selectWidgets()
{
    clipboard.clear();
    page->select(widgetsInBand(*page, shown.zoom.toDesign(band)));
}

// Escape puts the tool away, then ends the selection. Arrows move by canvas pixels, as a drag does.
void Canvas::keyPressEvent(QKeyEvent *event)
{
    static const QHash<int, QPoint> steps{
        {Qt::Key_Left, {-1, 0}}, {Qt::Key_Right, {1, 0}}, {Qt::Key_Up, {0, -1}}, {Qt::Key_Down, {0, 1}}};
    if (isPageOpen() && event->key() == Qt::Key_Escape)
        tool == Tool::Select ? resetEditMode() : disarm();
    else if (isPageOpen() && !page->selection().empty() && steps.contains(event->key()))
        moveSelection(selectionFrame(true).topLeft() + steps[event->key()]);
    else
        QWidget::keyPressEvent(event);
}

// A key that was held down made one step of the history, not fifty.
void Canvas::keyReleaseEvent(QKeyEvent *event)
{
    if (isPageOpen() && drag == Drag::None && !event->isAutoRepeat())
        saveModified();
}

// The canvas has no menu of its own: a right click ends what was begun.
void Canvas::contextMenuEvent(QContextMenuEvent *)
{
    if (isPageOpen())
        resetEditMode();
}

bool Canvas::event(QEvent *event)
{
    if (event->type() == QEvent::ParentAboutToChange && parentWidget())
        parentWidget()->removeEventFilter(this);
    if (event->type() == QEvent::ParentChange && parentWidget())
        parentWidget()->installEventFilter(this);
    if (event->type() == QEvent::WindowActivate && drag == Drag::None)
        loadPage(); // pictures may have been painted anew in another program
    if (event->type() == QEvent::LanguageChange)
        emit statusChanged(statusText());
    return QWidget::event(event);
}

bool Canvas::eventFilter(QObject *surroundings, QEvent *event)
{
    if (event->type() == QEvent::MouseButtonPress && isPageOpen())
        page->selectPage();
    if (event->type() == QEvent::ContextMenu && isPageOpen())
        resetEditMode();
    return QWidget::eventFilter(surroundings, event);
}
