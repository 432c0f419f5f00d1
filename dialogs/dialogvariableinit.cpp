/*
 * Edits a list of addresses with their data and shows beside each the numbers that the data stands
 * for. The table itself holds the list: rows are read from the file in the constructor and
 * collected again in save(). A changed cell, whether typed, set from the menu or set by the
 * editor, passes through one handler that renews the numbers, marks the change and keeps a spare
 * row at the end. Code that fills cells from within that handler blocks the table's signals so
 * that it does not call itself.
 */
#include "dialogs/dialogvariableinit.h"

#include "common/hexlists.h"
#include "common/text.h"
#include "dialogs/datatable.h"
#include "look/directeditor.h"
#include "project/project.h"
#include "project/variableinit.h"

#include <QBoxLayout>
#include <QCheckBox>
#include <QMenu>
#include <QRegularExpression>

namespace {

// NumberColumn is derived from the data and is not saved. ColumnCount has to stay last, as it
// gives the number of columns.
enum Column { AddressColumn, DataColumn, NumberColumn, ColumnCount };

// The bytes as they are understood. What holds a text or a remark stays as it was typed.
std::optional<QString> enteredData(const QString &typed)
{
    // Hexadecimal digits must come in pairs, and a run of them must end at a space, a slash or the
    // end. So 05DC and 05 DC match, but 05D does not. A quoted text may lack its closing quote,
    // and a slash starts a remark that runs to the end.
    static const QRegularExpression readable(QRegularExpression::anchoredPattern(
        QStringLiteral(R"re(((?:[0-9A-Fa-f]{2})+(?=[ /]|$)|"[^"]*(?:"|$)| )+(?:/.*)?)re")));
    const QByteArray bytes = parseVariableInitData(typed);
    // Empty input is accepted, as it clears the cell. Other input that gives no bytes is refused.
    if (!typed.isEmpty() && (bytes.isEmpty() || !readable.match(typed).hasMatch()))
        return std::nullopt;
    return typed.contains(u'"') || typed.contains(u'/') ? typed : bytesToHexText(bytes);
}

// Each variable's value as the module will have it: "35" is the first byte of 13568.
QString numbersOf(const QString &data)
{
    QByteArray bytes = parseVariableInitData(data);
    if (bytes.isEmpty() || data.contains(u'"')) // a text tells its value itself
        return {};
    // Completes an odd last byte to a word. 05 DC 35 becomes 05DC 3500 and is shown as 1500,
    // 13568; an even number of bytes gets nothing added.
    bytes += QByteArray(bytes.size() % 2, '\0');
    return hexBytesToList(QString::fromLatin1(bytes.toHex()), ValueType::Ushort)
        .replace(u',', QLatin1String(", "));
}

} // namespace

DialogVariableInit::DialogVariableInit(Project &project, QWidget *parent)
    : DataDialog(QT_TR_NOOP("Do you need to save ?"), parent)
    , project(project)
    , table(new DataTable)
    , isUsedBox(new QCheckBox)
{
    // Set before the signal is connected, so that opening the window does not count as a change.
    isUsedBox->setChecked(project.settings().variableInit);
    table->setColumnCount(ColumnCount);
    table->setInput(AddressColumn,
                    [](const QString &typed) { return typed.isEmpty() ? typed : typedAddress(typed); });
    table->setContextMenuPolicy(Qt::CustomContextMenu);
    content->addWidget(table);
    content->addWidget(isUsedBox);
    resize(480, 600);

    const auto inits = readVariableInitFile(project.variableInitFile());
    isRead = inits.has_value();
    for (const VariableInit &init : inits.value_or(VariableInits())) {
        const int row = table->rowCount();
        table->insertRow(row);
        table->setCell(row, AddressColumn, init.address);
        table->setCell(row, DataColumn, init.data);
        showNumbers(row);
    }
    addSpareRow();
    table->setCurrentCell(0, AddressColumn);
    // hadValues lives on between calls. The box is ticked when the table goes from no complete row
    // to at least one, so a user who unticks it later is not overruled by the next edit. Connected
    // after the rows are filled, so loading them changes nothing.
    connect(table, &DataTable::cellChanged, this, [this, hadValues = hasValues()](int row) mutable {
        showNumbers(row);
        if (!hadValues && hasValues())
            isUsedBox->setChecked(true);
        hadValues = hasValues();
        setModified();
        addSpareRow();
    });
    connect(table, &DataTable::customContextMenuRequested, this, &DialogVariableInit::openMenu);
    connect(isUsedBox, &QCheckBox::toggled, this, [this] { setModified(); });
    retranslate();
}

void DialogVariableInit::retranslate()
{
    setWindowTitle(tr("Variable initial values"));
    table->setHorizontalHeaderLabels({tr("Variable address"), tr("Value"), tr("As a number")});
    // Set here rather than in the constructor because the refusal message depends on the language.
    table->setInput(DataColumn, enteredData,
                    tr("%1 cannot be read. Type bytes, as in 05 DC, or a text in double quotes."));
    isUsedBox->setText(tr("Variable Initialize"));
    // The editor is made anew with each change of language; on the first call the pointer is null
    // and deleting it does nothing. Its data type has to be set again on the new object.
    delete editor;
    editor = new DirectEditor(this);
    editor->dataTypeName = QStringLiteral("short");
}

// A row counts once it has both an address and data.
bool DialogVariableInit::hasValues() const
{
    for (int row = 0; row < table->rowCount(); ++row)
        if (!table->text(row, AddressColumn).isEmpty() && !table->text(row, DataColumn).isEmpty())
            return true;
    return false;
}

// The table always ends in an empty row to type into.
void DialogVariableInit::addSpareRow()
{
    const int last = table->rowCount() - 1;
    if (last >= 0 && table->isRowEmpty(last))
        return;
    // The new empty cells would otherwise run the change handler, which marks the window as
    // modified and calls this method again.
    const QSignalBlocker blocker(table);
    table->insertRow(last + 1);
    for (int column = 0; column < ColumnCount; ++column)
        table->setCell(last + 1, column, QString());
    showNumbers(last + 1);
}

void DialogVariableInit::showNumbers(int row)
{
    // Writing the number cell would otherwise run the handler that called this.
    const QSignalBlocker blocker(table);
    table->setCell(row, NumberColumn, numbersOf(table->text(row, DataColumn)), DataTable::Cell::Fixed);
    table->item(row, NumberColumn)->setFlags(Qt::NoItemFlags); // Tab passes it
}

void DialogVariableInit::openMenu(const QPoint &point)
{
    const QTableWidgetItem *item = table->itemAt(point);
    if (!item || item->column() != DataColumn)
        return;
    // popup() returns at once, so the menu has to outlive this method and deletes itself when it
    // closes. The actions keep the row number rather than the item, which may be replaced by then.
    auto *menu = new QMenu(this);
    menu->setAttribute(Qt::WA_DeleteOnClose);
    const int row = item->row();
    menu->addAction(tr("edit"), this, [=, this] { editData(row); });
    menu->addAction(tr("delete"), this, [=, this] { table->item(row, DataColumn)->setText(QString()); });
    menu->popup(table->viewport()->mapToGlobal(point));
}

// The editor gets the bytes that the text stands for. Data that stands for none goes in as it is. A text in
// quotes stays one unless its bytes change.
void DialogVariableInit::editData(int row)
{
    const QString text = table->text(row, DataColumn);
    const QByteArray bytes = parseVariableInitData(text);
    editor->hexData = bytes.isEmpty() ? text : QString::fromLatin1(bytes.toHex().toUpper());
    editor->loadData();
    // Accepting the editor without changing the bytes leaves the cell alone, so quotes and remarks
    // survive. With no bytes to compare, accepting takes over the editor's data.
    if (editor->exec() == Accepted &&
        (bytes.isEmpty() || QByteArray::fromHex(editor->hexData.toLatin1()) != bytes))
        table->item(row, DataColumn)->setText(spacedHexBytes(editor->hexData));
}

QString DialogVariableInit::save()
{
    VariableInits inits;
    for (int row = 0; row < table->rowCount(); ++row)
        if (!table->isRowEmpty(row))
            inits += {table->text(row, AddressColumn), table->text(row, DataColumn)};
    // The file is written first. If that fails, the project does not take over the state of the
    // box.
    const QString path = project.variableInitFile();
    return writeVariableInitFile(path, inits) ? project.useVariableInits(isUsedBox->isChecked())
                                              : saveError(path);
}
