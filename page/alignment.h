// Gives widgets an edge or a size in common with a reference widget.
#pragma once

class OpenPage;
class QRect;

enum class Alignment { Left, Right, Top, Bottom, Width, Height, Shape };

// Changes the widgets whose top left corner lies inside the band; both rectangles in design pixels.
void alignWidgets(OpenPage &page, const QRect &band, Alignment alignment, QRect reference);
