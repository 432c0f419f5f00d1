// The format of the programs' settings files. QSettings's own leaves an empty file behind on a full disk.
#pragma once

#include <QSettings>

QSettings::Format wholeIniFormat(); // the same files in UTF-8, written whole or not at all
