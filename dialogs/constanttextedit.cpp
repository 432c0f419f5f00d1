/*
 * Edits the constant texts in a table with one row for each text: its number, then text, colour
 * and font for each language. The constructor reads the file and fills the table, and exec() opens
 * the dialog only if that worked. Changes stay in the table until save() collects the rows with
 * textAt() and writes them all. Meanwhile preview() shows the current row in the page's current
 * widget if that uses the same number, and discard() takes this back.
 */
#include "dialogs/constanttextedit.h"

#include "common/text.h"
#include "dialogs/datatable.h"
#include "look/messages.h"
#include "page/openpage.h"
#include "page/statictexts.h"
#include "paratable/choices.h"
#include "paratable/pickers.h"

#include <QBoxLayout>
#include <QHeaderView>
#include <QPushButton>

namespace {

// A group of columns for each language, after that of the number.
enum Part { TextPart, ColourPart, FontPart, PartCount };

// Colour in language 1 is column 1 + 1 * 3 + 1 = 5. With the number of languages and TextPart it
// gives the column after the last, which is the column count.
int columnOf(int language, Part part)
{
    return 1 + language * PartCount + part;
}

// Undoes columnOf(): column 5 gives 4 % 3 = 1, the colour. Column 0 holds the number and gives no
// valid part, so callers must rule it out.
Part partOf(int column)
{
    return Part((column - 1) % PartCount);
}

int languageOf(int column)
{
    return (column - 1) / PartCount;
}

} // namespace

Constanttextedit::Constanttextedit(OpenPage &page, QWidget *parent)
    : DataDialog(QT_TR_NOOP("Do you need to save ?"), parent)
    , page(page)
    , path(page.project().constantTextFile())
    , table(new DataTable)
{
    setWindowTitle(tr("Static Text Settings"));
    auto *add = new QPushButton(tr("ADD"));
    auto *remove = new QPushButton(tr("DEL"));
    auto *buttons = new QHBoxLayout;
    buttons->addWidget(add);
    buttons->addWidget(remove);
    buttons->addStretch();
    content->addLayout(buttons);
    content->addWidget(table);
    openBelowPage(900);

    const auto texts = readConstantTexts(path);
    isRead = texts.has_value();
    load(texts.value_or(ConstantTexts()));

    // Connected only after load(), so that filling the table neither counts as a change nor starts
    // a preview.
    connect(add, &QPushButton::clicked, this, &Constanttextedit::typeNewText);
    connect(remove, &QPushButton::clicked, this, &Constanttextedit::removeTexts);
    connect(table, &DataTable::choiceRequested, this, &Constanttextedit::choose);
    connect(table, &DataTable::currentCellChanged, this, &Constanttextedit::preview);
    connect(table, &DataTable::cellChanged, this, [this](int row, int column) {
        setModified();
        // Before the preview, so that this shows the cells just filled in too.
        takeFirstLooks(row, column);
        preview(row, column);
    });
}

int Constanttextedit::exec()
{
    if (isRead)
        return QDialog::exec();
    // The dialog itself isn't shown in this case, so the message belongs to its parent.
    showReadError(path, parentWidget());
    return Rejected;
}

// Languages that are no longer in use are hidden, so that nothing of theirs is lost.
void Constanttextedit::load(const ConstantTexts &texts)
{
    // The table has room for the text with the most versions. With 2 languages in use and 4 in the
    // file there are 13 columns, of which 7 to 12 are hidden; textAt() still reads them, so they
    // are saved again.
    const int inUse = languageCount = page.facts().languageCount;
    for (const ConstantText &text : texts)
        languageCount = qMax(languageCount, text.versions.size());
    table->setSelectionBehavior(DataTable::SelectRows);
    table->setColumnCount(columnOf(languageCount, TextPart));
    QStringList captions{tr("Constant Num")};
    for (int language = 0; language < languageCount; ++language)
        captions << tr("Text") + u'\n' + tr("language") + QString::number(language) << tr("Color")
                 << tr("Font");
    table->setHorizontalHeaderLabels(captions);
    table->horizontalHeader()->setSectionResizeMode(QHeaderView::ResizeToContents);
    for (int language = 0; language < languageCount; ++language) {
        // One or two languages share the free width; more of them keep a width that the user can
        // change.
        table->horizontalHeader()->setSectionResizeMode(
            columnOf(language, TextPart), inUse <= 2 ? QHeaderView::Stretch : QHeaderView::Interactive);
        table->setMenu(columnOf(language, FontPart));
    }
    table->horizontalHeader()->setDefaultSectionSize(200);
    for (int column = columnOf(inUse, TextPart); column < table->columnCount(); ++column)
        table->hideColumn(column);

    for (const ConstantText &text : texts)
        addRow(text);
    // The table has at least one row from here on, as removeTexts() spares row 0.
    if (texts.isEmpty())
        addText();
    table->setCurrentCell(0, columnOf(0, TextPart));
}

