// An animation, frame by frame.
#pragma once

#include "common/pictures.h"
#include "flash/settings.h"

#include <QBuffer>
#include <QImageReader>

struct Frame
{
    QImage picture;
    QString file; // of a folder's frame
    ImageType type = ImageType::Unknown;
    bool isUnread = false; // although the file is there and whole

    bool isEnd() const { return picture.isNull() && file.isEmpty(); }
};

class FrameReader
{
public:
    explicit FrameReader(const QString &path); // a GIF file, or a folder of JPEG and PNG files

    Frame next();

private:
    QStringList files;
    QString unreadFile;
    QBuffer movieFile;
    QImageReader movie;
};

// NoPicture when the controller cannot play frames in that format. `format` has been through frameFormat().
EncodedPicture encodeFrame(const Frame &frame, int format, const BuildSettings &settings);

// What a format that leaves the choice to the build means for an animation, by its first frame.
int frameFormat(int format, const Frame &first, const BuildSettings &settings);
