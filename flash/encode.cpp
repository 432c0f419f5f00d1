/*
 * Reads a picture file once into a PictureFile and makes from it the bytes that the controller
 * family in the settings draws from. encodePictureFile() turns the picture first and then goes one
 * of three ways: stored or rewritten picture files for the KQ980, pixels or specially padded JPEG
 * files for the KQ9010, and pixels or the file's own JPEG bytes for the rest. Needle frames take a
 * shorter way without turning. A picture that cannot be read or encoded travels on as empty data,
 * so callers look at the result and not for an exception. isOnBlack() and isFilled() judge
 * afterwards what became of transparency.
 */
#include "flash/encode.h"

#include "common/files.h"
#include "common/inorder.h"
#include "common/pictures.h"
#include "common/wholepictures.h"
#include "flash/writer.h"

#include <QBuffer>
#include <QFileInfo>
#include <QPainter>

namespace {

bool isUsable(const QImage &picture) // tables hold 16 bits of width and height
{
    return !picture.isNull() && qMax(picture.width(), picture.height()) <= 0xFFFF;
}

// Takes only the size from `picture`; the bytes go in unexamined. The casts would cut a larger
// size to 16 bits, so isUsable() has to come first.
EncodedPicture wholeFile(const QImage &picture, int format, const QByteArray &bytes)
{
    return {quint16(picture.width()), quint16(picture.height()), quint8(format), bytes};
}

EncodedPicture encodeDefault(const PictureFile &file, const QImage &picture, int format, PixelMode mode)
{
    if (format != JpegFormat)
        return encodePicture(picture, format, mode);
    // An odd length gets one zero byte behind it: 1001 bytes become 1002, while 1000 stay 1000.
    return wholeFile(picture, format, file.bytes + QByteArray(file.bytes.size() % 2, '\0'));
}

// The format that the KQ9010 draws an icon best from.
int automaticFormat(const PictureFile &file, PixelMode mode)
{
    // Transparency is asked for first, as JPEG and RGB565 would lose it: a PNG with alpha never
    // gets as far as the list of suffixes.
    if (imageHasAlpha(file.picture))
        return mode.color24Bit ? Argb8888Format : Argb4444Format;
    static const QStringList photos{"jpg", "jpeg", "bmp", "png"};
    return photos.contains(QFileInfo(file.path).suffix()) ? JpegFormat : Rgb565Format;
}

EncodedPicture encodeKq9010(const PictureFile &file, const QImage &picture, int format,
                            const BuildSettings &settings)
{
    // Formats above ZoomInFormat leave the choice to the build; those up to it are the designer's
    // and stay.
    if (format > ZoomInFormat)
        format = automaticFormat(file, settings.pixelMode());
    if (format != JpegFormat)
        return encodePicture(picture, format, settings.pixelMode());
    return wholeFile(picture, format, makeJpegKq9010(picture, settings.jpgQuality, settings));
}

// This controller decodes PNG and JPEG files; what need not be turned or converted stays as it is.
EncodedPicture encodeKq980(const PictureFile &file, const QImage &picture, const BuildSettings &settings)
{
    const bool asIs = settings.project.rotationIndex == 0;
    // The bytes decide, not the suffix. A PNG stays a PNG even when turned, which keeps its
    // transparency. A JPEG that must be turned falls through and is compressed anew, like every
    // other type.
    switch (imageTypeOfData(file.bytes)) {
    case ImageType::Png:
        return wholeFile(picture, FileFormat, asIs ? file.bytes : makeImageFile(picture, "PNG"));
    case ImageType::Jpeg:
        if (asIs)
            return wholeFile(picture, JpegFormat, file.bytes);
        [[fallthrough]];
    default:
        return wholeFile(picture, JpegFormat, makeImageFile(picture, "JPG", settings.jpgQuality));
    }
}

// Pixels may name colours that a damaged palette lacks; writers would look for them behind its end.
bool lacksColours(const QImage &picture)
{
    if (picture.format() != QImage::Format_Indexed8)
        return false;
    const int colours = picture.colorCount();
    for (int y = 0; y < picture.height(); ++y) {
        const uchar *row = picture.constScanLine(y);
        // Indexes count from 0: with 16 colours 15 is the last that exists, and a pixel of 16
        // gives the picture away.
        if (std::any_of(row, row + picture.width(), [=](uchar pixel) { return pixel >= colours; }))
            return true;
    }
    return false;
}

// Else the colours that a picture has below its transparency would come to light.
QImage onBlack(const QImage &picture)
{
    QImage black(picture.size(), QImage::Format_RGB32);
    black.fill(Qt::black);
    // The painter lives for this statement only, so painting has ended before the picture is
    // returned.
    QPainter(&black).drawImage(0, 0, picture);
    return black;
}

} // namespace

