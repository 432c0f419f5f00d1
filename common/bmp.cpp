#include "common/bmp.h"

#include "common/files.h"

#include <QtEndian>

namespace {

constexpr int headerLength = 54;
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

    qint64 rows() const { return qAbs(qint64(height)); }
    bool isSound() const { return width > 0 && rows() > 0 && width * rows() <= mostPixels; }
    qint64 rowLength() const { return (qint64(width) * bytesPerPixel + 3) / 4 * 4; }
};

QRgb colourOf(const uchar *pixel, const BmpHeader &header)
{
    if (header.bytesPerPixel >= 3)
        return qRgb(pixel[2], pixel[1], pixel[0]);
    const int value = qFromLittleEndian<quint16>(pixel);
    const int blue = (value & 0x1F) << 3;
    return header.is565 ? qRgb(value >> 11 << 3, (value >> 5 & 0x3F) << 2, blue)
                        : qRgb((value >> 10 & 0x1F) << 3, (value >> 5 & 0x1F) << 3, blue);
}

void decodeRow(const uchar *data, qint64 available, const BmpHeader &header, QRgb *row)
{
    const int pixels = int(qMin<qint64>(header.width, available / header.bytesPerPixel));
    for (int x = 0; x < pixels; ++x)
        row[x] = colourOf(data + qint64(x) * header.bytesPerPixel, header);
}

void decodePixels(const QByteArray &file, const BmpHeader &header, QImage &picture)
{
    if (header.bytesPerPixel < 2 || header.bytesPerPixel > 4)
        return;
    const auto *bytes = reinterpret_cast<const uchar *>(file.constData());
    qint64 at = header.dataOffset;
    for (int stored = 0; stored < header.rows() && at < file.size(); ++stored, at += header.rowLength()) {
        const int y = header.height > 0 ? header.height - 1 - stored : stored;
        decodeRow(bytes + at, file.size() - at, header, reinterpret_cast<QRgb *>(picture.scanLine(y)));
    }
}

} // namespace

BmpResult loadBmpImage(const QString &path, QImage &picture)
{
    const int ending = path.lastIndexOf(QLatin1String(".bmp"));
    if (ending < 1)
        return BmpResult::NotBmp;
    if (ending + 4 != path.size())
        return BmpResult::BmpInside;
    const auto file = readFile(path);
    if (!file)
        return BmpResult::CannotOpen;
    if (file->size() < headerLength)
        return BmpResult::Damaged;
    const BmpHeader header(file->constData());
    if (header.bytesPerPixel == 1)
        return BmpResult::EightBits;
    if (!header.isSound())
        return BmpResult::Damaged;
    QImage decoded(header.width, int(header.rows()), QImage::Format_RGB32);
    if (decoded.isNull())
        return BmpResult::Damaged;
    decoded.fill(Qt::black);
    decodePixels(*file, header, decoded);
    picture = decoded;
    return BmpResult::Read;
}
