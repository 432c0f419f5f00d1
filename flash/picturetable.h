// What page pictures and icons share: tables of ImageTableEntry with the encoded pictures behind them.
#pragma once

#include "flash/build.h"

struct PackedPicture
{
    ImageTableEntry entry; // without its address
    Block block;
    bool tooLarge = false; // for the table's length

    PackedPicture() = default;
    // The header stands in front of the picture and does not count in the entry's length.
    explicit PackedPicture(const EncodedPicture &picture, const QByteArray &header = {});
};

// Appends the picture. One without data gets the address where the next one will stand.
ImageTableEntry placePicture(FlashBuild &build, const PackedPicture &picture, const QString &name);

void writePictureTable(FlashBuild &build, quint32 address, const QVector<ImageTableEntry> &entries);
QStringList pictureInfoLines(const QString &word, const QVector<ImageTableEntry> &entries);
