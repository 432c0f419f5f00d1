// Digits and signs drawn with icons that follow one another, such as those of clocks and picture numbers.
#pragma once

#include "emulator/core/board.h"

#include <QVector>

class IconRow
{
public:
    enum Code { Point = 10, Minus = 11 }; // after the digits

    IconRow(const Board &board, int firstIcon, const QVector<int> &codes);

    int length() const; // in the direction of reading

    // Begins at the anchor, or has its middle or its end there: alignment 0, 1, 2. Returns what it covers.
    QRect draw(const Canvas &canvas, QPoint anchor, int alignment = 0) const;

private:
    QVector<QImage> icons;
    int rotation;
};

QVector<int> iconCodesOf(const QByteArray &number); // "-1.5"
