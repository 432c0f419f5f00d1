// The widgets of a page that lie on one layer. What they show depends on their state alone, never on what
// changed first: where something changed, all that lies there is put together anew.
#pragma once

#include "emulator/core/widget.h"

class Scene
{
public:
    enum Extent { Changes, All };

    Scene() = default;
    explicit Scene(std::vector<Widget *> widgets); // the first ones at the bottom

    // The origin is that of their page; what is hidden stays as it is.
    void paint(Layer &layer, QPoint origin, Extent extent, const QRegion &hidden = {});

private:
    using Widgets = std::vector<Widget *>;

    QRegion renderStale(QRect panel, Extent extent) const; // where the picture is no longer right
    void drawGround(QPainter &painter, const Layer &layer, QPoint origin,
                    Widgets::const_iterator above) const;

    Widgets widgets;
};
