// Picture files in the form that a project's controller draws from. All of this may run on several threads.
#pragma once

#include "flash/settings.h"

#include <memory>

// Read once, for all that is asked of it.
struct PictureFile
{
    QString path;
    QByteArray bytes;
    QImage picture; // null when nothing can read it
    std::shared_ptr<void> turn = {};
    bool isUnread = false; // although the file is there and whole
};

PictureFile readPictureFile(const QString &path);

// Turned as the screen is. An unreadable file gives NoPicture.
EncodedPicture encodePictureFile(const PictureFile &file, int format, const BuildSettings &settings);
EncodedPicture encodeNeedleFrame(const PictureFile &file, const BuildSettings &settings); // never turned

// Transparent pixels have turned black, as they do in JPEG files.
bool isOnBlack(const EncodedPicture &encoded, const QImage &picture);
// It takes the format of an opaque picture: the colours below its transparent pixels show.
bool isFilled(const EncodedPicture &encoded, const QImage &picture);

// A JPEG file as the KQ9010 wants it: its density set, its length a multiple of the settings' unit.
QByteArray makeJpegKq9010(const QImage &picture, int quality, const BuildSettings &settings);
QByteArray makeImageFile(const QImage &picture, const char *type, int quality = -1);
