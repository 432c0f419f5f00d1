/*
 * Shows a command list file as table rows and writes the rows back. setRow() and rowAt() carry a
 * command into its cells and out again, with the values that have no column kept in the first
 * cell's data roles. A user's change arrives through cellChanged, which ticks a newly completed
 * command, marks the list as unsaved and adds a spare row; code that fills whole rows blocks that
 * signal and does what is due itself. Saving and exporting gather the rows through takeCommands(),
 * which stops at an incomplete one.
 */
#include "dialogs/dialogmodbus.h"

#include "common/text.h"
#include "dialogs/datatable.h"
#include "look/messages.h"
#include "look/savedialog.h"
#include "paratable/choices.h"
#include "project/pagefile.h"

#include <QBoxLayout>
#include <QFileDialog>
#include <QHeaderView>
#include <QMenu>
#include <QPushButton>

namespace {

using Command = ModbusCommand;

// Counts the spare row too. It limits what can be added here; load() shows a longer file in full.
constexpr int mostRows = 512;
constexpr int selectColumn = 0;

struct CellColumn
{
    const char *caption;
    Command::Cell cell;
    Editor editor = {};

    // Where there is a menu, one of its values.
    std::optional<QString> entered(const QString &typed) const
    {
        // The menu is compared by value and its own spelling is stored: a function that reads as 3
        // becomes 0x03, while one that reads as 7 matches no item and is refused. An empty text
        // passes, so a cell can be emptied.
        const std::optional<QString> text = Command::entered(cell, typed);
        if (!text || text->isEmpty() || !hasChoices(editor))
            return text;
        for (const QString &item : QString::fromLatin1(editor.items).split(u'|'))
            if (hexTextToInt(item) == hexTextToInt(*text))
                return item;
        return std::nullopt;
    }
};

const CellColumn columns[]{
    // from the second
    {QT_TRANSLATE_NOOP("DialogModbus", "Address"), Command::Address},
    {QT_TRANSLATE_NOOP("DialogModbus", "Function"), Command::Function,
     edit::choice("0x03|0x04|0x06|0x10|0x01|0x02|0x05|0x0F")},
    {QT_TRANSLATE_NOOP("DialogModbus", "Register"), Command::Register},
    {QT_TRANSLATE_NOOP("DialogModbus", "WriteAddr"), Command::WriteAddr},
    {QT_TRANSLATE_NOOP("DialogModbus", "Quantity"), Command::Quantity},
    {QT_TRANSLATE_NOOP("DialogModbus", "Operation"), Command::Operation, edit::choice("0x00|0x01|0x02|0x03")},
    {QT_TRANSLATE_NOOP("DialogModbus", "Parameter"), Command::Parameter},
    {QT_TRANSLATE_NOOP("DialogModbus", "Repeat"), Command::Repeat},
    {QT_TRANSLATE_NOOP("DialogModbus", "Response(ms)"), Command::ResponseTime},
};
// The nine columns above take 1 to 9, so this is 10 and the table has 11.
constexpr int descriptionColumn = 1 + int(std::size(columns));

// They ride on the Select cell, so that a loaded command is saved with them unchanged.
constexpr int itemRole = Qt::UserRole, reserveRole = Qt::UserRole + 1; // cells without a column
constexpr int completeRole = Qt::UserRole + 2;

bool isEmpty(const Command &command)
{
    return command.description.isEmpty() && !command.isSelected &&
           std::all_of(command.cells.begin(), command.cells.end(), [](auto &cell) { return cell.isEmpty(); });
}

} // namespace

