#pragma once

#include "flash/build.h"

// The commands that the module sends as a Modbus master. They take the last quarter of the variables' room.
constexpr int commandAreaAddress = 0xC000, commandAreaSize = 0x4000;

QByteArray compileCommandList(FlashBuild &build);
