// Takes the pictures of a player or a camera.
#pragma once

#include <QAbstractVideoSurface>
#include <QImage>

class VideoSurface : public QAbstractVideoSurface
{
    Q_OBJECT

public:
    using QAbstractVideoSurface::QAbstractVideoSurface;

    QList<QVideoFrame::PixelFormat>
    supportedPixelFormats(QAbstractVideoBuffer::HandleType type) const override;
    bool present(const QVideoFrame &frame) override;

signals:
    void showImage(const QImage &picture); // null when the frame cannot be read
};
