/*
 * Picks frames out of the WAV data and reshapes each sample to the chosen channel, width, loudness
 * and PWM form. canConvert stands before both the size and the conversion. These two count with
 * keptFrames, so the size told beforehand is the one that comes out.
 */
#include "tools/wav/samples.h"

#include "format/bytes.h"

namespace {

// Needs a file that canConvert accepts, else frameLength may be 0. The divisions drop the rest:
// 1003 bytes of 16-bit stereo are 250 frames, and speed 4 keeps 62.
qint64 keptFrames(const WavFile &wav, const SoundForm &form)
{
    const int frameLength = wav.channels * wav.bitsPerSample / 8;
    return wav.data.size() / frameLength / form.speed;
}

// Signed, as loud as `bits` can tell; WAV files keep 8-bit samples unsigned.
int signedSample(const ImageReader &data, qint64 number, int wavBits, int bits)
{
    if (wavBits == 16) {
        const auto sample = qint16(data.le16(number * 2));
        return bits == 16 ? sample : sample >> 8;
    }
    const int sample = data.u8(number) - 128;
    return bits == 16 ? sample * 256 : sample;
}

int shapedSample(int sample, int wavBits, const SoundForm &form)
{
    const int loudest = form.bits == 16 ? 0x7FFF : 0x7F;
    if (form.gain != 1.0)
        sample = qBound(-loudest, int(sample * form.gain), loudest);
    // -32768 is raised to -32767 first, so 16-bit results span 0 to 0xFFFE with silence at 0x7FFF.
    if (form.pwm)
        return qMax(-loudest, sample) + loudest;
    return wavBits == 8 && form.bits == 8 ? sample + 128 : sample;
}

} // namespace

// Index 5 gives exactly 1.0, at which shapedSample leaves the samples alone.
double gainOfIndex(int index)
{
    return float(index * double(0.1f) + 0.5); // in single precision 0.7 lies below 0.7, and 100 becomes 69
}

bool canConvert(const WavFile &wav, const SoundForm &form)
{
    return wav.isSupported() && !wav.data.isEmpty() && (wav.channels == 2 || form.channel != Channel::Both);
}

qint64 convertedSize(const WavFile &wav, const SoundForm &form)
{
    const int channels = form.channel == Channel::Both ? 2 : 1;
    return canConvert(wav, form) ? keptFrames(wav, form) * channels * form.bits / 8 : 0;
}

QByteArray convertSamples(const WavFile &wav, const SoundForm &form)
{
    if (!canConvert(wav, form))
        return {};
    // Right is the last channel, which in a mono file is the only one.
    const int first = form.channel == Channel::Right ? wav.channels - 1 : 0;
    const int last = form.channel == Channel::Both ? 1 : first;
    const ImageReader data(wav.data);
    ByteWriter converted;
    const qint64 frames = keptFrames(wav, form);
    for (qint64 frame = 0; frame < frames; ++frame)
        for (int channel = first; channel <= last; ++channel) {
            const qint64 number = frame * form.speed * wav.channels + channel;
            const int sample = signedSample(data, number, wav.bitsPerSample, form.bits);
            converted.little(quint32(shapedSample(sample, wav.bitsPerSample, form)), form.bits / 8);
        }
    return converted.data();
}
