// The panel's light, and its automatic dimming when nobody touches the screen.
#pragma once

#include <QtGlobal>

class Backlight
{
public:
    static constexpr int brightest = 63;

    void setLevel(int level) { normal = limited(level); }
    void setDimmedLevel(int level) { dimmed = limited(level); }
    void setHoldTime(int seconds) { holdTicks = seconds * 100; }
    void setDimming(bool on)
    {
        dims = on;
        awake = true;
        idleTicks = 0;
    }

    void tick(int ticks); // of 10 ms
    bool wake();          // false when the light was on

    // Of the black that darkens the picture: 0 to 255.
    int opacity() const;

private:
    static int limited(int level) { return qBound(0, level, brightest); }

    int normal = brightest, dimmed = brightest;
    int holdTicks = 0, idleTicks = 0;
    bool dims = false, awake = true;
};
