// Picture files, and the pictures that canvas and dialogs make of them.
#pragma once

#include <QImage>

// Beyond 64 megapixels. A few kilobytes of a file, damaged or not, can stand for gigabytes of pixels.
bool isTooLarge(QSize size);

// Null when nothing can read it, and when it is too large.
QImage decodeImage(const QByteArray &file, const QString &path = {});

// A name that differs only in case is found too. Both keep recently read pictures until their files change,
// and may be called from any thread.
QImage readImageFile(const QString &path); // null when nothing can read it
QImage loadImageFile(const QString &path); // never null: 20 x 20 transparent pixels when nothing can read it
bool isStandIn(const QImage &picture);     // those pixels, and not a picture of that size

// From the header; 0 x 0 when the file cannot be read, empty when the data's beginning cannot.
QSize imageSizeOf(const QString &path);
QSize imageSizeOfData(const QByteArray &data);
// Of a picture, or of the first readable one in a folder of pictures; 0 x 0 without any.
QSize materialSizeOf(const QString &path);

enum class ImageType { Unknown, Png, Jpeg, Bmp, Gif, Tiff, Webp, Ico };

ImageType imageTypeOfData(const QByteArray &data); // by its first 16 bytes

// ARGB32 premultiplied; null when empty or too large.
QImage transparentImage(int width, int height);
// To draw on: a copy of the background, or a transparent picture where there is none.
QImage canvasOn(const QImage &background, QSize otherwise);
bool isBlank(const QImage &picture);                    // nothing is drawn on it
QImage turned(const QImage &picture, int quarterTurns); // clockwise

// Mode 0: no frame; 1: the orange one of a selected widget; 2: the green one of a locked widget.
QImage previewWithFrame(const QImage &preview, int mode);
