#include "project/backupfile.h"

#include "common/files.h"

#include <QFile>
#include <QFileInfo>

BackupFile::BackupFile(const QString &path)
    : path(path)
    , entries(readTextLines(path).value_or(QStringList()))
{
}

QString BackupFile::copyOf(const QString &fileName) const
{
    return entries.value(find(fileName));
}

bool BackupFile::record(const QString &copyPath)
{
    QStringList changed = entries;
    const int at = find(QFileInfo(copyPath).completeBaseName());
    if (at >= 0)
        changed[at] = copyPath;
    else
        changed += copyPath;
    return changed == entries || write(changed);
}

bool BackupFile::forget(const QString &fileName)
{
    const int at = find(fileName);
    if (at < 0)
        return true;
    QStringList changed = entries;
    changed.removeAt(at);
    if (!changed.isEmpty())
        return write(changed);
    clear();
    return true;
}

void BackupFile::clear()
{
    entries.clear();
    QFile::remove(path);
}

int BackupFile::find(const QString &fileName) const
{
    for (int i = 0; i < entries.size(); ++i)
        if (QFileInfo(entries[i]).completeBaseName() == fileName)
            return i;
    return -1;
}

bool BackupFile::write(const QStringList &changed)
{
    if (!writeFileUnsynced(path, (changed.join(u'\n') + u'\n').toUtf8()))
        return false;
    entries = changed;
    return true;
}
