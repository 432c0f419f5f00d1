// The open page as it stands on the canvas: where each widget lies, and its picture at the present zoom.
#pragma once

#include "canvas/zoom.h"

#include <QImage>
#include <vector>

class OpenPage;
class QPainter;
struct WidgetPara;

class ShownPage
{
public:
    void loadWidgets(const OpenPage &page);
    void loadBackground(const OpenPage &page);

    // One widget, drawn from its record or another one like it; the area that looks different now.
    QRect loadWidget(const OpenPage &page, int position, const WidgetPara &widget);
    QRect moveWidget(int position, QPoint way);

    Zoom zoom;
    QSize size() const { return background.size; }
    bool hasPicture() const { return !background.picture.isNull(); }

    QRect place(int position) const { return widgets[size_t(position)].place; }
    QSize designSize(int position) const { return widgets[size_t(position)].designSize; }
    QSize sideRoom(int position) const { return widgets[size_t(position)].sideRoom; }
    int widgetAt(const OpenPage &page, QPoint point) const; // the topmost; -1 for the page

    QColor textColourAt(QPoint point) const; // that can be read on the background
    void draw(QPainter &painter, const OpenPage &page, const QRect &area) const;

private:
    struct Background
    {
        QSize size;
        QColor colour;
        QImage picture;    // scaling it takes longer than all else
        qint64 source = 0; // what it was made from
    };

    // The places are kept besides the records: at a zoom a widget can stand between two design pixels.
    struct Widget
    {
        QRect place;
        QRect cover;      // from its corner
        QSize designSize; // of the same
        QImage picture;
        QString text; // where no picture tells what stands there
        QRect sidePlace;
        QImage sidePicture;
        QSize sideRoom; // that the side picture needs beyond the place, in design pixels

        QRect area() const { return place | sidePlace; }
    };

    QImage zoomed(const QImage &picture) const;
    Widget shown(const OpenPage &page, const WidgetPara &widget) const;
    void drawWidget(QPainter &painter, const OpenPage &page, int position) const;
    void drawFrame(QPainter &painter, const OpenPage &page, int position) const;

    Background background;
    std::vector<Widget> widgets;
};
