/*
 * Records what widgets draw as steps, so that it can be painted again later. A Canvas clips fills
 * and pictures to its area before adding them to the Drawing it shares with its inner canvases.
 * paint() replays the steps in the order of adding, so later ones lie over earlier ones.
 */
#include "emulator/core/canvas.h"

#include "common/pictures.h"

void Drawing::add(QPoint at, const QImage &picture, QRect part)
{
    const QRect area(at, part.size());
    steps += Step{area, part.topLeft(), picture, 0};
    covered += area;
}

void Drawing::add(QRect area, QRgb colour)
{
    steps += Step{area, {}, {}, colour};
    covered += area;
}

void Drawing::paint(QPainter &painter) const
{
    for (const Step &step : steps)
        if (step.picture.isNull())
            painter.fillRect(step.area, QColor::fromRgba(step.colour));
        else
            painter.drawImage(step.area.topLeft(), step.picture, QRect(step.start, step.area.size()));
}

Canvas::Canvas(Drawing &drawing, QRect area)
    : drawing(drawing)
    , clip(area)
    , corner(area.topLeft())
{
}

Canvas Canvas::within(QRect area) const
{
    Canvas part = *this;
    part.clip = visible(area);
    part.inContainer = true;
    return part;
}

void Canvas::fill(QRect area, QRgb colour) const
{
    if (const QRect seen = visible(area); !seen.isEmpty())
        drawing.add(seen, colour);
}

void Canvas::draw(QPoint at, const QImage &picture, QRect part) const
{
    part &= picture.rect();
    const QRect seen = visible({at, part.size()});
    // What is cut off on the left or top is skipped in the picture too: 50 wide at x 0 with a clip
    // from 10, it is drawn at 10 from its column 10, 40 wide.
    if (!seen.isEmpty())
        drawing.add(seen.topLeft(), picture, {part.topLeft() + seen.topLeft() - at, seen.size()});
}

QImage Canvas::emptyPicture(QRect area) const
{
    return transparentImage(visible(area).width(), visible(area).height());
}