void Constanttextedit::addRow(const ConstantText &text)
{
    const QSignalBlocker quiet(table); // nobody typed this
    const int row = table->rowCount();
    table->insertRow(row);
    table->setCell(row, 0, text.number, DataTable::Cell::Fixed);
    for (int language = 0; language < languageCount; ++language) {
        // A text with fewer versions than the table has languages gets empty cells for the rest.
        const ConstantText::Version version = text.versions.value(language, {{}, {}, {}});
        setColour(row, columnOf(language, ColourPart), version.colour);
        setFont(row, columnOf(language, FontPart), version.fontId);
        table->setCell(row, columnOf(language, TextPart), version.text);
    }
}

void Constanttextedit::addText()
{
    const int last = table->rowCount() ? table->text(table->rowCount() - 1, 0).toInt() : 0;
    // If text 3 was the last, was shown by a widget and is removed, the last row has 2 but
    // lastUsedNumber is 3, so the new text becomes 4.
    const int number = qMax(last, lastUsedNumber) + 1;
    const QStringList &fonts = page.project().fontFileList();
    const ConstantText::Version version{QStringLiteral("Statictext_") + QString::number(number),
                                        QStringLiteral("0X000000"),
                                        QString::number(fonts.isEmpty() ? 0 : fontIdOf(fonts.first()))};
    // Only the languages in use get the default text; addRow() leaves hidden ones empty.
    addRow({QString::number(number), QVector<ConstantText::Version>(page.facts().languageCount, version)});
    table->setCurrentCell(table->rowCount() - 1, columnOf(0, TextPart));
}

// Where a language had no text, the cells beside the one that is filled in become as in the first language.
void Constanttextedit::takeFirstLooks(int row, int column)
{
    const int language = languageOf(column);
    if (column == 0 || table->text(row, column).isEmpty())
        return;
    const Part part = partOf(column);
    const ConstantText text = textAt(row);
    const ConstantText::Version first = text.inLanguage(0), &own = text.versions[language];
    // The part just filled in counts as present whatever textAt() says, since that drops the font
    // of a version without text and colour. If a font is chosen for an empty language, its text
    // and colour come from the first language and the font stays.
    if ((part == ColourPart || !own.colour.isEmpty()) && (part == FontPart || !own.fontId.isEmpty()))
        return;
    // These cells would otherwise report cellChanged and lead back here.
    const QSignalBlocker quiet(table);
    if (part != TextPart)
        table->setCell(row, columnOf(language, TextPart), first.text);
    if (part != ColourPart)
        setColour(row, columnOf(language, ColourPart), first.colour);
    if (part != FontPart)
        setFont(row, columnOf(language, FontPart), first.fontId);
}

void Constanttextedit::typeNewText()
{
    addText();
    // Needed here because addRow() blocks the signal that would have marked the change.
    setModified();
    table->setFocus();
    table->editItem(table->currentItem());
}

// The first text stays: static texts whose own is gone show it.
void Constanttextedit::removeTexts()
{
    QList<int> rows;
    for (const QModelIndex &index : table->selectionModel()->selectedRows())
        if (index.row() > 0)
            rows += index.row();
    if (rows.isEmpty() || !mayRemove(rows))
        return;
    // From the bottom up, as each removal moves the rows below it: with 2 and 4 selected, removing
    // 2 first would turn 4 into 3.
    std::sort(rows.begin(), rows.end(), std::greater<>());
    for (int row : qAsConst(rows))
        table->removeRow(row);
    setModified();
}

