// An icon that a variable's value puts in the place of another.
#pragma once

#include "emulator/core/canvas.h"

class PlacedIcon
{
public:
    // One that lies over others shows through to what was on the screen when the page opened, else to the
    // page's picture.
    void draw(const Canvas &canvas, QRect area, const QImage &icon, bool liesOver)
    {
        if (canvas.isContainer())
            return canvas.draw(area.topLeft(), icon);
        if (!liesOver)
            return canvas.replace(area.topLeft(), icon);
        if (under.isNull())
            under = canvas.copy(area);
        else
            canvas.draw(area.topLeft(), under);
        canvas.draw(area.topLeft(), icon);
    }

private:
    QImage under;
};
