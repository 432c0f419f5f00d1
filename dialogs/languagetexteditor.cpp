/*
 * Edits the texts of a page's widgets in several languages, one widget per row and one language
 * per column, below a row with the language names. Texts come from the language file, or from the
 * widget itself if the file does not know it. While the user types or moves between cells, the
 * widget on the page previews the text. save() writes the names, then the texts, and last puts the
 * first language back into the widgets. exec() is the way in, as it refuses to open when a file
 * could not be read, and save() relies on that.
 */
#include "dialogs/languagetexteditor.h"

#include "common/text.h"
#include "dialogs/datatable.h"
#include "page/openpage.h"

#include <QBoxLayout>
#include <QHeaderView>

namespace {

// The widget of a table row is found at positions[row - firstWidgetRow].
constexpr int namesRow = 0, firstWidgetRow = 1;
constexpr int firstLanguage = 3; // column

bool hasLanguages(const WidgetPara &widget, const ProjectFacts &project)
{
    for (const ParaRow &row : widget.showTable(Language::English, project))
        if (row.editor.kind == Editor::Languages)
            return true;
    return false;
}

// The returned change refers to the page, which has to outlive it, but holds its own copy of the
// text. The widget is settled after the new value is set.
OpenPage::Change withText(const OpenPage &page, const QString &text)
{
    return [&page, text](WidgetPara &widget) {
        widget.setValue("defaultText", escapeHexText(text));
        widget.settle(page.size(), page.facts());
    };
}

// Missing at the end, a text is left out of the file; before others its place must be held.
QStringList withoutGaps(QStringList texts)
{
    // Null means missing, while an empty text is a real one and stays. So Hi, null, Salut, null
    // becomes Hi, Hi, Salut.
    while (!texts.isEmpty() && texts.last().isNull())
        texts.removeLast();
    for (QString &text : texts)
        if (text.isNull())
            text = texts.first();
    return texts;
}

} // namespace

LanguageTextEditor::LanguageTextEditor(OpenPage &page, int position, QWidget *parent)
    : DataDialog(QT_TR_NOOP("Do you need to save to the project?"), parent)
    , page(page)
    , path(page.project().languageFile(page.currentPage()))
    , namesPath(page.project().languageNamesFile())
    , fileRows(readLanguageRows(path))
    , table(new DataTable)
{
    setWindowTitle(tr("LanguageTextEditor Page") + intToDecTextPadded(page.currentPage(), 4));
    content->addWidget(table);
    openBelowPage(940);

    // Filled before the signals are connected, so that loading neither marks a change nor starts
    // previews.
    load(position);
    connect(table, &QTableWidget::currentCellChanged, this, [this](int row, int column) {
        if (column >= firstLanguage)
            preview(row, table->text(row, column));
    });
    connect(table, &QTableWidget::cellChanged, this, [this](int row, int column) {
        // A changed language name counts as a change too, though preview() ignores its row.
        setModified();
        preview(row, table->text(row, column));
    });
}

// Languages that are no longer in use are hidden, so that nothing of theirs is lost.
void LanguageTextEditor::load(int current)
{
    // The widest row in the file can ask for more columns than the project has languages. With
    // three languages and a row of five texts, five columns are made and the last two hidden.
    const int languageCount = page.facts().languageCount;
    int mostLanguages = languageCount;
    for (const LanguageRow &row : fileRows.value_or(LanguageRows()))
        mostLanguages = qMax(mostLanguages, row.texts.size());
    const auto readNames = readLanguageNames(namesPath, mostLanguages);
    isRead = fileRows && readNames;
    const QStringList names = readNames.value_or(QStringList());
    table->horizontalHeader()->hide();
    table->setColumnCount(firstLanguage + names.size());
    table->setRowCount(1);
    const QStringList captions{tr("Name"), tr("WriteAddr"), tr("WordLength")};
    for (int column = 0; column < firstLanguage; ++column)
        table->setCell(namesRow, column, captions[column], DataTable::Cell::Caption);
    for (int language = 0; language < names.size(); ++language)
        table->setCell(namesRow, firstLanguage + language, names[language]);

    // Runs from the last position to the first, so table rows are in the reverse order of the
    // page's widgets. The widget the editor was opened for gets the current cell.
    for (int position = page.count() - 1; position >= 0; --position)
        if (hasLanguages(page.widget(position), page.facts())) {
            addWidget(position);
            if (position == current)
                table->setCurrentCell(table->rowCount() - 1, firstLanguage);
        }
    // Up to six languages share the width; with more, the user can size the columns. The first
    // three columns are then set to fit their contents, which has to follow this call.
    table->horizontalHeader()->setSectionResizeMode(languageCount <= 6 ? QHeaderView::Stretch
                                                                       : QHeaderView::Interactive);
    for (int column = 0; column < firstLanguage; ++column)
        table->horizontalHeader()->setSectionResizeMode(column, QHeaderView::ResizeToContents);
    for (int column = firstLanguage + languageCount; column < table->columnCount(); ++column)
        table->hideColumn(column);
}

