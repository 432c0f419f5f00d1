/*
 * Declares the table model for address rows and the texts of their values. setRows() comes first
 * and empties the values; showValue() and showValues() then fill them from a VarMemory.
 */
#pragma once

#include "emulator/shell/variablelist.h"

#include <QAbstractTableModel>

class VariableModel : public QAbstractTableModel
{
    Q_OBJECT

public:
    // The numbers are the positions on the screen; ColumnCount must stay last to be their count.
    enum Column { Page, WidgetName, Description, VarAddr, Data, Read, Write, ColumnCount };

    using QAbstractTableModel::QAbstractTableModel;

    void setRows(const QVector<AddressRow> &rows); // without values
    // Neither this nor value() checks the row, which must be below rowCount().
    const AddressRow &row(int row) const { return rows[row]; }
    QString value(int row) const { return values[row]; }
    void showValue(int row, const VarMemory &variables);
    void showValues(const VarMemory &variables);

    int rowCount(const QModelIndex &parent = {}) const override;
    int columnCount(const QModelIndex &parent = {}) const override;
    QVariant headerData(int section, Qt::Orientation orientation, int role) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    bool setData(const QModelIndex &index, const QVariant &value, int role) override;
    Qt::ItemFlags flags(const QModelIndex &index) const override;

private:
    QString textOf(const QModelIndex &index) const;

    QVector<AddressRow> rows;
    // One text for each entry of rows, at the same index.
    QStringList values;
};
