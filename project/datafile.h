// What the text files hold that the project's dialogs own.
#pragma once

#include <QStringList>
#include <optional>

// What was read of a file's lines; nothing when that is nothing although there is text: a list that a
// spreadsheet saved with semicolons is unreadable, not empty.
template <class List> std::optional<List> listOf(const QStringList &lines, const List &read)
{
    const bool isLost = read.isEmpty() && !lines.join(QString()).trimmed().isEmpty();
    return isLost ? std::nullopt : std::optional(read);
}
