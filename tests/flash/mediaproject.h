// A project folder with media, and what a packer makes of it.
#pragma once

#include "common/files.h"
#include "flash/build.h"
#include "format/layout.h"

#include <QBuffer>
#include <QImage>
#include <QTemporaryDir>

struct PackedImage
{
    QByteArray bytes;
    FlashHeader header;
    BuildLog log;
    // True only if the writer reports itself sound and its running checksum equals one computed
    // afresh over the bytes.
    bool crcFits = false;

    template <typename Entry> QVector<Entry> table(quint32 address, quint32 count) const
    {
        const ImageReader reader(bytes);
        QVector<Entry> entries;
        // Entries lie without gaps: with 8 bytes each, the third one is read at address + 16. The
        // caller must know address and count, usually from `header` or an earlier table.
        for (quint32 i = 0; i < count; ++i)
            entries += readEntry<Entry>(reader, address + i * quint32(entrySize<Entry>()));
        return entries;
    }
};

struct MediaProject
{
    MediaProject()
    {
        settings.projectPath = folder.path() + '/';
        settings.threads = 3;
    }

    void add(const QString &name, const QByteArray &bytes)
    {
        QDir(folder.path()).mkpath(QFileInfo(name).path());
        writeFile(folder.filePath(name), bytes);
    }

    void add(const QString &name, const QImage &picture)
    {
        QDir(folder.path()).mkpath(QFileInfo(name).path());
        picture.save(folder.filePath(name));
    }

    // The image begins with `cursor` bytes of something else.
    template <typename Pack> PackedImage pack(int cursor, Pack pack, int splitAddress = 0)
    {
        QBuffer file;
        file.open(QIODevice::WriteOnly);
        FlashWriter flash(file, splitAddress);
        // The filler moves the start, so a test can see how a packer aligns its tables and that
        // its addresses count from the start of the image.
        flash.append(QByteArray(cursor, 'x'));
        PackedImage image;
        FlashBuild build{settings, flash, image.log, {}};
        pack(build);
        image.bytes = file.data();
        // The header is copied after the packer has run, as it is filled in along the way.
        image.header = build.header;
        image.crcFits = flash.isSound() && flash.crc() == crc32(image.bytes);
        return image;
    }

    QTemporaryDir folder;
    BuildSettings settings;
};

inline QImage plain(int width, int height, QRgb colour)
{
    QImage picture(width, height, QImage::Format_ARGB32);
    // The value is stored as it is, so 0x00FF0000 stays fully transparent and still carries red.
    picture.fill(colour);
    return picture;
}
