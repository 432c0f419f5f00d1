/*
 * Finds points on a ring by angle, and cuts a ring picture down to a sector by clearing a polygon
 * over the rest.
 */
#include "common/ring.h"

#include "common/geometry.h"

#include <QPainter>

QPoint pointOnRing(QPoint centre, int radius, int degrees)
{
    return centre + QPoint(-int(radius * sinDeg(degrees)), int(radius * cosDeg(degrees)));
}

QImage ringUpTo(const QImage &ring, int degrees)
{
    if (ring.isNull() || degrees >= 360)
        return ring;
    const QPoint centre(ring.width() / 2, ring.height() / 2);
    const int outside = ring.width() + ring.height(); // beyond the picture in every direction
    QPolygon hidden({centre});
    // A corner at every quarter keeps the polygon's edges beyond the picture: from 100 degrees
    // they lie at 100, 180, 270 and 360.
    for (int at = qMax(0, degrees); at < 360; at = (at / 90 + 1) * 90)
        hidden += pointOnRing(centre, outside, at);
    hidden += pointOnRing(centre, outside, 360);

    QImage left = ring.convertToFormat(QImage::Format_ARGB32_Premultiplied);
    QPainter painter(&left);
    painter.setCompositionMode(QPainter::CompositionMode_Clear);
    painter.setBrush(Qt::black);
    painter.drawPolygon(hidden);
    return left;
}
