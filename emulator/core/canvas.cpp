#include "emulator/core/canvas.h"

Layer::Layer(QSize size, QColor colour)
    : picture(size, colour.alpha() == 255 ? QImage::Format_RGB32 : QImage::Format_ARGB32_Premultiplied)
{
    picture.fill(colour);
    background = picture;
}

Canvas::Canvas(Layer &layer, QPoint origin, const QRegion &hidden)
    : layer(layer)
    , origin(origin)
    , clip(QRegion(layer.picture.rect()) - hidden)
{
}

Canvas Canvas::within(QRect area) const
{
    Canvas part = *this;
    part.clip &= area.translated(origin);
    part.inContainer = true;
    return part;
}

void Canvas::restore(QRect area) const
{
    paint(area, [&](QPainter &painter) {
        painter.drawImage(area.topLeft(), layer.background, area.translated(origin));
    });
}

void Canvas::fill(QRect area, QRgb colour) const
{
    paint(area, [&](QPainter &painter) { painter.fillRect(area, QColor::fromRgba(colour)); });
}

void Canvas::draw(QPoint at, const QImage &picture, QRect part) const
{
    part &= picture.rect();
    if (!part.isEmpty())
        paint({at, part.size()}, [&](QPainter &painter) { painter.drawImage(at, picture, part); });
}

void Canvas::replace(QPoint at, const QImage &picture) const
{
    if (picture.hasAlphaChannel() && !inContainer)
        restore({at, picture.size()});
    draw(at, picture);
}

QImage Canvas::copy(QRect area) const
{
    return layer.picture.copy(area.translated(origin));
}

QImage Canvas::background(QRect area) const
{
    return layer.background.copy(area.translated(origin));
}

void Canvas::setBackground(QPoint at, const QImage &picture) const
{
    QPainter painter(&layer.background);
    painter.drawImage(at + origin, picture);
}

bool Canvas::mark(QRect area) const
{
    const QRect seen = area.translated(origin) & clip.boundingRect();
    layer.changed |= seen;
    return !seen.isEmpty();
}

void Canvas::prepare(QPainter &painter) const
{
    if (clip.rectCount() == 1)
        painter.setClipRect(clip.boundingRect());
    else
        painter.setClipRegion(clip);
    painter.translate(origin);
}
