// Digits and signs drawn with icons that follow one another, such as those of clocks and picture numbers.
#pragma once

#include "emulator/core/board.h"

#include <QVector>

class IconRow
{
public:
    // The text's characters choose the icons, counted from the first one. A blank is a gap. Missing icons
    // take no room.
    IconRow(const Board &board, int firstIcon, const QByteArray &text);

    // Begins at the anchor, or has its middle or its end there: alignment 0, 1, 2. Returns what it covers.
    QRect draw(const Canvas &canvas, QPoint anchor, int alignment = 0) const;

private:
    struct Sign
    {
        QImage icon;
        int length; // in the direction of reading
    };

    int length() const;

    QVector<Sign> signs;
    int rotation;
};
