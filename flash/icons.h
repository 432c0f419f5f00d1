#pragma once

#include "flash/build.h"
#include "flash/iconusage.h"

// The icons that the pages use, the needle frames of "Needle/" numbered after them, and for each further
// language the icons that replace them: the pictures of the folder in "Icon/" whose name begins with the
// language's number.
void packIcons(FlashBuild &build, const QStringList &iconFileNames, const QStringList &needleFrames,
               const QVector<IconReference> &references);
QString languageFolder(const QString &iconFolder, int language); // the folder's name
