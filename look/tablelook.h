#pragma once

#include <QVector>

class QTableView;

// The look of the suite's tables. The column of width 0 takes the room that is left; the
// others grow with the display's density, as texts do.
void setTableLook(QTableView &table, const QVector<int> &widths);

// Ctrl+C takes all selected rows, their cells separated by tabs. Fewer than `fewest` stay what Qt makes of
// them: the text of the current cell.
void copyWholeRows(QTableView &table, int fewest = 1);
