// "SerialPortCommands.csv": the command frames with which a host opens pages, and reads and writes the
// widgets' variables.
#pragma once

#include "format/commandframe.h"
#include "page/pagecontents.h"
#include "widgets/compile.h"

// Writing puts the values there that `varImage` starts with.
QString serialCommands(const std::vector<PageContents> &pages, const FrameOptions &options,
                       const VariableImage &varImage);
