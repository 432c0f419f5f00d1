// Which widgets lie in others. A widget on the picture of a container belongs to it: the module draws it
// after the container, wherever it stands in the page.
#pragma once

#include <vector>

struct WidgetPara;

struct ContainerLink
{
    int number = 0;           // a container and its widgets have one in common, from 1; 0 is none
    bool isContained = false; // drawn with the container, not with the page
};

// For widgets in page order, by their positions in it.
std::vector<ContainerLink> linkContainedWidgets(const std::vector<const WidgetPara *> &widgets);
// For each the position of the container that it is drawn with; its own for all others.
std::vector<int> holdersOf(const std::vector<const WidgetPara *> &widgets);
