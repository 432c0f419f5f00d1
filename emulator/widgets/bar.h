// Bars that fill with a value: sliders and progress bars.
#pragma once

#include <QRect>
#include <QtGlobal>

struct BarDirection
{
    quint8 code = 0; // from left to right, right to left, top to bottom, bottom to top

    bool isVertical() const { return code > 1; }
    bool isBackward() const { return code & 1; }

    int along(QPoint point) const { return isVertical() ? point.y() : point.x(); }
    int along(QSize size) const { return isVertical() ? size.height() : size.width(); }

    // The part of the bar's picture from where its values begin.
    QRect part(QSize bar, int length) const
    {
        length = qBound(0, length, along(bar));
        const int from = isBackward() ? along(bar) - length : 0;
        return isVertical() ? QRect(0, from, bar.width(), length) : QRect(from, 0, length, bar.height());
    }
};

// What a length gets of a value between its limits.
inline int shareOf(int length, int value, int lowest, int highest)
{
    return highest > lowest
               ? int(qint64(qBound(lowest, value, highest) - lowest) * length / (highest - lowest))
               : 0;
}
