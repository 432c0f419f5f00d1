/*
 * Wraps one QMediaPlayer that open() creates on first use, together with the surface that passes
 * its frames on. Both play() calls go through start(), which replaces the media; raw samples are
 * first wrapped as a WAV file in a buffer. pause(), resume() and stop() do nothing before the
 * first play(), while a volume set earlier is kept for open().
 */
#include "emulator/shell/player.h"

#include "emulator/shell/videosurface.h"
#include "format/bytes.h"

#include <QMediaContent>
#include <QUrl>

namespace {

QByteArray wavFileOf(const QByteArray &samples)
{
    constexpr int rate = 22050, sampleSize = 2;
    ByteWriter wav;
    // The RIFF size counts all that follows it: 36 more bytes of header and the samples. One
    // second of sound is 44100 bytes, so the two size fields hold 44136 and 44100.
    wav.bytes("RIFF").le32(quint32(samples.size()) + 36).bytes("WAVEfmt ").le32(16);
    wav.le16(1).le16(1).le32(rate).le32(rate * sampleSize).le16(sampleSize).le16(8 * sampleSize);
    wav.bytes("data").le32(quint32(samples.size())).bytes(samples);
    return wav.data();
}

} // namespace

Player::Player(QObject *parent)
    : QObject(parent)
{
    // Frames come to a surface. Players would still try all ways to draw into a window, which can take
    // seconds.
    for (const char *sink : {"QT_GSTREAMER_WINDOW_VIDEOSINK", "QT_GSTREAMER_WIDGET_VIDEOSINK"})
        qputenv(sink, "fakesink");
    // A playlist, whatever its name, would open the addresses in it.
    qputenv("GST_PLUGIN_FEATURE_RANK",
            "hlsdemux:NONE,dashdemux:NONE,mssdemux:NONE,sdpdemux:NONE," + qgetenv("GST_PLUGIN_FEATURE_RANK"));
}

QMediaPlayer &Player::open()
{
    if (player)
        return *player;
    player = std::make_unique<QMediaPlayer>();
    auto *surface = new VideoSurface(player.get());
    connect(surface, &VideoSurface::showImage, this, &Player::frameShown);
    player->setVideoOutput(surface);
    player->setVolume(volume);
    connect(player.get(), &QMediaPlayer::mediaStatusChanged, this, &Player::handleStatus);
    connect(player.get(), QOverload<QMediaPlayer::Error>::of(&QMediaPlayer::error), this,
            [this] { emit failed(player->errorString()); });
    return *player;
}

void Player::play(const QString &path, bool repeat)
{
    start(QUrl::fromLocalFile(path), nullptr, repeat);
}

void Player::play(const QByteArray &samples, bool repeat)
{
    // The order matters: the player must let go before the buffer is closed, and QBuffer takes no
    // new data while it is open.
    open().setMedia(QMediaContent()); // lets go of the stream
    wavStream.close();
    wavStream.setData(wavFileOf(samples));
    wavStream.open(QIODevice::ReadOnly);
    start(QMediaContent(), &wavStream, repeat);
}

void Player::start(const QMediaContent &media, QIODevice *stream, bool repeat)
{
    QMediaPlayer &opened = open();
    repeats = repeat;
    opened.setMedia(media, stream);
    opened.play();
}

void Player::pause()
{
    if (player)
        player->pause();
}

void Player::resume()
{
    if (player)
        player->play();
}

void Player::stop()
{
    if (player)
        player->stop();
}

void Player::setVolume(int percent)
{
    volume = percent;
    if (player)
        player->setVolume(percent);
}

void Player::handleStatus(QMediaPlayer::MediaStatus status)
{
    if (status != QMediaPlayer::EndOfMedia)
        return;
    // stop() does not lead to this status, so ended() tells that the media has run out.
    if (repeats)
        player->play();
    else
        emit ended();
}
