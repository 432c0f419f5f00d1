// Draws the values: colours with a swatch, and a mark where a value can be chosen.
#pragma once

#include <QStyledItemDelegate>

class RowModel;

// At a value's right edge, where it can be chosen: an arrow for a menu, dots for a window.
int markWidth();
QRect markIn(const QRect &cell);
void drawMark(QPainter &painter, const QStyleOptionViewItem &option, bool isMenu);

class RowDelegate : public QStyledItemDelegate
{
public:
    explicit RowDelegate(const RowModel &model, QObject *parent);

    // Where a click opens the value's editor: the arrow, the dots or the colour's swatch. Empty without one.
    QRect markOf(const QModelIndex &index, const QRect &cell) const;

    void paint(QPainter *painter, const QStyleOptionViewItem &option,
               const QModelIndex &index) const override;

protected:
    void initStyleOption(QStyleOptionViewItem *option, const QModelIndex &index) const override;

private:
    bool hasMark(const QModelIndex &index) const;

    const RowModel &model;
};
