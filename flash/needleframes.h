#pragma once

#include "flash/log.h"
#include "flash/settings.h"
#include "widgets/compile.h"

// The different ones among the turning needles, with the numbers of their pictures, which follow the icons.
// Needles with the same angles and picture share those of the first.
QVector<NeedleAnimation> numberNeedleFrames(const QVector<NeedleAnimation> &needles,
                                            const QStringList &iconFileNames, BuildLog &log);
// Draws these pictures; their names in "Needle/".
QStringList drawNeedleFrames(const QVector<NeedleAnimation> &animations, const BuildSettings &settings,
                             BuildLog &log);

struct NeedleFrame
{
    QImage picture;   // cut to the needle
    int x = 0, y = 0; // from the corner of the square that the needle turns in
};

// `length` reaches from the picture's top to the pivot; the angle is the needle's and the screen's together.
NeedleFrame drawNeedle(const QImage &needle, int length, int angle);
