#pragma once

#include "flash/build.h"

struct AnimationReference
{
    QString where; // "Page3: gif_0:"
    QString gifName;
    int format = 32; // of several widgets with one animation the last decides
};

// The animations that the pages use: GIF files of "Gif/", or folders there whose pictures are the frames.
void packAnimations(FlashBuild &build, const QVector<AnimationReference> &references);
