// The page as the user draws on it: shows the open page at a zoom, selects, moves and resizes its widgets and
// draws new ones. Made to be the widget of a scroll area.
#pragma once

#include "page/alignment.h"
#include "page/openpage.h"

#include <QWidget>

class Canvas : public QWidget
{
    Q_OBJECT

public:
    explicit Canvas(QWidget *parent = nullptr);

    void setPage(OpenPage *page); // null while no project is open

    // Each of these stays armed for any number of drags, until resetEditMode().
    void armTool(const WidgetType &type, int tool = 0); // draws widgets with one of the type's tools
    void armAlignment(Alignment alignment);             // to the current widget
    void armSpacing(Qt::Orientation direction);

    int zoomPercent() const;

public slots:
    void resetEditMode(); // and selects the page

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
    void statusChanged(const QString &text); // what the next drag does
    void zoomChanged(int percent);
    void contextMenuRequested(const QPoint &globalPosition);
    void logged(const QString &line);
};
