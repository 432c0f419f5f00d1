// Writes a flash image from its start to its end. A table that is only known once the data behind it is
// written gets its room first. Flash addresses are offsets into the file.
#pragma once

#include "common/checksum.h"

#include <QIODevice>
#include <vector>

// A part of the image with its CRC, so that the threads that make the parts also check them.
struct Block
{
    QByteArray bytes;
    quint32 crc = 0;

    Block() = default;
    explicit Block(const QByteArray &bytes)
        : bytes(bytes)
        , crc(crc32(bytes))
    {
    }
};

constexpr int gapTo(qint64 multiple, qint64 address)
{
    return int((multiple - address % multiple) % multiple);
}

class FlashWriter
{
public:
    // The second flash chip begins at the split address; 0 without one.
    explicit FlashWriter(QIODevice &file, qint64 splitAddress = 0)
        : file(file)
        , splitAddress(splitAddress)
    {
    }

    quint32 cursor() const { return quint32(end); }

    void append(const Block &block);
    void append(const QByteArray &bytes) { append(Block(bytes)); }
    void fill(qint64 count);     // 0xFF
    quint32 reserve(int length); // room for a table; its address

    // The same without lying across both chips. No padding follows a block moved to the second one.
    quint32 place(const Block &block, int padding = 0);
    quint32 placeTable(int length, int leadIn = 0); // room for it

    void write(quint32 address, const QByteArray &bytes); // once, into room left by these
    // Overwrites bytes that count in the CRC as they were.
    void patch(quint32 address, const QByteArray &bytes);

    quint32 crc() const;                   // of the whole image as it would be without patches
    bool isSound() const { return sound; } // all was written

private:
    void put(qint64 address, const QByteArray &bytes);
    int gapToSplit(qint64 start, qint64 length) const; // -1 when the bytes may stand where they are

    struct Later
    {
        qint64 end;
        quint32 crc;
    };

    QIODevice &file;
    const qint64 splitAddress;
    qint64 end = 0;
    quint32 crcSoFar = 0; // with zeros in the rooms
    std::vector<Later> later;
    bool sound = true;
};
