/*
 * Tells whether a picture file is complete by walking through its structure. isWholePicture()
 * reads the file, turns down sizes that are too large and picks the check by the type found in the
 * data, not by the file's ending. PNG, JPEG and GIF are followed from block to block, BMP is
 * measured and also decoded, and other types are only decoded.
 */
#include "common/wholepictures.h"

#include "common/checksum.h"
#include "common/files.h"
#include "common/pictures.h"

#include <QtEndian>
#include <cstring>

namespace {

template <class Number> Number littleAt(const QByteArray &file, int at)
{
    // A number that reaches past the end reads as 0, so short files need no check of their own.
    return at + int(sizeof(Number)) <= file.size() ? qFromLittleEndian<Number>(file.constData() + at) : 0;
}

// Chunks whose names begin with a small letter can be done without.
bool isWholePng(const QByteArray &file)
{
    constexpr int signatureLength = 8, frameLength = 12; // around a chunk's data: length, name and checksum
    for (int at = signatureLength; at <= file.size() - frameLength;) {
        const char *chunk = file.constData() + at;
        const quint32 length = qFromBigEndian<quint32>(chunk);
        // Compared with what is left before anything is added: a damaged length near 4 GB would
        // overflow the position.
        if (length > quint32(file.size() - frameLength - at))
            return false;
        const QByteArray checked = QByteArray::fromRawData(chunk + 4, int(length) + 4);
        const bool isNeeded = checked[0] < 'a';
        // The checksum covers name and data but not the length. It starts from all ones and is
        // inverted at the end.
        if (isNeeded && ~crc32(checked, ~0U) != qFromBigEndian<quint32>(chunk + 8 + length))
            return false;
        if (checked.startsWith("IEND"))
            return true;
        at += int(length) + frameLength;
    }
    return false;
}

bool isWholeBmp(const QByteArray &file)
{
    const auto start = littleAt<quint32>(file, 10), compression = littleAt<quint32>(file, 30);
    const qint64 width = littleAt<qint32>(file, 18), height = qAbs(littleAt<qint32>(file, 22));
    const bool hasRows = compression == 0 || compression == 3;
    // Rows are padded to four bytes: 5 pixels of 24 bits make 120 bits, which take 16 bytes.
    const qint64 rowBytes = (width * littleAt<quint16>(file, 28) + 31) / 32 * 4;
    return !hasRows || start + height * rowBytes <= file.size();
}

// A final mark is often missing: only a block that is cut off counts.
bool isWholeGif(const QByteArray &file)
{
    const auto byteAt = [&](int at) { return at < file.size() ? quint8(file[at]) : 0; };
    const auto paletteLength = [&](int flagsAt) {
        const int flags = byteAt(flagsAt);
        // The low three bits give the number of colours, three bytes each: flags 0x81 mean 4
        // colours, 12 bytes.
        return flags & 0x80 ? 3 << ((flags & 7) + 1) : 0;
    };
    int at = 13 + paletteLength(10);
    while (at < file.size()) {
        const int block = byteAt(at);
        if (block != 0x2C && block != 0x21)
            return true;
        // An image has ten bytes of header, perhaps a palette, and one byte before its data; an
        // extension has two bytes. Then blocks follow, each led by its length, up to a zero.
        at += block == 0x2C ? 11 + paletteLength(at + 9) : 2;
        while (at < file.size() && byteAt(at) != 0)
            at += 1 + byteAt(at);
        if (at >= file.size())
            return false;
        ++at;
    }
    // A palette that is cut off puts the position beyond the end, which is not whole.
    return at == file.size();
}

} // namespace

// Markers begin with 0xFF. Between them lie the picture's data, where a zero follows each 0xFF.
bool isWholeJpeg(const QByteArray &file)
{
    constexpr quint8 end = 0xD9;
    // A segment's length leads straight to the next marker, so an end mark within a segment, as in
    // an embedded preview, does not count.
    for (int at = 2; at >= 0 && at + 2 <= file.size(); at = file.indexOf('\xFF', at)) {
        const auto marker = quint8(file[at + 1]);
        const bool isAlone = marker <= 0x01 || (marker >= 0xD0 && marker <= 0xD8);
        // Of several 0xFF in a row the last begins the marker, so only one byte is skipped.
        if (quint8(file[at]) != 0xFF || marker == 0xFF)
            ++at;
        else if (marker == end)
            return true;
        else if (isAlone)
            at += 2;
        else if (at + 4 <= file.size())
            at += 2 + qFromBigEndian<quint16>(file.constData() + at + 2);
        else
            return false;
    }
    return false;
}

bool isWholePicture(const QString &path)
{
    const QByteArray file = readFile(path).emptyIfUnread();
    const QSize size = imageSizeOfData(file);
    // Checked before any decoding, which would need memory for all pixels.
    if (isTooLarge(size))
        return false;
    switch (imageTypeOfData(file)) {
    case ImageType::Png:
        return !size.isEmpty() && isWholePng(file);
    case ImageType::Jpeg:
        return !size.isEmpty() && isWholeJpeg(file);
    case ImageType::Gif:
        return !size.isEmpty() && isWholeGif(file);
    case ImageType::Bmp:
        return isWholeBmp(file) && !decodeImage(file, path).isNull();
    default:
        return !decodeImage(file, path).isNull();
    }
}
