#include "look/tablelook.h"

#include "look/theme.h"

#include <QHeaderView>
#include <QTableView>

void setTableLook(QTableView &table, const QVector<int> &widths)
{
    table.setShowGrid(false);
    table.setAlternatingRowColors(true);
    table.setSelectionBehavior(QAbstractItemView::SelectRows);
    table.setVerticalScrollMode(QAbstractItemView::ScrollPerItem);
    table.setWordWrap(false);
    QPalette palette = table.palette(); // a selected row stays as readable as the others
    palette.setColor(QPalette::Highlight, QColor(0xD9E6F5));
    palette.setColor(QPalette::HighlightedText, palette.color(QPalette::Text));
    table.setPalette(palette);
    table.verticalHeader()->hide();
    table.verticalHeader()->setSectionResizeMode(QHeaderView::Fixed);
    table.verticalHeader()->setDefaultSectionSize(table.fontMetrics().height() + 7);

    QHeaderView *header = table.horizontalHeader();
    header->setHighlightSections(false);
    for (int column = 0; column < widths.size(); ++column) {
        header->setSectionResizeMode(column,
                                     widths[column] ? QHeaderView::Interactive : QHeaderView::Stretch);
        if (widths[column])
            header->resizeSection(column, scaled(widths[column]));
    }
}
