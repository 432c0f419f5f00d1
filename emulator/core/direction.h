// Ways across the panel as they look on the turned screen, and back.
#pragma once

#include <QPoint>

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

inline QPoint onPanel(QPoint seen, int rotation)
{
    return asSeen(seen, (4 - rotation) % 4);
}
