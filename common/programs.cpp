/*
 * Finds a running program by the file its /proc entry links to, and starts another from this
 * program's own folder as a detached process.
 */
#include "common/programs.h"

#include <QCoreApplication>
#include <QDir>
#include <QFileInfo>
#include <QProcess>

bool isProgramRunning(const QString &name)
{
    const QString rebuilt = name + QStringLiteral(" (deleted)"); // its file was replaced while it runs
    const QDir processes(QStringLiteral("/proc"));
    for (const QString &process : processes.entryList({"[0-9]*"}, QDir::Dirs)) {
        // The link of a process that may not be looked into reads as empty, so that process is
        // passed over like one of another name.
        const QString program = QFile::symLinkTarget(processes.filePath(process + QStringLiteral("/exe")));
        const QString file = QFileInfo(program).fileName();
        if (file == name || file == rebuilt)
            return true;
    }
    return false;
}

QString startProgram(const QString &name)
{
    const QDir folder(QCoreApplication::applicationDirPath());
    if (QProcess::startDetached(folder.filePath(name), {}, folder.path()))
        return QString();
    return QCoreApplication::translate("MainWindow", "%1 cannot be started: it is missing in %2")
        .arg(name, folder.path());
}
