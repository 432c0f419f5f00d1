// The widgets of one page, ready to be drawn and touched.
#pragma once

#include "emulator/core/scene.h"

class LoadedPage
{
public:
    enum Contents { All, OnlyTouches, Preview };

    LoadedPage(Board &board, const WidgetKinds &kinds, int number, QPoint corner, Contents contents = All);

    // In front of all others.
    void add(std::unique_ptr<Widget> widget);

    void paint(Layer &panel, Scene::Extent extent = Scene::Changes, const QRegion &hidden = {});

    void each(const std::function<void(Widget &)> &use) const;

    // The widgets that go on after the page is left.
    std::vector<std::unique_ptr<Widget>> leave();

    const int number;
    const QPoint corner; // on the panel
    std::vector<std::unique_ptr<Widget>> touches;

private:
    void addDisplay(std::unique_ptr<Widget> widget);
    void arrange();

    Board &board;
    std::vector<std::unique_ptr<Widget>> displays;
    Scene onPanel, onStrip; // of its sliding icon menu
};
