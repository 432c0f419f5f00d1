/*
 * Reads and writes variables in two ways: through the fields of the top bar, or through the Read
 * and Write cells of the table. Reads ask the work thread for the variable memory and finish in a
 * callback, which fills in the value; writes become bytes first and are then posted to the device.
 * Both ways end by showing the matching command frame in lineEdit, which also takes the reason
 * when a write is refused. AddrInit must run for an image before the tab is enabled, since the
 * constructor leaves it disabled.
 */
#include "emulator/shell/dialogreg.h"

#include "common/codepages.h"
#include "common/hexlists.h"
#include "common/text.h"
#include "emulator/shell/ui_dialogreg.h"
#include "emulator/shell/workthread.h"
#include "format/commandframe.h"
#include "look/tablelook.h"

#include <QHeaderView>
#include <QKeyEvent>
#include <QMenu>
#include <QStyledItemDelegate>

namespace {

enum Kind { Numerical, Text };

// The order must match numberNames: the index of comboBox_CodeType picks from this array, and
// showInTopBar turns a type back into that index.
constexpr ValueType numberTypes[] = {ValueType::Char,    ValueType::Short,  ValueType::Int,
                                     ValueType::Uchar,   ValueType::Ushort, ValueType::Uint,
                                     ValueType::Longlong};
const QStringList numberNames{"char", "short", "int", "uchar", "ushort", "uint", "longlong"};
// The position is cast straight to VariableEncoding in topBarType, so the order has to follow that
// enum.
const QStringList encodingNames{"GB2312", "GBK", "BIG5", "Unicode", "UTF-8"};

// Strips the prefix from the text itself and tells whether it was there, so a second call on the
// same text can look for a second prefix.
bool takeHexPrefix(QString &text)
{
    const bool isHex = text.startsWith("0x", Qt::CaseInsensitive);
    if (isHex)
        text.remove(0, 2);
    return isHex;
}

class ButtonDelegate : public QStyledItemDelegate
{
public:
    using QStyledItemDelegate::QStyledItemDelegate;

protected:
    // Centres the icon by giving it the full width of the cell.
    void initStyleOption(QStyleOptionViewItem *option, const QModelIndex &index) const override
    {
        QStyledItemDelegate::initStyleOption(option, index);
        option->decorationAlignment = Qt::AlignCenter;
        option->decorationSize = {option->rect.width(), 18};
    }
};

} // namespace

DialogReg::DialogReg(WorkThread &workThread)
    : ui(new Ui::DialogReg)
    , workThread(workThread)
{
    ui->setupUi(this);
    // Connected before the items are added: the first item added becomes current, and that signal
    // fills comboBox_CodeType.
    connect(ui->comboBox_VarType, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
            &DialogReg::OnSelectChanged);
    connect(ui->lineEdit_VarAddr, &QLineEdit::textChanged, this, &DialogReg::checkAddress);
    // Enter goes through click(), which does nothing while the button is disabled, so checkAddress
    // guards the keyboard as well.
    connect(ui->lineEdit_VarAddr, &QLineEdit::returnPressed, ui->pushButton_VarRead, &QPushButton::click);
    connect(ui->lineEdit_2, &QLineEdit::returnPressed, ui->pushButton_VarWrite, &QPushButton::click);
    ui->comboBox_VarType->addItems({"Numerical", "String"});
    // The field starts empty and sends no textChanged, so the buttons are set by hand here.
    checkAddress({});
    prepareTable();
    variables.setRows(systemRows());
    setEnabled(false);
}

// Defined here because unique_ptr needs the complete Ui::DialogReg to delete it, and the header
// merely declares that class.
DialogReg::~DialogReg() = default;

void DialogReg::prepareTable()
{
    QTableView *table = ui->tableWidget;
    table->setModel(&variables);
    table->installEventFilter(this);
    table->horizontalHeader()->setMinimumSectionSize(36);
    const auto width = [table](int column) { return table->horizontalHeader()->sectionSizeHint(column); };
    setTableLook(*table, {width(VariableModel::Page), 0, 0, width(VariableModel::VarAddr), 0,
                          width(VariableModel::Read), width(VariableModel::Write)});
    copyWholeRows(*table, 2);
    table->horizontalHeader()->setTextElideMode(Qt::ElideRight);
    auto *buttons = new ButtonDelegate(this);
    table->setItemDelegateForColumn(VariableModel::Read, buttons);
    table->setItemDelegateForColumn(VariableModel::Write, buttons);
}

