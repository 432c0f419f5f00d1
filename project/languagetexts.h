// What a page's labels and scrolling texts say in every language: "MultiLanguage/PageNNNN.csv", one row for
// each widget, and the languages' names, which all pages share.
#pragma once

#include <QStringList>
#include <QVector>
#include <optional>

struct LanguageRow
{
    QString name; // the widget's object name
    QString writeAddr, wordLength;
    QStringList
        texts; // by language; a null text is an empty cell, which holds no language's place in a build
};

using LanguageRows = QVector<LanguageRow>;

// In file order, repeated names included. Empty without a file; nothing when it cannot be read.
std::optional<LanguageRows> readLanguageRows(const QString &path);
// One row a name: the first.
[[nodiscard]] bool writeLanguageRows(const QString &path, const LanguageRows &rows);

// Keeps the file as it is in one of the six backups "PageNNNN.csb0" to "csb5", which take turns.
void backUpLanguageRows(const QString &path);

const LanguageRow *findLanguageRow(const LanguageRows &rows, const QString &name);
void replaceLanguageRow(LanguageRows &rows, const LanguageRow &row); // or appends it

// For widgets that are created, pasted and cloned. The copies are named by pairs of the source's name and
// their own; without texts of the source a copy has none either.
using LanguageCopies = QVector<QPair<QString, QString>>;
bool copyLanguageTexts(const LanguageRows &from, LanguageRows &to,
                       const LanguageCopies &copies); // whether anything changed

// "MultiLanguage/TableHeader.txt"; languages without a name there get one. There may be more than are in use.
// Nothing when it cannot be read.
std::optional<QStringList> readLanguageNames(const QString &path, int languageCount);
[[nodiscard]] bool writeLanguageNames(const QString &path, const QStringList &names);
