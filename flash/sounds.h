#pragma once

#include "flash/build.h"

// All sound bins of "WavBin/", by the number that their names begin with.
void packSounds(FlashBuild &build);
