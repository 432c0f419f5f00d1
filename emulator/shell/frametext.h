// The command frame with which a host would do what the variable dialog just did, as text.
#pragma once

#include "emulator/shell/variabletext.h"
#include "format/uiconfig.h"

// The address as typed, "0x1000".
QString readFrameText(const QString &address, const QString &value, const VariableType &type,
                      const UiConfig &config);
QString writeFrameText(const QString &address, const QString &value, const VariableType &type,
                       const UiConfig &config);
