/*
 * Serves the command rows to a table view and takes its edits. cellOf() ties a column to the text
 * of a row, and reading, editing and the flags of cells go through it; the CRC is not stored but
 * computed whenever it is asked for. Edited texts end in changed(), which clears the address of a
 * delay, marks the model as modified and announces the whole row.
 */
#include "debugger/commandmodel.h"

#include "common/text.h"
#include "format/commandframe.h"

#include <QColor>
#include <algorithm>

namespace {

// setRows() fills up to this number; removeCommand() may go below it.
constexpr int fewestRows = 9;

// Answers with a pointer to the member, to be used with a row as row.*cell. It is null for Select,
// Crc and Send, which have no text of their own, so callers must test it.
QString CommandRow::*cellOf(int column)
{
    switch (column) {
    case CommandModel::Description:
        return &CommandRow::description;
    case CommandModel::Cmd:
        return &CommandRow::cmd;
    case CommandModel::Addr:
        return &CommandRow::addr;
    case CommandModel::Data:
        return &CommandRow::data;
    default:
        return nullptr;
    }
}

} // namespace

CommandModel::CommandModel(QObject *parent)
    : QAbstractTableModel(parent)
    , sendIcon(":/icons/send.svg")
{
    setRows({});
}

QVector<CommandRow> CommandModel::selectedRows() const
{
    QVector<CommandRow> selected;
    std::copy_if(rows.begin(), rows.end(), std::back_inserter(selected),
                 [](const auto &row) { return row.isSelected; });
    return selected;
}

void CommandModel::setRows(const QVector<CommandRow> &newRows)
{
    beginResetModel();
    rows = newRows;
    while (rows.size() < fewestRows)
        rows.append(newCommandRow());
    // The rows are those just loaded, and the ones that fill up the table are not worth saving.
    modified = false;
    endResetModel();
}

void CommandModel::insertCommand(int row, CommandRow command) // a copy: it may be one of the rows
{
    beginInsertRows({}, row, row);
    rows.insert(row, command);
    endInsertRows();
    // An empty row alone does not count as a change, but it does not take back an earlier one
    // either.
    modified |= !command.isEmpty();
}

void CommandModel::replaceCommand(int row, const CommandRow &command)
{
    rows[row] = command;
    changed(row);
    // The digits are put in order only now because normaliseDigits() reads the cell through the
    // model and needs the new row in its place.
    normaliseDigits(index(row, Cmd));
    normaliseDigits(index(row, Addr));
}

void CommandModel::moveCommand(int from, int to)
{
    // Qt wants the row in front of which the moved one lands, counted before the move: from 2 to 3
    // it is 4, from 3 to 2 it is 2. Qt refuses a move onto the same place, so the two rows must
    // differ.
    beginMoveRows({}, from, from, {}, to > from ? to + 1 : to);
    rows.move(from, to);
    endMoveRows();
    modified = true;
}

void CommandModel::removeCommand(int row)
{
    beginRemoveRows({}, row, row);
    rows.remove(row);
    endRemoveRows();
}

void CommandModel::normaliseDigits(const QModelIndex &index)
{
    if (index.column() != Cmd && index.column() != Addr)
        return;
    const QString typed = index.data(Qt::EditRole).toString();
    bool isNumber = false;
    const int value = typed.toInt(&isNumber, 16);
    // Text that is no hexadecimal number stays as typed. Digits that are in order already come to
    // setData() as the same text and cause no change.
    if (isNumber)
        setData(index, intToHexDigits(value, index.column() == Cmd ? 2 : 4), Qt::EditRole);
}

void CommandModel::completeAddress(int row)
{
    if (row < 1 || rows[row].isDelay() || !rows[row].addr.isEmpty() || rows[row - 1].addr.isEmpty())
        return;
    const int next = rows[row - 1].addr.toInt(nullptr, 16) + 1;
    // Behind "0084" comes "0085", but behind "FFFF" nothing that fits into four digits, so the
    // cell stays empty.
    if (next <= 0xFFFF)
        setData(index(row, Addr), intToHexDigits(next, 4), Qt::EditRole);
}

int CommandModel::rowCount(const QModelIndex &parent) const
{
    // Rows have no children in a table, so a valid parent gets 0.
    return parent.isValid() ? 0 : rows.size();
}

int CommandModel::columnCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : ColumnCount;
}

