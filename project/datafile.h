// The text files that the project's dialogs own. A project may be without any of them.
#pragma once

#include <QStringList>
#include <optional>

// None without the file; nothing when it is there and cannot be read, so that nobody writes over it.
std::optional<QStringList> readDataLines(const QString &path);
