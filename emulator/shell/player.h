// Plays a sound or a video, the newest one only. The system's decoders are loaded for the first one.
#pragma once

#include <QBuffer>
#include <QImage>
#include <QMediaPlayer>
#include <memory>

class Player : public QObject
{
    Q_OBJECT

public:
    explicit Player(QObject *parent = nullptr);

    void play(const QString &path, bool repeat);
    void play(const QByteArray &samples, bool repeat); // 16 bits, one channel, 22050 a second
    void pause();
    void resume();
    void stop();
    void setVolume(int percent);

signals:
    void frameShown(const QImage &frame);
    void ended(); // by itself, not to be repeated
    void failed(const QString &reason);

private:
    QMediaPlayer &open();
    void start(const QMediaContent &media, QIODevice *stream, bool repeat);
    void handleStatus(QMediaPlayer::MediaStatus status);

    QBuffer wavStream;
    std::unique_ptr<QMediaPlayer> player;
    int volume = 100;
    bool repeats = false;
};
