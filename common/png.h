// A gap of Qt's PNG reader: where a picture with 16 bits a colour names a transparent one, it reads too far
// and makes stripes. It gets the file without the name, and the pixels are cleared afterwards.
#pragma once

#include <QImage>
#include <QRgba64>
#include <optional>

std::optional<QRgba64> takeTransparentColour(QByteArray &file); // nothing for all other files
void clearColour(QImage &picture, QRgba64 colour);
