/*
 * Appends to ByteWriter's buffer and overwrites parts of it, low byte first, and copies bytes out
 * of an ImageReader once span() has found them all inside.
 */
#include "format/bytes.h"

ByteWriter &ByteWriter::bytes(const QByteArray &bytes)
{
    written += bytes;
    return *this;
}

ByteWriter &ByteWriter::fill(int value, int count)
{
    if (count > 0)
        written.append(count, char(value));
    return *this;
}

ByteWriter &ByteWriter::little(quint32 value, int width)
{
    // 0x1234 with width 2 gives 34 12; whatever lies above `width` bytes is dropped.
    for (int i = 0; i < width; ++i)
        written += char(value >> 8 * i);
    return *this;
}

void ByteWriter::patch(int offset, quint32 value, int width)
{
    Q_ASSERT(offset >= 0 && offset + width <= written.size());
    for (int i = 0; i < width; ++i)
        written[offset + i] = char(value >> 8 * i);
}

QByteArray ImageReader::bytes(qint64 address, qint64 length) const
{
    const uchar *from = span(address, length);
    return from ? QByteArray(reinterpret_cast<const char *>(from), int(length)) : QByteArray();
}
