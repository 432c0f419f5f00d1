// "SerialPortCommands.csv": the command frames with which a host opens pages, and reads and writes the
// widgets' variables.
#pragma once

#include "format/commandframe.h"
#include "page/pagecontents.h"
#include "project/settings.h"
#include "widgets/compile.h"

// Writing puts the values there that the module starts with.
QString serialCommands(const std::vector<PageContents> &pages, const ProjectSettings &settings,
                       const FrameOptions &options, const VariableImage &varImage);
