// What page pictures and icons share: tables of ImageTableEntry with the encoded pictures behind them.
#pragma once

#include "flash/build.h"
#include "flash/encode.h"

struct PackedPicture
{
    ImageTableEntry entry; // without its address
    Block block;
    bool tooLarge = false;        // for the table's length
    bool isUnread = false;        // the image would lack it
    const char *remark = nullptr; // what the module changes in it: "%1 ..."
    const char *note = nullptr;   // the same, where few will notice

    PackedPicture() = default;
    PackedPicture(const PictureFile &file, const EncodedPicture &picture, const QByteArray &header = {});
    // The header stands in front of the picture and does not count in the entry's length.
    explicit PackedPicture(const EncodedPicture &picture, const QByteArray &header = {});
};

// Appends the picture. One without data gets the address where the next one will stand.
ImageTableEntry placePicture(FlashBuild &build, const PackedPicture &picture, const QString &name);

void writePictureTable(FlashBuild &build, quint32 address, const QVector<ImageTableEntry> &entries);
QStringList pictureInfoLines(const QString &word, const QVector<ImageTableEntry> &entries);
