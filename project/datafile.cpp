/*
 * Reads a file's lines, taking a missing file as empty.
 */
#include "project/datafile.h"

#include "common/files.h"

#include <QFile>

std::optional<QStringList> readDataLines(const QString &path)
{
    return QFile::exists(path) ? readTextLines(path) : QStringList();
}
