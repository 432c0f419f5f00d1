#pragma once

#include "format/uiconfig.h"
#include "project/settings.h"

// The image's parameter block, as the project's settings have it.
UiConfig collectUiConfig(const ProjectSettings &project);
