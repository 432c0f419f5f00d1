/*
 * Shows the pages of the open project as rows and runs the page commands on them. A row number is
 * also the page number. Going to another row emits pageChosen, and the table afterwards follows
 * whatever page the OpenPage has open. A command that goes ahead ends in finish(), which reloads
 * the rows, opens the wanted page and reports the change before it shows an error. Code that fills
 * cells blocks the table's signals, because itemChanged writes names and currentCellChanged
 * chooses pages.
 */
#include "designer/pagetable.h"

#include "common/text.h"
#include "look/messages.h"
#include "look/tablelook.h"

#include <QAction>
#include <QEvent>
#include <QHeaderView>
#include <QLineEdit>
#include <QSignalBlocker>
#include <QStyledItemDelegate>

namespace {

// ColumnCount must stay last, as it is the number of columns the table is made with.
enum Column { NumberColumn, NameColumn, ColumnCount };

// A name that counts as entered is shown in its open cell again, which would move the cursor to the end.
class NameDelegate : public QStyledItemDelegate
{
public:
    using QStyledItemDelegate::QStyledItemDelegate;

    void setEditorData(QWidget *editor, const QModelIndex &index) const override
    {
        // The cast holds because Qt edits a plain string, as the name cells contain, in a line
        // edit.
        if (static_cast<QLineEdit *>(editor)->text() != index.data().toString())
            QStyledItemDelegate::setEditorData(editor, index);
    }
};

} // namespace

// The actions are made in the order in which the header declares them, which is also their order
// in the context menu.
PageTable::PageTable(QWidget *parent)
    : QTableWidget(0, ColumnCount, parent)
    , actionNewPage(addPageAction("actionNewPage", "page-new", &PageTable::newPage))
    , actionClonePage(addPageAction("actionClonePage", "page-clone", &PageTable::clonePage))
    , actionCleanPage(addPageAction("actionCleanPage", "page-clean", &PageTable::cleanPages))
    , actionDeletePage(addPageAction("actionDeletePage", "page-delete", &PageTable::deletePage))
{
    setTableLook(*this, {60, 0});
    setItemDelegate(new NameDelegate(this));
    horizontalHeader()->setDefaultAlignment(Qt::AlignLeft | Qt::AlignVCenter);
    setContextMenuPolicy(Qt::ActionsContextMenu);
    // Tab then leaves the table instead of walking through its cells.
    setTabKeyNavigation(false);
    setEditTriggers(DoubleClicked | EditKeyPressed);
    // A row that is already the open page is not reported, so showCurrentPage() can move the
    // current cell without choosing the page again.
    connect(this, &QTableWidget::currentCellChanged, this, [this](int row) {
        if (!page || row < 0 || row == page->currentPage())
            return;
        emit pageChosen(row);
        // Queued, so that the current cell does not change again while the change that led here is
        // still being handled.
        if (row != page->currentPage()) // it stays open until its changes are written
            QMetaObject::invokeMethod(this, &PageTable::showCurrentPage, Qt::QueuedConnection);
    });
    connect(this, &QTableWidget::itemChanged, this, &PageTable::renamePage);
    connect(this, &QTableWidget::itemSelectionChanged, this, &PageTable::offerActions);
    retranslate();
    offerActions();
}

QAction *PageTable::addPageAction(const char *name, const char *icon, void (PageTable::*slot)())
{
    auto *action = new QAction(QIcon(QStringLiteral(":/icons/%1.svg").arg(icon)), QString(), this);
    action->setObjectName(name);
    // Qt calls slots in the order they were connected, so aboutToAct is heard before the command
    // runs.
    connect(action, &QAction::triggered, this, &PageTable::aboutToAct);
    connect(action, &QAction::triggered, this, slot);
    addAction(action);
    return action;
}

void PageTable::setPage(OpenPage *opened)
{
    // Without this a signal of the former page would still write into the rows of the new one. The
    // pointer does not own the page, so this must run before that page is deleted.
    if (page)
        page->disconnect(this);
    page = opened;
    if (page) {
        connect(page, &OpenPage::opened, this, &PageTable::showCurrentPage);
        connect(page, &OpenPage::opened, this, &PageTable::showName);
        connect(page, &OpenPage::pageParaChanged, this, &PageTable::showName);
    }
    loadPages();
}

void PageTable::setLocked(bool locked)
{
    isLocked = locked;
    offerActions();
}

// The cell stays open: what is typed next belongs to the name, and would else lead to another page.
void PageTable::commitTyped()
{
    // indexWidget() gives the editor open on the current cell, or null when there is none, which
    // commitData() ignores. The text reaches renamePage() through itemChanged.
    commitData(indexWidget(currentIndex()));
}

void PageTable::loadPages()
{
    const QSignalBlocker quiet(this);
    setRowCount(page ? page->project().pageCount() : 0);
    for (int row = 0; row < rowCount(); ++row)
        loadPage(row);
    if (page && page->currentPage() >= 0)
        showCurrentPage();
    // Called directly, since itemSelectionChanged is blocked here.
    offerActions();
}

