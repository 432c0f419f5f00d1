/*
 * Runs the emulated module cycle by cycle: step() lets time pass, handles the touch, the trigger
 * and the key in that order, opens the page that any of them asked for and then paints. The widget
 * that holds the touch is kept as a plain pointer from one cycle to the next, so it is cancelled
 * and dropped before another page opens. An image that is not genuine gets a notice on the panel
 * and no page, and step() then only hands over what has gathered in the output.
 */
#include "emulator/core/device.h"

#include "common/pictures.h"
#include "emulator/core/direction.h"

namespace {

constexpr int ticksPerSecond = 100;

void tellIllegal(Layer &panel, int rotation)
{
    // Drawn upright in the size of the turned screen and turned at the end: an 800 by 480 panel at
    // rotation 1 gets a notice of 480 by 800.
    QImage notice(asSeen(panel.picture.size(), rotation), QImage::Format_RGB32);
    notice.fill(Qt::black);
    QPainter painter(&notice);
    QFont font;
    font.setPixelSize(qMax(12, notice.height() / 16));
    painter.setFont(font);
    painter.setPen(Qt::white);
    painter.drawText(notice.rect(), Qt::AlignCenter | Qt::TextWordWrap, QStringLiteral("Illegal UI file"));
    painter.end();
    panel.lay({}, turned(notice, rotation));
}

} // namespace

Device::Device(const WidgetKinds &kinds, const QByteArray &image, const QDateTime &now)
    : board(image, now)
    , pages(board, kinds)
    , genuine(board.image.isGenuine())
{
    if (!genuine) {
        tellIllegal(board.panel, board.image.rotation());
        return;
    }
    board.showPage(0);
    board.showPage(board.image.config.startPage); // if there is such a page
    openRequested();
}

void Device::press(EncoderKey pressed)
{
    // A press that wakes the backlight is used up by that. Any other waits for handleKey(), and a
    // second one before the next step replaces it.
    if (!board.backlight.wake())
        key = pressed;
}

CycleOutput Device::step(int ticks)
{
    if (!pages.isEmpty()) {
        passTime(ticks);
        handleTouch();
        handleTrigger();
        handleKey();
        openRequested();
        pages.paint();
    }
    // Both exchanges leave empty values behind, so what was drawn or gathered is handed over once,
    // including what came between two steps.
    board.output.changed = std::exchange(board.panel.changed, {});
    return std::exchange(board.output, {});
}

void Device::skip(qint64 ticks)
{
    board.clock = board.clock.addMSecs(ticks * tickMilliseconds);
}

void Device::passTime(int ticks)
{
    board.backlight.tick(ticks);
    // Ticks short of a second are carried over: 90 kept and 30 new ones make one second and leave
    // 20. A long step runs the body once for each second in it.
    for (ticksOfSecond += ticks; ticksOfSecond >= ticksPerSecond; ticksOfSecond -= ticksPerSecond) {
        board.second();
        pages.second();
    }
    pages.each([ticks](Widget &widget) { widget.tick(ticks); });
}

void Device::handleTouch()
{
    Touch touch = panel.next();
    if (touch.pressed && board.backlight.wake()) { // the touch that wakes the screen does nothing else
        panel.forget();
        touch.pressed = false;
    }
    touch.point -= pages.top().corner;
    touch.first -= pages.top().corner;
    for (const auto &widget : pages.top().touches)
        widget->watch(touch);
    if (board.isAsked()) // a swipe leaves the page
        return;

    if (!touch.pressed) {
        // The holder is cleared before release() runs, so nothing that follows can take it for
        // still holding the touch.
        if (Widget *released = std::exchange(holder, nullptr))
            released->release();
        return;
    }
    // A widget that wants the touch may take it from the holder, but only if that lets go.
    // Otherwise the first in the list that covers the point gets it, and only while there is no
    // holder.
    for (const auto &widget : pages.top().touches)
        if (widget.get() != holder && widget->wants(touch) && (!holder || holder->letsGo()))
            takeTouch(widget.get(), touch.point);
    for (const auto &widget : pages.top().touches)
        if (!holder && widget->covers(placeFor(*widget, touch.point)))
            takeTouch(widget.get(), touch.point);
    if (holder)
        holder->drag(placeFor(*holder, touch.point));
}

void Device::takeTouch(Widget *widget, QPoint point)
{
    if (holder) {
        holder->cancel();
        pages.paint(); // the page may be about to move as it now looks
    }
    holder = widget;
    holder->press(placeFor(*holder, point));
}

QPoint Device::placeFor(const Widget &widget, QPoint point) const
{
    return widget.record.onStrip() && board.strip ? board.strip->at(point) : point;
}

void Device::handleTrigger()
{
    if (!board.trigger)
        return;
    for (const auto &widget : pages.top().touches) {
        if (widget->triggerValue() != *board.trigger)
            continue;
        // Reset before the call, so that a trigger set by the widget itself outlives it. A value
        // that no widget on the top page has is left set here.
        board.trigger.reset();
        return widget->trigger();
    }
}

void Device::handleKey()
{
    if (const auto pressed = std::exchange(key, std::nullopt))
        pages.top().each([&](Widget &widget) { widget.encoderKey(*pressed); });
}

void Device::openRequested()
{
    const std::unique_ptr<PageRequest> request = board.takeRequest();
    if (!request)
        return;
    panel.forget();
    // Must come before open(), which may destroy the widgets of the page that the pointer leads
    // into.
    if (Widget *held = std::exchange(holder, nullptr))
        held->cancel();
    pages.open(*request);
}
