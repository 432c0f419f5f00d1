#include "project/languagetexts.h"

#include "common/files.h"
#include "common/text.h"
#include "project/datafile.h"
#include "widgets/types.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QFileInfo>

namespace {

LanguageRow parseLanguageRow(const QString &line)
{
    const QStringList cells = line.split(u',');
    LanguageRow row{cells[0], cells.value(1), cells.value(2), {}};
    for (int at = 3; at < cells.size(); ++at)
        row.texts += cells[at].isEmpty() ? QString() : unescapeHexText(cells[at]);
    return row;
}

bool removeLanguageRow(LanguageRows &rows, const QString &name)
{
    const auto end = std::remove_if(rows.begin(), rows.end(), [&](auto &row) { return row.name == name; });
    const bool isFound = end != rows.end();
    rows.erase(end, rows.end());
    return isFound;
}

} // namespace

std::optional<LanguageRows> readLanguageRows(const QString &path)
{
    const auto lines = readTextLines(path).emptyIfMissing();
    if (!lines)
        return std::nullopt;
    LanguageRows rows;
    for (const QString &line : *lines)
        if (typeOf(line) && line.contains(u',')) // others are headings
            rows += parseLanguageRow(line);
    return listOf(*lines, rows);
}

bool writeLanguageRows(const QString &path, const LanguageRows &rows)
{
    QString file;
    QStringList names;
    for (const LanguageRow &row : rows) {
        if (names.contains(row.name))
            continue;
        names += row.name;
        QStringList cells{row.name, row.writeAddr, row.wordLength};
        for (const QString &text : row.texts)
            cells += text.isNull() ? text : escapeHexText(text);
        file += cells.join(u',') + u'\n';
    }
    return writeText(path, file, ByteOrderMark::Yes, LineEnd::CrLf);
}

void backUpLanguageRows(const QString &path)
{
    const auto bytes = readFile(path);
    if (!bytes)
        return;
    QFileInfo oldest;
    for (int number = 0; number < 6; ++number) {
        const QFileInfo backup(path.chopped(1) + u'b' + QString::number(number));
        if (number == 0 || !backup.exists() || backup.lastModified() < oldest.lastModified())
            oldest = backup;
        if (!oldest.exists())
            break;
    }
    writeFile(oldest.filePath(), *bytes);
}

const LanguageRow *findLanguageRow(const LanguageRows &rows, const QString &name)
{
    for (const LanguageRow &row : rows)
        if (row.name == name)
            return &row;
    return nullptr;
}

void replaceLanguageRow(LanguageRows &rows, const LanguageRow &row)
{
    const auto old =
        std::find_if(rows.begin(), rows.end(), [&](auto &other) { return other.name == row.name; });
    if (old == rows.end())
        rows += row;
    else
        *old = row;
}

bool copyLanguageTexts(const LanguageRows &from, LanguageRows &to, const LanguageCopies &copies)
{
    bool isChanged = false;
    for (const auto &[name, newName] : copies) {
        if (const LanguageRow *row = findLanguageRow(from, name))
            replaceLanguageRow(to, {newName, {}, {}, row->texts});
        else if (!removeLanguageRow(to, newName))
            continue;
        isChanged = true;
    }
    return isChanged;
}

std::optional<QStringList> readLanguageNames(const QString &path, int languageCount)
{
    const auto file = readTextLines(path);
    const auto lines = file.emptyIfMissing();
    if (!lines)
        return std::nullopt;
    QStringList names;
    if (file.isMissing())
        names += QCoreApplication::translate("LanguageTextEditor", "defaultLanguage");
    for (const QString &line : *lines)
        for (const QString &name : line.split(u','))
            names += unescapeHexText(name);
    while (names.size() < languageCount)
        names +=
            QCoreApplication::translate("LanguageTextEditor", "Language") + QString::number(names.size());
    return names;
}

bool writeLanguageNames(const QString &path, const QStringList &names)
{
    QStringList cells;
    for (const QString &name : names)
        cells += escapeHexText(name);
    return writeText(path, cells.join(u','), ByteOrderMark::No);
}
