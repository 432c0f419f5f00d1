/*
 * Packs the animations into the image: a table with one entry per number, and for each packed
 * animation a frame table followed by its pictures. packAnimations() reserves the table, lets
 * EncodedFrames encode several animations at a time into temporary files, and places each result
 * with placeAnimation(). Of these two steps only the placing one touches the flash, the log and
 * the tables, and it relies on being called in number order. Problems are logged; failures also
 * end the build through failBuild().
 */
#include "flash/animations.h"

#include "common/files.h"
#include "common/inorder.h"
#include "common/numbered.h"
#include "common/wholepictures.h"
#include "flash/frames.h"
#include "flash/picturetable.h"
#include "format/layout.h"

#include <QTemporaryFile>
#include <memory>

namespace {

// With the way out.
QString onBlackRemark(const BuildSettings &settings)
{
    // %1 stays open here; the caller puts in the animation's name.
    return settings.family() == Controller::Kq980
               ? Build::tr("%1 stands on black: its format on this controller "
                           "has no transparency, but a folder of PNG pictures has")
               : Build::tr("%1 stands on black: its format on this controller "
                           "has no transparency, but the dataFormat aRGB4444 has");
}

// Several animations are encoded at a time, and each may be large: their frames wait on the disk.
class EncodedFrames
{
public:
    // Stands for a number that isn't packed. It has no entries, so placeAnimation() returns before
    // it would need `data`, which is null.
    EncodedFrames() = default;
    // Not every file system hides a temporary file: it must not look like another animation.
    EncodedFrames(const QString &path, int format, const BuildSettings &settings)
        : data(std::make_unique<QTemporaryFile>(settings.animationFolder() + ".frames"))
    {
        name = "Gif/" + fileNameOfPath(path);
        bool written = data->open(), onBlack = false, isAnyFilled = false;
        FrameReader reader(path);
        Frame frame = reader.next();
        // Must be asked before frameFormat() replaces the format on the next line.
        const bool isChosen = format <= ZoomInFormat;
        format = frameFormat(format, frame, settings);
        for (; !frame.isEnd(); frame = reader.next()) {
            if (frame.picture.isNull()) {
                (frame.isUnread ? failures : problems) += Build::tr("Can't read %1").arg(frame.file);
                continue;
            }
            const EncodedPicture encoded = encodeFrame(frame, format, settings);
            const PackedPicture packed(encoded);
            // One frame that can't be packed drops the whole animation: with its entries cleared
            // it is placed like an empty one.
            if (packed.entry.length == 0) {
                problems +=
                    (packed.tooLarge ? Build::tr("%1 has frames of more than 16 MB")
                                     : Build::tr("%1 cannot be played in its widget's picture format"))
                        .arg(name);
                entries.clear();
                return;
            }
            onBlack = onBlack || isOnBlack(encoded, frame.picture);
            isAnyFilled = isAnyFilled || (!isChosen && isFilled(encoded, frame.picture));
            entries += packed.entry;
            // Grows in step with `entries`; next() reads both with one index.
            checks.push_back(packed.block.crc);
            written = written && data->write(packed.block.bytes) == packed.block.bytes.size();
        }
        if (onBlack)
            problems += onBlackRemark(settings).arg(name);
        if (isAnyFilled)
            problems += Build::tr("%1 loses its transparency: its first frame has none").arg(name);
        if (entries.isEmpty())
            (isWholePicture(path) ? failures : problems) += Build::tr("%1 has no frames").arg(name);
        // Rewinds, because next() reads the frames from the start, one after the other.
        if (!written || !data->seek(0))
            failures += Build::tr("No room to prepare %1").arg(name);
    }

    // Hands out the next frame, and may be called at most once per entry. Only the lengths in
    // `entries` tell where a frame ends in the file, so frames come back in the order in which
    // they were written. A short read is added to `failures` and still returns a block.
    Block next()
    {
        Block block;
        block.crc = checks[size_t(taken)];
        block.bytes = data->read(entries[taken].length);
        if (quint32(block.bytes.size()) != entries[taken++].length)
            failures += Build::tr("Can't read %1").arg(name);
        return block;
    }

