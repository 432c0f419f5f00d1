// The widgets of the open page in page order, below a row for the page itself. Rows are dragged to another
// place; a later widget lies above an earlier one.
#pragma once

#include "page/openpage.h"

#include <QTableWidget>

class WidgetTable : public QTableWidget
{
    Q_OBJECT

public:
    explicit WidgetTable(QWidget *parent = nullptr);

    void setPage(OpenPage *page); // null while no project is open

protected:
    void dropEvent(QDropEvent *event) override;
    void changeEvent(QEvent *event) override;

private:
    void loadWidgets();
    void loadRow(int row);
    void showName(int position);
    void showSelection();
    void selectWidgets();
    QVector<int> selectedRowNumbers() const;
    void retranslate();

    OpenPage *page = nullptr;
    bool isSelecting = false; // the page's selection is this table's own doing, or the other way round
};
