// Draws the values: colours with a swatch, and a mark where a value can be chosen.
#pragma once

#include <QStyledItemDelegate>

class ParaModel;

class ParaDelegate : public QStyledItemDelegate
{
public:
    explicit ParaDelegate(const ParaModel &model, QObject *parent);

    void paint(QPainter *painter, const QStyleOptionViewItem &option,
               const QModelIndex &index) const override;

protected:
    void initStyleOption(QStyleOptionViewItem *option, const QModelIndex &index) const override;

private:
    bool hasMark(const QModelIndex &index) const;

    const ParaModel &model;
};
