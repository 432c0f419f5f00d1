// The flash image that the emulator runs, also when it runs already.
#pragma once

#include <QString>

class Project;

[[nodiscard]] QString giveToEmulator(const QString &image); // its path

// Gives it this project's image. Answers for the user why that does not show the pages as they are; empty
// when it does. What data windows hold is no part of the project before it is saved.
QString offerImage(const Project &project, bool areWindowsSaved = true);
