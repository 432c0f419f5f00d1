/*
 * Mirrors the open page in a table and passes the user's selection and row moves back to it.
 * Signals of the page reload the rows, rename one or renew the selection; a drop only asks the
 * page for a new order. As row 0 stands for the page, the widget at position 0 is in row 1.
 * Selections travel both ways, and isSelecting keeps one from coming back as an echo.
 */
#include "designer/widgettable.h"

#include "designer/widgeticon.h"
#include "look/tablelook.h"
#include "project/pageinfo.h"

#include <QDropEvent>
#include <QHash>
#include <QHeaderView>
#include <QScopedValueRollback>
#include <QSignalBlocker>

namespace {

enum Column { WidgetColumn, NameColumn, ColumnCount };
constexpr int pageRow = 0, firstWidgetRow = 1;

// Kept by the address of the type, so that reloading the table doesn't load the icons again.
const QIcon &iconOf(const WidgetType &type)
{
    static QHash<const WidgetType *, QIcon> icons;
    QIcon &icon = icons[&type];
    if (icon.isNull())
        icon = widgetIcon(type);
    return icon;
}

} // namespace

WidgetTable::WidgetTable(QWidget *parent)
    : QTableWidget(0, ColumnCount, parent)
{
    setTableLook(*this, {140, 0});
    horizontalHeader()->setDefaultAlignment(Qt::AlignLeft | Qt::AlignVCenter);
    setEditTriggers(NoEditTriggers);
    setTabKeyNavigation(false);
    setDragDropMode(InternalMove);
    setDragDropOverwriteMode(false);
    connect(this, &QTableWidget::itemSelectionChanged, this, &WidgetTable::selectWidgets);
    retranslate();
}

void WidgetTable::setPage(OpenPage *opened)
{
    // Otherwise the former page would go on changing the table.
    if (page)
        page->disconnect(this);
    page = opened;
    if (page) {
        connect(page, &OpenPage::opened, this, &WidgetTable::loadWidgets);
        connect(page, &OpenPage::widgetsChanged, this, &WidgetTable::loadWidgets);
        connect(page, &OpenPage::widgetChanged, this, &WidgetTable::showName);
        connect(page, &OpenPage::selectionChanged, this, &WidgetTable::showSelection);
    }
    loadWidgets();
}

void WidgetTable::loadWidgets()
{
    // Removing rows can change the selection, which would reach the page through selectWidgets()
    // as if the user had made it.
    const QSignalBlocker quiet(this);
    const bool isPageOpen = page && page->currentPage() >= 0;
    setRowCount(isPageOpen ? firstWidgetRow + page->count() : 0);
    for (int row = 0; row < rowCount(); ++row)
        loadRow(row);
    if (isPageOpen)
        showSelection();
}

void WidgetTable::loadRow(int row)
{
    auto *widget = new QTableWidgetItem, *name = new QTableWidgetItem;
    if (row == pageRow) {
        widget->setText(tr("Page"));
        name->setText(pageName(page->currentPage()));
    } else {
        const WidgetPara &para = page->widget(row - firstWidgetRow);
        widget->setText(para.objectName);
        widget->setIcon(iconOf(*para.type));
        name->setText(para.name);
        for (QTableWidgetItem *item : {widget, name}) // rows are dropped between others, never onto one
            item->setFlags(Qt::ItemIsSelectable | Qt::ItemIsEnabled | Qt::ItemIsDragEnabled);
    }
    setItem(row, WidgetColumn, widget);
    setItem(row, NameColumn, name);
}

void WidgetTable::showName(int position)
{
    QTableWidgetItem *name = item(position + firstWidgetRow, NameColumn);
    if (name->text() != page->widget(position).name)
        name->setText(page->widget(position).name);
}

void WidgetTable::showSelection()
{
    // The change began in selectWidgets(), so the table already shows it.
    if (isSelecting)
        return;
    const QScopedValueRollback selecting(isSelecting, true);
    // Widgets 0, 1 and 4 are in rows 1, 2 and 5 and give two ranges, 1 to 2 and 5 alone.
    QItemSelection rows;
    const auto add = [&](int row) {
        if (!rows.isEmpty() && rows.last().bottom() == row - 1) // one range for rows that follow one another
            rows.last() = {rows.last().topLeft(), model()->index(row, NameColumn)};
        else
            rows.append({model()->index(row, WidgetColumn), model()->index(row, NameColumn)});
    };
    for (int position : page->selection())
        add(position + firstWidgetRow);
    // With no widget selected, it is the page that is selected.
    if (rows.isEmpty())
        add(pageRow);
    const QModelIndex first = rows.first().topLeft();
    // NoUpdate moves only the current cell; the next call then replaces the selection in one step.
    selectionModel()->setCurrentIndex(first, QItemSelectionModel::NoUpdate);
    selectionModel()->select(rows, QItemSelectionModel::ClearAndSelect);
    scrollTo(first);
}

QVector<int> WidgetTable::selectedRowNumbers() const
{
    QVector<int> rows;
    for (const QModelIndex &row : selectionModel()->selectedRows())
        rows += row.row();
    // The selection model needn't list the rows from top to bottom.
    std::sort(rows.begin(), rows.end());
    return rows;
}

void WidgetTable::selectWidgets()
{
    if (isSelecting || !page)
        return;
    const QScopedValueRollback selecting(isSelecting, true);
    std::vector<int> positions;
    // The page's row has no position. Selected alone, it leaves the list empty, which deselects
    // all widgets.
    for (int row : selectedRowNumbers())
        if (row >= firstWidgetRow)
            positions.push_back(row - firstWidgetRow);
    page->select(positions);
}

// The view itself moves nothing: the page changes, and with it the table.
void WidgetTable::dropEvent(QDropEvent *event)
{
    if (event->source() != this)
        return;
    // After a move action the view would delete the dragged rows itself, on top of the reordering
    // by the page.
    event->setDropAction(Qt::IgnoreAction);
    event->accept();

    // The row before which the dragged ones go: the one under the mouse, the next one if the mouse
    // is in its lower half, or the end of the table below all rows.
    int target = indexAt(event->pos()).row();
    if (target < 0)
        target = rowCount();
    else if (event->pos().y() > visualRect(model()->index(target, 0)).center().y())
        ++target;

    const QVector<int> moved = selectedRowNumbers();
    QStringList before, dragged, after;
    for (int row = firstWidgetRow; row < rowCount(); ++row) {
        // With A, B, C, D in rows 1 to 4 and B dropped below D, target is 5: before gets A, C, D
        // and dragged gets B, so the order is A, C, D, B. Dragged rows keep their order among
        // themselves, and the page's row takes no part.
        QStringList &names = moved.contains(row) ? dragged : row < target ? before : after;
        names += item(row, WidgetColumn)->text();
    }
    page->reorderWidgets(before + dragged + after);
}

void WidgetTable::retranslate()
{
    setHorizontalHeaderLabels({tr("Widget"), tr("Name")});
    // The only row with a translated text; without an open page it doesn't exist.
    if (rowCount() > 0)
        item(pageRow, WidgetColumn)->setText(tr("Page"));
}

void WidgetTable::changeEvent(QEvent *event)
{
    QTableWidget::changeEvent(event);
    if (event->type() == QEvent::LanguageChange)
        retranslate();
}
