// Rows of a caption and a value each, with the way each value is edited.
#pragma once

#include "widgets/type.h"

#include <QAbstractTableModel>

class RowModel : public QAbstractTableModel
{
    Q_OBJECT

public:
    enum Column { CaptionColumn, ValueColumn, ColumnCount };

    using QAbstractTableModel::QAbstractTableModel;

    const ParaRow &row(int number) const { return rows[number]; }
    virtual void setText(int row, const QString &text) = 0; // corrected where it must be
    void setLanguage(Language language);

    int rowCount(const QModelIndex &parent = {}) const override;
    int columnCount(const QModelIndex &parent = {}) const override;
    QVariant headerData(int section, Qt::Orientation orientation, int role) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    Qt::ItemFlags flags(const QModelIndex &index) const override;
    bool setData(const QModelIndex &index, const QVariant &value, int role) override;

protected:
    virtual void refresh() = 0;

    void resetRows(const QList<ParaRow> &newRows);
    void updateRows(const QList<ParaRow> &newRows); // the view keeps its place

    QList<ParaRow> rows;
    Language language = Language::English;
};
