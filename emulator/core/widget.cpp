/*
 * Keeps the fields and the drawing of a widget current, together with the widgets it holds.
 * update() loads the fields again when their copy in the variables changed and tells whether to
 * draw; render() then puts this widget and the held ones into one Drawing.
 */
#include "emulator/core/widget.h"

Widget::Widget(Board &board, const Record &record)
    : record(record)
    , board(board)
{
}

void Widget::load()
{
    const bool hasCopy = record.parameterAddr != Record::none;
    read(ImageReader(hasCopy ? board.vars.bytes(record.parameterAddr, record.payload.size())
                             : record.payload));
}

void Widget::each(const std::function<void(Widget &)> &use)
{
    use(*this);
    for (const auto &widget : held)
        widget->each(use);
}

void Widget::render(QRect panel)
{
    drawn = {};
    const QRegion place = drawAll(Canvas(drawn, panel));
    drawn.cover(place & panel);
}

QRegion Widget::drawAll(const Canvas &canvas)
{
    const QRegion place = draw(canvas);
    isDue = false;
    drawHeld(canvas.within(place.boundingRect()));
    return place;
}

void Widget::drawHeld(const Canvas &canvas) const
{
    for (const auto &widget : held)
        widget->drawAll(canvas);
}

bool Widget::update()
{
    // Bytes are rounded up to whole words: a payload of 5 bytes takes 3.
    if (record.parameterAddr != Record::none &&
        board.vars.changed(record.parameterAddr, (record.payload.size() + 1) / 2)) {
        load();
        isDue = true;
    }
    bool isStale = isDue || showsChange();
    // With |= each held widget is updated even when the answer is already true; || would skip some
    // and leave their fields old.
    for (const auto &widget : held)
        isStale |= widget->update();
    return isStale;
}
