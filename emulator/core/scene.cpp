/*
 * Puts a layer together again where its widgets changed. paint() has renderStale() refresh the
 * drawings and gather the region that is no longer right, then lays the background there and, from
 * the bottom up, the drawings that meet it. Areas are in the page's coordinates, and the origin
 * leads from them to the layer's.
 */
#include "emulator/core/scene.h"

#include <algorithm>

namespace {

void drawBackground(QPainter &painter, const Layer &layer, QPoint origin, const QRegion &part)
{
    for (const QRect &area : part)
        painter.drawImage(area.topLeft(), layer.background, area.translated(origin));
}

} // namespace

Scene::Scene(std::vector<Widget *> all)
    : widgets(std::move(all))
{
    // The sort has to be stable: among equal heights the widget given later stays on top.
    std::stable_sort(widgets.begin(), widgets.end(),
                     [](const Widget *a, const Widget *b) { return a->height() < b->height(); });
}

void Scene::paint(Layer &layer, QPoint origin, Extent extent, const QRegion &hidden)
{
    // The layer as the page sees it: with an origin of (100, 50) it begins at (-100, -50).
    const QRect panel = layer.picture.rect().translated(-origin);
    const QRegion stale = renderStale(panel, extent) - hidden.translated(-origin);
    if (stale.isEmpty())
        return;
    layer.changed |= stale.boundingRect().translated(origin);

    QPainter painter(&layer.picture);
    painter.translate(origin);
    if (stale.rectCount() == 1)
        painter.setClipRect(stale.boundingRect());
    else
        painter.setClipRegion(stale);
    drawBackground(painter, layer, origin, stale);
    for (auto widget = widgets.begin(); widget != widgets.end(); ++widget) {
        const Drawing &drawing = (*widget)->drawing();
        if (!drawing.area().intersects(stale))
            continue;
        // Clean ground wipes out what lower widgets have just drawn in this area.
        if (!(*widget)->showsOthers())
            drawGround(painter, layer, origin, widget);
        drawing.paint(painter);
    }
}

QRegion Scene::renderStale(QRect panel, Extent extent) const
{
    QRegion stale;
    for (Widget *widget : widgets) {
        // update() stands first so that it runs for All too; it also loads fields that changed.
        if (!widget->update() && extent != All)
            continue;
        // The area counts before and after rendering, so that a drawing that moves or shrinks
        // vanishes from its old place.
        stale += widget->drawing().area();
        widget->render(panel);
        stale += widget->drawing().area();
    }
    return stale;
}

void Scene::drawGround(QPainter &painter, const Layer &layer, QPoint origin,
                       Widgets::const_iterator above) const
{
    const QRegion &area = (*above)->drawing().area();
    drawBackground(painter, layer, origin, area);
    for (auto widget = widgets.begin(); widget != above; ++widget) {
        if (!(*widget)->isGround() || !(*widget)->drawing().area().intersects(area))
            continue;
        // The clip is narrowed within the stale region for this one drawing; without restore() it
        // would also cut the widgets that come later.
        painter.save();
        painter.setClipRegion(area, Qt::IntersectClip);
        (*widget)->drawing().paint(painter);
        painter.restore();
    }
}
