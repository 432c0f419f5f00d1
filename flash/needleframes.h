#pragma once

#include "flash/log.h"
#include "flash/settings.h"
#include "widgets/compile.h"

struct NeedleFrames
{
    QVector<NeedleAnimation> animations; // the different ones, with the numbers of their pictures
    QStringList files;                   // these pictures, in "Needle/"
};

// Draws the pictures of all turning needles, numbered after the icons. Needles with the same angles and
// picture share those of the first.
NeedleFrames makeNeedleFrames(const QVector<NeedleAnimation> &needles, const QStringList &iconFileNames,
                              const BuildSettings &settings, BuildLog &log);

struct NeedleFrame
{
    QImage picture;   // cut to the needle
    int x = 0, y = 0; // from the corner of the square that the needle turns in
};

// `length` reaches from the picture's top to the pivot; the angle is the needle's and the screen's together.
NeedleFrame drawNeedle(const QImage &needle, int length, int angle);
