// The page as the user draws on it: shows the open page at a zoom, selects, moves and resizes its widgets and
// draws new ones. Made to be the widget of a scroll area.
#pragma once

#include "canvas/shownpage.h"
#include "page/alignment.h"
#include "page/clipboard.h"
#include "page/openpage.h"

#include <QWidget>

class Canvas : public QWidget
{
    Q_OBJECT

public:
    explicit Canvas(QWidget *parent = nullptr);

    void setPage(OpenPage *page); // null while no project is open

    // Each of these stays armed for any number of drags, until something is selected or another page opened.
    void armTool(const WidgetType &type, int tool = 0); // draws widgets with one of the type's tools
    bool armAlignment(Alignment alignment);             // to the current widget; false without one
    void armSpacing(Qt::Orientation direction);

    const Zoom &zoom() const { return shown.zoom; }
    int zoomPercent() const { return shown.zoom.percent(); }

public slots:
    void resetEditMode(); // nothing armed, the page selected

    void zoomIn();
    void zoomOut();
    void zoomOriginal();

    void copyWidgets();
    void pasteWidgets();
    void cloneWidget();
    void deleteWidgets();
    void lockWidgets();
    void unlockWidgets();

signals:
    void armedChanged();                     // now to another of these, or to none
    void statusChanged(const QString &text); // what the next drag does
    void zoomChanged(int percent);
    void logged(const QString &line);

protected:
    void paintEvent(QPaintEvent *event) override;
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void keyReleaseEvent(QKeyEvent *event) override;
    void focusOutEvent(QFocusEvent *event) override;
    void contextMenuEvent(QContextMenuEvent *event) override;
    bool event(QEvent *event) override;
    bool eventFilter(QObject *surroundings, QEvent *event) override;

private:
    enum class Tool { Select, Draw, Align, Space };
    enum class Drag { None, Band, Move, Resize };

    bool isPageOpen() const { return page && page->currentPage() >= 0; }
    bool isGroupSelected() const { return page->selection().size() > 1; }
    void arm(Tool armed, Qt::CursorShape cursor);
    void disarm();
    QString statusText() const;

    void showSelection();
    void loadPage();
    void loadWidgets();
    void loadBackground();
    void loadWidget(int position);
    void showPreview(int position, const WidgetPara &widget);
    void changeZoom(void (Zoom::*change)());
    void setLocked(bool locked);

    QRect selectionFrame(bool onlyUnlocked) const;
    bool isResizeCorner(int position, QPoint point) const;
    void updateCursor(QPoint point);

    void startDrag(QPoint point);
    void rememberPlaces();
    void moveSelection(QPoint place); // of its frame
    void nudgeSelection(QPoint step);
    void resizeWidget(QSize size); // the current one
    void cancelDrag();
    void endDrag();
    void finishClick(QPoint point);
    void saveModified();

    void stretchBand(QPoint point);
    void finishBand(QPoint point);
    void createWidget(QPoint point);
    void selectWidgets();

    void showErrors(const QString &errors);

    OpenPage *page = nullptr;
    int loadedPage = -1;
    ShownPage shown;
    WidgetClipboard clipboard;

    Tool tool = Tool::Select;
    const WidgetType *drawnType = nullptr;
    int drawnTool = 0;
    Alignment alignment = Alignment::Left;
    QRect reference; // design pixels
    Qt::Orientation spacing = Qt::Horizontal;

    Drag drag = Drag::None;
    QPoint press;
    bool isPulled = false; // further than a hand trembles
    // The selection as the present drag or key found it. Where a drag ends depends on this and on the mouse,
    // not on the way between.
    QRect dragged;             // the frame of what can move
    QRect draggedOnPage;       // the same in design pixels
    std::vector<QRect> places; // of each, in design pixels
    QRect band;
    bool isChanging = false; // the page's changes are the canvas's own
    bool isModified = false; // by the present drag or key
};
