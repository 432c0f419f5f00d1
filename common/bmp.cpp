/*
 * Turns BMP files into RGB32 pictures. Both readers check the length before a BmpHeader is made
 * and the measures before memory is taken, then share decode. readPlainBmp wants 24 bits, no
 * compression and all rows present; loadBmpImage also takes 16 and 32 bits and files that end
 * early, whose lacking pixels stay black.
 */
#include "common/bmp.h"

#include "common/files.h"

#include <QtEndian>

namespace {

constexpr int headerLength = 54;
// As RGB32 these take 256 MiB.
constexpr qint64 mostPixels = 1 << 26;

struct BmpHeader
{
    quint32 dataOffset;
    qint32 width, height; // rows run from the bottom up, with a negative height from the top down
    int bytesPerPixel;
    bool is565; // of 16-bit pixels; else 5-5-5

    explicit BmpHeader(const char *bytes)
        : dataOffset(qFromLittleEndian<quint32>(bytes + 10))
        , width(qFromLittleEndian<qint32>(bytes + 18))
        , height(qFromLittleEndian<qint32>(bytes + 22))
        , bytesPerPixel(qFromLittleEndian<quint16>(bytes + 28) / 8)
        , is565(bytes[30] != 0)
    {
    }

    // Widened first, as the smallest qint32 has no positive counterpart.
    qint64 rows() const { return qAbs(qint64(height)); }
    bool isSound() const { return width > 0 && rows() > 0 && width * rows() <= mostPixels; }
    // Rows are padded to a multiple of 4 bytes: 5 pixels of 3 bytes take 16, not 15.
    qint64 rowLength() const { return (qint64(width) * bytesPerPixel + 3) / 4 * 4; }
};

QRgb colourOf(int value, bool is565)
{
    const int blue = (value & 0x1F) << 3;
    return is565 ? qRgb(value >> 11 << 3, (value >> 5 & 0x3F) << 2, blue)
                 : qRgb((value >> 10 & 0x1F) << 3, (value >> 5 & 0x1F) << 3, blue);
}

void decodeRow(const uchar *data, qint64 available, const BmpHeader &header, QRgb *row)
{
    // The last row may be cut short: with 7 bytes left, pixels of 3 bytes give 2. The caller has
    // ruled out 0 bytes per pixel.
    const int bytes = header.bytesPerPixel, pixels = int(qMin<qint64>(header.width, available / bytes));
    if (bytes >= 3)
        for (int x = 0; x < pixels; ++x, data += bytes)
            row[x] = qRgb(data[2], data[1], data[0]);
    else
        for (int x = 0; x < pixels; ++x, data += bytes)
            row[x] = colourOf(qFromLittleEndian<quint16>(data), header.is565);
}

void decodePixels(const QByteArray &file, const BmpHeader &header, QImage &picture)
{
    if (header.bytesPerPixel < 2 || header.bytesPerPixel > 4)
        return;
    const auto *bytes = reinterpret_cast<const uchar *>(file.constData());
    // An offset beyond the end skips the loop and leaves the picture black.
    qint64 at = header.dataOffset;
    for (int stored = 0; stored < header.rows() && at < file.size(); ++stored, at += header.rowLength()) {
        // With a height of 3 the first stored row goes to y 2, with -3 to y 0.
        const int y = header.height > 0 ? header.height - 1 - stored : stored;
        decodeRow(bytes + at, file.size() - at, header, reinterpret_cast<QRgb *>(picture.scanLine(y)));
    }
}

QImage decode(const QByteArray &file, const BmpHeader &header)
{
    QImage picture(header.width, int(header.rows()), QImage::Format_RGB32);
    if (!picture.isNull()) {
        // The memory of a new QImage is not initialised, and a short file does not overwrite all
        // of it.
        picture.fill(Qt::black);
        decodePixels(file, header, picture);
    }
    return picture;
}

} // namespace

QImage readPlainBmp(const QByteArray &file)
{
    constexpr int infoHeaderLength = 40, infoHeaderAt = 14, bitsAt = 28, compressionAt = 30;
    if (file.size() < headerLength || !file.startsWith("BM"))
        return {};
    const auto numberAt = [&](int at) { return qFromLittleEndian<quint32>(file.constData() + at); };
    const BmpHeader header(file.constData());
    const bool isPlain = numberAt(infoHeaderAt) >= infoHeaderLength && (numberAt(bitsAt) & 0xFFFF) == 24 &&
                         numberAt(compressionAt) == 0 && header.isSound() &&
                         header.dataOffset + header.rows() * header.rowLength() <= file.size();
    return isPlain ? decode(file, header) : QImage();
}

BmpResult loadBmpImage(const QString &path, QImage &picture)
{
    if (path.size() < 5 || !path.endsWith(QLatin1String(".bmp")))
        return BmpResult::NotRead;
    const auto file = readFile(path);
    if (!file)
        return BmpResult::CannotOpen;
    if (file->size() < headerLength)
        return BmpResult::NotRead;
    const BmpHeader header(file->constData());
    const QImage decoded = header.bytesPerPixel > 1 && header.isSound() ? decode(*file, header) : QImage();
    if (decoded.isNull())
        return BmpResult::NotRead;
    // Only now is the caller's picture touched; each failure above leaves it as it was.
    picture = decoded;
    return BmpResult::Read;
}
