/*
 * Paints the cells of a row table, with a sign in the value column for how a value can be chosen.
 * initStyleOption prepares greyed text, swatches and shortened text, the base class draws the
 * cell, and paint puts the mark on top. markOf gives the matching area of the cell, so what is
 * drawn and what it reports must use the same widths.
 */
#include "paratable/rowdelegate.h"

#include "look/theme.h"
#include "paratable/choices.h"
#include "paratable/pickers.h"
#include "paratable/rowmodel.h"

#include <QApplication>
#include <QPainter>
#include <QPainterPath>

int markWidth()
{
    return scaled(22);
}

// The right end of the cell: at a width of 100 and a mark of 22 it starts 78 in.
QRect markIn(const QRect &cell)
{
    return cell.adjusted(cell.width() - markWidth(), 0, 0, 0);
}

void drawMark(QPainter &painter, const QStyleOptionViewItem &option, bool isMenu)
{
    const bool isSelected = option.state & QStyle::State_Selected;
    QColor colour = option.palette.color(isSelected ? QPalette::HighlightedText : QPalette::Text);
    colour.setAlpha(130);
    painter.save();
    // Moves the origin to the middle of the mark and scales it, so the shapes below are given for
    // a mark 22 wide; at 33 they grow by half.
    painter.translate(QRectF(markIn(option.rect)).center());
    painter.scale(markWidth() / 22.0, markWidth() / 22.0);
    painter.setRenderHint(QPainter::Antialiasing);
    if (isMenu) {
        painter.setPen(QPen(colour, 1.5, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
        painter.drawPolyline(QPolygonF{{{-4, -2}, {0, 2}, {4, -2}}});
    } else {
        painter.setPen(Qt::NoPen);
        painter.setBrush(colour);
        for (int x : {-4, 0, 4})
            painter.drawEllipse(QPointF(x, 0), 1.2, 1.2);
    }
    painter.restore();
}

RowDelegate::RowDelegate(const RowModel &model, QObject *parent)
    : QStyledItemDelegate(parent)
    , model(model)
{
}

// A colour's swatch is mark enough.
bool RowDelegate::hasMark(const QModelIndex &index) const
{
    // Looks the row up in the model by the index's row, so the index must come from a view of this
    // same model.
    const Editor::Kind kind = model.row(index.row()).editor.kind;
    return index.column() == RowModel::ValueColumn && kind != Editor::None && kind != Editor::Fixed &&
           kind != Editor::Colour;
}

QRect RowDelegate::markOf(const QModelIndex &index, const QRect &cell) const
{
    if (hasMark(index))
        return markIn(cell);
    const bool isColour =
        index.column() == RowModel::ValueColumn && model.row(index.row()).editor.kind == Editor::Colour;
    // The swatch is drawn as the cell's decoration at the left, so its area lies there. Cells with
    // neither mark nor swatch give an empty rectangle.
    return isColour ? QRect(cell.topLeft(), QSize(markWidth(), cell.height())) : QRect();
}

void RowDelegate::initStyleOption(QStyleOptionViewItem *option, const QModelIndex &index) const
{
    QStyledItemDelegate::initStyleOption(option, index);
    const ParaRow &row = model.row(index.row());
    // Both roles are set so that a fixed row stays grey when it is selected, too.
    if (row.editor.kind == Editor::Fixed)
        for (auto role : {QPalette::Text, QPalette::HighlightedText})
            option->palette.setColor(role, option->palette.color(QPalette::Disabled, QPalette::Text));
    if (index.column() == RowModel::ValueColumn && row.editor.kind == Editor::Colour) {
        const int side = option->fontMetrics.ascent();
        option->features |= QStyleOptionViewItem::HasDecoration;
        option->decorationSize = QSize(side, side);
        // The pixel ratio is read from the option's widget, which must not be null here.
        option->icon = colourSwatch(colourOf(row.text), side, option->widget->devicePixelRatioF());
    }
    // Leaves room for the mark and 8 pixels more: a cell of 100 with a mark of 22 keeps 70 for the
    // text.
    if (hasMark(index))
        option->text = option->fontMetrics.elidedText(option->text, Qt::ElideRight,
                                                      option->rect.width() - markWidth() - 8);
}

void RowDelegate::paint(QPainter *painter, const QStyleOptionViewItem &option, const QModelIndex &index) const
{
    QStyledItemDelegate::paint(painter, option, index);
    // The mark has to follow the base class, whose background would cover it. An arrow stands for
    // a menu of choices, three dots for any other way to edit.
    if (hasMark(index))
        drawMark(*painter, option, hasChoices(model.row(index.row()).editor));
}
