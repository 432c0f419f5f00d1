/*
 * Turns WAV files into sound bins, each with an address list beside it. convertFile reads and
 * converts one file and leaves its remarks in the Conversion that the caller hands back; writeBin
 * puts out the bin first and then the list. convertToOneBin collects framed sounds in memory and
 * writes once at the end, while convertToBins writes bare ones as it goes, under names that
 * binPathsFrom has laid out beforehand.
 */
#include "tools/wav/soundbin.h"

#include "common/files.h"
#include "common/text.h"
#include "format/bytes.h"
#include "tools/wav/playback.h"

#include <algorithm>

namespace {

struct Sound
{
    QByteArray samples;
    QString heading; // of its block in the address list
};

QString headingOf(const QString &path, const WavFile &wav, const SoundForm &form)
{
    return QStringLiteral("{    //") + path + u'\n' +
           (form.channel == Channel::Both ? QStringLiteral("2,   //Sound channel number\n")
                                          : QStringLiteral("1,   //Sound channel number\n")) +
           (form.bits == 8 ? QStringLiteral("8,   //8bits every sample\n")
                           : QStringLiteral("16,  //16bits every sample\n")) +
           QString::number(wav.sampleRate / quint32(form.speed)) +
           QStringLiteral(",//Samples number per-second\n");
}

// Nothing comes back when the file can't be read or converted; the callers then set refused and
// stop.
std::optional<Sound> convertFile(const QString &path, const SoundForm &form, Conversion &conversion)
{
    QStringList &notes = conversion.notes;
    const auto wav = readWavFile(path);
    if (!wav) {
        notes += QStringLiteral("Open fail: ") + path;
        return std::nullopt;
    }
    for (const QString &problem : wav->problems)
        notes += fileNameOfPath(path) + QStringLiteral(": ") + problem;
    if (canConvert(*wav, form)) {
        if (const QString fault = playbackFault(*wav, form); !fault.isEmpty())
            conversion.playback += fileNameOfPath(path) + QStringLiteral(": ") + fault.simplified();
        return Sound{convertSamples(*wav, form), headingOf(path, *wav, form)};
    }
    // The other reasons are already among wav->problems; what remains is both channels wanted from
    // a mono file.
    if (wav->isSupported() && !wav->data.isEmpty())
        notes += fileNameOfPath(path) + QStringLiteral(": Don't support this format!");
    return std::nullopt;
}

QString withoutEnding(const QString &binPath)
{
    return binPath.endsWith(QLatin1String(".bin"), Qt::CaseInsensitive) ? binPath.chopped(4) : binPath;
}

// The path joins bins only after both files are written. For "bell.bin" the list is
// "bell-Addr.txt".
bool writeBin(const QString &path, const QByteArray &sounds, const QString &addressList,
              Conversion &conversion)
{
    const QString listPath = withoutEnding(path) + QStringLiteral("-Addr.txt");
    if (!writeFile(path, sounds)) {
        conversion.notes += QStringLiteral("Open error:") + path;
        return false;
    }
    if (!writeText(listPath, addressList, ByteOrderMark::No, LineEnd::CrLf)) {
        conversion.notes += QStringLiteral("Open fail:") + listPath;
        return false;
    }
    conversion.bins += path;
    return true;
}

// Climbs from 0 to the silence level 127 and back down behind the samples, which adds 256 bytes.
QByteArray framed8Bit(const QByteArray &samples)
{
    ByteWriter sound;
    for (int level = 0; level < 128; ++level)
        sound.u8(level);
    sound.bytes(samples);
    for (int level = 127; level >= 0; --level)
        sound.u8(level);
    return sound.data();
}

// The last 100 samples, or all of a shorter sound, are drawn towards silence; then 51 more lead
// down to 0, so 102 bytes are added.
QByteArray framed16Bit(const QByteArray &samples)
{
    constexpr int silence = 0x7FFF;
    const int count = samples.size() / 2;
    const int kept = qMax(0, count - 100);
    ByteWriter sound;
    sound.bytes(samples.left(kept * 2));
    const ImageReader reader(samples);
    // The distance from silence is divided by 1, 2 and so on up to 100 and laid off on the other
    // side: 1000 above at the tenth of them becomes 100 below. PWM samples end at 0xFFFE, so
    // nothing drops below 0.
    for (int i = kept; i < count; ++i)
        sound.le16(silence - (reader.le16(i * 2) - silence) / (i - kept + 1));
    // 655 * 50 is 32750, so the last step stands at 17, close to the final 0.
    for (int k = 1; k <= 50; ++k)
        sound.le16(silence - 655 * k);
    sound.le16(0);
    return sound.data();
}

} // namespace

QByteArray framedSound(const QByteArray &samples, const SoundForm &form)
{
    if (!form.pwm)
        return samples;
    return form.bits == 8 ? framed8Bit(samples) : framed16Bit(samples);
}

Conversion convertToOneBin(const QStringList &wavPaths, const SoundForm &form, const QString &binPath)
{
    Conversion conversion;
    QByteArray sounds;
    QString addressList;
    for (const QString &path : wavPaths) {
        const auto sound = convertFile(path, form, conversion);
        if (!sound) {
            conversion.refused = true;
            return conversion;
        }
        const QByteArray framed = framedSound(sound->samples, form);
        sounds += framed;
        // The size is that after framing, so a sound begins in the bin at the sum of the sizes
        // listed before it.
        addressList += sound->heading + QString::number(framed.size()) +
                       QStringLiteral("//The bytes of Bin_File_Data_Size \n};\n");
    }
    conversion.done = writeBin(binPath, sounds, addressList, conversion);
    return conversion;
}

QStringList binPathsFrom(const QString &firstPath, int count)
{
    const QString folder = folderOfPath(firstPath), firstName = fileNameOfPath(firstPath);
    QStringList paths{firstPath};
    if (fileNumberOf(firstName) < 0 || firstName.indexOf(u'_') != 4) {
        for (int i = 1; i < count; ++i)
            paths += QStringLiteral("%1-%2.bin").arg(withoutEnding(firstPath)).arg(i);
        return paths;
    }
    const QStringList sounds = listWavBins(folder);
    for (int number = fileNumberOf(firstName) + 1; paths.size() < count; ++number) {
        const QString name = intToDecTextPadded(number, 4) + firstName.mid(4);
        // A file of the very same name doesn't count, and its path is used again. With
        // "0004_Bell_.bin" among the sounds, "0003_Wav_.bin" is followed by "0005_Wav_.bin".
        const bool isTaken = std::any_of(sounds.begin(), sounds.end(), [&](const QString &sound) {
            return fileNumberOf(sound) == number && sound != name;
        });
        if (!isTaken)
            paths += folder + name;
    }
    return paths;
}

Conversion convertToBins(const QStringList &wavPaths, const SoundForm &form, const QString &binPath)
{
    Conversion conversion;
    const QStringList binPaths = binPathsFrom(binPath, wavPaths.size());
    for (int i = 0; i < wavPaths.size(); ++i) {
        const auto sound = convertFile(wavPaths[i], form, conversion);
        if (!sound) {
            conversion.refused = true;
            return conversion;
        }
        // refused stays false here, which tells a failed write from a WAV file that can't be
        // converted.
        if (!writeBin(binPaths[i], sound->samples, sound->heading, conversion))
            return conversion;
    }
    conversion.done = true;
    return conversion;
}
