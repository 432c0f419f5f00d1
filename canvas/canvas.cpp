/*
 * Keeps the canvas in step with the open page and carries out the commands of the user on it. The
 * page's signals lead to the load and show methods, which refresh the shown copy and ask for a
 * repaint; paintEvent then draws that copy with the frame of a drag or a group on top. Commands
 * act on the page, not on the shown copy, and their result comes back through the same signals.
 * One tool is armed at a time, and arm is the single place that changes it. Commands that need a
 * page first check isPageOpen, since the page may be null or have none open.
 */
#include "canvas/canvas.h"

#include "look/messages.h"
#include "page/clone.h"

#include <QEvent>
#include <QPaintEvent>
#include <QPainter>
#include <QScrollArea>

Canvas::Canvas(QWidget *parent)
    : QWidget(parent)
{
    setFocusPolicy(Qt::StrongFocus);
    // Moves arrive even with no button held.
    setMouseTracking(true);
    setFixedSize(0, 0);
}

void Canvas::setPage(OpenPage *opened)
{
    // The former page must still exist at this moment. Without the disconnect its signals would go
    // on changing a canvas that shows another page.
    if (page)
        page->disconnect(this);
    page = opened;
    clipboard.clear();
    if (page) {
        connect(page, &OpenPage::opened, this, &Canvas::loadPage);
        connect(page, &OpenPage::widgetsChanged, this, &Canvas::loadWidgets);
        connect(page, &OpenPage::pageParaChanged, this, &Canvas::loadBackground);
        connect(page, &OpenPage::widgetChanged, this, &Canvas::loadWidget);
        connect(page, &OpenPage::widgetPreviewed, this, &Canvas::showPreview);
        connect(page, &OpenPage::selectionChanged, this, &Canvas::showSelection);
    }
    // loadPage disarms only when the page number differs, so going from page 0 of one project to
    // page 0 of the next would leave the tool armed.
    disarm();
    loadPage();
}

void Canvas::arm(Tool armed, Qt::CursorShape cursor)
{
    tool = armed;
    // A running drag is dropped here, not finished. Callers that want its result kept call endDrag
    // first.
    drag = Drag::None;
    if (tool != Tool::Select)
        setFocus(); // for Escape
    setCursor(cursor);
    update();
    emit armedChanged();
    emit statusChanged(statusText());
}

void Canvas::armTool(const WidgetType &type, int number)
{
    if (!isPageOpen())
        return;
    // Must come before the tool is set, since it disarms. The type and number must in turn be set
    // before arm, whose status text reads them.
    resetEditMode();
    drawnType = &type;
    drawnTool = number;
    arm(Tool::Draw, Qt::CrossCursor);
}

bool Canvas::armAlignment(Alignment chosen)
{
    if (!isPageOpen())
        return false;
    endDrag();
    // Negative both with nothing selected and with a group, so the message tells the two apart by
    // the size of the selection.
    const int current = page->currentWidget();
    if (current < 0) {
        showInfoBox(page->selection().size() > 1
                        ? tr("Select only the widget that the others take after, choose the alignment again, "
                             "and draw a frame over the others.")
                        : tr("Please choose one reference widget first!"),
                    tr("Warning"), this);
        return false;
    }
    const WidgetPara &widget = page->widget(current);
    // A copy in design pixels, so the others still align to this place if the selection or the
    // widget changes later.
    reference = {widget.X, widget.Y, widget.W, widget.H};
    alignment = chosen;
    arm(Tool::Align, Qt::PointingHandCursor);
    return true;
}

void Canvas::armSpacing(Qt::Orientation direction)
{
    if (!isPageOpen())
        return;
    endDrag();
    spacing = direction;
    arm(Tool::Space, Qt::PointingHandCursor);
}

void Canvas::disarm()
{
    arm(Tool::Select, Qt::ArrowCursor);
}

void Canvas::resetEditMode()
{
    disarm();
    if (isPageOpen() && !page->selection().empty())
        page->selectPage();
}

// What is selected elsewhere is going to be worked on.
void Canvas::showSelection()
{
    endDrag(); // it began with other widgets
    // Selections that the canvas makes itself leave the tool armed, and so does an emptied one.
    if (tool != Tool::Select && !isChanging && !page->selection().empty())
        disarm();
    update();
}

QString Canvas::statusText() const
{
    switch (tool) {
    case Tool::Draw:
        // drawnType is set by armTool before this tool is ever armed, so it is not null here.
        return WidgetTool::tr(drawnType->traits.tools[drawnTool].status);
    case Tool::Align:
        return tr("  Draw a frame over the widgets that take after the reference widget");
    case Tool::Space:
        return tr("  Draw a frame over the widgets to space");
    default:
        return tr("  Ready...");
    }
}

void Canvas::loadPage()
{
    const int opened = page ? page->currentPage() : -1;
    // Loading the same page again keeps the tool; only another page, or none, takes it away.
    if (opened != loadedPage)
        disarm();
    loadedPage = opened;
    if (!isPageOpen()) {
        setFixedSize(0, 0);
        return;
    }
    loadBackground();
    loadWidgets();
}

