/*
 * Dims the light after holdTicks idle ticks, until wake() restarts the count.
 */
#include "emulator/core/backlight.h"

void Backlight::tick(int ticks)
{
    if (!dims || !awake)
        return;
    idleTicks += ticks;
    awake = idleTicks < holdTicks;
}

bool Backlight::wake()
{
    idleTicks = 0;
    const bool slept = !awake;
    awake = true;
    return slept;
}

int Backlight::opacity() const
{
    const int level = awake ? normal : dimmed;
    // Level 62 gives 7 and level 0 gives 255.
    return level == brightest ? 0 : 255 - 4 * level;
}
