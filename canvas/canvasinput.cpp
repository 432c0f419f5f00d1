// What the mouse and the arrow keys do on the canvas.
#include "canvas/canvas.h"

#include "look/messages.h"
#include "page/band.h"
#include "page/spacing.h"

#include <QApplication>
#include <QMouseEvent>
#include <QScopedValueRollback>
#include <utility>

namespace {

constexpr int cornerSize = 9; // at the bottom right, where dragging resizes
constexpr int tremble = 3;    // a shorter way is a click

// Of a widget that is drawn or resized, as shown.
int leastSize(const Zoom &zoom)
{
    return qMin(20, zoom.toCanvas(20));
}

QRect placeOf(const WidgetPara &widget)
{
    return {widget.X, widget.Y, widget.W, widget.H};
}

QRect withSize(const QRect &place) // also one without
{
    return {place.topLeft(), place.size().expandedTo({1, 1})};
}

} // namespace

QRect Canvas::selectionFrame(bool onlyUnlocked) const
{
    QRect frame;
    for (int position : page->selection())
        if (!onlyUnlocked || !page->widget(position).isLocked())
            frame |= withSize(shown.place(position));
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
    saveModified(); // an arrow key may still be held down
    press = point;
    band = {};
    if (tool != Tool::Select) {
        drag = Drag::Band;
        return;
    }
    isPulled = false;
    if (page->selection().empty() || !selectionFrame(false).contains(point)) {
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
    rememberPlaces();
}

void Canvas::rememberPlaces()
{
    dragged = selectionFrame(true);
    draggedOnPage = {};
    places.clear();
    for (int position : page->selection()) {
        const WidgetPara &widget = page->widget(position);
        places.push_back(placeOf(widget));
        if (!widget.isLocked())
            draggedOnPage |= withSize({places.back().topLeft(), shown.designSize(position)});
    }
}

void Canvas::mouseMoveEvent(QMouseEvent *event)
{
    if (!isPageOpen())
        return;
    // A window that opened meanwhile may have taken the release.
    if (event->buttons() == Qt::NoButton && drag != Drag::None)
        endDrag();
    const QPoint point = event->pos(), way = point - press;
    isPulled |= qMax(qAbs(way.x()), qAbs(way.y())) >= tremble;
    if (drag == Drag::None)
        updateCursor(point);
    else if (drag == Drag::Band)
        stretchBand(point);
    else if (isPulled && drag == Drag::Move)
        moveSelection(dragged.topLeft() + way);
    else if (isPulled)
        resizeWidget(dragged.size() + QSize(way.x(), way.y()));
}

// The whole selection goes the same way on the page, whatever the zoom.
void Canvas::moveSelection(QPoint place)
{
    if (dragged.isEmpty())
        return;
    const std::vector<int> selection = page->selection();
    const QSize side = selection.size() == 1 ? shown.sideRoom(selection.front()) : QSize(0, 0);
    const QRect frame = selectionFrame(false);
    const QPoint offset = startInside(place, dragged.size(), size() - shown.zoom.toCanvas(side)) -
                          selectionFrame(true).topLeft();
    const QPoint corner =
        draggedOnPage.topLeft() + shown.zoom.toDesign(place) - shown.zoom.toDesign(dragged.topLeft());
    const QSize room = QSize(page->size().width, page->size().height) - side;
    const QPoint way = startInside(corner, draggedOnPage.size(), room) - draggedOnPage.topLeft();

    const QScopedValueRollback own(isChanging, true);
    for (size_t i = 0; i < selection.size(); ++i) {
        if (page->widget(selection[i]).isLocked())
            continue;
        page->changeWidget(selection[i], [&](WidgetPara &widget) {
            widget.X = qint16(places[i].x() + way.x());
            widget.Y = qint16(places[i].y() + way.y());
        });
        update(shown.moveWidget(selection[i], offset));
    }
    if (isGroupSelected())
        update(frame | selectionFrame(false));
    isModified = !way.isNull();
}

void Canvas::resizeWidget(QSize size)
{
    const Zoom &zoom = shown.zoom;
    const int least = leastSize(zoom);
    const QRect &place = places.front();
    const QSize room(page->size().width - place.x(), page->size().height - place.y());
    const QSize shownRoom(width() - dragged.x(), height() - dragged.y());
    const QSize wanted = size.expandedTo({least, least}).boundedTo(shownRoom);
    const QSize resized =
        (draggedOnPage.size() + zoom.toDesign(wanted) - zoom.toDesign(dragged.size())).boundedTo(room);
    page->changeWidget(page->currentWidget(), [&](WidgetPara &widget) {
        widget.W = qint16(qMax(1, resized.width()));
        widget.H = qint16(qMax(1, resized.height()));
        widget.takePreviewSize(page->size(), page->facts());
    });
    isModified = placeOf(page->widget(page->currentWidget())) != place;
}

void Canvas::cancelDrag()
{
    if (std::exchange(drag, Drag::None) == Drag::Band)
        return update(std::exchange(band, {}));
    const std::vector<int> selection = page->selection();
    for (size_t i = 0; i < selection.size(); ++i)
        if (placeOf(page->widget(selection[i])) != places[i])
            page->changeWidget(selection[i], [&](WidgetPara &widget) {
                widget.X = qint16(places[i].x());
                widget.Y = qint16(places[i].y());
                widget.W = qint16(places[i].width());
                widget.H = qint16(places[i].height());
            });
    isModified = false;
    update();
}

// Before anything else happens to the page: what was moved stays there, as a step of its own.
void Canvas::endDrag()
{
    drag = Drag::None;
    saveModified();
}

void Canvas::mouseReleaseEvent(QMouseEvent *event)
{
    if (event->buttons() != Qt::NoButton)
        return;
    const Drag finished = std::exchange(drag, Drag::None);
    if (finished == Drag::Band)
        finishBand(event->pos());
    else if (finished != Drag::None && !isPulled)
        finishClick(event->pos());
    else
        saveModified();
}

// What is selected can be dragged though other widgets lie on it; a click chooses among them.
void Canvas::finishClick(QPoint point)
{
    const int clicked = shown.widgetAt(*page, point);
    if (clicked >= 0 && clicked != page->currentWidget())
        page->select({clicked});
}

void Canvas::saveModified()
{
    if (std::exchange(isModified, false) && isPageOpen())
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
    const int least = leastSize(shown.zoom);
    const QSize size = shown.zoom.toDesign(band.size().expandedTo({least, least}));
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

// Escape ends one thing at a time: the drag, the tool, the selection. Arrows move by canvas pixels, as a drag
// does.
void Canvas::keyPressEvent(QKeyEvent *event)
{
    static const QHash<int, QPoint> steps{
        {Qt::Key_Left, {-1, 0}}, {Qt::Key_Right, {1, 0}}, {Qt::Key_Up, {0, -1}}, {Qt::Key_Down, {0, 1}}};
    if (isPageOpen() && event->key() == Qt::Key_Escape) {
        if (drag != Drag::None)
            cancelDrag();
        else
            tool == Tool::Select ? resetEditMode() : disarm();
    } else if (isPageOpen() && !page->selection().empty() && steps.contains(event->key())) {
        if (drag == Drag::None)
            nudgeSelection(steps[event->key()]);
    } else {
        QWidget::keyPressEvent(event);
    }
}

void Canvas::nudgeSelection(QPoint step)
{
    if (!isModified) // while a key is held down the first press counts
        rememberPlaces();
    moveSelection(selectionFrame(true).topLeft() + step);
}

// A key that was held down made one step of the history, not fifty.
void Canvas::keyReleaseEvent(QKeyEvent *event)
{
    if (isPageOpen() && drag == Drag::None && !event->isAutoRepeat())
        saveModified();
}

// A tool is in the hand that works on the canvas: whoever turns to a table has put it away.
void Canvas::focusOutEvent(QFocusEvent *event)
{
    QWidget::focusOutEvent(event);
    endDrag(); // the release of key or button may go elsewhere
    const Qt::FocusReason reason = event->reason();
    if (tool != Tool::Select && reason != Qt::ActiveWindowFocusReason && reason != Qt::PopupFocusReason &&
        reason != Qt::MenuBarFocusReason)
        disarm();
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
    if (event->type() == QEvent::WindowActivate && drag == Drag::None) {
        if (page && !QApplication::activeModalWidget()) // which may be working on a widget
            page->followFiles();
        loadPage(); // pictures may have been painted anew
    }
    if (event->type() == QEvent::LanguageChange)
        emit statusChanged(statusText());
    return QWidget::event(event);
}

bool Canvas::eventFilter(QObject *surroundings, QEvent *event)
{
    if (event->type() == QEvent::MouseButtonPress && isPageOpen()) {
        setFocus();
        page->selectPage();
    }
    if (event->type() == QEvent::ContextMenu && isPageOpen())
        resetEditMode();
    return QWidget::eventFilter(surroundings, event);
}
