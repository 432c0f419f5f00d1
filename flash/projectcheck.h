// The commands beside the build: looking for faults that the build does not stop at, and clearing away what
// builds of older versions left.
#pragma once

#include <QString>

class Project;

// Files whose names break their folder's numbering, numbers used twice, icons whose size differs between
// languages, and widgets outside their page. Empty when there are none.
QString checkProject(Project &project);
QString checkAssetFolders(const QString &projectPath);
QString checkWidgetPositions(Project &project);

// Removes the parts of images. The images themselves and the user's fonts and sounds stay.
void clearProject(const QString &projectPath);
