// The hands of analog clocks, as the designer and the module draw them.
#pragma once

#include <QColor>
#include <QPainter>

struct ClockHand
{
    int length = 0, tail = 0, width = 0; // from the centre to the middle of both round ends, and across
    QColor colour;
};

// Turned clockwise by degrees from straight up.
void drawClockHand(QPainter &painter, QPoint centre, const ClockHand &hand, double turn);
