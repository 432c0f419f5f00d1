#include "look/tablelook.h"

#include "look/theme.h"

#include <QApplication>
#include <QClipboard>
#include <QHeaderView>
#include <QShortcut>
#include <QTableView>

namespace {

QString lineOf(const QModelIndex &row)
{
    QStringList cells;
    for (int column = 0; column < row.model()->columnCount(); ++column)
        cells += row.siblingAtColumn(column).data().toString().trimmed();
    while (!cells.isEmpty() && cells.last().isEmpty())
        cells.removeLast();
    return cells.join(u'\t') + u'\n';
}

QString selectedText(const QTableView &table, int fewest)
{
    QModelIndexList rows = table.selectionModel()->selectedRows();
    if (rows.size() < fewest)
        return table.currentIndex().data().toString();
    std::sort(rows.begin(), rows.end()); // they come as they were selected
    QString text;
    for (const QModelIndex &row : qAsConst(rows))
        text += lineOf(row);
    return text;
}

} // namespace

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

void copyWholeRows(QTableView &table, int fewest)
{
    auto *copy = new QShortcut(QKeySequence::Copy, &table, nullptr, nullptr, Qt::WidgetShortcut);
    QObject::connect(copy, &QShortcut::activated, &table, [&table, fewest] {
        const QString text = selectedText(table, fewest);
        if (!text.isEmpty())
            QApplication::clipboard()->setText(text);
    });
}
