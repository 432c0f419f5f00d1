#include "dialogs/datatable.h"

#include <QHeaderView>

void prepareDataTable(QTableWidget &table)
{
    table.setAlternatingRowColors(true);
    table.setEditTriggers(QTableWidget::DoubleClicked | QTableWidget::EditKeyPressed |
                          QTableWidget::AnyKeyPressed);
    table.verticalHeader()->hide();
    table.verticalHeader()->setDefaultSectionSize(table.fontMetrics().height() + 8);
    table.horizontalHeader()->setHighlightSections(false);
}

void setCell(QTableWidget &table, int row, int column, const QString &text, Cell cell)
{
    auto *item = new QTableWidgetItem(text);
    item->setTextAlignment(Qt::AlignCenter);
    if (cell != Cell::Typed)
        item->setFlags(Qt::ItemIsSelectable | Qt::ItemIsEnabled);
    if (cell == Cell::Caption)
        item->setBackground(table.palette().window());
    table.setItem(row, column, item);
}

QString cellText(const QTableWidget &table, int row, int column)
{
    const QTableWidgetItem *item = table.item(row, column);
    return item ? QStringLiteral("") + item->text() : QStringLiteral("");
}
