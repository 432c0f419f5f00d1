/*
 * Decodes picture files, measures them and prepares images to draw on. File reading runs from the
 * path through a cache to decodeImage, which tries several decoders in turn and gives a null image
 * when they fail. Sizes come from the header where possible, with full decoding as the fallback.
 * Drawings and oversized pictures are turned away before the Qt reader decodes any pixels.
 */
#include "common/pictures.h"

#include "common/bmp.h"
#include "common/filecache.h"
#include "common/files.h"
#include "common/png.h"

#include <QBuffer>
#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QImageReader>
#include <QPainter>
#include <algorithm>

// A drawing (SVG) is no picture, whatever its name: it can read any file of the user.
static bool isDrawing(const QImageReader &reader)
{
    return reader.format().startsWith("svg");
}

static QSize sizeIn(const QImageReader &reader)
{
    // The invalid size counts as empty, so callers treat a drawing like an unreadable header.
    return isDrawing(reader) ? QSize() : reader.size();
}

QSize imageSizeOfData(const QByteArray &file)
{
    QBuffer buffer;
    buffer.setData(file);
    return sizeIn(QImageReader(&buffer));
}

bool isTooLarge(QSize size)
{
    // The product is taken in 64 bits, as two int sides could overflow. 8192 x 8192 is exactly the
    // limit and still passes. An invalid size of -1 x -1 passes too, so a reader that does not
    // know its size still gets to try.
    return qint64(size.width()) * size.height() > 64 << 20;
}

QImage decodeImage(const QByteArray &file, const QString &path)
{
    QImage picture = readPlainBmp(file);
    if (!picture.isNull())
        return picture;
    // A copy, because taking the transparent colour cuts a chunk out of the data.
    QByteArray data = file;
    const auto transparentColour = takeTransparentColour(data);
    QBuffer buffer(&data);
    QImageReader reader(&buffer);
    // Both checks must precede read(), which allocates the pixels. Returning here also skips the
    // BMP fallback below.
    if (isDrawing(reader) || isTooLarge(reader.size()))
        return {};
    picture = reader.read();
    // Harmless on a failed read: a null picture has no rows and stays null, so the fallback still
    // runs.
    if (transparentColour)
        clearColour(picture, *transparentColour);
    if (picture.isNull())
        loadBmpImage(path, picture);
    return picture;
}

QImage transparentImage(int width, int height)
{
    if (width <= 0 || height <= 0 || isTooLarge({width, height}))
        return {};
    QImage image(width, height, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    return image;
}

QImage canvasOn(const QImage &background, QSize otherwise)
{
    return background.isNull() ? transparentImage(otherwise.width(), otherwise.height())
                               : background.convertToFormat(QImage::Format_ARGB32_Premultiplied);
}

bool isBlank(const QImage &picture)
{
    if (picture.isNull() || picture.format() != QImage::Format_ARGB32_Premultiplied)
        return picture.isNull();
    // The pixels can be read as one run, as lines of 32-bit pixels have no padding. When
    // premultiplied, a fully transparent pixel is 0 in all channels. Other formats are reported as
    // not blank without a look at their pixels.
    const auto *pixels = reinterpret_cast<const quint32 *>(picture.constBits());
    return std::all_of(pixels, pixels + picture.width() * picture.height(),
                       [](quint32 pixel) { return !pixel; });
}

QImage turned(const QImage &picture, int quarterTurns)
{
    return quarterTurns == 0 ? picture : picture.transformed(QTransform().rotate(90 * quarterTurns));
}

QImage readImageFile(const QString &path)
{
    static FileCache<QImage> cache(128);
    const auto read = [](const QString &file) { return decodeImage(readFile(file).emptyIfUnread(), file); };
    // The cache is asked with the name that findFile gives, and the size of a picture is counted
    // in bytes.
    return path.isEmpty() ? QImage()
                          : cache.get(findFile(path), read, [](auto &image) { return image.sizeInBytes(); });
}

static const QImage &standIn()
{
    // A single shared image, as isStandIn recognises it by its cache key. Copies keep the key
    // until they are changed; another transparent 20 x 20 image has a different one.
    static const QImage blank = transparentImage(20, 20);
    return blank;
}

QImage loadImageFile(const QString &path)
{
    const QImage picture = readImageFile(path);
    return picture.isNull() ? standIn() : picture;
}

bool isStandIn(const QImage &picture)
{
    return picture.cacheKey() == standIn().cacheKey();
}

QSize imageSizeOf(const QString &path)
{
    static FileCache<QSize> cache(4);
    if (path.isEmpty())
        return {0, 0};
    const auto measure = [](const QString &file) {
        if (!QFileInfo(file).isFile())
            return QSize(0, 0);
        const QSize size = sizeIn(QImageReader(file));
        // Some readers cannot tell the size from the header, so the picture is then decoded. If
        // that fails too, the null image gives 0 x 0.
        return size.isEmpty() ? readImageFile(file).size() : size;
    };
    // A size that was found counts 1, an empty one 0.
    return cache.get(findFile(path), measure, [](QSize size) { return int(!size.isEmpty()); });
}

QSize materialSizeOf(const QString &path)
{
    // A folder is no file and measures 0 x 0, which leads on to its contents.
    if (const QSize size = imageSizeOf(path); !size.isEmpty())
        return size;
    const QDir folder(findFile(path));
    // Sorting by name makes the choice of the first readable picture repeatable.
    for (const QString &name :
         folder.entryList({"*.png", "*.jpg", "*.jpeg", "*.bmp", "*.gif"}, QDir::Files, QDir::Name))
        if (const QSize size = imageSizeOf(folder.filePath(name)); !size.isEmpty())
            return size;
    return {0, 0};
}

ImageType imageTypeOfData(const QByteArray &data)
{
    static const struct
    {
        QByteArray signature;
        ImageType type;
    } signatures[] = {
        {QByteArrayLiteral("\x89PNG\r\n\x1A\n"), ImageType::Png},
        {QByteArrayLiteral("\xFF\xD8\xFF"), ImageType::Jpeg},
        {QByteArrayLiteral("BM"), ImageType::Bmp},
        {QByteArrayLiteral("GIF87a"), ImageType::Gif},
        {QByteArrayLiteral("GIF89a"), ImageType::Gif},
        {QByteArrayLiteral("II"), ImageType::Tiff},
        {QByteArrayLiteral("MM"), ImageType::Tiff},
        {QByteArrayLiteral("\0\0\1\0"), ImageType::Ico},
    };
    if (data.size() < 8)
        return ImageType::Unknown;
    for (const auto &known : signatures)
        if (data.startsWith(known.signature))
            return known.type;
    // WebP has its mark in two places, with four other bytes between them, so it does not fit the
    // table of beginnings.
    return data.startsWith("RIFF") && data.mid(8, 4) == "WEBP" ? ImageType::Webp : ImageType::Unknown;
}

QImage previewWithFrame(const QImage &preview, int mode)
{
    if (preview.isNull())
        return {};
    QImage framed = transparentImage(preview.width(), preview.height());
    QPainter painter(&framed);
    painter.drawImage(0, 0, preview);
    if (mode != 0) {
        // Any mode but 0 and 2 gets the orange frame. The pen is centred on the rectangle's lines,
        // so part of its 5 pixels falls outside the picture at the left and top.
        painter.setPen(QPen(mode == 2 ? QColor(0, 180, 0) : QColor(255, 180, 0), 5));
        painter.drawRect(0, 0, preview.width() - 2, preview.height() - 2);
    }
    return framed;
}
