// The strip of a sliding icon menu: longer than its window on the panel, with widgets that slide with it.
#pragma once

#include "emulator/core/layer.h"

struct Strip
{
    Layer layer;
    QRect window; // on the panel
    bool runsAlongX = false, isEndless = false;
    int scroll = 0;

    int length() const { return runsAlongX ? layer.picture.width() : layer.picture.height(); }

    // A point of the panel on the strip; outside of everything when the window does not show it.
    QPoint at(QPoint point) const
    {
        if (!window.contains(point))
            return {-1, -1};
        QPoint place = point - window.topLeft();
        int &along = runsAlongX ? place.rx() : place.ry();
        along += scroll;
        if (isEndless && length() > 0)
            along %= length();
        return place;
    }
};
