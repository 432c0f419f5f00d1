// The files that a project keeps beside those of a folder while it is open. In a folder that is a link, what
// lay there before is another project's and stays.
#pragma once

#include <QStringList>

class WorkingFiles
{
public:
    explicit WorkingFiles(const QString &folder); // ends in "/"

    bool contains(const QString &path) const;
    QStringList list(const QString &pattern) const; // paths
    void remove(const QString &pattern) const;

private:
    QString folder;
    QStringList foreign;
};
