// The first and the last of an image. Between startImage and finishImage the packers write their parts.
#pragma once

#include "flash/build.h"
#include "format/uiconfig.h"

#include <optional>

// Where the second flash chip begins; nothing for a project with one chip. 0 for sizes that no two chips
// have.
std::optional<qint64> splitFlashAddress(const ProjectSettings &project);
constexpr qint64 largestFlash = 64 << 20;
qint64 flashCapacity(const ProjectSettings &project);

// Leaves room for the directory, the parameter block, the Chinese keyboard's dictionary and the variables.
void startImage(FlashBuild &build);

// `varImage` holds the 0x10000 bytes of variables and, with the Modbus master, its commands.
void finishImage(FlashBuild &build, const QByteArray &varImage, const UiConfig &config);

// "Tavrix-V3_Flash_1.bin" and "Tavrix-V3_Flash_2.bin", when the project has two chips and the image needs
// both. Those of an earlier build go.
[[nodiscard]] bool writeChipFiles(const BuildSettings &settings);
