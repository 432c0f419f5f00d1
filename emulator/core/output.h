// What the module gives its host after a cycle.
#pragma once

#include <QByteArray>
#include <QImage>
#include <QMetaType>
#include <QRect>
#include <QStringList>
#include <QVector>
#include <variant>

namespace Media {

struct PlaySound
{
    QByteArray samples; // signed 16 bits, little-endian, one channel, 22050 a second
    int musicFile = -1; // the number of a file of the folder "Music" instead, for controllers that play files
    bool repeat = false;
};
struct StopSound
{
};
struct SetVolume
{
    int percent = 0;
};
struct PlayVideo
{
    int file = 0; // the number of a file of the folder "Video"
    QRect area;   // in panel pixels, as all areas here
    int mode = 0; // 0 continue, 1 pause, 2 close, 3 play once, 4 play again and again
};
struct CloseVideo
{
};
struct OpenCamera
{
    QRect area;
    int direction = 0;
};
struct CloseCamera
{
};
struct CameraOverlay
{
    QImage picture; // as large as the camera's area, to be drawn over what it shows
};

// In the order in which they take effect.
using Command = std::variant<PlaySound, StopSound, SetVolume, PlayVideo, CloseVideo, OpenCamera, CloseCamera,
                             CameraOverlay>;

} // namespace Media

struct CycleOutput
{
    QRect changed;               // the part of the picture that was drawn; empty when it is as before
    QVector<QByteArray> reports; // to the host of the serial line: 0x41, address, data, high bytes first
    QVector<Media::Command> media;
    QStringList log;
};
Q_DECLARE_METATYPE(CycleOutput)
