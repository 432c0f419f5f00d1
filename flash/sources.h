// What an image is built from. A build leaves the list of it beside the image, as dates do not tell whether a
// project has changed since: copying it may date everything anew, and an old picture may take another one's
// place.
#pragma once

#include <QString>

struct ProjectFacts;
struct ProjectFiles;
struct ProjectSettings;

// The image itself comes last, as it may come from elsewhere, too.
inline const QString sourceListFile = QStringLiteral("Make_source_info.txt");

QString sourceList(const ProjectFacts &project, ProjectSettings settings);
QString checksumLine(const ProjectFiles &project, const QString &file);
