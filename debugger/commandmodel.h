/*
 * Declares the table model that owns the command rows and stands between them and their view. The
 * rows can be read from outside but are changed only through its methods, which tell the views
 * about it.
 */
#pragma once

#include "debugger/commandrow.h"

#include <QAbstractTableModel>
#include <QIcon>

// The rows of the command table. Their CRC follows every change.
class CommandModel : public QAbstractTableModel
{
    Q_OBJECT

public:
    // ColumnCount must stay last, being the number of columns. The headings follow this order, and
    // one tool tip counts on Cmd to Data being neighbours.
    enum Column { Description, Select, Cmd, Addr, Data, Crc, Send, ColumnCount };

    explicit CommandModel(QObject *parent = nullptr);

    // A reference to the model's own rows, which shows later changes; copy it to keep a state.
    const QVector<CommandRow> &allRows() const { return rows; }
    QVector<CommandRow> selectedRows() const; // for sending
    void setRows(const QVector<CommandRow> &newRows);

    bool isModified() const { return modified; }
    void setSaved() { modified = false; }

    void insertCommand(int row, CommandRow command);
    // The row must exist already, as it does for moving and removing.
    void replaceCommand(int row, const CommandRow &command);
    void moveCommand(int from, int to); // to a neighbour
    void removeCommand(int row);

    void normaliseDigits(const QModelIndex &index); // "1a" in Addr -> "001A"
    // Leaves row 0, delays and filled cells alone, and does nothing when the address above is
    // empty.
    void completeAddress(int row);                  // an empty one goes on from the row above

    int rowCount(const QModelIndex &parent = {}) const override;
    int columnCount(const QModelIndex &parent = {}) const override;
    QVariant headerData(int section, Qt::Orientation orientation, int role) const override;
    Qt::ItemFlags flags(const QModelIndex &index) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    bool setData(const QModelIndex &index, const QVariant &value, int role) override;

private:
    QString text(const CommandRow &row, int column) const;
    void changed(int row);

    const QIcon sendIcon;
    QVector<CommandRow> rows;
    bool modified = false;
};