PictureFile readPictureFile(const QString &path)
{
    PictureFile file{findFile(path), {}, {}};
    const auto bytes = readFile(file.path);
    file.bytes = bytes.emptyIfUnread();
    // Asked for before decoding, by the size that the bytes tell. The PictureFile and its copies
    // share it, so it is let go with the last of them.
    file.turn = turnForPicture(imageSizeOfData(file.bytes));
    file.picture = decodeImage(file.bytes, file.path);
    // Tells a whole file that nothing here can decode, or one that is there but cannot be opened,
    // from a missing or damaged one: those leave the picture null and this false.
    file.isUnread =
        file.picture.isNull() && QFileInfo(file.path).isFile() && (!bytes || isWholePicture(file.path));
    return file;
}

EncodedPicture encodePictureFile(const PictureFile &file, int format, const BuildSettings &settings)
{
    if (!isUsable(file.picture))
        return {};
    const QImage picture = turned(file.picture, settings.project.rotationIndex);
    switch (settings.family()) {
    case Controller::Kq9010:
        return encodeKq9010(file, picture, format, settings);
    case Controller::Kq980:
        return encodeKq980(file, picture, settings);
    default:
        return encodeDefault(file, picture, format, settings.pixelMode());
    }
}

EncodedPicture encodeNeedleFrame(const PictureFile &file, const BuildSettings &settings)
{
    if (!isUsable(file.picture))
        return {};
    // The KQ980 gets the file's own bytes, so needleFormat has no say there.
    if (settings.family() == Controller::Kq980)
        return wholeFile(file.picture, FileFormat, file.bytes);
    const int format = settings.project.needleFormat == 1 ? Argb4444ZipFormat : Argb4444Format;
    return encodePicture(file.picture, format, settings.pixelMode());
}

bool isOnBlack(const EncodedPicture &encoded, const QImage &picture)
{
    // The format alone is not enough: an encoding that failed still bears JpegFormat, with empty
    // data.
    return encoded.format == JpegFormat && imageTypeOfData(encoded.data) == ImageType::Jpeg &&
           imageHasAlpha(picture);
}

bool isFilled(const EncodedPicture &encoded, const QImage &picture)
{
    // Soft edges are let pass: an alpha of 224 counts as opaque, 223 does not, and a single such
    // pixel is enough.
    constexpr int nearlyOpaque = 0xE0;
    if (encoded.format != Rgb565Format || !picture.hasAlphaChannel())
        return false;
    // In this format a line is an array of QRgb with plain alpha, which the cast below relies on.
    const QImage pixels = picture.convertToFormat(QImage::Format_ARGB32);
    for (int y = 0; y < pixels.height(); ++y) {
        const QRgb *row = reinterpret_cast<const QRgb *>(pixels.constScanLine(y));
        if (std::any_of(row, row + pixels.width(), [](QRgb pixel) { return qAlpha(pixel) < nearlyOpaque; }))
            return true;
    }
    return false;
}

QByteArray makeJpegKq9010(const QImage &picture, int quality, const BuildSettings &settings)
{
    constexpr int densityOffset = 14, endMarkerLength = 2, paddedLength = 0x6000;
    QByteArray file = makeImageFile(picture, "JPG", quality);
    // Also catches the empty result of a failed encoding, before anything is replaced or cut off.
    if (file.size() < densityOffset + 4 + endMarkerLength)
        return {};
    // In a JFIF header both densities start at byte 14, two bytes each with the high one first.
    // The length is given because the text starts with a zero, where it would otherwise end.
    file.replace(densityOffset, 4, QByteArray("\0\x60\0\x60", 4)); // 96 dots an inch
    const bool isShort = settings.project.jpg24kPadding == 1 && file.size() < paddedLength;
    const int unit = settings.sizeMultiple > 0 ? settings.sizeMultiple : 64;
    // Padding to 24576 bytes takes the place of rounding up to the unit: 20000 bytes then get 4576
    // more. Without it, and with a unit of 64, 30000 bytes get 16 and end at 30016.
    const int gap = isShort ? paddedLength - file.size() : gapTo(unit, file.size());
    // JPEG allows any number of FF bytes before a marker, so the filler goes in front of the end
    // marker. That is cut off and put back, and the length grows by exactly `gap`.
    file.chop(endMarkerLength);
    return file + QByteArray(gap, char(0xFF)) + "\xFF\xD9";
}

QByteArray makeImageFile(const QImage &picture, const char *type, int quality)
{
    const bool isPng = qstrcmp(type, "PNG") == 0;
    // Must come before the test for transparency and before saving, as both look colours up in the
    // palette.
    QImage whole = lacksColours(picture) ? picture.convertToFormat(QImage::Format_ARGB32) : picture;
    if (whole.depth() == 1) // a PNG keeps the bits behind its lines, which turning leaves undefined
        whole = whole.convertToFormat(QImage::Format_Indexed8);
    if (!isPng && imageHasAlpha(whole))
        whole = onBlack(whole);
    QBuffer file;
    return whole.save(&file, type, quality) ? file.data() : QByteArray();
}
