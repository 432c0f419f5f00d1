// "TouchWidget.csv" and "DisplayWidget.csv": the variables of all widgets, for the emulator and for the
// host's programmer.
#pragma once

#include "page/pagecontents.h"
#include "widgets/compile.h"

// `varImage` as the pages' compilers left it.
QString widgetCsv(const std::vector<PageContents> &pages, WidgetTraits::List list,
                  const VariableImage &varImage);
