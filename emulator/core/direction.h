// Ways and boxes on the panel as they look on the turned screen, and back.
#pragma once

#include "common/geometry.h"

#include <QRect>

inline QPoint asSeen(QPoint onPanel, int rotation)
{
    switch (rotation) {
    case 1:
        return {onPanel.y(), -onPanel.x()};
    case 2:
        return -onPanel;
    case 3:
        return {-onPanel.y(), onPanel.x()};
    default:
        return onPanel;
    }
}

inline QSize asSeen(QSize onPanel, int rotation)
{
    return rotation % 2 ? onPanel.transposed() : onPanel;
}

inline QPoint onPanel(QPoint seen, int rotation)
{
    return asSeen(seen, (4 - rotation) % 4);
}

// A box on the turned screen; it and its result begin at the corners of the same area.
inline QRect onPanel(QRect seen, QSize area, int rotation)
{
    const Rect16 box =
        rotateRect({quint16(seen.x()), quint16(seen.y()), quint16(seen.width()), quint16(seen.height())},
                   {area.width(), area.height()}, rotation);
    return {qint16(box.x), qint16(box.y), box.w, box.h};
}
