/*
 * Handles the single transparent colour of PNG files with 16-bit RGB pixels. The first function
 * cuts the tRNS chunk out of the data and returns its colour; after decoding, the second clears
 * the pixels of that colour.
 */
#include "common/png.h"

#include <QtEndian>

std::optional<QRgba64> takeTransparentColour(QByteArray &file)
{
    constexpr int kindAt = 24, firstChunk = 8, frameLength = 12; // around a chunk's data
    if (!file.startsWith("\x89PNG\r\n\x1A\n") || file.mid(kindAt, 2) != "\x10\x02")
        return std::nullopt;
    for (int at = firstChunk; at <= file.size() - frameLength;) {
        const char *chunk = file.constData() + at;
        const auto length = qFromBigEndian<quint32>(chunk);
        // The length is checked unsigned before any cast to int, so a damaged one cannot move the
        // position backwards or past the end. tRNS must precede IDAT, so the search ends there.
        if (length > quint32(file.size() - frameLength - at) || qstrncmp(chunk + 4, "IDAT", 4) == 0)
            break;
        if (length == 6 && qstrncmp(chunk + 4, "tRNS", 4) == 0) {
            const auto part = [&](int number) { return qFromBigEndian<quint16>(chunk + 8 + 2 * number); };
            const QRgba64 colour = qRgba64(part(0), part(1), part(2), 0xFFFF);
            file.remove(at, int(length) + frameLength);
            return colour;
        }
        at += int(length) + frameLength;
    }
    return std::nullopt;
}

void clearColour(QImage &picture, QRgba64 colour)
{
    // Comparing in 16 bits keeps near colours apart: 0x1234 and 0x1235 would be equal in 8 bits.
    picture = picture.convertToFormat(QImage::Format_RGBA64);
    for (int y = 0; y < picture.height(); ++y) {
        auto *row = reinterpret_cast<QRgba64 *>(picture.scanLine(y));
        std::replace(row, row + picture.width(), colour, qRgba64(0));
    }
    picture = picture.convertToFormat(QImage::Format_ARGB32);
}
