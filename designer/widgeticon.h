// The drawn symbol of a widget type.
#pragma once

#include "widgets/type.h"

#include <QIcon>

QIcon widgetIcon(const WidgetType &type, int tool = 0); // a plain frame for a type that has none
