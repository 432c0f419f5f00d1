/*
 * Edits a page's batches in two tables: the left one lists the batches, the right one holds the
 * writes of the batch selected there. Both are views of the batches list, and shownBatch links
 * them, so it has to be a valid index whenever current() is used. A typed cell goes through
 * takeWrite() into the list, and save() writes the whole list to the file. Whatever changes the
 * list's structure refills the tables from it. The file watch decides whether typed changes may
 * still be saved when another page is shown.
 */
#include "dialogs/dialogvariablecontrol.h"

#include "common/text.h"
#include "dialogs/datatable.h"
#include "look/messages.h"
#include "project/pagefile.h"

#include <QGridLayout>
#include <QLabel>
#include <QPushButton>

namespace {

// As the module stores them.
constexpr int mostBatches = 255, mostWrites = 63;

// Four for each write that has an address. A batch of three rows, one of them without an address,
// has the length 8.
int lengthOf(const VariableBatch &batch)
{
    return 4 * int(std::count_if(batch.writes.begin(), batch.writes.end(), [](const VariableWrite &write) {
               return write.address != VariableWrite::noAddress;
           }));
}

} // namespace

DialogVariablecontrol::DialogVariablecontrol(QWidget *parent)
    : DataDialog(QT_TR_NOOP("Do you need to save ?"), parent)
    , pageLabel(new QLabel)
    , batchLabel(new QLabel)
    , batchTable(new DataTable)
    , writeTable(new DataTable)
{
    for (DataTable *table : {batchTable, writeTable})
        table->setColumnCount(2);
    batchTable->setSelectionBehavior(DataTable::SelectRows);
    for (int column : {0, 1}) // an empty cell is a place still to be filled
        writeTable->setInput(column, [](const QString &typed) {
            return typed.isEmpty() ? intToHexText(VariableWrite::noAddress, 4) : typedAddress(typed);
        });

    auto *grid = new QGridLayout;
    content->addLayout(grid);
    grid->addWidget(pageLabel, 0, 0, 1, 2);
    grid->addWidget(batchLabel, 0, 2, 1, 2);
    grid->addWidget(batchTable, 1, 0, 1, 2);
    grid->addWidget(writeTable, 1, 2, 1, 2);
    // The column also places the button below its table: 0 and 1 under the batches, 2 and 3 under
    // the writes.
    const auto addButton = [&](int column, auto act) {
        auto *button = new QPushButton;
        grid->addWidget(button, 2, column);
        connect(button, &QPushButton::clicked, this, act);
        return button;
    };
    addButtons[0] = addButton(0, &DialogVariablecontrol::addBatch);
    deleteButtons[0] = addButton(1, &DialogVariablecontrol::removeBatch);
    addButtons[1] = addButton(2, &DialogVariablecontrol::addWrite);
    deleteButtons[1] = addButton(3, &DialogVariablecontrol::removeWrite);
    resize(640, 520);

    // A move within the same row keeps the batch, so the writes are not refilled. The row is -1
    // when no cell is current.
    connect(batchTable, &DataTable::currentCellChanged, this, [this](int row, int, int lastRow) {
        if (row >= 0 && row != lastRow)
            showWrites(row);
    });
    connect(writeTable, &DataTable::cellChanged, this, &DialogVariablecontrol::takeWrite);
    // The buttons, headers and labels have no texts until this runs, so it needs the widgets to
    // exist.
    retranslate();
}

void DialogVariablecontrol::retranslate()
{
    setWindowTitle(tr("Variable Association List"));
    batchTable->setHorizontalHeaderLabels({tr("Number"), tr("Length")});
    writeTable->setHorizontalHeaderLabels({tr("Variable address"), tr("Value")});
    for (QPushButton *button : addButtons)
        button->setText(tr("ADD"));
    for (QPushButton *button : deleteButtons)
        button->setText(tr("DELETE"));
    showPlace();
}

void DialogVariablecontrol::showPlace()
{
    pageLabel->setText(tr("Current page: ") + intToDecTextPadded(shownPage, 4));
    batchLabel->setText(tr("Current number: ") + QString::number(shownBatch + 1));
}

// Returns early for the same unchanged file, which keeps what is being typed. If saving fails, the
// old page stays with its changes. If the file has changed meanwhile, the typed changes give way
// to what it now holds.
void DialogVariablecontrol::showPage(int page, const QString &path)
{
    if (path == file.path() && file.isUnchanged())
        return;
    if (hasUnsavedChanges() && file.isUnchanged())
        if (const QString error = saveChanges(); !error.isEmpty())
            return showMessage(error, this);
    shownPage = page;
    load(path);
}

