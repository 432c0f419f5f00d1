/*
 * Measures how far a sound in the chosen form strays from what the module plays, and words that
 * with the choices that would help or, when none is left, the sample rates that would.
 */
#include "tools/wav/playback.h"

#include <QtMath>

QString playbackFault(const WavFile &wav, const SoundForm &form)
{
    constexpr double moduleRate = 22050, unheard = 0.01;
    const double ratio = qMax(wav.sampleRate, 1U) / moduleRate;
    // qNextPowerOfTwo gives the power above its argument: 44100 Hz has the ratio 2, 1.5 is cut to
    // 1, and the best speed is 2.
    const int bestSpeed = qMin(16, int(qNextPowerOfTwo(quint32(ratio * 0.75))));
    const int channels = form.channel == Channel::Both ? 2 : 1;
    const double tempo = form.speed / ratio / channels;

    QStringList choices;
    if (form.bits != 16)
        choices += QStringLiteral("16bits");
    if (!form.pwm)
        choices += QStringLiteral("Output PWM");
    // Taken before channel and speed join the list, as those two only change the tempo.
    const bool isNoise = !choices.isEmpty();
    if (channels == 2)
        choices += QStringLiteral("one channel");
    if (form.speed != bestSpeed)
        choices += QStringLiteral("speed 1:%1").arg(bestSpeed);
    if (choices.isEmpty() && qAbs(tempo - 1) < unheard)
        return QString();

    const QString effect = isNoise ? QStringLiteral("The module will play noise.")
                                   : QStringLiteral("The module will play it at %1 % of its speed, and %2.")
                                         .arg(qRound(100 * tempo))
                                         .arg(tempo < 1 ? QStringLiteral("lower") : QStringLiteral("higher"));
    return effect + u'\n' +
           (choices.isEmpty()
                ? QStringLiteral("A WAV file with 22050 or 44100 samples a second keeps its pitch.")
                : QStringLiteral("Choose %1.").arg(choices.join(QStringLiteral(", "))));
}
