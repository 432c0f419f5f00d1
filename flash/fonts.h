#pragma once

#include "flash/build.h"

struct FontReference
{
    QString where; // "Page3: label_2:"; empty for constant texts, whose missing fonts are not reported
    int font = -1;
};

// Tells of font files that widgets cannot use. They are packed all the same.
void checkFonts(const BuildSettings &settings, BuildLog &log);

// The font files that are used, whole.
void packFonts(FlashBuild &build, const QVector<FontReference> &references);
