#include "debugger/commandtable.h"

#include "common/codepages.h"
#include "common/hexlists.h"
#include "look/directeditor.h"
#include "look/messages.h"
#include "look/tablelook.h"

#include <QApplication>
#include <QContextMenuEvent>
#include <QLineEdit>
#include <QMenu>
#include <QPainter>
#include <QRegularExpressionValidator>
#include <QScrollBar>
#include <QStyledItemDelegate>

namespace {

constexpr int longestText = 1 << 20; // a line edit cuts longer texts

// A line is often pasted with its end, which would refuse it; between lines a blank takes its place.
class LineValidator : public QRegularExpressionValidator
{
public:
    using QRegularExpressionValidator::QRegularExpressionValidator;

    State validate(QString &typed, int &cursor) const override
    {
        static const QRegularExpression lineEnds("[\r\n]+");
        if (typed.contains(lineEnds))
            typed = typed.split(lineEnds, Qt::SkipEmptyParts).join(u' ');
        cursor = qMin(cursor, typed.size());
        return QRegularExpressionValidator::validate(typed, cursor);
    }
};

// The bytes of a list as it stands in source code, "on[] = {0x10, 5};"; else the text as it is.
QString listed(const QString &typed)
{
    static const QRegularExpression remark("(?<=[]};])\\s*/.*"), name("^[^\"/=]*="), signs("[\\s,;{}[\\]]+"),
        listSigns("[,;{[]"), number("^(?:0[xX][0-9A-Fa-f]+|[0-9])$"), digit("^(.)$");
    const QString behind = remark.match(typed).captured(), list = typed.chopped(behind.size());
    QStringList numbers = QString(list).remove(name).split(signs, Qt::SkipEmptyParts);
    const bool isList = list.contains(listSigns) && numbers.filter(number).size() == numbers.size();
    return isList ? numbers.replaceInStrings(digit, "0\\1").join(u' ') + behind : typed;
}

// "0x10, 0x5" means "10 05", but for quoted texts and remarks.
QString bareDigits(const QString &typed)
{
    static const QRegularExpression signs(
        "(\"[^\"]*\"?|/.*)|"
        "\\b(0)[xX](?=[0-9A-Fa-f](?:[0-9A-Fa-f]{2})*+\\b)|" // its 0 fills the byte
        "\\b0[xX]|,(?= *0[xX])");
    return listed(typed).replace(signs, "\\1\\2");
}

// A line edit whose text reaches the row, and so its CRC, with every key.
class CellDelegate : public QStyledItemDelegate
{
public:
    CellDelegate(CommandModel *rows, QObject *parent)
        : QStyledItemDelegate(parent)
        , rows(rows)
    {
    }

    QWidget *createEditor(QWidget *parent, const QStyleOptionViewItem &,
                          const QModelIndex &index) const override
    {
        auto *edit = new QLineEdit(parent);
        edit->setMaxLength(longestText);
        const char *pattern = index.column() == CommandModel::Cmd    ? "(0[xX])?[0-9A-Fa-f]{0,2}|\\+{0,2}"
                              : index.column() == CommandModel::Addr ? "(0[xX])?[0-9A-Fa-f]{0,4}"
                                                                     : ".*";
        edit->setValidator(new LineValidator(QRegularExpression(pattern), edit));
        connect(edit, &QLineEdit::textEdited, this, [this, edit, cell = QPersistentModelIndex(index)] {
            rows->setData(cell, meant(*edit, cell), Qt::EditRole);
        });
        return edit;
    }

    void setEditorData(QWidget *editor, const QModelIndex &index) const override
    {
        auto *edit = static_cast<QLineEdit *>(editor);
        const QString text = index.data(Qt::EditRole).toString();
        if (meant(*edit, index) != text) // else the cursor would jump to the end while typing
            edit->setText(text);
    }

    // Every key has done it, and a loaded row that was only looked at stays.
    void setModelData(QWidget *, QAbstractItemModel *, const QModelIndex &) const override {}

    void destroyEditor(QWidget *editor, const QModelIndex &index) const override
    {
        rows->normaliseDigits(index);
        QStyledItemDelegate::destroyEditor(editor, index);
    }

protected:
    void initStyleOption(QStyleOptionViewItem *option, const QModelIndex &index) const override
    {
        QStyledItemDelegate::initStyleOption(option, index);
        option->palette.setBrush(QPalette::HighlightedText, option->palette.text()); // red stays red
    }

private:
    static QString meant(const QLineEdit &edit, const QModelIndex &index)
    {
        return index.column() == CommandModel::Description ? edit.text() : bareDigits(edit.text());
    }

