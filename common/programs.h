// The programs of the suite start one another and share files, never code that runs.
#pragma once

#include <QString>

bool isProgramRunning(const QString &name); // "Meldrin", started by this user

// Starts the program that lies beside this one, to run on its own. An error text for the user, empty when all
// went well.
[[nodiscard]] QString startProgram(const QString &name);
