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
    bool isUnchanged() const { return readFile(watched) == bytes; }
    const QString &path() const { return watched; }

private:
    QString watched;
    std::optional<QByteArray> bytes;
};