    QString name;
    QVector<ImageTableEntry> entries;
    QStringList problems, failures; // those that end the build

private:
    // QTemporaryFile deletes its file when it is destroyed, so an animation's frames leave the
    // disk once it has been placed.
    std::unique_ptr<QTemporaryFile> data;
    std::vector<quint32> checks;
    int taken = 0;
};

// The format of each animation that the pages use, -1 for the others.
QVector<int> markUsedAnimations(const QVector<AnimationReference> &references, int count, BuildLog &log)
{
    QVector<int> formats(count, -1);
    for (const AnimationReference &reference : references) {
        const int number = fileNumberOf(reference.gifName);
        // With a count of 3 only 0 to 2 pass. Another number is logged, but doesn't end the build.
        if (number >= 0 && number < count)
            formats[number] = reference.format;
        else
            log.line(reference.where + intToDecTextPadded(number, 4) + "_Gifxxx isn't in the Gif folder");
    }
    return formats;
}

// Reserves the frame table ahead of the pictures, because their addresses are known only once they
// are placed, and writes it at the end. Without frames it gives the cursor and a count of 0 and
// writes nothing.
GifTableEntry placeAnimation(FlashBuild &build, EncodedFrames &frames)
{
    FlashWriter &flash = build.flash;
    if (frames.entries.isEmpty())
        return {flash.cursor(), 0};
    const bool aligned =
        build.settings.family() == Controller::Kq980 ||
        (build.settings.family() == Controller::Kq9010 && frames.entries[0].format == JpegFormat);
    const int unit = build.settings.alignment();
    const quint32 start = flash.cursor();
    const quint32 address = flash.placeTable(frames.entries.size() * entrySize<GifFrameEntry>());
    ByteWriter table;
    for (int i = 0; i < frames.entries.size(); ++i) {
        // No gap is added before the first frame, only between frames.
        if (i > 0 && aligned)
            flash.fill(gapTo(unit, flash.cursor()));
        const ImageTableEntry &picture = frames.entries[i];
        writeEntry(table, GifFrameEntry{flash.place(frames.next()), 0, 0, picture.width, picture.height,
                                        picture.length, picture.format});
    }
    flash.write(address, table.data());
    flash.fill(gapTo(unit, flash.cursor() - start)); // counted from the animation's start, wherever that is
    return {address, quint32(frames.entries.size())};
}

int tableLeadIn(const FlashBuild &build)
{
    const int unit = build.settings.family() == Controller::Default ? 2 : build.settings.alignment();
    return gapTo(unit, build.flash.cursor());
}

} // namespace

void packAnimations(FlashBuild &build, const QVector<AnimationReference> &references)
{
    const QString folder = build.settings.animationFolder();
    const QStringList names = listFolderEntries(folder);
    const FilesByNumber numbered = filesByNumber(names);
    // Serves as a count, with numbers from 0 to count - 1; those without a file get an entry as
    // well.
    const int count = names.isEmpty() ? 0 : maxNumberInNameList(names);
    build.log.line();
    // Set before the early return, so a project without animations still has an address beside its
    // count of 0.
    build.header.gifAddr = build.flash.cursor() + quint32(tableLeadIn(build));
    build.header.gifCount = quint32(count);
    if (count == 0)
        return;
    build.header.gifAddr = build.flash.placeTable(count * entrySize<GifTableEntry>(), tableLeadIn(build));
    build.log.line("Gif_Number: " + QString::number(count));

    const QVector<int> formats = markUsedAnimations(references, count, build.log);
    const auto isPacked = [&](int number) { return numbered.contains(number) && formats[number] >= 0; };
    const auto encode = [&](int number) {
        return isPacked(number) ? EncodedFrames(folder + numbered[number], formats[number], build.settings)
                                : EncodedFrames();
    };
    ByteWriter table;
    QStringList info;
    makeInOrder(count, build.settings.threads, encode, [&](int number, EncodedFrames frames) {
        if (isPacked(number))
            build.log.line("Scan gif: " + numbered[number] + " ...");
        for (const QString &problem : frames.problems)
            build.log.error(problem);
        // Comes before the failures are read: placing calls next(), which can add some.
        const GifTableEntry entry = placeAnimation(build, frames);
        for (const QString &failure : qAsConst(frames.failures))
            failBuild(build, failure);
        writeEntry(table, entry);
        info += QStringLiteral("Gif%1 bin_Addr:%2 frame_num:%3")
                    .arg(number)
                    .arg(entry.address)
                    .arg(entry.frameCount);
    });
    build.log.line("Gif number:" + QString::number(count));
    // Goes to the place reserved above, now that every entry is known.
    build.flash.write(build.header.gifAddr, table.data());
    writeInfoLog(build, "Gif.txt", info);
    build.log.line("Make Gif_all.bin");
}
