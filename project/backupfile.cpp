/*
 * Keeps a list of working copies in memory and in a text file, one path per line and at most one
 * added per file name. Changes are made on a copy of the list and passed to write(), or to clear()
 * when nothing is left.
 */
#include "project/backupfile.h"

#include <QFileInfo>

BackupFile::BackupFile(const QString &path)
    : path(path)
{
    const auto lines = readTextLines(path).emptyIfMissing();
    isReadable = lines.has_value();
    entries = lines.value_or(QStringList());
}

QString BackupFile::copyOf(const QString &fileName) const
{
    // Without a match find() gives -1, for which value() returns an empty string.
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
    return write(changed);
}

bool BackupFile::forget(const QString &fileName)
{
    const int at = find(fileName);
    if (at < 0)
        return true;
    QStringList changed = entries;
    changed.removeAt(at);
    return changed.isEmpty() ? clear() : write(changed, writeFile);
}

bool BackupFile::clear()
{
    if (!isFileMissing(path) && !removeFile(path))
        return false;
    entries.clear();
    return isWritten = true;
}

int BackupFile::find(const QString &fileName) const
{
    for (int i = 0; i < entries.size(); ++i)
        if (QFileInfo(entries[i]).completeBaseName() == fileName)
            return i;
    return -1;
}

bool BackupFile::write(const QStringList &changed, decltype(writeFile) *writer)
{
    // An unchanged list is skipped only if the last write succeeded. The entries are taken over
    // even after a failure, so keep() can try again.
    isWritten = (isWritten && changed == entries) || writer(path, (changed.join(u'\n') + u'\n').toUtf8());
    entries = changed;
    return isWritten;
}
