#pragma once

#include "flash/log.h"
#include "flash/settings.h"
#include "widgets/compile.h"

// Draws the pictures of all turning needles into "Needle/", numbered after the icons, and answers the
// different animations with their numbers. Needles with the same angles and picture share those of the first.
QVector<NeedleAnimation> makeNeedleFrames(const QVector<NeedleAnimation> &needles,
                                          const QStringList &iconFileNames, const BuildSettings &settings,
                                          BuildLog &log);

struct NeedleFrame
{
    QImage picture;   // cut to the needle
    int x = 0, y = 0; // from the corner of the square that the needle turns in
};

// `length` reaches from the picture's top to the pivot; the angle is the needle's and the screen's together.
NeedleFrame drawNeedle(const QImage &needle, int length, int angle);
