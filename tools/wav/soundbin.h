// Sound bins: bare samples, and beside each bin an address list that tells what lies in it.
#pragma once

#include "tools/wav/samples.h"

// In PWM form a sound fades in and out, else the loudspeaker cracks.
QByteArray framedSound(const QByteArray &samples, const SoundForm &form);

struct Conversion
{
    bool done = false;    // everything was written
    bool refused = false; // a WAV file could not be converted
    QStringList notes;    // what the user should know, done or not
    QStringList playback; // the sounds that the module will not play as recorded
    QStringList bins;     // paths of those written
};

// One bin with all sounds framed, one after the other; nothing is written unless all can be converted.
Conversion convertToOneBin(const QStringList &wavPaths, const SoundForm &form, const QString &binPath);

// The bins of several sounds: "bell.bin", "bell-1.bin", "bell-2.bin". A project knows its sounds by their
// number, so "0003_Wav_.bin" is followed by "0004_Wav_.bin", or by the next number that no other sound has.
QStringList binPathsFrom(const QString &firstPath, int count);

// A bin of bare samples for each file; ends at the first that fails.
Conversion convertToBins(const QStringList &wavPaths, const SoundForm &form, const QString &binPath);
