// Files chosen for a row. The project finds media by name in its own folders, so what was chosen elsewhere is
// copied there: a file, a whole series of pictures once both its ends are chosen, or a folder of them.
#pragma once

#include <QString>

class QWidget;

// For the user, empty when page lines and builds take the file.
QString faultOfMedia(const QString &path, const QString &mediaFolder);

// Of as many numbers behind that of the file, the last one that its folder has a picture for.
QString lastPictureBehind(const QString &path, int count);

// `otherEnd` is the name at the other end of the series. Asks before it replaces a file that differs. An
// error text for the user, empty when all is in place.
QString bringIntoProject(const QString &path, const QString &otherEnd, const QString &mediaFolder,
                         QWidget *parent);
