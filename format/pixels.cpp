/*
 * Converts pictures between QImage and stored pixel bytes. Encoding brings the picture to 32 bits
 * a pixel, settles the format, packs the rows with the layout that withLayout picks, and tries the
 * compressed form where the format has one. Decoding expands compressed bytes, works out the depth
 * from their length and unpacks them. The layouts are stateless structs that offer bytes, pack and
 * unpack, so the same loops serve them all.
 */
#include "format/pixels.h"

#include "common/colours.h"
#include "common/pictures.h"
#include "format/palette.h"

#include <QtEndian>
#include <limits>

namespace {

constexpr QRgb opaque = 0xFF000000;

// All bits from an alpha of 0x80 on, else none.
constexpr quint32 visible(QRgb colour)
{
    // The top bit of alpha is 0 or 1, and 0 - 1 wraps to 0xFFFFFFFF, a mask that needs no branch.
    return 0u - (colour >> 31);
}

// One struct a layout: a pixel as the little-endian number that its bytes form, and back.
struct Rgb565
{
    static constexpr int bytes = 2;
    static quint32 pack(QRgb colour) { return rgb888ToRgb565(colour); }
    static QRgb unpack(quint32 value) { return opaque | rgb565ToRgb888(quint16(value)); }
};

struct SwappedRgb565
{
    static constexpr int bytes = 2;
    static quint32 pack(QRgb colour) { return qbswap(rgb888ToRgb565(colour)); }
    static QRgb unpack(quint32 value) { return Rgb565::unpack(qbswap(quint16(value))); }
};

// The number 0 stands for transparent. Opaque black would pack to 0 as well, so it becomes 0x0821,
// the lowest bit of red, green and blue. Of alpha only shown or hidden remains.
struct KeyedRgb565
{
    static constexpr int bytes = 2;
    static constexpr quint32 almostBlack = 0x0821;
    static quint32 pack(QRgb colour)
    {
        const quint32 value = rgb888ToRgb565(colour);
        return (value ? value : almostBlack) & visible(colour);
    }
    static QRgb unpack(quint32 value) { return value ? Rgb565::unpack(value) : 0; }
};

struct Argb4444
{
    static constexpr int bytes = 2;
    static quint32 pack(QRgb colour)
    {
        // The upper four bits of each channel stay: 0x80FF4020 becomes 0x8F42.
        return (colour >> 16 & 0xF000) | (colour >> 12 & 0x0F00) | (colour >> 8 & 0x00F0) |
               (colour >> 4 & 0x000F);
    }
    static QRgb unpack(quint32 value)
    {
        // Puts each hex digit into the low half of its own byte; times 0x11 then doubles it
        // without a carry. 0x8F42 spreads to 0x080F0402 and gives 0x88FF4422.
        const quint32 spread =
            (value & 0xF000) << 12 | (value & 0x0F00) << 8 | (value & 0x00F0) << 4 | (value & 0x000F);
        return spread * 0x11;
    }
};

struct Bgr
{
    static constexpr int bytes = 3;
    static quint32 pack(QRgb colour) { return colour & ~opaque; }
    static QRgb unpack(quint32 value) { return opaque | value; }
};

struct KeyedBgr
{
    static constexpr int bytes = 3;
    static constexpr quint32 almostBlack = 0x020202;
    static quint32 pack(QRgb colour)
    {
        const quint32 value = colour & ~opaque;
        return (value ? value : almostBlack) & visible(colour);
    }
    static QRgb unpack(quint32 value) { return value ? opaque | value : 0; }
};

struct Argb8565
{
    static constexpr int bytes = 3;
    static quint32 pack(QRgb colour) { return rgb888ToRgb565(colour) | (colour >> 24) << 16; }
    static QRgb unpack(quint32 value) { return rgb565ToRgb888(quint16(value)) | (value >> 16) << 24; }
};

struct Argb8888
{
    static constexpr int bytes = 4;
    static quint32 pack(QRgb colour) { return colour; }
    static QRgb unpack(quint32 value) { return value; }
};

// Calls use(layout) with the layout of a format that is made of pixels.
template <typename Use> auto withLayout(int format, PixelMode mode, Use &&use)
{
    // Each branch passes another type, so `use` must be generic and return the same type for all.
    // In Rgb565Format 24-bit colour goes before the byte swap, which no other format heeds.
    switch (format) {
    case Argb4444Format:
    case Argb4444ZipFormat:
        return use(Argb4444());
    case Argb8888Format:
        return use(Argb8888());
    case Argb8565Format:
        return use(Argb8565());
    case SoftPngFormat:
        return mode.color24Bit ? use(KeyedBgr()) : use(KeyedRgb565());
    case SoftPngZipFormat:
        return mode.color24Bit ? use(Bgr()) : use(KeyedRgb565());
    case Rgb565Format:
        return mode.color24Bit ? use(Bgr()) : mode.byteSwap ? use(SwappedRgb565()) : use(Rgb565());
    default:
        return mode.color24Bit ? use(Bgr()) : use(Rgb565());
    }
}

template <int bytes> void store(quint32 value, uchar *to)
{
    for (int i = 0; i < bytes; ++i)
        to[i] = uchar(value >> 8 * i);
}

template <int bytes> quint32 fetch(const uchar *from)
{
    quint32 value = 0;
    for (int i = 0; i < bytes; ++i)
        value |= quint32(from[i]) << 8 * i;
    return value;
}

template <typename Layout>
// Where the processor can work on 16 pixels at once it does.
#if defined(__x86_64__) && defined(__GNUC__) && !defined(__clang__)
[[gnu::target_clones("avx2", "default")]]
#endif
void packRow(const QRgb *row, int width, QRgb solid, uchar *to)
{
    for (int x = 0; x < width; ++x)
        store<Layout::bytes>(Layout::pack(row[x] | solid), to + x * Layout::bytes);
}

template <typename Layout> QByteArray packPixels(const QImage &picture, Layout)
{
    const int rowLength = picture.width() * Layout::bytes;
    // Without an alpha channel the top byte says nothing. Setting it makes each pixel opaque, or
    // else the keyed layouts could drop some.
    const QRgb solid = picture.hasAlphaChannel() ? 0 : opaque;
    QByteArray data(rowLength * picture.height(), Qt::Uninitialized);
    uchar *to = reinterpret_cast<uchar *>(data.data());
    for (int y = 0; y < picture.height(); ++y, to += rowLength)
        packRow<Layout>(reinterpret_cast<const QRgb *>(picture.constScanLine(y)), picture.width(), solid, to);
    return data;
}

template <typename Layout> QImage unpackPixels(const uchar *from, int width, int height, Layout)
{
    // A layout that reads 0 as opaque black has no transparency, so its picture needs no alpha
    // channel.
    const bool solid = Layout::unpack(0) == opaque;
    QImage picture(width, height, solid ? QImage::Format_RGB32 : QImage::Format_ARGB32);
    // A picture that could not be allocated has height 0, so no row of it is written.
    for (int y = 0; y < picture.height(); ++y) {
        QRgb *row = reinterpret_cast<QRgb *>(picture.scanLine(y));
        for (int x = 0; x < width; ++x, from += Layout::bytes)
            row[x] = Layout::unpack(fetch<Layout::bytes>(from));
    }
    return picture;
}

bool isZipFormat(int format)
{
    return format >= Rgb565ZipFormat && format <= Argb4444ZipFormat;
}

QByteArray smallerForm(const QByteArray &pixels, const QImage &picture, int format)
{
    const QByteArray compressed = compressPixels(pixels, picture.width(), picture.height(), format);
    if (!compressed.isEmpty())
        return compressed;
    QByteArray plain = pixels;
    if (isCompressedForm(plain))
        plain[0] = char(plain[0] ^ 1); // a shade of the first pixel's blue, lest it reads as the other form
    return plain;
}

QImage decodePixels(QByteArray data, const ImageTableEntry &entry, PixelMode mode)
{
    const qint64 count = qint64(entry.width) * entry.height;
    if (isZipFormat(entry.format) && isCompressedForm(data)) {
        const QByteArray pixels = expandPixels(data, entry.width, entry.height);
        // When expanding fails, the data may still be plain three-byte pixels that happen to begin
        // like the compressed form; their length tells. Otherwise it becomes empty, which ends in
        // a null image.
        if (!pixels.isEmpty() || data.size() != 3 * count) // three bytes a pixel are never compressed
            data = pixels;
    }
    // The parameter block does not tell the depth of every controller's pictures; their lengths do.
    mode.color24Bit = data.size() >= 3 * count;
    // For 10 x 10 pixels, 200 bytes mean 16-bit colour and 300 mean 24-bit. Argb8888Format passes
    // the test too, but its layout does not depend on the mode.
    return withLayout(entry.format, mode, [&](auto layout) {
        // Too few bytes give a null image; surplus ones, such as the padding of Argb8565Format,
        // are ignored.
        const bool whole = count > 0 && data.size() >= count * layout.bytes;
        const uchar *from = reinterpret_cast<const uchar *>(data.constData());
        return whole ? unpackPixels(from, entry.width, entry.height, layout) : QImage();
    });
}

// Such an entry has no pixels: its `length` holds the colour itself, so it must not be used to
// fetch bytes.
QImage colourPage(const ImageTableEntry &entry, PixelMode mode)
{
    QImage page(entry.width, entry.height, QImage::Format_RGB32);
    page.fill(opaque | (mode.color24Bit ? entry.length : rgb565ToRgb888(quint16(entry.length))));
    return page;
}

} // namespace

