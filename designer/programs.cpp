/*
 * Finds out whether a program from this application's folder is running, by comparing the paths
 * behind /proc, and starts such programs detached.
 */
#include "designer/programs.h"

#include <QCoreApplication>
#include <QDir>
#include <QProcess>

namespace {

QString pathOf(const QString &name)
{
    return QDir(QCoreApplication::applicationDirPath()).filePath(name);
}

} // namespace

bool isProgramRunning(const QString &name)
{
    const QString path = pathOf(name);
    const QString replaced = path + QStringLiteral(" (deleted)"); // by a newer one while it runs
    const QDir processes(QStringLiteral("/proc"));
    for (const QString &process : processes.entryList({"[0-9]*"}, QDir::Dirs)) {
        // The link is read for each process folder with a numeric name. Where it cannot be read,
        // as with other users' processes, the target is empty and matches neither path.
        const QString program = QFile::symLinkTarget(processes.filePath(process + QStringLiteral("/exe")));
        if (program == path || program == replaced)
            return true;
    }
    return false;
}

QString startProgram(const QString &name)
{
    const QString path = pathOf(name), folder = QCoreApplication::applicationDirPath();
    if (QProcess::startDetached(path, {}, folder))
        return QString();
    return QCoreApplication::translate("MainWindow", "%1 cannot be started: it is missing in %2")
        .arg(name, folder);
}
