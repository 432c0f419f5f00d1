/*
 * Offers a player or camera the pixel formats it may deliver and passes each valid frame on as an
 * image through showImage().
 */
#include "emulator/shell/videosurface.h"

#include <QVideoSurfaceFormat>

QList<QVideoFrame::PixelFormat>
VideoSurface::supportedPixelFormats(QAbstractVideoBuffer::HandleType type) const
{
    // Only frames in ordinary memory are accepted, not those behind a graphics handle.
    if (type != QAbstractVideoBuffer::NoHandle)
        return {};
    return {QVideoFrame::Format_RGB32,   QVideoFrame::Format_ARGB32, QVideoFrame::Format_YUV420P,
            QVideoFrame::Format_YV12,    QVideoFrame::Format_NV12,   QVideoFrame::Format_YUYV,
            QVideoFrame::Format_UYVY,    QVideoFrame::Format_RGB24,  QVideoFrame::Format_RGB565,
            QVideoFrame::Format_YUV422P, QVideoFrame::Format_NV21};
}

bool VideoSurface::present(const QVideoFrame &frame)
{
    if (!frame.isValid()) // with which a player clears its surface, also between two rounds of a video
        return false;
    // Such frames hold their lowest line first; mirrored() flips them vertically.
    const bool isBottomUp = surfaceFormat().scanLineDirection() == QVideoSurfaceFormat::BottomToTop;
    emit showImage(isBottomUp ? frame.image().mirrored() : frame.image());
    return true;
}
