// From the samples of a WAV file to those a module plays.
#pragma once

#include "tools/wav/wavfile.h"

enum class Channel { Left, Right, Both };

struct SoundForm
{
    Channel channel = Channel::Left;
    int bits = 16;     // 8 or 16
    int speed = 1;     // one frame in so many is kept
    double gain = 1.0; // 1 leaves the samples as they are
    bool pwm = true;   // unsigned, silence in the middle
};

double gainOfIndex(int index); // 0 is 0.5, each step adds 0.1

bool canConvert(const WavFile &wav, const SoundForm &form);
qint64 convertedSize(const WavFile &wav, const SoundForm &form); // in bytes; whole frames only
QByteArray convertSamples(const WavFile &wav, const SoundForm &form);
