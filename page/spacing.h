// Puts the left or top edges of widgets at equal distances between the first and the last of them.
#pragma once

#include <Qt>

class OpenPage;
class QRect;

// Changes the widgets whose top left corner lies inside the band, in design pixels.
void spaceWidgets(OpenPage &page, const QRect &band, Qt::Orientation direction);
