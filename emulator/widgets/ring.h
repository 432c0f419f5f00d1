// What ring gauges share: a ring picture that is shown up to the value's angle, and the value on it. Angles
// are whole degrees from straight down, clockwise on the turned screen.
#pragma once

#include "emulator/core/board.h"

struct RingNumber
{
    quint16 x = 0, y = 0;
    quint8 integerDigit = 0, decimalDigit = 0, alignment = 0, fontID = 0;
    quint32 fontColor = 0;
    quint16 firstIcon = 0, lastIcon = 0;
    quint8 mode = 0;

    void layout(auto &&fields)
    {
        fields(x, y, integerDigit, decimalDigit, alignment, fontID, low24(fontColor), firstIcon, lastIcon,
               mode);
    }
};

struct Ring
{
    quint16 foreground = 0, background = 0;
    qint16 minValue = 0, maxValue = 0, startAngle = 0, finalAngle = 0;
    RingNumber number;

    int angleOf(int value) const;
    QRect place(const Board &board, QPoint corner) const; // of the ring: its background can be larger

    // Returns what it covers.
    QRect draw(const Canvas &canvas, const Board &board, QPoint corner, int value) const;
    void drawNumber(const Canvas &canvas, const Board &board, int value) const;
};
