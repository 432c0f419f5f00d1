// The look that the tables of the project's data dialogs share.
#pragma once

#include <QTableWidget>

void prepareDataTable(QTableWidget &table);

// Values are typed; names and numbers that the table gives are fixed.
enum class Cell { Typed, Fixed, Caption };

void setCell(QTableWidget &table, int row, int column, const QString &text, Cell cell = Cell::Typed);
QString cellText(const QTableWidget &table, int row, int column); // empty, never null, without a cell
