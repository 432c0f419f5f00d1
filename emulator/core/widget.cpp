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

void Widget::paint(const Canvas &canvas)
{
    if (!canvas.isContainer()) // which is painted anew with all it holds
        for (const QRect &part : drawn)
            canvas.restore(part);
    drawn = draw(canvas);
    isDue = false;
    paintHeld(canvas.within(drawn.boundingRect()));
}

void Widget::paintHeld(const Canvas &canvas) const
{
    for (const auto &widget : held)
        widget->paint(canvas);
}

bool Widget::update()
{
    if (record.parameterAddr != Record::none &&
        board.vars.changed(record.parameterAddr, (record.payload.size() + 1) / 2)) {
        load();
        isDue = true;
    }
    bool isStale = isDue || showsChange();
    for (const auto &widget : held)
        isStale |= widget->update();
    return isStale;
}
