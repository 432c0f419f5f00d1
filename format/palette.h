// The compressed form of pictures with 2 bytes a pixel: runs of indexes into the palettes of up to 255
// segments.
#pragma once

#include <QByteArray>

// `pixelKind` 3, 4 or 5 tells the reader the pixels' layout. Empty when the form would not be clearly
// smaller.
QByteArray compressPixels(const QByteArray &pixels, int width, int height, int pixelKind);

// Whether the bytes begin as that form does. Pixels stored as they are must not.
inline bool isCompressedForm(const QByteArray &bytes)
{
    return bytes.startsWith("KQ");
}

// The pixels again; empty when the bytes are damaged or of a picture of another size.
QByteArray expandPixels(const QByteArray &bytes, int width, int height);
