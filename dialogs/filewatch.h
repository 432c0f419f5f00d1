// Tells whether a file is still as a window read or wrote it, so that the window does not undo what others
// did.
#pragma once

#include "common/files.h"

class FileWatch
{
public:
    void remember(const QString &path)
    {
        watched = path;
        bytes = readFile(path);
    }
    bool isUnchanged() const // also while it cannot be read: what is typed must not give way to that
    {
        const FileRead<QByteArray> now = readFile(watched);
        return now == bytes || !(now || now.isMissing());
    }
    const QString &path() const { return watched; }

private:
    QString watched;
    FileRead<QByteArray> bytes{std::nullopt, true};
};
