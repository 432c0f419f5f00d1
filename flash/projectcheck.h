// The commands beside the build: looking for faults, and clearing away what builds of older versions left.
#pragma once

#include <QString>

class Project;
struct ProjectFiles;

// What a build would tell of or stop at; files whose names break their folder's numbering, numbers used
// twice, and icons whose size differs between languages. Empty when there are none.
QString checkProject(Project &project);

// Removes the parts of images. The images themselves and the user's fonts and sounds stay.
void clearProject(const ProjectFiles &files);
