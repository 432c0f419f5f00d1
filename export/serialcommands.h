// "SerialPortCommands.csv": the command frames with which a host opens pages, presses widgets, and reads and
// writes their variables.
#pragma once

#include "format/uiconfig.h"
#include "page/pagecontents.h"
#include "widgets/compile.h"

// Writing puts the values there that the module starts with.
QString serialCommands(const std::vector<PageContents> &pages, const UiConfig &config,
                       const VariableImage &varImage);