void DialogReg::AddrInit(const QString &folder, const UiConfig &newConfig, bool isRunning)
{
    config = newConfig;
    // What the fields hold belongs to the previous image.
    ui->lineEdit_VarAddr->clear();
    ui->lineEdit_2->clear();
    ui->lineEdit->clear();
    setEnabled(isRunning);
    if (!isRunning)
        return variables.setRows(systemRows());
    // The file names are appended directly, so folder has to end with a separator.
    variables.setRows(systemRows() + loadWidgetCsv(folder + "DisplayWidget.csv", folder + "TouchWidget.csv"));
    workThread.readVariables(this, [this](const VarMemory &memory) {
        // The values go into the model first, because the top bar then takes the value of row 0
        // from it.
        variables.showValues(memory);
        showInTopBar(variables.row(0), variables.value(0));
    });
}

// Refills the format list for the chosen kind, which also puts its selection back to the first
// entry.
void DialogReg::OnSelectChanged()
{
    ui->comboBox_CodeType->clear();
    ui->comboBox_CodeType->addItems(ui->comboBox_VarType->currentIndex() == Text ? encodingNames
                                                                                 : numberNames);
}

// Needs a selected entry in comboBox_CodeType, as its index goes into numberTypes unchecked. Index
// 4 under Numerical gives Ushort.
VariableType DialogReg::topBarType() const
{
    const int format = ui->comboBox_CodeType->currentIndex();
    if (ui->comboBox_VarType->currentIndex() == Text)
        return {true, {}, VariableEncoding(format)};
    return {false, numberTypes[format]};
}

void DialogReg::showInTopBar(const AddressRow &row, const QString &value)
{
    const VariableType &type = row.type;
    // The kind comes before the format: changing it refills the format list and would undo a
    // format set earlier.
    ui->comboBox_VarType->setCurrentIndex(type.isText ? Text : Numerical);
    ui->comboBox_CodeType->setCurrentIndex(
        type.isText ? int(type.encoding)
                    : int(std::find(numberTypes, std::end(numberTypes), type.number) - numberTypes));
    ui->lineEdit_VarAddr->setText(row.address);
    ui->lineEdit_2->setText(value);
}

void DialogReg::checkAddress(const QString &typed)
{
    for (QPushButton *button : {ui->pushButton_VarRead, ui->pushButton_VarWrite})
        button->setEnabled(typedAddress(typed).has_value());
}

// Without it nothing can be pressed.
QString DialogReg::completedAddress()
{
    // Writes the address back in its completed form, so that the field, the request and the frame
    // agree. The optional is read without a test, so call this just from the two buttons that
    // checkAddress enables.
    ui->lineEdit_VarAddr->setText(*typedAddress(ui->lineEdit_VarAddr->text()));
    return ui->lineEdit_VarAddr->text();
}

void DialogReg::on_pushButton_VarRead_clicked()
{
    const QString address = completedAddress();
    const VariableType type = topBarType();
    // Address and type are captured as copies, so the value and frame belong to what was asked
    // even if the fields are changed meanwhile.
    workThread.readVariables(this, [=, this](const VarMemory &memory) {
        const QString value = readVariableText(memory, hexTextToInt(address), type);
        ui->lineEdit_2->setText(value);
        showReadFrame(address, value, type);
    });
}

// The index is persistent because the table may get other rows before the memory arrives; it then
// turns invalid instead of pointing at a foreign row.
void DialogReg::readRow(const QPersistentModelIndex &cell)
{
    workThread.readVariables(this, [=, this](const VarMemory &memory) {
        if (!cell.isValid()) // of an image that is gone
            return;
        variables.showValue(cell.row(), memory);
        const AddressRow &row = variables.row(cell.row());
        showReadFrame(row.address, variables.value(cell.row()), row.type);
    });
}

void DialogReg::on_pushButton_VarWrite_clicked()
{
    writeVariable(completedAddress(), ui->lineEdit_2->text(), topBarType());
}

