// Little-endian bytes: written one after the other, read at any address without ever leaving the buffer.
#pragma once

#include <QByteArray>

// Variables and frames have words the other way round.
inline QByteArray highByteFirst(int word)
{
    return QByteArray(1, char(word >> 8)) + char(word);
}

class ByteWriter
{
public:
    ByteWriter &u8(int value) { return little(quint32(value), 1); }
    ByteWriter &le16(int value) { return little(quint32(value), 2); }
    ByteWriter &le24(quint32 value) { return little(value, 3); }
    ByteWriter &le32(quint32 value) { return little(value, 4); }
    ByteWriter &bytes(const QByteArray &bytes);
    ByteWriter &fill(int value, int count);       // count below 1 adds nothing
    ByteWriter &little(quint32 value, int width); // width 1 to 4

    // Overwrites bytes that are already written, such as a length known only at the end.
    void patchU8(int offset, int value) { patch(offset, quint32(value), 1); }
    void patchLe16(int offset, int value) { patch(offset, quint32(value), 2); }

    int size() const { return written.size(); }
    const QByteArray &data() const { return written; }

private:
    void patch(int offset, quint32 value, int width);

    QByteArray written;
};

// Reads a flash image that may be cut off or damaged: whatever does not lie wholly inside reads as zero.
// Copies share the bytes.
class ImageReader
{
public:
    ImageReader() = default;
    explicit ImageReader(const QByteArray &image)
        : image(image)
    {
    }

    qint64 size() const { return image.size(); }

    quint8 u8(qint64 address) const { return quint8(little(address, 1)); }
    quint16 le16(qint64 address) const { return quint16(little(address, 2)); }
    quint32 le24(qint64 address) const { return little(address, 3); }
    quint32 le32(qint64 address) const { return little(address, 4); }
    quint32 little(qint64 address, int width) const // width 1 to 4
    {
        const uchar *from = span(address, width);
        quint32 value = 0;
        for (int i = 0; from && i < width; ++i)
            value |= quint32(from[i]) << 8 * i;
        return value;
    }
    QByteArray bytes(qint64 address, qint64 length) const; // empty unless all of them are there

    // The bytes in place, for loops over many of them; null unless all are there.
    const uchar *span(qint64 address, qint64 length) const
    {
        const bool isInside =
            address >= 0 && length >= 0 && address <= image.size() && length <= image.size() - address;
        return isInside ? reinterpret_cast<const uchar *>(image.constData()) + address : nullptr;
    }

private:
    QByteArray image;
};
