// The rows that the parameter table shows, and the way of a changed value back into the page.
#pragma once

#include "page/openpage.h"

#include <QAbstractTableModel>
#include <QPointer>

class ParaModel : public QAbstractTableModel
{
    Q_OBJECT

public:
    enum Column { CaptionColumn, ValueColumn, ColumnCount };

    using QAbstractTableModel::QAbstractTableModel;

    void setPage(OpenPage *page);
    void setLanguage(Language language);

    const ParaRow &row(int number) const { return rows[number]; }
    int shownWidget() const; // its position in the page; -1 when none is shown
    void setText(int row, const QString &text);

    int rowCount(const QModelIndex &parent = {}) const override;
    int columnCount(const QModelIndex &parent = {}) const override;
    QVariant headerData(int section, Qt::Orientation orientation, int role) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    Qt::ItemFlags flags(const QModelIndex &index) const override;
    bool setData(const QModelIndex &index, const QVariant &value, int role) override;

private:
    QList<ParaRow> currentRows() const;
    void refresh();
    void replaceRows(const QList<ParaRow> &newRows);

    QPointer<OpenPage> page;
    Language language = Language::English;
    QList<ParaRow> rows;
    QString shownObject; // a value typed while another widget gets selected still belongs to this one
};