void DialogVariablecontrol::load(const QString &path)
{
    // Remembered before it is parsed: a change between the two reads is then noticed later instead
    // of passing for known content.
    file.remember(path);
    const auto stored = readVariableControlFile(path);
    isRead = stored.has_value();
    if (!isRead)
        showReadError(path, this);
    // An unreadable file is shown as one blank batch. isRead stays false, so that save() refuses
    // to write this over the file.
    batches = stored.value_or(VariableBatches());
    if (batches.isEmpty())
        batches += VariableBatch();
    setModified(false);
    showBatches();
}

// The module finds a batch by its position in the file.
void DialogVariablecontrol::showBatches()
{
    // Selecting a row below would otherwise call showWrites() through the signal. It is called
    // directly instead, because the row can stay the same while its batch is another.
    const QSignalBlocker blocker(batchTable);
    batchTable->setRowCount(batches.size());
    for (int i = 0; i < batches.size(); ++i) {
        batches[i].key = i + 1;
        batchTable->setCell(i, 0, QString::number(i + 1), DataTable::Cell::Fixed);
        batchTable->setCell(i, 1, QString::number(lengthOf(batches[i])), DataTable::Cell::Fixed);
    }
    // The batch shown before may be gone: with index 4 shown and three batches left, row 2 is
    // selected.
    batchTable->setCurrentCell(qMin(shownBatch, batches.size() - 1), 0);
    showWrites(batchTable->currentRow());
}

void DialogVariablecontrol::showWrites(int batch)
{
    // Has to come before shownBatch changes, since takeWrite() stores into the batch that
    // shownBatch points to.
    endTyping(); // for the batch that was shown
    shownBatch = batch;
    showPlace();
    if (current().writes.isEmpty())
        current().writes += VariableWrite();
    // Without this, filling the address cell would call takeWrite(), which would read the value
    // cell before it is filled and overwrite the write in the list.
    const QSignalBlocker blocker(writeTable);
    writeTable->setRowCount(current().writes.size());
    for (int row = 0; row < current().writes.size(); ++row) {
        writeTable->setCell(row, 0, intToHexText(int(current().writes[row].address), 4));
        writeTable->setCell(row, 1, intToHexText(int(current().writes[row].value), 4));
    }
}

void DialogVariablecontrol::takeWrite(int row)
{
    // Both cells are read whichever of them changed, so they must both be filled before signals
    // reach this.
    current().writes[row] = {quint32(hexTextToInt(writeTable->text(row, 0))),
                             quint32(hexTextToInt(writeTable->text(row, 1)))};
    setModified();
    showLength();
}

void DialogVariablecontrol::showLength()
{
    batchTable->item(shownBatch, 1)->setText(QString::number(lengthOf(current())));
}

void DialogVariablecontrol::addBatch()
{
    if (batches.size() >= mostBatches)
        return;
    batches += VariableBatch();
    // showBatches() selects the row in shownBatch, so this makes the new batch the current one.
    shownBatch = batches.size() - 1;
    setModified();
    showBatches();
    typeInto(0);
}

void DialogVariablecontrol::typeInto(int write)
{
    writeTable->setCurrentCell(write, 0);
    writeTable->setFocus();
}

// Only the last can go: hosts know the others by their numbers.
void DialogVariablecontrol::removeBatch()
{
    if (batches.size() < 2)
        return;
    // Finishes an open cell while its batch still exists.
    endTyping();
    batches.removeLast();
    setModified();
    showBatches();
    typeInto(0);
}

void DialogVariablecontrol::addWrite()
{
    if (current().writes.size() >= mostWrites)
        return;
    endTyping();
    current().writes += VariableWrite();
    showWrites(shownBatch);
    typeInto(writeTable->rowCount() - 1);
}

void DialogVariablecontrol::removeWrite()
{
    endTyping();
    const int last = current().writes.size() - 1, chosen = writeTable->currentRow();
    // With no row chosen, the last write goes: of three writes, index 2. If it was the only one,
    // showWrites() puts a blank write in its place.
    const int row = chosen < 0 ? last : chosen;
    current().writes.removeAt(row);
    setModified();
    showWrites(shownBatch);
    // showWrites() fills the table with its signals blocked, so takeWrite() does not update the
    // length here.
    showLength();
    typeInto(qMin(row, writeTable->rowCount() - 1));
}

QString DialogVariablecontrol::save()
{
    if (!isRead || !writeVariableControlFile(file.path(), batches))
        return saveError(file.path());
    // Otherwise the window's own write would look like a change made by others. The empty text
    // returned below means success.
    file.remember(file.path());
    return {};
}
