// A page of the project as it looks on the module, at design size.
#pragma once

#include <QImage>

class Project;

QImage renderPagePreview(Project &project, int page); // null for a page that is not there
