/*
 * Packs the sound files, fills in the address and count of their table in the header, and writes a
 * list of where each sound lies.
 */
#include "flash/sounds.h"

#include "common/files.h"
#include "common/numbered.h"
#include "flash/filetable.h"

void packSounds(FlashBuild &build)
{
    const QString folder = build.settings.soundFolder();
    const QStringList files = listWavBins(folder);
    build.log.line();
    build.header.wavAddr = build.flash.cursor();
    // Set before the early return, so that an image without sounds has a count of 0.
    build.header.wavCount = 0;
    if (files.isEmpty())
        return;
    build.log.line("wav_count:" + QString::number(files.size()));

    const FilesByNumber numbered = filesByNumber(files);
    // The index has to be the sound's number, so a missing number keeps an empty path: with files
    // 0 and 2, path 1 is empty.
    QStringList paths;
    for (int number = 0; number < maxNumberInNameList(files); ++number)
        paths += numbered.contains(number) ? folder + numbered[number] : QString();
    const auto entries = packFiles(build, paths, [&](int number) {
        build.log.line("Scan wav: " + paths[number].mid(folder.size()).section('.', 0, 0) + ".bin ...");
    });
    build.header.wavCount = quint32(entries.size());

    QStringList info;
    for (const WavTableEntry &entry : entries)
        info += QStringLiteral("Wav%1 bin_Addr:%2 Len:%3")
                    .arg(info.size())
                    .arg(intToHexText(int(entry.address), 8))
                    .arg(entry.length);
    writeInfoLog(build, "Wav.txt", info);
    build.log.line("Make Wav_all.bin");
}
