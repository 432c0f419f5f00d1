/*
 * Reads an animation frame by frame and encodes each frame for the project's controller. The
 * constructor of FrameReader settles whether frames come from one file or from a folder, and
 * next() hands them out until one answers isEnd(). Callers put the first frame through
 * frameFormat() and use the format it gives with encodeFrame() for the whole animation.
 */
#include "flash/frames.h"

#include "common/files.h"
#include "common/pictures.h"
#include "flash/encode.h"

#include <QDir>

namespace {

EncodedPicture encodeKq9010(const Frame &frame, const QImage &picture, int format,
                            const BuildSettings &settings)
{
    // Only a folder's frames have a file name. It decides below between two formats: ARGB8565 is
    // for movies alone, RGB565 for folders alone.
    const bool isFile = !frame.file.isEmpty();
    switch (format) {
    case JpegFormat: // the table keeps the size from before turning
        return {quint16(frame.picture.width()), quint16(frame.picture.height()), JpegFormat,
                makeJpegKq9010(picture, settings.gifJpgQuality, settings)};
    case Argb4444Format:
    case Argb4444ZipFormat:
    case Argb8888Format:
        return encodePicture(picture, format, settings.pixelMode());
    case Argb8565Format:
        return isFile ? EncodedPicture() : encodePicture(picture, format, settings.pixelMode());
    case Rgb565Format:
        return isFile ? encodePicture(picture, format, {false, settings.project.byteSwap}) : EncodedPicture();
    default:
        return {};
    }
}

EncodedPicture encodeKq980(const Frame &frame, const QImage &picture, const BuildSettings &settings)
{
    // Frames of a movie have no known type and so become JPEG, like a folder's JPEG files.
    const bool isPng = frame.type == ImageType::Png;
    return {quint16(picture.width()), quint16(picture.height()), isPng ? FileFormat : JpegFormat,
            isPng ? makeImageFile(picture, "PNG") : makeImageFile(picture, "JPG", settings.gifJpgQuality)};
}

} // namespace

FrameReader::FrameReader(const QString &path)
{
    if (!QFileInfo(path).isDir()) {
        const auto file = readFile(path);
        if (!file)
            unreadFile = path;
        movieFile.setData(file.emptyIfUnread());
        // Without a size that can be read the movie gets no device. next() then finds no files
        // either and ends at once.
        if (!imageSizeOfData(movieFile.data()).isEmpty())
            movie.setDevice(&movieFile);
        return;
    }
    const QDir folder(path);
    // Sorted by name and not by number: "10.jpg" plays before "2.jpg", while "02.jpg" comes before
    // "10.jpg".
    for (const QString &name : folder.entryList({"*.jpg", "*.png"}, QDir::Files, QDir::Name))
        files += folder.filePath(name);
}

Frame FrameReader::next()
{
    // Given out once, as the exchange empties the path. The name keeps this frame from looking
    // like the end; the call after it gives the real one.
    if (!unreadFile.isEmpty())
        return {{}, std::exchange(unreadFile, {}), ImageType::Unknown, true};
    if (movie.device()) {
        // After the last frame this is null, and without a file name that means the end.
        QImage picture = movie.read();
        if (picture.hasAlphaChannel()) // black, not the file's key colour, where a format has no transparency
            picture = picture.convertToFormat(QImage::Format_ARGB32_Premultiplied);
        if (!movie.supportsAnimation()) // some, such as icons, would give their only picture for ever
            movie.setDevice(nullptr);
        return {picture, {}};
    }
    if (files.isEmpty())
        return {};
    const PictureFile file = readPictureFile(files.takeFirst());
    // The path goes along even when the picture is null, so one bad file doesn't end the animation
    // early.
    return {file.picture, file.path, imageTypeOfData(file.bytes), file.isUnread};
}

EncodedPicture encodeFrame(const Frame &frame, int format, const BuildSettings &settings)
{
    const QImage picture = turned(frame.picture, settings.project.rotationIndex);
    switch (settings.family()) {
    case Controller::Kq9010:
        return encodeKq9010(frame, picture, format, settings);
    case Controller::Kq980:
        return encodeKq980(frame, picture, settings);
    default:
        return format == ZoomInFormat ? EncodedPicture()
                                      : encodePicture(picture, format, settings.pixelMode());
    }
}

int frameFormat(int format, const Frame &first, const BuildSettings &settings)
{
    // Formats up to ZoomInFormat were chosen by the designer and stay, even if encodeFrame() then
    // has nothing for them.
    if (format <= ZoomInFormat)
        return format;
    if (settings.family() != Controller::Default)
        return JpegFormat;
    // The first frame decides for all: transparency that starts in a later one doesn't change the
    // format.
    return imageHasAlpha(first.picture) ? Argb4444Format : Rgb565Format;
}
