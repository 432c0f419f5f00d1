// Media files are found by the number that their names begin with.
#pragma once

#include "common/text.h"

#include <QHash>
#include <QStringList>

using FilesByNumber = QHash<int, QString>;

// Of several files with one number the first counts.
inline FilesByNumber filesByNumber(const QStringList &names, int (*numberOf)(const QString &) = fileNumberOf)
{
    FilesByNumber files;
    for (const QString &name : names)
        if (const int number = numberOf(name); number >= 0 && !files.contains(number))
            files[number] = name;
    return files;
}

// One more than the highest number; 1 without files, 0 when none has a number.
inline int maxNumberInNameList(const QStringList &names)
{
    return names.isEmpty() ? 1 : nextNumber(names, fileNumberOf);
}
