// A strip of items behind a window, as a slide menu shows it. Horizontal menus are told along x, vertical
// ones along y.
#pragma once

#include <QImage>
#include <QPainter>

struct SlideMenuPicture
{
    QSize size;
    int before = 0, after = 0; // what shows of the strip on both sides of the window
    bool isHorizontal = false;
    int scroll = 0;        // from the strip's beginning to what stands in the window
    QImage values, chosen; // the strip, and how it looks within the window

    int pitch() const { return (isHorizontal ? size.width() : size.height()) - before - after; }
};

void drawSlideMenu(QPainter &painter, const SlideMenuPicture &menu);
QImage composeSlideMenuPreview(SlideMenuPicture menu); // as wide or as high as the strip; null without one