void Canvas::loadWidgets()
{
    // The widgets may have been replaced, so a drag that began with the old ones is given up
    // without saving.
    drag = Drag::None;
    isModified = false;
    shown.loadWidgets(*page);
    update();
}

void Canvas::loadBackground()
{
    shown.loadBackground(*page);
    const QString &picture = page->pagePara().pageImage;
    // A page without a picture is no failure; only a named one that could not be loaded is logged.
    if (!picture.isEmpty() && !shown.hasPicture())
        emit logged("Open fail:" + page->facts().picturePath(picture));
    setFixedSize(shown.size());
    update();
}

void Canvas::loadWidget(int position)
{
    // The canvas's own changes come back as signals too, and isChanging keeps them from being
    // loaded here.
    if (!isChanging)
        showPreview(position, page->widget(position));
}

void Canvas::showPreview(int position, const WidgetPara &widget)
{
    // loadWidget returns the area that changed, so only that is painted again.
    update(shown.loadWidget(*page, position, widget));
}

// The middle of what is seen stays in the middle.
void Canvas::changeZoom(void (Zoom::*change)())
{
    // Has to be converted before the zoom changes, as the conversion uses the present one.
    const QPoint middle = shown.zoom.toDesign(visibleRegion().boundingRect().center());
    (shown.zoom.*change)();
    emit zoomChanged(zoomPercent());
    resetEditMode();
    loadPage();
    // A scroll area puts its widget into a viewport, so the area is the grandparent. Margins of
    // half the viewport leave the point only the middle to be in. The new size must already be set
    // by loadPage.
    if (auto *area = parentWidget() ? qobject_cast<QScrollArea *>(parentWidget()->parentWidget()) : nullptr)
        area->ensureVisible(shown.zoom.toCanvas(middle.x()), shown.zoom.toCanvas(middle.y()),
                            area->viewport()->width() / 2, area->viewport()->height() / 2);
}

void Canvas::zoomIn()
{
    changeZoom(&Zoom::in);
}

void Canvas::zoomOut()
{
    changeZoom(&Zoom::out);
}

void Canvas::zoomOriginal()
{
    changeZoom(&Zoom::reset);
}

void Canvas::showErrors(const QString &errors)
{
    if (!errors.isEmpty())
        showInfoBox(errors, tr("Warning"), this);
}

void Canvas::copyWidgets()
{
    if (!isPageOpen())
        return;
    if (page->selection().empty()) {
        showInfoBox(tr("Please select the widgets"), tr("Message"), this);
        return;
    }
    const QString error = clipboard.copy(*page);
    // Only after copying, which works on the selection.
    page->selectPage();
    showErrors(error);
}

void Canvas::pasteWidgets()
{
    if (!isPageOpen())
        return;
    // Clearing the selection first makes the check below work: if nothing is selected after a
    // paste without errors, there was nothing to paste.
    page->selectPage();
    setFocus(); // for the arrow keys
    const QString errors = clipboard.paste(*page);
    showErrors(errors);
    if (errors.isEmpty() && page->selection().empty())
        emit statusChanged(tr("  Nothing to paste: copy widgets first"));
}

void Canvas::cloneWidget()
{
    if (!isPageOpen())
        return;
    endDrag();
    if (page->selection().empty())
        showErrors(tr("Please select one reference widget"));
    else if (isGroupSelected())
        showErrors(tr("Only one reference widget is allowed.Please select one reference widget first"));
    else
        showErrors(::cloneWidget(*page, page->currentWidget()));
}

void Canvas::deleteWidgets()
{
    if (!isPageOpen())
        return;
    // A drag must not go on with widgets that are about to disappear.
    endDrag();
    page->removeSelectedWidgets();
}

void Canvas::lockWidgets()
{
    setLocked(true);
}

void Canvas::unlockWidgets()
{
    setLocked(false);
}

void Canvas::setLocked(bool locked)
{
    if (!isPageOpen())
        return;
    endDrag();
    page->lockSelectedWidgets(locked);
}

void Canvas::paintEvent(QPaintEvent *event)
{
    if (!isPageOpen())
        return;
    QPainter painter(this);
    const qreal density =
        devicePixelRatioF(); // between whole ones some pixels would come out larger than others
    // Smooth only at a density such as 1.5; at 1 or 2 each pixel is repeated evenly and stays
    // sharp.
    painter.setRenderHint(QPainter::SmoothPixmapTransform, density != qRound(density));
    shown.draw(painter, *page, event->rect());

    const QPen gray(Qt::gray, 2);
    // A band hides the group's frame while it is drawn.
    if (drag == Drag::Band && !band.isEmpty()) {
        if (tool == Tool::Draw) {
            painter.fillRect(band, QColor(255, 255, 160, 96));
            painter.setPen(shown.textColourAt(band.center()));
            painter.drawText(band, Qt::AlignLeft | Qt::AlignVCenter,
                             drawnType->traits.tools[drawnTool].frame);
        } else {
            painter.setPen(gray);
            // The pen is two wide and centred on its line, so moving in by one keeps the frame
            // inside the band.
            painter.drawRect(band.adjusted(1, 1, -1, -1));
        }
    } else if (isGroupSelected()) {
        painter.setPen(gray);
        painter.drawRect(selectionFrame(false).adjusted(1, 1, -1, -1));
    }
}
