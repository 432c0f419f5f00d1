/*
 * Keeps the image's checksum up to date while parts are appended, so the file need not be read
 * again. An append moves the end and joins its CRC to the running one; a reserved room moves both
 * on without writing, and what write() later puts there is remembered until crc() adds it.
 */
#include "flash/writer.h"

void FlashWriter::append(const Block &block)
{
    put(end, block.bytes);
    end += block.bytes.size();
    crcSoFar = joinCrc32(crcSoFar, block.crc, block.bytes.size());
}

void FlashWriter::fill(qint64 count)
{
    const qint64 piece = 1 << 20;
    for (; count > 0; count -= piece)
        append(QByteArray(int(qMin(count, piece)), char(0xFF)));
}

quint32 FlashWriter::place(const Block &block, int padding)
{
    const int gap = gapToSplit(end, block.bytes.size());
    fill(qMax(gap, 0));
    const quint32 address = cursor();
    append(block);
    fill(gap < 0 ? padding : 0);
    return address;
}

quint32 FlashWriter::placeTable(int length, int leadIn)
{
    const int gap = gapToSplit(end + leadIn, length);
    fill(gap < 0 ? leadIn : leadIn + gap);
    return reserve(length);
}

quint32 FlashWriter::reserve(int length)
{
    const quint32 address = cursor();
    end += length;
    crcSoFar = joinCrc32(crcSoFar, 0, length);
    return address;
}

void FlashWriter::write(quint32 address, const QByteArray &bytes)
{
    put(address, bytes);
    later.push_back({address + bytes.size(), crc32(bytes)});
}

void FlashWriter::patch(quint32 address, const QByteArray &bytes)
{
    put(address, bytes);
}

quint32 FlashWriter::crc() const
{
    quint32 crc = crcSoFar;
    // Joining with 0 only moves a CRC on past the bytes behind it, so XOR adds each late part in
    // its place. This needs every room to be filled completely.
    for (const Later &part : later)
        crc ^= joinCrc32(part.crc, 0, end - part.end);
    return crc;
}

void FlashWriter::put(qint64 address, const QByteArray &bytes)
{
    // After the first failure nothing more is written, and `sound` stays false.
    sound = sound && (file.pos() == address || file.seek(address)) && file.write(bytes) == bytes.size();
}

int FlashWriter::gapToSplit(qint64 start, qint64 length) const
{
    // With the split at 1000, 20 bytes at 990 give 10, while 10 bytes there end exactly at the
    // split and give -1.
    return start < splitAddress && start + length > splitAddress ? int(splitAddress - start) : -1;
}
