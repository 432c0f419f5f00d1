// Paces widgets that go on by themselves, by the time that has passed.
#pragma once

class Interval
{
public:
    // True when another one has passed, in ticks of 10 ms. What a cycle comes late counts for the next step.
    bool passes(int ticks, int length)
    {
        waited += ticks;
        if (waited < length)
            return false;
        waited = length > 0 ? waited % length : 0;
        return true;
    }

private:
    int waited = 0;
};
