// The suite's own reader of uncompressed bitmaps of 16, 24 and 32 bits per pixel.
#pragma once

#include <QImage>

enum class BmpResult {
    Read = 0,
    EightBits = 2, // palette pictures are not decoded
    CannotOpen = 3,
    Damaged = 4,   // no whole header, or a size that no picture of a module has
    NotBmp = 10,   // the path holds no ".bmp" (capitals do not count), or only at its very start
    BmpInside = 11 // ".bmp" is not at the end
};

// For files that Qt refuses. `picture` changes only with BmpResult::Read. Pixels that the file does not hold
// are black.
BmpResult loadBmpImage(const QString &path, QImage &picture);

// A whole bitmap of 24 bits per pixel, in half the time that Qt takes; null for all other files.
QImage readPlainBmp(const QByteArray &file);
