// The running build, as the packers see it. Each packer appends its part to the image and sets its words of
// the image's directory.
#pragma once

#include "flash/log.h"
#include "flash/settings.h"
#include "flash/writer.h"
#include "format/flashheader.h"

struct FlashBuild
{
    const BuildSettings &settings;
    FlashWriter &flash;
    BuildLog &log;
    FlashHeader header;
    QString failure{}; // the first one; the old image stays
};

// The image would lack something that the project has.
void failBuild(FlashBuild &build, const QString &error);

// "Info/Icon.txt" and the like tell where everything lies, when the settings ask for them.
void writeInfoLog(FlashBuild &build, const QString &name, const QStringList &lines);
