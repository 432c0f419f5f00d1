/*
 * Queues touches for next(), which hands out one per cycle: a move replaces the press still
 * waiting, but a release gets an entry of its own.
 */
#include "emulator/core/touchpanel.h"

void TouchPanel::touch(QPoint point)
{
    isHeld = true;
    if (isForgotten)
        return;
    // Copied before pop_back() removes the entry it may come from, so moves keep the first point.
    const QPoint first = latest().pressed ? latest().first : point;
    if (!waiting.empty() && waiting.back().pressed)
        waiting.pop_back();
    waiting.push_back({true, point, first});
}

void TouchPanel::release()
{
    isHeld = isForgotten = false;
    if (latest().pressed)
        waiting.push_back({false, latest().point, latest().first});
}

void TouchPanel::forget()
{
    // A finger still down stays ignored until release().
    isForgotten = isHeld;
    waiting.clear();
    current.pressed = false;
}

Touch TouchPanel::next()
{
    if (!waiting.empty()) {
        current = waiting.front();
        waiting.pop_front();
    }
    return current;
}
