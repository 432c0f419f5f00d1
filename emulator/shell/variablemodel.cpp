/*
 * Presents the address rows as a flat table in which only the Data column can be edited. The rows
 * and their value texts sit in two lists with the same index: setRows() replaces both, and
 * afterwards only the texts change. Values read from variable memory and values typed by the user
 * take the same way in, setData(), which stores the text and tells the views. Nothing here writes
 * to variable memory.
 */
#include "emulator/shell/variablemodel.h"

#include "common/text.h"

#include <QIcon>

void VariableModel::setRows(const QVector<AddressRow> &newRows)
{
    beginResetModel();
    rows = newRows;
    // Makes one null string for each row, so that every row number is also a valid index into
    // values. This happens inside the reset, so views don't see the two lists with different
    // lengths.
    values = QVector<QString>(rows.size()).toList();
    endResetModel();
}

void VariableModel::showValue(int row, const VarMemory &variables)
{
    // A row number outside the table gives an invalid index here, before rows[row] is touched, so
    // such a call does nothing.
    const QModelIndex cell = index(row, Data);
    if (cell.isValid())
        setData(cell, readVariableText(variables, hexTextToInt(rows[row].address), rows[row].type),
                Qt::EditRole);
}

void VariableModel::showValues(const VarMemory &variables)
{
    for (int row = 0; row < rows.size(); ++row)
        showValue(row, variables);
}

int VariableModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : rows.size();
}

int VariableModel::columnCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : ColumnCount;
}

QVariant VariableModel::headerData(int section, Qt::Orientation orientation, int role) const
{
    // In the order of the Column enum, since the section number is the index.
    static const char *const names[] = {"Page", "WidgetName", "Description", "Var_Addr",
                                        "Data", "Read",       "Write"};
    if (orientation == Qt::Horizontal && role == Qt::DisplayRole)
        return QString(names[section]);
    return {};
}

QVariant VariableModel::data(const QModelIndex &index, int role) const
{
    if (!index.isValid()) // Ctrl+C asks for the current cell even where there is none
        return {};
    static const QIcon read(":/icons/read.svg"), write(":/icons/write.svg");
    const bool isButton = index.column() == Read || index.column() == Write;
    if (role == Qt::TextAlignmentRole)
        return Qt::AlignCenter;
    if (role == Qt::DecorationRole && isButton)
        return index.column() == Read ? read : write;
    // The leading tag makes Qt take the tip for rich text, which it wraps; the escaping keeps a
    // "<" in a value from being read as a tag.
    if (role == Qt::ToolTipRole && !textOf(index).isEmpty())
        return "<p>" + textOf(index).toHtmlEscaped(); // a long text, in lines
    if (role == Qt::DisplayRole || role == Qt::EditRole)
        return textOf(index);
    return {};
}

QString VariableModel::textOf(const QModelIndex &index) const
{
    const AddressRow &row = rows[index.row()];
    switch (index.column()) {
    case Page:
        return row.page;
    case WidgetName:
        return row.widgetName;
    case Description:
        return row.description;
    case VarAddr:
        return row.address;
    case Data:
        return values[index.row()];
    // Read and Write have no text, which also leaves them without a tool tip.
    default:
        return {};
    }
}

bool VariableModel::setData(const QModelIndex &index, const QVariant &value, int role)
{
    // An invalid index has column -1 and is refused here too, so values is not indexed with a
    // negative row.
    if (role != Qt::EditRole || index.column() != Data)
        return false;
    values[index.row()] = value.toString();
    emit dataChanged(index, index);
    return true;
}

Qt::ItemFlags VariableModel::flags(const QModelIndex &index) const
{
    const auto flags = QAbstractTableModel::flags(index);
    return index.column() == Data ? flags | Qt::ItemIsEditable : flags;
}
