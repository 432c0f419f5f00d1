// What an image is built from, beside the settings. A build leaves the list of it beside the image, as dates
// do not tell whether a project has changed since: copying it may date everything anew, and an old picture
// may take another one's place.
#pragma once

#include <QString>

struct ProjectFiles;

// The image itself comes last, as it may come from elsewhere, too.
inline const QString sourceListFile = QStringLiteral("Make_source_info.txt");

QString sourceList(const ProjectFiles &project);
QString checksumLine(const ProjectFiles &project, const QString &file);
