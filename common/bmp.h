// The suite's own reader of uncompressed bitmaps of 16, 24 and 32 bits per pixel.
#pragma once

#include <QImage>

enum class BmpResult { Read, CannotOpen, NotRead };

// For files that Qt refuses; not for palette pictures. The path ends in ".bmp". `picture` changes only with
// BmpResult::Read. Pixels that the file does not hold are black.
BmpResult loadBmpImage(const QString &path, QImage &picture);

// A whole bitmap of 24 bits per pixel, in half the time that Qt takes; null for all other files.
QImage readPlainBmp(const QByteArray &file);
