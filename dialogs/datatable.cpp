/*
 * Turns what the user does in a cell into a value or a request for a menu. A typed text goes
 * through the delegate to its column's input function; the answer is stored, or the cell keeps its
 * value and a tooltip gives the reason. In a cell that offers a choice, double click and Enter end
 * in choiceRequested, as does a click on the mark, and the listener writes the choice. The
 * delegate reads the table's column maps and leaves its verdict in isRefused, where commitTyped()
 * picks it up.
 */
#include "dialogs/datatable.h"

#include "paratable/rowdelegate.h"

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

    void paint(QPainter *painter, const QStyleOptionViewItem &option, const QModelIndex &index) const override
    {
        QStyledItemDelegate::paint(painter, option, index);
        if (table->menus.contains(index.column()))
            drawMark(*painter, option, true);
    }

    QSize sizeHint(const QStyleOptionViewItem &option, const QModelIndex &index) const override
    {
        const int marks = table->menus.contains(index.column()) ? 2 * markWidth() : 0;
        return QStyledItemDelegate::sizeHint(option, index) + QSize(marks, 0); // the text is centred
    }

    // A text from a spreadsheet brings its line's end with it.
    void setModelData(QWidget *editor, QAbstractItemModel *model, const QModelIndex &index) const override
    {
        QString typed = qobject_cast<QLineEdit *>(editor)->text();
        while (typed.endsWith(u'\n') || typed.endsWith(u'\r'))
            typed.chop(1);
        // A column without an input function gets an empty one here, and its text is stored as
        // typed.
        const Input input = table->inputs.value(index.column());
        const std::optional<QString> entered = input ? input(typed) : typed;
        table->isRefused = !entered;
        if (entered)
            model->setData(index, *entered);
        else
            refuse(typed, index.column(), editor->mapToGlobal(editor->rect().bottomLeft()));
    }

private:
    void refuse(const QString &typed, int column, QPoint where) const
    {
        // A refusal text given to setInput() goes through arg() as well, so it needs a %1 for the
        // typed text.
        const QString reason =
            table->refusals.value(column, DataTable::tr("%1 is no number that fits here")).arg(typed);
        // The table is the timer's context: if it is deleted first, the call is dropped.
        QTimer::singleShot(0, table, [=, this] { // closing the cell would hide it
            if (table->isVisible())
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
    const auto request = [this](const QModelIndex &index) {
        if (offersChoice(index))
            emit choiceRequested(index.row(), index.column());
    };
    // Later, as the table may be gone when the menu closes.
    connect(this, &QTableWidget::doubleClicked, this, request, Qt::QueuedConnection);
}

void DataTable::setInput(int column, const Input &input, const QString &refusal)
{
    inputs[column] = input;
    if (!refusal.isEmpty())
        refusals[column] = refusal;
}

void DataTable::setMenu(int column)
{
    menus += column;
}

// True as well for an index without a cell, which has no flags, so keyPressEvent() looks for a
// current item first.
bool DataTable::offersChoice(const QModelIndex &index) const
{
    return menus.contains(index.column()) || !(index.flags() & Qt::ItemIsEditable);
}

void DataTable::setCell(int row, int column, const QString &text, Cell cell)
{
    // The table owns the new item and deletes the one it replaces. An item can be edited by
    // default, which Fixed and Caption take away. The call sends cellChanged unless the table's
    // signals are blocked.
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

bool DataTable::commitTyped()
{
    // Cleared first, so that an earlier refusal does not count when no cell is open. Otherwise
    // commitData() leads to setModelData(), which sets it anew; the editor closes in either case,
    // and after a refusal the cell shows its old value.
    isRefused = false;
    if (QWidget *editor = state() == EditingState ? indexWidget(currentIndex()) : nullptr) {
        commitData(editor);
        closeEditor(editor, QAbstractItemDelegate::NoHint);
    }
    return !isRefused;
}

// A double click opens the menu.
bool DataTable::edit(const QModelIndex &index, EditTrigger trigger, QEvent *event)
{
    // Other triggers still open such a cell, so a column with a menu can be typed into as well.
    return !(trigger == DoubleClicked && offersChoice(index)) && QTableWidget::edit(index, trigger, event);
}

// So does Enter, and else it opens the cell; a dialog would take it for its OK button.
void DataTable::keyPressEvent(QKeyEvent *event)
{
    const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
    // While a cell is open, the key belongs to the base class. Otherwise Enter is used up here,
    // even where there is no item and nothing happens.
    if (!isEnter || state() == EditingState)
        QTableWidget::keyPressEvent(event);
    else if (currentItem() && offersChoice(currentIndex()))
        emit choiceRequested(currentRow(), currentColumn());
    else if (currentItem())
        editItem(currentItem());
}

// Also a cell that Tab passes becomes the current one, else what is typed next would go into the cell before.
void DataTable::mousePressEvent(QMouseEvent *event)
{
    QTableWidget::mousePressEvent(event);
    const QModelIndex index = indexAt(event->pos());
    if (index.isValid() && !(index.flags() & Qt::ItemIsEnabled))
        selectionModel()->setCurrentIndex(index, QItemSelectionModel::Clear);
}

void DataTable::mouseReleaseEvent(QMouseEvent *event)
{
    QTableWidget::mouseReleaseEvent(event);
    const QModelIndex index = indexAt(event->pos());
    // Released on another cell than the current one, it is no click on the mark.
    if (event->button() == Qt::LeftButton && index == currentIndex() && menus.contains(index.column()) &&
        markIn(visualRect(index)).contains(event->pos()))
        emit choiceRequested(index.row(), index.column());
}