// Name, address and length come from the page, texts from the file where it has the widget.
void LanguageTextEditor::addWidget(int position)
{
    const WidgetPara &widget = page.widget(position);
    const auto value = [&](const char *key) { return widget.valueOf(key); };
    const int row = table->rowCount();
    table->insertRow(row);
    table->setCell(row, 0, widget.objectName, DataTable::Cell::Fixed);
    table->setCell(row, 1, value("writeAddr"), DataTable::Cell::Fixed);
    table->setCell(row, 2, value("wordLength"), DataTable::Cell::Fixed);
    // Widgets and file rows are matched by object name. A widget unknown to the file gets its
    // default text as the first language, and its other cells stay empty.
    const LanguageRow *known = fileRows ? findLanguageRow(*fileRows, widget.objectName) : nullptr;
    const QStringList texts = known ? known->texts : QStringList{unescapeHexText(value("defaultText"))};
    for (int column = firstLanguage; column < table->columnCount(); ++column)
        table->setCell(row, column, texts.value(column - firstLanguage));
    // Has to be added once for each widget row, in the same order, or previews and saving would
    // reach the wrong widget.
    positions += position;
}

// The backup is made before anything can be edited. On failure the message names the file that
// could not be read and belongs to the parent, as this window is not shown.
int LanguageTextEditor::exec()
{
    if (isRead) {
        backUpLanguageRows(path);
        return QDialog::exec();
    }
    showReadError(fileRows ? namesPath : path, parentWidget());
    return Rejected;
}

void LanguageTextEditor::preview(int row, const QString &text)
{
    if (row >= firstWidgetRow)
        page.previewWidget(positions[row - firstWidgetRow], withText(page, text));
}

QString LanguageTextEditor::save()
{
    LanguageRows rows;
    for (int row = firstWidgetRow; row < table->rowCount(); ++row) {
        LanguageRow texts{table->text(row, 0), table->text(row, 1), table->text(row, 2), {}};
        const LanguageRow *known = findLanguageRow(*fileRows, texts.name);
        for (int language = 0; firstLanguage + language < table->columnCount(); ++language) {
            const QString text = table->text(row, firstLanguage + language);
            // An empty cell is kept as an empty text in the first language, or where the file
            // already had a text for it. Elsewhere it counts as missing, so that a language nobody
            // filled in does not become a blank text.
            const bool isOwn = language == 0 || (known && !known->texts.value(language).isNull());
            texts.texts += text.isEmpty() && !isOwn ? QString() : text;
        }
        texts.texts = withoutGaps(texts.texts);
        rows += texts;
    }
    // Adding the file's rows after the table's keeps the texts of names that are not in the table,
    // while edited rows win.
    rows += *fileRows; // of a name that appears twice only the first row is written

    QStringList names;
    for (int column = firstLanguage; column < table->columnCount(); ++column)
        names += table->text(namesRow, column);
    // Hidden languages keep their names, as their columns are read too. A failure here or in
    // writing the texts returns before the widgets are changed.
    if (!writeLanguageNames(namesPath, names))
        return saveError(namesPath);
    if (const QString error = page.project().writeTexts(page.currentPage(), rows); !error.isEmpty())
        return error;

    // The widgets themselves keep their texts in the first language.
    for (int row = firstWidgetRow; row < table->rowCount(); ++row) {
        const int position = positions[row - firstWidgetRow];
        const WidgetPara &widget = page.widget(position);
        const QString text = table->text(row, firstLanguage);
        // Widgets whose text is the same are left alone. saveStep() follows once after the loop,
        // for the changes together.
        if (widget.valueOf("defaultText") != escapeHexText(text))
            page.changeWidget(position, withText(page, text));
    }
    page.saveStep();
    return {};
}

// Calls previewWidget() without a change for the listed widgets, so that typed texts do not stay
// on view.
void LanguageTextEditor::discard()
{
    for (int position : positions)
        page.previewWidget(position);
}
