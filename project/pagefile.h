// The text files that hold a project's pages and the list of them: plain, or protected for the project's
// supplier.
#pragma once

#include <QStringList>
#include <optional>

struct ProjectText
{
    QStringList lines;
    QString error; // for the user; empty when the file was read

    bool isRead() const { return error.isEmpty(); }
};

ProjectText readProjectText(const QString &path, quint32 supplierId);
std::optional<QStringList> projectLines(const QByteArray &file, quint32 supplierId); // nothing when damaged
QByteArray projectText(const QStringList &lines, quint32 supplierId); // as it stands in the file
[[nodiscard]] bool writeProjectText(const QString &path, const QStringList &lines, quint32 supplierId);

// A page file's records: the page's own line and one for each widget. A record may run over several lines.
ProjectText readPageFile(const QString &path, quint32 supplierId);
bool isRecordStartLine(const QString &line);

// What the user is told when a file of the project cannot be read or written.
QString openError(const QString &path);
QString saveError(const QString &path);
QString unreadPageError(int page);
QString missingPageNote(int page);
