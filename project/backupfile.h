// "backup.txt": the working copies that no save has committed yet. It outlives only an abnormal exit.
#pragma once

#include "common/files.h"

#include <QStringList>

class BackupFile
{
public:
    explicit BackupFile(const QString &path);
    bool isRead() const { return isReadable; } // else nothing may be written here

    const QStringList &copies() const { return entries; } // their paths
    QString copyOf(const QString &fileName) const;        // "Page0003"; empty without one

    // Names a working copy in place of the file's previous one: "Plugin/Page0003.cfb7" is one of "Page0003".
    // What cannot be written is tried again with the next change, and with keep().
    bool record(const QString &copyPath);
    bool forget(const QString &fileName);
    bool clear();
    bool keep() { return write(entries); }

private:
    int find(const QString &fileName) const;
    bool write(const QStringList &changed, decltype(writeFile) *writer = writeWorkingCopy);

    QString path;
    QStringList entries;
    bool isReadable, isWritten = true;
};
