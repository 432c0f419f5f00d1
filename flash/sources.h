// What an image is built from, beside the settings. A build leaves the list of it beside the image, as dates
// alone do not tell whether a project has changed since: copying it may date everything anew, and an old
// picture may take another one's place.
#pragma once

#include <QString>

struct ProjectFiles;

inline const QString sourceListFile = QStringLiteral("Make_source_info.txt");

QString sourceList(const ProjectFiles &project); // a line for each file, with its checksum
