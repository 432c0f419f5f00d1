// The text files that the project's dialogs own. A project may be without any of them.
#pragma once

#include <QStringList>
#include <optional>

// None without the file; nothing when it is there and cannot be read, so that nobody writes over it.
std::optional<QStringList> readDataLines(const QString &path);

// What was read of the lines; nothing when that is nothing although there is text: a list that a spreadsheet
// saved with semicolons is unreadable, not empty.
template <class List> std::optional<List> listOf(const QStringList &lines, const List &read)
{
    const bool isLost = read.isEmpty() && !lines.join(QString()).trimmed().isEmpty();
    return isLost ? std::nullopt : std::optional(read);
}
