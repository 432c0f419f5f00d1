/*
 * Serves a list of caption and value rows to a table view and takes typed values back. New rows
 * arrive as a full reset or as an update in place, which announces just the rows that differ. A
 * typed value goes through setData(), which asks flags() whether the cell may be typed in, and on
 * to setText(), which the subclass supplies and which does the storing.
 */
#include "paratable/rowmodel.h"

void RowModel::setLanguage(Language newLanguage)
{
    language = newLanguage;
    refresh();
    // dataChanged() from the rows does not cover the header texts, so these are announced on their
    // own.
    emit headerDataChanged(Qt::Horizontal, CaptionColumn, ValueColumn);
}

void RowModel::resetRows(const QList<ParaRow> &newRows)
{
    beginResetModel();
    rows = newRows;
    endResetModel();
}

// Tells of changed rows only: another row may be open for typing.
void RowModel::updateRows(const QList<ParaRow> &newRows)
{
    // Going from 5 rows to 3 keeps 3 and removes rows 3 to 4; going from 3 to 5 keeps 3 and
    // inserts rows 3 to 4 at the end.
    const int kept = qMin(rows.size(), newRows.size());
    if (newRows.size() < rows.size()) {
        beginRemoveRows({}, kept, rows.size() - 1);
        rows.erase(rows.begin() + kept, rows.end());
        endRemoveRows();
    }
    for (int i = 0; i < kept; ++i) {
        // A row that differs in its tip alone is stored without a signal.
        const bool isChanged = rows[i].caption != newRows[i].caption || rows[i].text != newRows[i].text ||
                               rows[i].editor.kind != newRows[i].editor.kind;
        rows[i] = newRows[i];
        if (isChanged)
            emit dataChanged(index(i, CaptionColumn), index(i, ValueColumn));
    }
    if (newRows.size() > kept) {
        beginInsertRows({}, kept, newRows.size() - 1);
        rows += newRows.mid(kept);
        endInsertRows();
    }
}

int RowModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : rows.size();
}

int RowModel::columnCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : ColumnCount;
}

QVariant RowModel::headerData(int section, Qt::Orientation orientation, int role) const
{
    if (orientation != Qt::Horizontal || role != Qt::DisplayRole)
        return {};
    if (language == Language::Chinese)
        return section == CaptionColumn ? QStringLiteral("参数") : QStringLiteral("数据");
    return section == CaptionColumn ? QStringLiteral("Parameter") : QStringLiteral("Data");
}

QVariant RowModel::data(const QModelIndex &index, int role) const
{
    if (!index.isValid()) // Ctrl+C asks for the current cell even where there is none
        return {};
    const ParaRow &row = rows[index.row()];
    const QString &text = index.column() == CaptionColumn ? row.caption : row.text;
    if (role == Qt::DisplayRole || role == Qt::EditRole)
        return text;
    // Without a tip of the row's own, each cell shows its own text. Escaping keeps a "<" in it
    // from being read as markup.
    if (const QString tip = row.tip.isEmpty() ? text.trimmed() : row.tip;
        role == Qt::ToolTipRole && !tip.isEmpty())
        return QString("<p>" + tip.toHtmlEscaped()); // a long one, in lines
    return {};
}

Qt::ItemFlags RowModel::flags(const QModelIndex &index) const
{
    const Editor::Kind kind = rows[index.row()].editor.kind;
    const bool isEditable = index.column() == ValueColumn && kind != Editor::Fixed &&
                            kind != Editor::Languages; // typed here, a text would miss the languages' file
    return QAbstractTableModel::flags(index) | (isEditable ? Qt::ItemIsEditable : Qt::NoItemFlags);
}

bool RowModel::setData(const QModelIndex &index, const QVariant &value, int role)
{
    // An unchanged text is refused, so closing an editor without a change does not reach
    // setText().
    if (role != Qt::EditRole || !(flags(index) & Qt::ItemIsEditable) ||
        value.toString() == rows[index.row()].text)
        return false;
    setText(index.row(), value.toString());
    return true;
}
