#pragma once

#include <QVector>

class QTableView;

// The look of the suite's tables. The column of width 0 takes the room that is left.
void setTableLook(QTableView &table, const QVector<int> &widths);