QVariant CommandModel::headerData(int section, Qt::Orientation orientation, int role) const
{
    // In the order of the enum Column, as the section is the index. The texts are only marked for
    // translation here; tr() translates them when they are asked for.
    static const char *const titles[] = {QT_TR_NOOP("Description"), QT_TR_NOOP("Select"), QT_TR_NOOP("CMD"),
                                         QT_TR_NOOP("Addr"),        QT_TR_NOOP("Data"),   QT_TR_NOOP("CRC"),
                                         QT_TR_NOOP("Send")};
    if (orientation == Qt::Horizontal && role == Qt::DisplayRole)
        return tr(titles[section]);
    if (orientation == Qt::Horizontal && role == Qt::ToolTipRole && section >= Cmd && section <= Data)
        return tr("Function, address and data; sending adds start bytes, length and CRC.");
    // A column's heading is aligned like its cell in row 0. In an empty table that index is
    // invalid, and data() answers with nothing.
    if (role == Qt::TextAlignmentRole)
        return index(0, section).data(role);
    return {};
}

Qt::ItemFlags CommandModel::flags(const QModelIndex &index) const
{
    // A delay has no address: its cell can be selected but not edited.
    const bool isFixed = index.column() == Addr && rows[index.row()].isDelay();
    const Qt::ItemFlags own = isFixed                    ? Qt::NoItemFlags
                              : cellOf(index.column())   ? Qt::ItemIsEditable
                              : index.column() == Select ? Qt::ItemIsUserCheckable
                                                         : Qt::NoItemFlags;
    return Qt::ItemIsEnabled | Qt::ItemIsSelectable | own;
}

QVariant CommandModel::data(const QModelIndex &index, int role) const
{
    if (!index.isValid())
        return {};
    const CommandRow &row = rows[index.row()];
    const int column = index.column();
    // True for data that is typed in but gives no bytes. Delays are left out because their body is
    // always empty, and so are rows without data.
    const auto isRefused = [&] {
        return column == Data && !row.isDelay() && !row.data.isEmpty() && row.body().isEmpty();
    };
    switch (role) {
    case Qt::DisplayRole:
    case Qt::EditRole:
        return text(row, column);
    case Qt::CheckStateRole:
        return column == Select ? QVariant(row.isSelected ? Qt::Checked : Qt::Unchecked) : QVariant();
    case Qt::DecorationRole:
        return column == Send ? QVariant(sendIcon) : QVariant();
    case Qt::TextAlignmentRole:
        return int(Qt::AlignVCenter |
                   (column == Description || column == Data ? Qt::AlignLeft : Qt::AlignHCenter));
    case Qt::ForegroundRole:
        if (isRefused())
            return QColor(0xC53030);
        return column == Crc ? QVariant(QColor(0x6B7480)) : QVariant();
    case Qt::ToolTipRole:
        return isRefused() ? tr("Only bytes such as 02 1F, and \"texts\" in quotes, can be sent.")
                           : QVariant();
    default:
        return {};
    }
}

bool CommandModel::setData(const QModelIndex &index, const QVariant &value, int role)
{
    CommandRow &row = rows[index.row()];
    if (role == Qt::CheckStateRole && index.column() == Select) {
        row.isSelected = value.toInt() == Qt::Checked;
        emit dataChanged(index, index);
        return true;
    }
    const auto cell = cellOf(index.column());
    if (role != Qt::EditRole || !cell)
        return false;
    // An editor that closes with the text unchanged succeeds, but it neither marks the model as
    // modified nor makes the views draw again.
    if (row.*cell != value.toString()) {
        row.*cell = value.toString();
        changed(index.row());
    }
    return true;
}

QString CommandModel::text(const CommandRow &row, int column) const
{
    if (const auto cell = cellOf(column))
        return row.*cell;
    // Only Crc asks for the bytes. Select and Send get an empty text, as does the CRC of a row
    // that cannot be sent.
    const QByteArray body = column == Crc ? row.body() : QByteArray();
    return body.isEmpty() ? QString() : crcTextOf(body);
}

void CommandModel::changed(int row)
{
    // Done before the signal, so that views already read the empty address.
    if (rows[row].isDelay())
        rows[row].addr.clear();
    modified = true;
    // One cell can change others: the CRC depends on the texts of the row, and a new command may
    // turn it into a delay.
    emit dataChanged(index(row, 0), index(row, ColumnCount - 1));
}
