/*
 * Opens and closes the flash image. startImage reserves the head at the beginning, the packers
 * append behind it, and finishImage writes the head once its addresses are known, then the length
 * and checksum. So startImage has to run before the first packer and finishImage after the last.
 * writeChipFiles works on the finished file.
 */
#include "flash/image.h"

#include "common/files.h"
#include "format/layout.h"
#include "format/pinyintable.h"

#include <QFile>
#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace {

constexpr int varImageLength = 0x10000;

// The parts follow each other without gaps and must fill exactly what startImage reserved: the
// dictionary is present just when pinyinAddr is not 0, and the variables land at varInitAddr.
QByteArray imageHead(const FlashHeader &header, const UiConfig &config, const QByteArray &varImage)
{
    ByteWriter head;
    writeEntry(head, header);
    writeEntry(head, config);
    if (header.pinyinAddr)
        head.bytes(
            QByteArray::fromRawData(reinterpret_cast<const char *>(pinyinTable.data()), pinyinTableLength));
    return head.bytes(varImage).data();
}

void checkCapacity(FlashBuild &build, qint64 length)
{
    const qint64 capacity = flashCapacity(build.settings.project);
    if (length <= capacity)
        return;
    // The user is only warned; the image stays as it is. One that fills the flash to the last byte
    // still fits.
    build.log.line(QStringLiteral("Flash max size %1 < bin size %2").arg(capacity).arg(length));
    build.log.warning(Build::tr("Tavrix-II_Flash.bin is over spi flash!"));
}

// By default each freed picture's memory goes back to the system, and getting it again takes the threads as
// long as encoding it.
void keepFreedMemory()
{
#ifdef __GLIBC__
    // Blocks below 32 MiB now come from the heap, which keeps up to 64 MiB free at its top. This
    // holds for the whole process.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
#endif
}

bool copyPart(QFile &image, qint64 from, qint64 to, const QString &path)
{
    UnsyncedFile part(path);
    if (!part.open() || !image.seek(from))
        return false;
    while (from < to) {
        // An empty read before `to` is a failure, and the part is then left without its commit.
        const QByteArray bytes = image.read(qMin<qint64>(1 << 20, to - from));
        if (bytes.isEmpty() || part.write(bytes) != bytes.size())
            return false;
        from += bytes.size();
    }
    return part.commit();
}

} // namespace

std::optional<qint64> splitFlashAddress(const ProjectSettings &project)
{
    if (project.flashType != 1)
        return std::nullopt;
    return project.flashSize == 9 ? 0x1000000 : project.flashSize == 10 ? 0x2000000 : 0;
}

qint64 flashCapacity(const ProjectSettings &project)
{
    // Size 3 gives 1 MiB << 4, so 16 MiB. Sizes 9 and 10 stand apart: the shift would make 1 GiB
    // of 9.
    const qint64 megabyte = 1 << 20;
    return project.flashSize == 9    ? 32 * megabyte
           : project.flashSize == 10 ? largestFlash
                                     : megabyte << (project.flashSize + 1);
}

void startImage(FlashBuild &build)
{
    keepFreedMemory();
    FlashHeader &header = build.header;
    header.pinyinAddr = build.settings.project.gbkCode ? firstFreeAddress : 0;
    header.pinyinLen = build.settings.project.gbkCode ? pinyinTableLength : 0;
    header.varInitAddr = firstFreeAddress + header.pinyinLen;
    build.flash.reserve(int(header.varInitAddr) + varImageLength);
}

void finishImage(FlashBuild &build, const QByteArray &varImage, const UiConfig &config)
{
    Q_ASSERT(varImage.size() == varImageLength);
    // Taken before the end marker is appended, so imageSize leaves the marker out, while the
    // length below includes it.
    build.header.imageSize = build.flash.cursor();
    build.flash.append(QByteArray(imageEndMarker.data(), int(imageEndMarker.size())));
    build.flash.write(0, imageHead(build.header, config, varImage));

    // The checksum is read before the patch, so it is that of an image whose check fields are not
    // yet filled in.
    const quint32 length = build.flash.cursor(), crc = build.flash.crc();
    ByteWriter check;
    check.le32(length).le32(crc).le32(~crc);
    build.flash.patch(uiConfigAddress + uiConfigImageLengthOffset, check.data());
    build.log.line();
    build.log.line("Make Tavrix-II_Flash.bin");
    checkCapacity(build, length);
}

bool writeChipFiles(const BuildSettings &settings)
{
    QFile::remove(settings.firstChipFile());
    QFile::remove(settings.secondChipFile());
    QFile image(settings.flashImageFile());
    if (!image.open(QIODevice::ReadOnly))
        return false;
    const auto split = splitFlashAddress(settings.project);
    // One chip, or an image that fits the first, needs no files and counts as success. With size
    // 9, an image of 20 MiB is cut into 16 and 4.
    return !split || *split >= image.size() ||
           (copyPart(image, 0, *split, settings.firstChipFile()) &&
            copyPart(image, *split, image.size(), settings.secondChipFile()));
}