DialogModbus::DialogModbus(const QString &commandListFile, QWidget *parent)
    : DataDialog(QT_TR_NOOP("Do you need to save command.list?"), parent)
    , path(commandListFile)
    , table(new DataTable)
    , importButton(new QPushButton)
    , exportButton(new QPushButton)
{
    table->setColumnCount(descriptionColumn + 1);
    int at = selectColumn;
    for (const CellColumn &column : columns) {
        table->setInput(++at, [&column](const QString &typed) { return column.entered(typed); });
        if (hasChoices(column.editor))
            table->setMenu(at);
    }
    table->horizontalHeader()->setSectionResizeMode(QHeaderView::ResizeToContents);
    table->horizontalHeader()->setSectionResizeMode(descriptionColumn, QHeaderView::Stretch);
    table->setContextMenuPolicy(Qt::CustomContextMenu);

    auto *buttons = new QHBoxLayout;
    buttons->addWidget(importButton);
    buttons->addWidget(exportButton);
    buttons->addStretch();
    content->addLayout(buttons);
    content->addWidget(table);
    resize(1000, 600);

    const auto commands = readCommandListFile(path);
    // An unreadable file shows as an empty list, so this has to tell the two apart.
    isRead = commands.has_value();
    load(commands.value_or(ModbusCommands()));
    connect(importButton, &QPushButton::clicked, this, &DialogModbus::importCommands);
    connect(exportButton, &QPushButton::clicked, this, &DialogModbus::exportCommands);
    connect(table, &DataTable::choiceRequested, this, &DialogModbus::choose);
    connect(table, &DataTable::customContextMenuRequested, this, &DialogModbus::openMenu);
    connect(table, &DataTable::cellChanged, this, [this](int row) {
        selectFinished(row);
        setModified();
        addSpareRow();
    });
    retranslate();
}

void DialogModbus::retranslate()
{
    setWindowTitle(tr("Modbus"));
    importButton->setText(tr("Load..."));
    exportButton->setText(tr("Save as..."));
    QStringList captions{tr("Select")};
    for (const CellColumn &column : columns)
        captions += tr(column.caption);
    table->setHorizontalHeaderLabels(captions << tr("Description"));
}

void DialogModbus::load(const ModbusCommands &commands)
{
    table->setRowCount(0);
    for (const Command &command : commands)
        insertRow(table->rowCount(), command);
    addSpareRow();
    // After addSpareRow(), which gives even an empty list a row, so there is a cell to make
    // current.
    table->setCurrentCell(0, selectColumn + 1);
}

void DialogModbus::insertRow(int row, const Command &command)
{
    // Keeps the new cells from counting as edits. The view still follows, as the model's own
    // signals are not blocked.
    const QSignalBlocker blocker(table);
    table->insertRow(row);
    setRow(row, command);
}

void DialogModbus::setRow(int row, const Command &command)
{
    const QSignalBlocker blocker(table);
    table->setCell(row, selectColumn, QString(), DataTable::Cell::Fixed);
    QTableWidgetItem *select = table->item(row, selectColumn);
    select->setFlags(select->flags() | Qt::ItemIsUserCheckable);
    select->setCheckState(command.isSelected ? Qt::Checked : Qt::Unchecked);
    select->setData(itemRole, command.cells[Command::Item]);
    select->setData(reserveRole, command.cells[Command::Reserve]);
    // A loaded command that is complete but not ticked is noted as complete, so edits that keep it
    // complete leave it unticked.
    select->setData(completeRole, command.isComplete());
    int at = selectColumn;
    for (const CellColumn &column : columns)
        table->setCell(row, ++at, command.cells[column.cell]);
    table->setCell(row, descriptionColumn, command.description);
}

// Needs a row made by setRow(), as the Select cell is used without a test.
ModbusCommand DialogModbus::rowAt(int row) const
{
    Command command;
    const QTableWidgetItem *select = table->item(row, selectColumn);
    command.isSelected = select->checkState() == Qt::Checked;
    command.cells[Command::Item] = select->data(itemRole).toString();
    command.cells[Command::Reserve] = select->data(reserveRole).toString();
    int at = selectColumn;
    for (const CellColumn &column : columns)
        command.cells[column.cell] = table->text(row, ++at);
    command.description = table->text(row, descriptionColumn);
    return command;
}

// A command that is typed is one to be sent.
void DialogModbus::selectFinished(int row)
{
    const QSignalBlocker blocker(table);
    QTableWidgetItem *select = table->item(row, selectColumn);
    const bool isComplete = rowAt(row).isComplete();
    // Ticks at the step from incomplete to complete, not at each edit, so a tick that the user
    // clears on a complete command stays cleared. A command that loses a value keeps its tick.
    if (isComplete && !select->data(completeRole).toBool())
        select->setCheckState(Qt::Checked);
    select->setData(completeRole, isComplete);
}

// The table always ends in an empty row to type into.
void DialogModbus::addSpareRow()
{
    const int rows = table->rowCount();
    // With 511 rows in use a last spare one is added; once that is filled too, the table stays at
    // 512 without one.
    if (rows < mostRows && (rows == 0 || !isEmpty(rowAt(rows - 1))))
        insertRow(rows);
}

