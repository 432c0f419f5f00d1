// What the codes of an image's parameter block mean to people. A code without a name gets that of the usual
// choice.
#pragma once

#include <QString>
#include <array>

QString colourFormatName(int colorFormat);
QString baudRateName(int baudIndex);
QString flashSizeName(int flashSize);
QString textOf(const std::array<char, 8> &version);
