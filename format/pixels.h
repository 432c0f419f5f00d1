// The forms in which the module keeps pictures: the encoder and the decoder of each.
#pragma once

#include "format/bytes.h"
#include "format/tables.h"

#include <QImage>

enum PixelFormat : quint8 {
    Rgb565Format = 0,
    SoftPngFormat = 1, // black is the transparent colour
    Argb4444Format = 2,
    Rgb565ZipFormat = 3,
    SoftPngZipFormat = 4,
    Argb4444ZipFormat = 5,
    Argb8888Format = 6,
    JpegFormat = 7, // a whole file
    Argb8565Format = 8,
    ZoomInFormat = 9,
    FileFormat = 10,   // a whole picture file of any type
    ColourFormat = 16, // no data: ImageTableEntry::length is the colour
    NoPicture = 255
};

struct PixelMode
{
    bool color24Bit = false; // three bytes a pixel instead of RGB565
    bool byteSwap = false;   // high byte first, in Rgb565Format only
};

struct EncodedPicture
{
    quint16 width = 0, height = 0;
    quint8 format = NoPicture;
    QByteArray data;
};

bool imageHasAlpha(const QImage &image); // any pixel that is not opaque

// Formats above 9 stand for Argb4444Format or, when the picture is opaque, Rgb565Format. Formats that keep
// whole files are not made of pixels: they give NoPicture, as does a picture too wide or high for a table
// entry.
EncodedPicture encodePicture(const QImage &picture, int format, PixelMode mode);

// Null when the image has no such picture or its bytes are damaged. Transparent pictures are Format_ARGB32.
QImage decodePicture(const ImageReader &image, const ImageTableEntry &entry, PixelMode mode);
