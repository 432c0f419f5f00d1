// Makes a flash image of a project as saved.
#pragma once

#include "project/project.h"

QByteArray buildFlashImage(Project &project);
