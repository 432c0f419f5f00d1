// Touches as the cycles of the module see them. Each press and each release lasts at least one cycle, however
// quickly the next one follows.
#pragma once

#include <QPoint>
#include <deque>

struct Touch
{
    bool pressed = false;
    QPoint point, first; // in pixels of the unturned panel
};

class TouchPanel
{
public:
    void touch(QPoint point); // begins or moves
    void release();
    void forget(); // what is held down now does not count

    Touch next(); // for one cycle

private:
    const Touch &latest() const { return waiting.empty() ? current : waiting.back(); }

    Touch current;
    std::deque<Touch> waiting;
    bool isHeld = false, isForgotten = false;
};
