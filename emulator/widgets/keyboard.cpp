#include "emulator/widgets/keyboard.h"

namespace {

constexpr int blinkInterval = 60;

} // namespace

Keyboard::Keyboard(Board &board, const TextEntry &entry)
    : Widget(board, {})
    , entry(entry)
{
}

bool Keyboard::type(quint16 key)
{
    blinkTicks = blinkInterval; // the cursor comes back at once
    showsCursor = false;
    redraw();
    return handle(key);
}

void Keyboard::close()
{
    if (!board.isAsked()) // as after typing the number of a page
        board.ask({PageRequest::CloseKeyboard});
}

void Keyboard::tick(int ticks)
{
    blinkTicks += ticks;
    if (!entry.hasCursor || blinkTicks <= blinkInterval)
        return;
    blinkTicks = 0;
    showsCursor = !showsCursor;
    redraw();
}

QRegion Keyboard::draw(const Canvas &canvas)
{
    const DeviceFont &font = board.image.font(entry.font);
    const int rotation = board.image.rotation();
    TextStyle style{board.image.colour(entry.fontColor)};
    style.asStars = entry.asStars;
    const QImage text = font.renderLine(inputText, style, entry.encoding);
    const QRect line = lineBox(entry.at, {text.width(), font.height()}, entry.alignment, rotation);
    drawTurned(canvas, line, text, 0, rotation);

    style = {board.image.colour(entry.cursorColor)};
    const QImage mark = font.renderLine("|", style, DeviceFont::Ascii);
    const QRect cursor = boxBehind(line, mark.width(), rotation);
    if (showsCursor)
        drawTurned(canvas, cursor, mark, 0, rotation);
    return drawHints(canvas) + line + cursor;
}