    CommandModel *rows;
};

// The check box or the icon of a cell in its middle; a click anywhere in the cell switches the box.
class CentreDelegate : public QStyledItemDelegate
{
public:
    using QStyledItemDelegate::QStyledItemDelegate;

    void paint(QPainter *painter, const QStyleOptionViewItem &option, const QModelIndex &index) const override
    {
        QStyleOptionViewItem cell = option;
        initStyleOption(&cell, index);
        const QIcon icon = cell.icon;
        const bool hasBox = cell.features & QStyleOptionViewItem::HasCheckIndicator;
        cell.features &= ~(QStyleOptionViewItem::HasCheckIndicator | QStyleOptionViewItem::HasDecoration);
        const QStyle *style = option.widget->style();
        style->drawControl(QStyle::CE_ItemViewItem, &cell, painter, option.widget);

        QStyleOptionButton box;
        const int side = hasBox ? style->pixelMetric(QStyle::PM_IndicatorWidth) : 18;
        box.rect = QStyle::alignedRect(option.direction, Qt::AlignCenter, {side, side}, option.rect);
        box.state =
            QStyle::State_Enabled | (cell.checkState == Qt::Checked ? QStyle::State_On : QStyle::State_Off);
        if (hasBox)
            style->drawPrimitive(QStyle::PE_IndicatorCheckBox, &box, painter);
        else
            icon.paint(painter, box.rect);
    }

    bool editorEvent(QEvent *event, QAbstractItemModel *model, const QStyleOptionViewItem &,
                     const QModelIndex &index) override
    {
        const bool isClick = event->type() == QEvent::MouseButtonRelease &&
                             static_cast<QMouseEvent *>(event)->button() == Qt::LeftButton;
        const bool isSpace =
            event->type() == QEvent::KeyPress && static_cast<QKeyEvent *>(event)->key() == Qt::Key_Space;
        const QVariant state = index.data(Qt::CheckStateRole);
        if (!state.isValid() || !(isClick || isSpace))
            return false;
        return model->setData(index, state == Qt::Checked ? Qt::Unchecked : Qt::Checked, Qt::CheckStateRole);
    }
};

} // namespace

CommandTable::CommandTable(QWidget *parent)
    : QTableView(parent)
    , rows(new CommandModel(this))
{
    setModel(rows);
    setItemDelegate(new CellDelegate(rows, this));
    auto *centred = new CentreDelegate(this);
    setItemDelegateForColumn(CommandModel::Select, centred);
    setItemDelegateForColumn(CommandModel::Send, centred);
    setTableLook(*this, {200, 64, 56, 72, 0, 72, 56});
    copyWholeRows(*this, 2);

    connect(this, &QTableView::clicked, this, &CommandTable::pressCell);
}

void CommandTable::pressCell(const QModelIndex &cell)
{
    if (cell.column() == CommandModel::Send)
        emit sendRequested(rows->allRows()[cell.row()]);
}

void CommandTable::keyPressEvent(QKeyEvent *event)
{
    const bool isPress =
        event->key() == Qt::Key_Space || event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
    if (currentIndex().column() != CommandModel::Send || !isPress)
        QTableView::keyPressEvent(event);
    else if (!event->isAutoRepeat())
        pressCell(currentIndex());
}

void CommandTable::closeEditor(QWidget *cellEditor, QAbstractItemDelegate::EndEditHint hint)
{
    QTableView::closeEditor(cellEditor, hint);
    if (hint == QAbstractItemDelegate::SubmitModelCache) // only Enter gives this
        editNextCell();
}

void CommandTable::editNextCell()
{
    const QModelIndex cell = currentIndex();
    QModelIndex next;
    if (cell.column() == CommandModel::Addr) {
        rows->completeAddress(cell.row());
        next = cell.siblingAtColumn(CommandModel::Data);
    } else if (cell.column() == CommandModel::Data) {
        next = cell.sibling(cell.row() + 1, CommandModel::Addr);
        if (!(next.flags() & Qt::ItemIsEditable)) // a delay's
            next = next.siblingAtColumn(CommandModel::Data);
    }
    if (next.isValid()) {
        setCurrentIndex(next);
        edit(next);
    }
}