void DialogModbus::swapRows(int row, int other)
{
    if (other < 0 || other >= table->rowCount())
        return;
    // Copied out before the next line overwrites its row.
    const Command moved = rowAt(row);
    setRow(row, rowAt(other));
    setRow(other, moved);
    table->setCurrentCell(other, table->currentColumn());
    setModified();
    // The spare row may have moved up, which leaves a filled row at the end.
    addSpareRow();
}

void DialogModbus::removeRow(int row)
{
    table->removeRow(row);
    setModified();
    addSpareRow();
}

void DialogModbus::choose(int row, int column)
{
    // The Select column has no menu, yet its cells are fixed and so send the request too.
    if (column == selectColumn)
        return;
    const QPoint below =
        table->viewport()->mapToGlobal(table->visualItemRect(table->item(row, column)).bottomLeft());
    QVector<Choice> choices;
    for (const QString &item : QString::fromLatin1(columns[column - 1].editor.items).split(u'|'))
        choices += {item, item, {}};
    // Setting the text sends cellChanged, so a choice has the same effects as a typed text. The
    // input function is passed by, as the value already has the menu's spelling.
    if (const auto value = pickChoice(choices, table->text(row, column), below, this))
        table->item(row, column)->setText(*value);
}

void DialogModbus::openMenu(const QPoint &point)
{
    const QTableWidgetItem *item = table->itemAt(point);
    if (!item)
        return;
    const int row = item->row();
    const bool isFull = table->rowCount() >= mostRows;
    auto *menu = new QMenu(this);
    menu->setAttribute(Qt::WA_DeleteOnClose);
    const auto add = [&](const QString &text, bool isPossible, auto act) {
        menu->addAction(text, this, act)->setEnabled(isPossible);
    };
    // The actions run after this method has returned, so they copy the row. An inserted row is
    // empty and would not be saved, hence no setModified() as for a clone.
    add(tr("insert"), !isFull, [=, this] { insertRow(row); });
    add(tr("clone"), !isFull, [=, this] {
        insertRow(row + 1, rowAt(row));
        setModified();
    });
    add(tr("up"), row > 0, [=, this] { swapRows(row, row - 1); });
    add(tr("down"), row < table->rowCount() - 1, [=, this] { swapRows(row, row + 1); });
    add(tr("delete"), true, [=, this] { removeRow(row); });
    menu->popup(table->viewport()->mapToGlobal(point));
}

QString DialogModbus::takeCommands(ModbusCommands &commands)
{
    endTyping();
    // Empty rows are skipped wherever they stand. The first incomplete one is selected and named
    // by its number from 1, so index 4 is Row 5. The list then holds just the rows before it, and
    // both callers drop it.
    for (int row = 0; row < table->rowCount(); ++row) {
        const Command command = rowAt(row);
        if (isEmpty(command))
            continue;
        if (!command.isComplete()) {
            table->selectRow(row);
            return tr("Row %1 is incomplete. Fill in its empty cells or delete it.").arg(row + 1);
        }
        commands += command;
    }
    return {};
}

void DialogModbus::importCommands()
{
    const QString file = QFileDialog::getOpenFileName(this, tr("Select command txt files"),
                                                      folderOfPath(path), tr("file(*.list)"));
    if (file.isEmpty())
        return;
    if (const auto commands = readCommandListFile(file)) {
        // The commands replace the whole list but path stays, so saving writes them to the
        // project's file. A file that cannot be read leaves the table as it was.
        load(*commands);
        setModified();
    } else {
        showReadError(file, this);
    }
}

void DialogModbus::exportCommands()
{
    ModbusCommands commands;
    const QString error = takeCommands(commands);
    if (!error.isEmpty())
        return showMessage(error, this);
    const QString file = askSavePath(tr("Save command txt files"), folderOfPath(path), tr("file(*.list)"),
                                     QStringLiteral("list"), this);
    // Writing a copy leaves the list marked as unsaved, as the project's own file has not changed.
    if (!file.isEmpty() && !writeCommandListFile(file, commands))
        showMessage(saveError(file), this);
}

QString DialogModbus::save()
{
    ModbusCommands commands;
    const QString error = takeCommands(commands);
    if (!error.isEmpty())
        return error;
    return writeCommandListFile(path, commands) ? QString() : saveError(path);
}
