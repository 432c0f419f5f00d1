/*
 * Reads and writes two text files: a table with a row of texts for each widget, and the list of
 * language names. Cells are separated by commas, and texts and names go through a hex escaping on
 * the way in and out. The rows are a plain list in file order, so lookups walk it and act on the
 * first row of a name. Default language names are stored untranslated and translated on reading,
 * so the file does not depend on the language of the designer.
 */
#include "project/languagetexts.h"

#include "common/files.h"
#include "common/text.h"
#include "project/datafile.h"
#include "widgets/types.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QFileInfo>

namespace {

// Cells that a short line lacks read as null strings. Texts begin at the fourth cell: "A,1,2,,x"
// gives a null text for language 0 and the unescaped "x" for language 1, so the empty cell keeps
// the later ones in place.
LanguageRow parseLanguageRow(const QString &line)
{
    const QStringList cells = line.split(u',');
    LanguageRow row{cells[0], cells.value(1), cells.value(2), {}};
    for (int at = 3; at < cells.size(); ++at)
        row.texts += cells[at].isEmpty() ? QString() : unescapeHexText(cells[at]);
    return row;
}

// What a language is called until somebody names it: in the file, and shown in the designer's language.
std::pair<QString, QString> unnamedLanguage(int language)
{
    // The macro only marks the word for the translators and yields it unchanged, so it serves both
    // as the stored name and as the key for the translation.
    const char *const name = language == 0 ? QT_TRANSLATE_NOOP("LanguageTextEditor", "defaultLanguage")
                                           : QT_TRANSLATE_NOOP("LanguageTextEditor", "Language");
    const QString number = language == 0 ? QString() : QString::number(language);
    return {name + number, QCoreApplication::translate("LanguageTextEditor", name) + number};
}

bool removeLanguageRow(LanguageRows &rows, const QString &name)
{
    const auto end = std::remove_if(rows.begin(), rows.end(), [&](auto &row) { return row.name == name; });
    // Has to be asked before the erase, which invalidates `end`.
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
        // Lookups reach only the first row of a name, so dropping the later ones loses nothing
        // that was in use.
        if (names.contains(row.name))
            continue;
        names += row.name;
        QStringList cells{row.name, row.writeAddr, row.wordLength};
        // A null text must stay an empty cell to be read back as null.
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
    // Takes the first number without a file, else the backup modified longest ago. With csb0 and
    // csb1 present the loop stops at csb2; with all six present it runs through and overwrites the
    // oldest.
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
        // The new row is complete before `to` changes, so both lists may be the same one. The
        // address and the word length are not copied.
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
    const auto lines = readTextLines(path).emptyIfMissing();
    if (!lines)
        return std::nullopt;
    QStringList names;
    for (const QString &line : *lines)
        for (const QString &name : line.split(u','))
            names += unescapeHexText(name);
    // Fills up with the stored form, which the next loop translates like a name from the file.
    while (names.size() < languageCount)
        names += unnamedLanguage(names.size()).first;
    // A default name counts only in its own place: "Language2" as the name of language 1 stays as
    // written.
    for (int language = 0; language < names.size(); ++language)
        if (const auto [stored, shown] = unnamedLanguage(language); names[language] == stored)
            names[language] = shown;
    return names;
}

bool writeLanguageNames(const QString &path, const QStringList &names)
{
    QStringList cells;
    for (const QString &name : names) {
        // One cell is added for each name, so the number of cells so far is the index of this
        // language.
        const auto [stored, shown] = unnamedLanguage(cells.size());
        cells += escapeHexText(name == shown ? stored : name);
    }
    return writeText(path, cells.join(u','), ByteOrderMark::No);
}