void CommandTable::contextMenuEvent(QContextMenuEvent *event)
{
    const QModelIndex cell = indexAt(event->pos());
    if (!cell.isValid() || cell.column() == CommandModel::Send)
        return;
    QMenu menu(this);
    if (cell.column() == CommandModel::Select)
        fillSelectMenu(menu);
    else if (cell.column() != CommandModel::Cmd)
        fillRowMenu(menu, cell.row());
    else if (!rows->allRows()[cell.row()].isDelay())
        fillCmdMenu(menu, cell);
    menu.exec(event->globalPos());
}

void CommandTable::fillRowMenu(QMenu &menu, int row)
{
    if (hasValueEditor && !rows->allRows()[row].isDelay())
        menu.addAction(tr("edit"), this, [this, row] { editValue(row); });
    menu.addAction(tr("insert"), this, [this, row] { insertCommand(row, newCommandRow()); });
    menu.addAction(tr("clone"), this, [this, row] { insertCommand(row + 1, rows->allRows()[row]); });
    menu.addAction(tr("delete"), this, [this, row] { removeCommand(row); });
    menu.addAction(tr("up"), this, [this, row] { moveCommand(row, -1); });
    menu.addAction(tr("down"), this, [this, row] { moveCommand(row, 1); });
    menu.addAction(tr("delay"), this, [this, row] { insertCommand(row, newDelayRow()); });
}

void CommandTable::fillSelectMenu(QMenu &menu)
{
    const auto select = [this](Qt::CheckState state) {
        for (const QModelIndex &row : selectionModel()->selectedRows(CommandModel::Select))
            rows->setData(row, state, Qt::CheckStateRole);
    };
    menu.addAction(tr("select all"), this, [select] { select(Qt::Checked); });
    menu.addAction(tr("select none"), this, [select] { select(Qt::Unchecked); });
}

void CommandTable::fillCmdMenu(QMenu &menu, const QModelIndex &cell)
{
    for (const char *code : {"10", "03", "42"})
        menu.addAction(code, this, [this, cell, code] { rows->setData(cell, QString(code), Qt::EditRole); });
}

void CommandTable::insertCommand(int row, const CommandRow &command)
{
    rows->insertCommand(row, command);
    selectRow(row);
}

void CommandTable::moveCommand(int row, int by)
{
    const int to = row + by;
    if (to < 0)
        return showMessage(tr("Has reached the top!"), this);
    if (to >= rows->rowCount())
        return showMessage(tr("Has reached the bottom!"), this);
    rows->moveCommand(row, to);
    selectRow(to);
}

void CommandTable::removeCommand(int row)
{
    if (rows->rowCount() == 1)
        showMessage(tr("Keep at least one line!"), this);
    else
        rows->removeCommand(row);
}

void CommandTable::editValue(int row)
{
    const CommandRow &command = rows->allRows()[row];
    auto *editor = new DirectEditor(window(), DirectEditor::Kind::Command);
    editor->setAttribute(Qt::WA_DeleteOnClose);
    editor->cmdText = command.cmd;
    editor->addrText = command.addr;
    const QByteArray bytes = typedDataToBytes(command.data, toGbk); // a quoted text, too
    editor->hexData = bytes.isEmpty() ? command.data : bytesToHexText(bytes);
    editor->dataTypeName = command.dataType;
    editor->loadData();
    connect(editor, &DirectEditor::SendData, this, [this, row, editor] {
        CommandRow edited = rows->allRows()[row];
        edited.cmd = bareDigits(editor->cmdText);
        edited.addr = bareDigits(editor->addrText);
        edited.data = spacedHexBytes(editor->hexData);
        edited.dataType = editor->dataTypeName;
        rows->replaceCommand(row, edited);
    });
    editor->open();
}

// Turning on past the last row adds one for each notch.
void CommandTable::wheelEvent(QWheelEvent *event)
{
    constexpr int notch = 120;
    const int travel = -event->angleDelta().y();
    if (travel <= 0 || verticalScrollBar()->value() < verticalScrollBar()->maximum()) {
        wheelTravel = 0;
        QTableView::wheelEvent(event);
        return;
    }
    for (wheelTravel += travel; wheelTravel >= notch; wheelTravel -= notch)
        rows->insertCommand(rows->rowCount(), newCommandRow());
    scrollToBottom();
}
