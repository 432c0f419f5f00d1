/*
 * Collects the positions of the widgets in a band by one of two tests. Selecting wants a widget
 * wholly inside unless its type is taken by its corner; the other call tests the corner alone.
 */
#include "page/band.h"

#include "page/openpage.h"

namespace {

bool isCornerInside(const WidgetPara &widget, const QRect &band)
{
    // The borders don't count: a band at 10 with a width of 20 takes an X from 11 to 29.
    return band.x() < widget.X && widget.X < band.x() + band.width() && band.y() < widget.Y &&
           widget.Y < band.y() + band.height();
}

bool isInside(const WidgetPara &widget, const QRect &band)
{
    // Here they do: the same band takes a widget with X 10 and W 20.
    return widget.type->traits.takenByCorner
               ? isCornerInside(widget, band)
               : band.x() <= widget.X && widget.X + widget.W <= band.x() + band.width() &&
                     band.y() <= widget.Y && widget.Y + widget.H <= band.y() + band.height();
}

std::vector<int> taken(const OpenPage &page, const QRect &band,
                       bool (*isTaken)(const WidgetPara &, const QRect &))
{
    std::vector<int> positions;
    for (int i = 0; i < page.count(); ++i)
        if (isTaken(page.widget(i), band))
            positions.push_back(i);
    return positions;
}

} // namespace

std::vector<int> widgetsInBand(const OpenPage &page, const QRect &band)
{
    return taken(page, band, isInside);
}

std::vector<int> cornersInBand(const OpenPage &page, const QRect &band)
{
    return taken(page, band, isCornerInside);
}
