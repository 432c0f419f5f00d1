/*
 * Turns project files into lines and back, and words the messages about them. Reading goes from
 * bytes through the optional unprotecting to lines, and for a page on to records. Writing runs the
 * other way, and the supplier's id decides whether the result is plain or protected. Joining
 * records drops the line breaks inside them, so a page that is read and written again need not
 * have the same bytes.
 */
#include "project/pagefile.h"

#include "common/files.h"
#include "format/protectedfile.h"
#include "format/signatures.h"
#include "widgets/projectfiles.h"

#include <QCoreApplication>
#include <QRegularExpression>

std::optional<QStringList> projectLines(const QByteArray &file, quint32 supplierId)
{
    if (file.startsWith('\0')) // a power failure can leave zeros
        return std::nullopt;
    const auto text = isProtectedFile(file) ? unprotectFile(file, supplierId) : file;
    return text ? std::optional(textLines(*text)) : std::nullopt;
}

// Tells two failures apart for the user: a file that cannot be opened, and one whose content is
// damaged or does not unprotect with this id.
ProjectText readProjectText(const QString &path, quint32 supplierId)
{
    const auto file = readFile(path);
    if (!file)
        return {{}, openError(path)};
    if (const auto lines = projectLines(*file, supplierId))
        return {*lines, {}};
    return {{},
            QCoreApplication::translate("Project", "This is illegal uiprj") + QStringLiteral(": ") + path};
}

QByteArray projectText(const QStringList &lines, quint32 supplierId)
{
    const QByteArray text = lines.isEmpty() ? QByteArray() : (lines.join(u'\n') + u'\n').toUtf8();
    // The plain form has its byte order mark even without lines, so an emptied page is never a
    // file of size 0.
    return supplierId == fileSignature ? "\xEF\xBB\xBF" + text : protectFile(text, supplierId);
}

bool writeProjectText(const QString &path, const QStringList &lines, quint32 supplierId)
{
    return writeFile(path, projectText(lines, supplierId));
}

ProjectText readPageFile(const QString &path, quint32 supplierId)
{
    ProjectText file = readProjectText(path, supplierId);
    QStringList records;
    for (const QString &line : qAsConst(file.lines)) {
        // The first line begins a record whatever it looks like, so there is always one to append
        // to. "Label_1:a" followed by "b" becomes "Label_1:ab".
        if (records.isEmpty() || isRecordStartLine(line))
            records += line;
        else
            records.last() += line;
    }
    file.lines = records;
    return file;
}

bool isRecordStartLine(const QString &line)
{
    // Letters or hyphens, an underscore, digits and a colon: "Scroll-Text_12:" begins a record,
    // "Label:" does not.
    static const QRegularExpression widget(QStringLiteral("^[A-Za-z-]+_\\d+:"));
    return line.startsWith(QLatin1String("Page")) || line.startsWith(QLatin1String("Mergerboundaryline")) ||
           widget.match(line).hasMatch();
}

QString openError(const QString &path)
{
    return QCoreApplication::translate("Project", "Can't open this file: ") + path;
}

QString saveError(const QString &path)
{
    return QCoreApplication::translate("Project", "Save the file failed") + QStringLiteral(": ") + path;
}

QString unreadPageError(int page)
{
    return QCoreApplication::translate("Project", "%1 could not be read, so it is not saved")
        .arg(pageName(page));
}

QString missingPageNote(int page)
{
    return QCoreApplication::translate("Project", "%1 has no file, so it is empty").arg(pageName(page));
}
