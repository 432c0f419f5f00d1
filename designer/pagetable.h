// The project's pages: number and name, one row each. A click opens a page, a double click renames it, and
// the context menu adds, copies, empties and deletes pages.
#pragma once

#include "page/openpage.h"

#include <QTableWidget>

class PageTable : public QTableWidget
{
    Q_OBJECT

public:
    explicit PageTable(QWidget *parent = nullptr);

    void setPage(OpenPage *page); // null while no project is open
    void setLocked(bool locked);  // pages can be opened, but none is added, emptied or deleted
    void commitTyped();           // a name that is still being typed counts as entered

signals:
    void pageChosen(int page);
    void aboutToAct(); // a command was chosen
    void aboutToUseFiles();
    void pagesChanged(); // their number or what they hold

protected:
    QItemSelectionModel::SelectionFlags selectionCommand(const QModelIndex &index,
                                                         const QEvent *event) const override;
    void changeEvent(QEvent *event) override;

private:
    QAction *addPageAction(const char *name, const char *icon, void (PageTable::*slot)());
    void newPage();
    void clonePage();
    void cleanPages();
    void deletePage();
    void finish(const QString &error, int pageToOpen);

    QVector<int> chosenPages() const;
    void loadPages();
    void loadPage(int page);
    void showCurrentPage();
    void showName();
    void renamePage(const QTableWidgetItem *item);
    void offerActions();
    void retranslate();

    OpenPage *page = nullptr;
    bool isLocked = false;
    QAction *actionNewPage, *actionClonePage, *actionCleanPage, *actionDeletePage;
};
