/*
 * Builds a project and reads the finished flash image back; problems are printed as warnings, and
 * a failed build returns no bytes.
 */
#include "testbuild.h"

#include "common/files.h"
#include "flash/driver.h"
#include "flash/image.h"

#include <QDebug>

QByteArray buildFlashImage(Project &project)
{
    project.refresh();
    BuildJob job(project);
    BuildLog log;
    const QString failure = buildProject(job, log);
    for (const QString &problem : log.errors + log.warnings + QStringList(failure))
        if (!problem.isEmpty())
            qWarning().noquote() << problem;
    return failure.isEmpty() ? readFile(job.settings.flashImageFile()).emptyIfUnread() : QByteArray();
}
