#include "emulator/widgets/textkeyboard.h"

TextKeyboard::TextKeyboard(Board &board, const TextEntry &entry, const TextPlace &place, bool reports)
    : Keyboard(board, entry)
    , place(place)
    , reports(reports)
{
}

void TextKeyboard::startWithStoredText()
{
    const QByteArray stored = board.vars.bytes(place.writeAddr, room());
    const int end = stored.indexOf(QByteArray(2, '\0'));
    inputText = end < 0 ? stored : stored.left(end);
}

void TextKeyboard::append(char character)
{
    if (room() > 0)
        inputText += character;
}

// Two zero bytes end the text, as far as there is room for them. System registers do not take effect.
void TextKeyboard::enter(const QByteArray &reportOfNothing)
{
    board.vars.setBytes(place.writeAddr, (inputText + QByteArray(2, '\0')).left(2 * place.wordLength));
    const QByteArray padded = inputText + QByteArray(inputText.size() % 2, '\0');
    if (reports)
        board.report(place.writeAddr, inputText.isEmpty() ? reportOfNothing : padded);
    close();
}
