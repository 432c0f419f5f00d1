// What fonts and sounds share: a table of BlockTableEntry with whole files behind it.
#pragma once

#include "flash/build.h"
#include "format/tables.h"

#include <functional>

// `paths` by number, empty where there is none. A number without a file, or with one that cannot be read,
// gets length 0. `announce(number)` comes before each file.
QVector<BlockTableEntry> packFiles(FlashBuild &build, const QStringList &paths,
                                   const std::function<void(int)> &announce);
