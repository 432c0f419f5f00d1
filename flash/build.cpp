/*
 * Gives the packers two helpers: one logs an error and marks the build as failed, the other writes
 * an optional list to the project's Info folder.
 */
#include "flash/build.h"

#include "common/files.h"

#include <QDir>

void failBuild(FlashBuild &build, const QString &error)
{
    if (!build.log.errors.contains(error))
        build.log.error(error);
    // Later errors are logged too, but the first stays the reason.
    if (build.failure.isEmpty())
        build.failure = error;
}

void writeInfoLog(FlashBuild &build, const QString &name, const QStringList &lines)
{
    if (!build.settings.makePicAddrFlag)
        return;
    const QString path = build.settings.projectPath + "Info/" + name;
    const QString text = lines.isEmpty() ? QString() : lines.join('\n') + '\n';
    QDir().mkpath(build.settings.projectPath + "Info");
    if (!writeText(path, text, ByteOrderMark::No))
        build.log.error(Build::tr("Can't write %1").arg(path));
}