bool imageHasAlpha(const QImage &image)
{
    if (!image.hasAlphaChannel())
        return false;
    const QImage picture = image.convertToFormat(QImage::Format_ARGB32);
    for (int y = 0; y < picture.height(); ++y) {
        const QRgb *row = reinterpret_cast<const QRgb *>(picture.constScanLine(y));
        // Alpha is the top byte, so a number below 0xFF000000 has an alpha below 0xFF.
        if (std::any_of(row, row + picture.width(), [](QRgb colour) { return colour < opaque; }))
            return true;
    }
    return false;
}

EncodedPicture encodePicture(const QImage &picture, int format, PixelMode mode)
{
    const QImage image =
        picture.convertToFormat(picture.hasAlphaChannel() ? QImage::Format_ARGB32 : QImage::Format_RGB32);
    const int longest = std::numeric_limits<quint16>::max();
    if (image.isNull() || image.width() > longest || image.height() > longest || format == JpegFormat)
        return {};
    if (format > ZoomInFormat)
        format = imageHasAlpha(image) ? Argb4444Format : Rgb565Format;
    if (format == SoftPngZipFormat && mode.color24Bit)
        format = SoftPngFormat; // the other has no transparent colour with three bytes a pixel

    // From here the format is final. It may differ from the one asked for, so callers must take it
    // from the result.
    EncodedPicture encoded{quint16(image.width()), quint16(image.height()), quint8(format), {}};
    encoded.data = withLayout(format, mode, [&](auto layout) { return packPixels(image, layout); });
    // Only two-byte pixels are compressed. Argb4444ZipFormat has them in 24-bit mode too, where
    // Rgb565ZipFormat has three bytes.
    if (isZipFormat(format) && !(mode.color24Bit && format != Argb4444ZipFormat))
        encoded.data = smallerForm(encoded.data, image, format);
    // 3 x 1 pixels take 9 bytes and get a tenth, so that the length is even.
    if (format == Argb8565Format && encoded.data.size() % 2)
        encoded.data += '\0';
    return encoded;
}

QImage decodePicture(const ImageReader &image, const ImageTableEntry &entry, PixelMode mode)
{
    if (entry.format == ColourFormat)
        return colourPage(entry, mode);
    const uchar *from = image.span(entry.address, entry.length);
    if (!from || entry.length == 0 || entry.format == NoPicture)
        return {};
    // This makes no copy: the array borrows the image's memory, which must last until decoding is
    // done.
    const auto data = QByteArray::fromRawData(reinterpret_cast<const char *>(from), int(entry.length));
    if (entry.format == JpegFormat || entry.format == FileFormat)
        return decodeImage(data);
    return decodePixels(data, entry, mode);
}
