/*
 * Holds an encoded picture with its table entry until it is placed in the image. The constructors
 * prepare the block, the entry and what is to be told of the picture; placePicture tells it,
 * appends the block and returns the entry with its address. The collected entries then go into the
 * table and, as text, into the info lines.
 */
#include "flash/picturetable.h"

#include "common/text.h"
#include "format/layout.h"

PackedPicture::PackedPicture(const EncodedPicture &picture, const QByteArray &header)
{
    // 16777215 bytes are the most that pass. A larger picture keeps an empty entry and block, and
    // placePicture still returns an entry for it.
    tooLarge = picture.data.size() > 0xFFFFFF;
    if (tooLarge)
        return;
    entry = {0, picture.width, picture.height, quint32(picture.data.size()), picture.format};
    // Without data the header is dropped, too, and the block stays empty.
    if (!picture.data.isEmpty())
        block = Block(header + picture.data);
}

PackedPicture::PackedPicture(const PictureFile &file, const EncodedPicture &picture, const QByteArray &header)
    : PackedPicture(picture, header)
{
    // Runs even for a picture that is too large, as the return above leaves only the other
    // constructor.
    isUnread = file.isUnread;
    if (isOnBlack(picture, file.picture))
        remark = QT_TRANSLATE_NOOP("Build",
                                   "%1 stands on black: its format on this controller has no transparency");
}

ImageTableEntry placePicture(FlashBuild &build, const PackedPicture &picture, const QString &name)
{
    ImageTableEntry entry = picture.entry;
    if (picture.isUnread)
        failBuild(build, Build::tr("Can't read %1").arg(name));
    if (picture.remark)
        build.log.error(Build::tr(picture.remark).arg(name));
    if (picture.note)
        build.log.line(Build::tr(picture.note).arg(name));
    if (picture.tooLarge)
        build.log.error(Build::tr("%1 is left out: it takes more than 16 MB").arg(name));
    // Only the KQ980 counts a header when it looks for the next picture.
    const bool countsHeader = build.settings.family() == Controller::Kq980;
    // With a header of 8 bytes and 100 bytes of data, the gap is reckoned from 108 for the KQ980
    // and from 100 for the others.
    const qint64 counted = countsHeader ? picture.block.bytes.size() : entry.length;
    entry.address = build.flash.place(picture.block, gapTo(build.settings.alignment(), counted));
    return entry;
}

void writePictureTable(FlashBuild &build, quint32 address, const QVector<ImageTableEntry> &entries)
{
    ByteWriter table;
    for (const ImageTableEntry &entry : entries)
        writeEntry(table, entry);
    // Writes at `address` and not at the end: the room must have been reserved there, as the
    // entries are complete only once the pictures are placed.
    build.flash.write(address, table.data());
}

QStringList pictureInfoLines(const QString &word, const QVector<ImageTableEntry> &entries)
{
    QStringList lines;
    for (const ImageTableEntry &entry : entries)
        lines += QStringLiteral("%1%2 bin_Addr:%3 W&H:%4,%5 Len&F:%6,%7")
                     .arg(word)
                     .arg(lines.size())
                     .arg(intToHexText(int(entry.address), 8))
                     .arg(entry.width)
                     .arg(entry.height)
                     .arg(entry.length)
                     .arg(entry.format);
    return lines;
}
