// Turns a project into the flash image "Tavrix-V3_Flash.bin", with the build's logs and lists beside it.
#pragma once

#include "flash/log.h"
#include "flash/settings.h"
#include "project/materialareas.h"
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