// A value, its bytes behind "0x", or behind a second "0x" bytes that are written as they are.
void DialogReg::writeVariable(const QString &address, const QString &typed, const VariableType &type)
{
    const int at = hexTextToInt(address);
    QString digits = typed;
    // The order of the && matters, since the second call sees the text without its first prefix.
    // "12" is a value as typed, "0x12" leaves "12" as the hex of a value, and "0x0x12" leaves "12"
    // as raw bytes.
    const bool isHex = takeHexPrefix(digits), isRaw = isHex && takeHexPrefix(digits);
    const QByteArray bytes = isRaw ? typedDataToBytes(digits, toGbk)
                                   : variableBytes(isHex ? valueOfHex(digits, type) : typed, type);
    // Empty bytes mean that the text could not be converted, so nothing is posted.
    if (bytes.isEmpty())
        return ui->lineEdit->setText("Nothing was written: the data does not fit its format");
    // Raw bytes skip this test, as they have no type to be checked against.
    if (!isRaw && !isWritable(at, bytes, type))
        return ui->lineEdit->setText(
            takesSingleWords(at) ? "Nothing was written: this address takes single words, as \"short\""
                                 : "Nothing was written: there is no room for it at this address");
    // The closure holds its own copies of address and bytes, since it is run by the work thread
    // later. The frame below is shown without waiting for that.
    workThread.post([=](Device &device) { device.write(at, bytes); });
    showFrame(writeBody(at, bytes));
}

void DialogReg::showReadFrame(const QString &address, const QString &value, const VariableType &type)
{
    // Bytes are rounded up to whole words: 3 bytes ask for 2 words, and an empty text for 1.
    const int bytes = qMax(1, variableBytes(value, type).size()); // an empty text still has its end
    showFrame(readBody(hexTextToInt(address), (bytes + 1) / 2));
}

// As a host would send it to do the same.
void DialogReg::showFrame(const QByteArray &body)
{
    ui->lineEdit->setText(bytesToHexText(buildFrame(body, frameOptionsOf(config))));
    // A long frame would otherwise show its end instead of its header.
    ui->lineEdit->setCursorPosition(0);
}

// Enter and Space press a cell as a click does.
bool DialogReg::eventFilter(QObject *table, QEvent *event)
{
    const int key = event->type() == QEvent::KeyPress ? static_cast<QKeyEvent *>(event)->key() : 0;
    const QModelIndex cell = ui->tableWidget->currentIndex();
    const bool isPress = key == Qt::Key_Space || key == Qt::Key_Return || key == Qt::Key_Enter;
    // Without a current cell the column is -1, so the key passes on to the table as it does in the
    // columns before Read.
    if (!isPress || cell.column() < VariableModel::Read)
        return QWidget::eventFilter(table, event);
    // A held key is swallowed but not repeated, so one press makes one read or write.
    if (!static_cast<QKeyEvent *>(event)->isAutoRepeat())
        on_tableWidget_clicked(cell);
    return true;
}

void DialogReg::on_tableWidget_clicked(const QModelIndex &cell)
{
    const AddressRow &row = variables.row(cell.row());
    if (cell.column() == VariableModel::Read)
        readRow(cell);
    else if (cell.column() == VariableModel::Write)
        writeVariable(row.address, variables.value(cell.row()), row.type);
}

void DialogReg::on_tableWidget_doubleClicked(const QModelIndex &cell)
{
    // Clears the old frame whichever column was hit; the address column also copies its row to the
    // top bar.
    ui->lineEdit->clear();
    if (cell.column() == VariableModel::VarAddr)
        showInTopBar(variables.row(cell.row()), variables.value(cell.row()));
}

void DialogReg::on_tableWidget_customContextMenuRequested(const QPoint &place)
{
    const QModelIndex cell = ui->tableWidget->indexAt(place);
    // A place without a cell gives column -1 and ends here too, as does a row whose page is "-".
    if (cell.column() != VariableModel::Page || cell.data() == "-")
        return;
    auto *menu = new QMenu(this);
    // popup() returns at once, so the menu has to delete itself when it closes.
    menu->setAttribute(Qt::WA_DeleteOnClose);
    // The page is copied as text, because the table may change while the menu is open.
    const QString page = cell.data().toString();
    menu->addAction("goto page", this, [this, page] {
        const QByteArray bytes = variableBytes(page, {});
        workThread.post([bytes](Device &device) { device.write(Register::Page, bytes); });
    });
    menu->popup(ui->tableWidget->viewport()->mapToGlobal(place));
}
