// What the widgets of all pages use of the project's media.
#pragma once

#include "flash/animations.h"
#include "flash/fonts.h"
#include "flash/iconusage.h"
#include "flash/texts.h"
#include "page/pagecontents.h"

struct MediaUse
{
    QVector<IconReference> icons;
    QVector<FontReference> fonts;
    QVector<AnimationReference> animations;
    QVector<LanguagePage> languagePages;
    QVector<NeedleAnimation> needles;
};

MediaUse collectMediaUse(FlashBuild &build, const std::vector<PageContents> &pages);
