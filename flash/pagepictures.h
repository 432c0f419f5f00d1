#pragma once

#include "flash/build.h"

// The pages' backgrounds: for each page the name of its picture in "Picture/", or its colour text.
void packPagePictures(FlashBuild &build, const QStringList &pagePictures);