void PageTable::loadPage(int number)
{
    // Inside loadPages() this changes nothing: a blocker restores the state it found, so signals
    // stay blocked there.
    const QSignalBlocker quiet(this);
    auto *numberItem = new QTableWidgetItem(intToDecTextPadded(number, 4));
    // Without the editable flag a double click on a number opens no editor.
    numberItem->setFlags(Qt::ItemIsSelectable | Qt::ItemIsEnabled);
    setItem(number, NumberColumn, numberItem);
    setItem(number, NameColumn, new QTableWidgetItem(page->project().pageInfo(number).name));
}

void PageTable::showName()
{
    const QSignalBlocker quiet(this);
    // item() is null when no page is open and the current page is -1.
    if (QTableWidgetItem *name = item(page->currentPage(), NameColumn))
        name->setText(page->pagePara().name);
}

void PageTable::showCurrentPage()
{
    // The queued call can arrive after setPage(nullptr), hence the test for null.
    if (!page || page->currentPage() == currentRow())
        return;
    setCurrentCell(page->currentPage(), NumberColumn);
    scrollToItem(currentItem());
}

// pagePara() belongs to the open page, so a name is written only from that page's row. The other
// values go back as they were.
void PageTable::renamePage(const QTableWidgetItem *item)
{
    PagePara para = page->pagePara();
    para.name = withoutSeparators(item->text());
    if (item->row() == page->currentPage())
        page->setPagePara(para);
}

// With Ctrl, too: whatever row is gone to is the open page, and highlighted.
QItemSelectionModel::SelectionFlags PageTable::selectionCommand(const QModelIndex &index,
                                                                const QEvent *event) const
{
    const auto command = QTableWidget::selectionCommand(index, event);
    // Toggle would deselect a highlighted row while making it current. Select only adds rows.
    if (command & QItemSelectionModel::Toggle)
        return QItemSelectionModel::Select | QItemSelectionModel::Rows;
    // Ctrl with an arrow key moves the current cell without selecting it. Here the row gone to
    // becomes the only one selected.
    const bool isKey = event && event->type() == QEvent::KeyPress;
    return isKey && command == QItemSelectionModel::NoUpdate
               ? QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows
               : command;
}

QVector<int> PageTable::chosenPages() const
{
    QVector<int> pages;
    for (const QModelIndex &row : selectionModel()->selectedRows())
        pages += row.row();
    return pages;
}

// Only the last page can go, and never the first.
void PageTable::offerActions()
{
    // With five pages last is 4, and deleting is offered only if the selection is exactly row 4.
    // With one page last is 0, so it is not offered.
    const bool isOpen = page && page->currentPage() >= 0 && !isLocked;
    for (QAction *action : {actionNewPage, actionClonePage, actionCleanPage})
        action->setEnabled(isOpen);
    const int last = rowCount() - 1;
    actionDeletePage->setEnabled(isOpen && last > 0 && chosenPages() == QVector<int>{last});
}

void PageTable::newPage()
{
    const QString error = page->project().newPage();
    finish(error, page->project().pageCount() - 1);
}

// Copies the open page, whatever rows are selected. Its changes are kept first, and if that fails
// nothing is cloned.
void PageTable::clonePage()
{
    emit aboutToUseFiles();
    QString error = page->keepChanges();
    if (error.isEmpty())
        error = page->project().clonePage(page->currentPage(), page->pageLines());
    finish(error, page->project().pageCount() - 1);
}

void PageTable::cleanPages()
{
    const QVector<int> pages = chosenPages();
    if (!askYesNo(pages.size() > 1 ? tr("Do you want to clean these pages?")
                                   : tr("Do you want to clean the page?"),
                  tr("Message"), this))
        return;
    emit aboutToUseFiles();
    QString error;
    // The first error stops the cleaning of the pages after it.
    for (int cleaned : pages)
        if (error.isEmpty())
            error = page->project().cleanPage(cleaned);
    // Reloaded after an error too, because the open page may have been cleaned before it occurred.
    if (pages.contains(page->currentPage()))
        page->reload();
    finish(error, page->currentPage());
}

void PageTable::deletePage()
{
    if (!askYesNo(tr("Do you want to delete the page? Undo cannot bring it back"), tr("Message"), this))
        return;
    const QString error = page->deleteLastPage();
    finish(error, page->currentPage());
}

void PageTable::finish(const QString &error, int pageToOpen)
{
    // The rows come first, so that a new page has its row when switchToPage() makes the table go
    // there. The error box comes last, because it waits for the user while everything else is
    // already up to date.
    loadPages();
    if (pageToOpen != page->currentPage())
        page->switchToPage(pageToOpen);
    offerActions();
    emit pagesChanged();
    if (!error.isEmpty())
        showInfoBox(error, tr("Warning"), this);
}

void PageTable::retranslate()
{
    setHorizontalHeaderLabels({tr("Page"), tr("Name")});
    actionNewPage->setText(tr("NewPage"));
    actionClonePage->setText(tr("ClonePage"));
    actionCleanPage->setText(tr("CleanPage"));
    actionDeletePage->setText(tr("DeletePage"));
}

void PageTable::changeEvent(QEvent *event)
{
    QTableWidget::changeEvent(event);
    if (event->type() == QEvent::LanguageChange)
        retranslate();
}
