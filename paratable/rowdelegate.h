// Draws the values: colours with a swatch, and a mark where a value can be chosen.
#pragma once

#include <QStyledItemDelegate>

class RowModel;

class RowDelegate : public QStyledItemDelegate
{
public:
    explicit RowDelegate(const RowModel &model, QObject *parent);

    void paint(QPainter *painter, const QStyleOptionViewItem &option,
               const QModelIndex &index) const override;

protected:
    void initStyleOption(QStyleOptionViewItem *option, const QModelIndex &index) const override;

private:
    bool hasMark(const QModelIndex &index) const;

    const RowModel &model;
};
