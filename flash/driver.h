// Turns a project into the flash image "Tavrix-V3_Flash.bin", with the build's logs and lists beside it.
#pragma once

#include "flash/log.h"
#include "flash/outside.h"
#include "flash/settings.h"
#include "project/materialareas.h"
#include "project/pagefile.h"
#include "widgets/projectfacts.h"

class Project;

// All that a build must know of a project, so that it runs on a thread of its own while the window lives on.
struct BuildJob
{
    // A build reads the files as last saved: save the project first. `settings` brings the designer's own
    // settings; those of the project are filled in. The time of the build goes into them, unless it is fixed.
    explicit BuildJob(const Project &project, const BuildSettings &settings = {});

    BuildSettings settings;
    ProjectFacts facts;
    MaterialAreas materialAreas; // the build places them; a project that stays open takes them back
};

// Blocks until the end; the log's function is called on the same thread. Answers with what stopped the build,
// as a text for the user; empty when the image is ready. Until then the old image stays as it was. Afterwards
// the log has warnings, for the user too, and the errors of what the image lacks. settings.flashImageFile()
// is the path that the emulator wants to know.
[[nodiscard]] QString buildProject(BuildJob &job, BuildLog &log);

using PageReader = std::function<std::optional<ProjectText>(int page)>; // nothing for a page without a file

// Puts into the log what a build of these pages would tell of or stop at, all at once. Only media that turn
// out to be unusable when they are encoded stay unknown. Answers with the widgets outside their pages; the
// log says nothing of them.
QVector<OutsideWidget> checkBuild(BuildJob &job, const PageReader &readPage, BuildLog &log);
