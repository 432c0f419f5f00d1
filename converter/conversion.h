// An old project as a new one in a folder of its own. The old one stays as it is.
#pragma once

#include <QStringList>

struct Conversion
{
    QString error;    // for the user; empty when the new project is there
    QStringList lost; // "Page0003: camera_0": what the new project lacks
};

QString newFolderFor(const QString &oldProject); // beside the old one's; nothing is there yet
Conversion convertProject(const QString &oldProject, const QString &newFolder); // written whole or not at all