// Collects the removed numbers with their text in the first language, drops those that a remaining
// row still has, and looks up which widgets use the others. Without such widgets it agrees
// unasked.
bool Constanttextedit::mayRemove(const QList<int> &rows)
{
    constexpr int longestText = 40;
    QMap<int, QString> removed;
    for (int row : rows)
        removed[table->text(row, 0).toInt()] = table->text(row, columnOf(0, TextPart));
    for (int row = 0; row < table->rowCount(); ++row)
        if (!rows.contains(row)) // of two with one number the other is shown
            removed.remove(table->text(row, 0).toInt());

    QStringList shown;
    for (const ConstantTextUse &use : constantTextUses(page))
        if (removed.contains(use.number))
            shown += use.widget + QStringLiteral(": ") + removed[use.number].simplified().left(longestText);
    if (shown.isEmpty())
        return true;
    const QString question = tr("These static texts show what you delete:\n%1\n"
                                "They will show the first text instead. Delete it?");
    if (!askYesNo(question.arg(shortList(shown)), tr("Message"), this))
        return false;
    // Only after a yes, and only for texts in use: addText() then stays above the highest removed
    // number, so that no widget takes up a new text by accident.
    lastUsedNumber = qMax(lastUsedNumber, removed.lastKey());
    return true;
}

void Constanttextedit::setColour(int row, int column, const QString &colour)
{
    table->setCell(row, column, colour, DataTable::Cell::Fixed);
    if (!colour.isEmpty())
        table->item(row, column)
            ->setIcon(colourSwatch(colourOf(colour), fontMetrics().ascent(), devicePixelRatioF()));
}

// The id is kept while its file is missing.
void Constanttextedit::setFont(int row, int column, const QString &fontId)
{
    QString name;
    for (const QString &font : page.project().fontFileList())
        if (name.isEmpty() && QString::number(fontIdOf(font)) == fontId)
            name = font;
    table->setCell(row, column, name, DataTable::Cell::Fixed);
    // The cell shows the file name, but textAt() reads the id from here. An id without a file thus
    // has an empty cell and is still saved.
    table->item(row, column)->setData(Qt::UserRole, fontId);
}

// Signals aren't blocked here, so that a choice is handled by the cellChanged connection like
// typed text. Closing the picker without a choice leaves the cell as it is.
void Constanttextedit::choose(int row, int column)
{
    if (column == 0)
        return;
    const QString present = table->text(row, column);
    if (partOf(column) == ColourPart) {
        if (const auto colour = pickColour(edit::colour("Select Label Color"), present, this))
            setColour(row, column, *colour);
    } else {
        const QRect cell = table->visualItemRect(table->item(row, column));
        const QPoint below = table->viewport()->mapToGlobal(cell.bottomLeft());
        if (const auto font = pickChoice(choicesOf(edit::font, page.project()), present, below, this))
            setFont(row, column, QString::number(fontIdOf(*font)));
    }
}

// A text that is empty and has no colour is missing.
ConstantText Constanttextedit::textAt(int row) const
{
    ConstantText text{table->text(row, 0), {}};
    for (int language = 0; language < languageCount; ++language) {
        const ConstantText::Version version{
            table->text(row, columnOf(language, TextPart)), table->text(row, columnOf(language, ColourPart)),
            table->item(row, columnOf(language, FontPart))->data(Qt::UserRole).toString()};
        // The font is dropped along with them, so that a font id alone doesn't make a version.
        const bool isMissing = version.text.isEmpty() && version.colour.isEmpty();
        text.versions += isMissing ? ConstantText::Version{{}, {}, {}} : version;
    }
    return text;
}

void Constanttextedit::preview(int row, int column)
{
    const int position = page.currentWidget();
    // There may be no current cell or no current widget, and the number column belongs to no
    // language.
    if (row < 0 || column < 1 || position < 0)
        return;
    const WidgetPara &shown = page.widget(position);
    const int number = shown.valueOf("Constant_Num").toInt();
    // A widget with number 0 or another text's number is left alone.
    if (number == 0 || number != table->text(row, 0).toInt())
        return;
    const ConstantText::Version version = textAt(row).inLanguage(languageOf(column));
    page.previewWidget(position, [&version](WidgetPara &widget) {
        widget.setValue("staticText", "0"); // else it would show the saved text
        widget.setValue("defaultText", escapeHexText(version.text));
        widget.setValue("fontColor", version.colour);
        widget.setValue("fontID", version.fontId);
    });
}

void Constanttextedit::discard()
{
    if (page.currentWidget() >= 0)
        page.previewWidget(page.currentWidget());
}

QString Constanttextedit::save()
{
    ConstantTexts texts;
    for (int row = 0; row < table->rowCount(); ++row)
        texts += textAt(row);
    // On failure the dialog stays open with the table and the preview untouched, since accept()
    // only shows the returned message.
    if (!writeConstantTexts(path, texts))
        return saveError(path);
    // The preview goes first, then the widgets are brought up to date with the texts now in the
    // file.
    discard();
    updateStaticTexts(page);
    return {};
}
