// The emulated module: a machine without window, clock or thread. Its host makes one for each image, gives it
// touches, keys and variables, calls step() for every cycle and takes what that gives. All of this belongs to
// one thread.
#pragma once

#include "emulator/core/pagestack.h"

class Device
{
public:
    static constexpr int tickMilliseconds = 10;
    static constexpr int ticksPerCycle = 2;

    Device(const WidgetKinds &kinds, const QByteArray &image, const QDateTime &now);

    bool isGenuine() const { return genuine; } // else it only tells that it is not
    const FlashImage &image() const { return board.image; }

    void touch(QPoint point) { panel.touch(point); } // begins or moves; in pixels of the unturned panel
    void release() { panel.release(); }
    void press(EncoderKey key);
    void wake() { board.backlight.wake(); } // as any other key of the host's keyboard does

    // As the host of the serial line does it: high bytes first, and system registers take effect.
    void write(int address, const QByteArray &values) { board.write(address, values); }
    QByteArray variables() const { return board.vars.state(); } // all of them

    CycleOutput step(int ticks = ticksPerCycle);
    void skip(qint64 ticks); // only the clock moves, forwards or back: the host slept, or set its own

    const QImage &picture() const { return board.panel.picture; } // of the unturned panel
    int darkness() const { return board.backlight.opacity(); }    // of the black over it: 0 to 255
    int currentPage() const { return board.page; }

private:
    void passTime(int ticks);
    void handleTouch();
    void takeTouch(Widget *widget, QPoint point);
    QPoint placeFor(const Widget &widget, QPoint point) const;
    void handleTrigger();
    void handleKey();

    void openRequested();

    Board board;
    PageStack pages;
    const bool genuine;

    TouchPanel panel;
    Widget *holder = nullptr; // of the touch
    std::optional<EncoderKey> key;
    int ticksOfSecond = 0;
};
