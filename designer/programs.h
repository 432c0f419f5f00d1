// The programs of the suite start one another and share files, never code that runs.
#pragma once

#include <QString>

// The names are those of the files beside this program: "Meldrin".
bool isProgramRunning(const QString &name); // started by this user

// To run on its own. An error text for the user, empty when all went well.
[[nodiscard]] QString startProgram(const QString &name);
