/*
 * Finds and removes a project's own files in a folder, passing over the names noted as foreign.
 */
#include "project/workingfiles.h"

#include "common/files.h"

#include <QDir>

// The foreign names are noted once, here, so this must run before the project writes its first
// file into a linked folder.
WorkingFiles::WorkingFiles(const QString &folder)
    : folder(folder)
    , foreign(isLinkedFolder(folder) ? QDir(folder).entryList(QDir::Files) : QStringList())
{
}

bool WorkingFiles::contains(const QString &path) const
{
    return path.startsWith(folder) && !foreign.contains(path.mid(folder.size())) && !isFileMissing(path);
}

QStringList WorkingFiles::list(const QString &pattern) const
{
    QStringList paths;
    for (const QString &name : QDir(folder).entryList({pattern}, QDir::Files))
        if (!foreign.contains(name))
            paths += folder + name;
    return paths;
}

void WorkingFiles::remove(const QString &pattern) const
{
    for (const QString &path : list(pattern))
        QFile::remove(path);
}
