#include "dialogs/datatable.h"

#include <QHeaderView>
#include <QKeyEvent>
#include <QLineEdit>
#include <QStyledItemDelegate>
#include <QTimer>
#include <QToolTip>

class DataTable::Delegate : public QStyledItemDelegate
{
public:
    explicit Delegate(DataTable *table)
        : QStyledItemDelegate(table)
        , table(table)
    {
    }

    void setModelData(QWidget *editor, QAbstractItemModel *model, const QModelIndex &index) const override
    {
        const QString typed = qobject_cast<QLineEdit *>(editor)->text();
        const Input input = table->inputs.value(index.column());
        const std::optional<QString> entered = input ? input(typed) : typed;
        if (entered)
            model->setData(index, *entered);
        else
            refuse(typed, editor->mapToGlobal(editor->rect().bottomLeft()));
    }

private:
    void refuse(const QString &typed, QPoint where) const
    {
        const QString reason = DataTable::tr("%1 is no number that fits here").arg(typed);
        QTimer::singleShot(0, table, [=, this] { // closing the cell would hide it
            QToolTip::showText(where, reason, table);
        });
    }

    DataTable *const table;
};

DataTable::DataTable(QWidget *parent)
    : QTableWidget(parent)
{
    setItemDelegate(new Delegate(this));
    setAlternatingRowColors(true);
    setEditTriggers(DoubleClicked | EditKeyPressed | AnyKeyPressed);
    verticalHeader()->hide();
    verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 8);
    horizontalHeader()->setHighlightSections(false);
    horizontalHeader()->setSectionResizeMode(QHeaderView::Stretch);
    connect(this, &QTableWidget::cellDoubleClicked, this, [this](int row, int column) {
        if (!(item(row, column)->flags() & Qt::ItemIsEditable))
            emit fixedCellActivated(row, column);
    });
}

void DataTable::setInput(int column, const Input &input)
{
    inputs[column] = input;
}

void DataTable::setCell(int row, int column, const QString &text, Cell cell)
{
    auto *item = new QTableWidgetItem(text);
    item->setTextAlignment(Qt::AlignCenter);
    if (cell != Cell::Typed)
        item->setFlags(Qt::ItemIsSelectable | Qt::ItemIsEnabled);
    if (cell == Cell::Caption)
        item->setBackground(palette().window());
    setItem(row, column, item);
}

QString DataTable::text(int row, int column) const
{
    const QTableWidgetItem *cell = item(row, column);
    return QStringLiteral("") + (cell ? cell->text() : QString());
}

bool DataTable::isRowEmpty(int row) const
{
    for (int column = 0; column < columnCount(); ++column)
        if (!text(row, column).isEmpty())
            return false;
    return true;
}

void DataTable::commitTyped()
{
    if (QWidget *editor = state() == EditingState ? indexWidget(currentIndex()) : nullptr) {
        commitData(editor);
        closeEditor(editor, QAbstractItemDelegate::NoHint);
    }
}

// Enter opens the cell; a dialog would take it for its OK button.
void DataTable::keyPressEvent(QKeyEvent *event)
{
    const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
    if (!isEnter || state() == EditingState)
        QTableWidget::keyPressEvent(event);
    else if (currentItem() && currentItem()->flags() & Qt::ItemIsEditable)
        editItem(currentItem());
    else if (currentItem())
        emit fixedCellActivated(currentRow(), currentColumn());
}
