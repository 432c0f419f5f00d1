#pragma once

#include "tools/wav/samples.h"

// The module plays every sound bin as one channel of 16-bit samples in PWM form, 22050 a second. What a sound
// will be there instead of itself, and which choices help, for the user; empty when it will sound as
// recorded.
QString playbackFault(const WavFile &wav, const SoundForm &form);
