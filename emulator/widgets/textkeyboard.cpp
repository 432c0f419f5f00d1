/*
 * Collects a text in inputText, from the stored bytes or one character at a time while room()
 * lasts, until enter() writes it back, reports it if wanted and closes the keyboard.
 */
#include "emulator/widgets/textkeyboard.h"

TextKeyboard::TextKeyboard(Board &board, const TextEntry &entry, const TextPlace &place, bool reports)
    : Keyboard(board, entry)
    , place(place)
    , isAscii(entry.encoding == DeviceFont::Ascii)
    , reports(reports)
{
}

void TextKeyboard::startWithStoredText()
{
    const QByteArray stored = board.vars.bytes(place.writeAddr, room());
    for (int i = 0; i < stored.size(); ++i) {
        // A single zero byte can be half of a character, so 00 41 00 00 yields two bytes. A zero
        // in the last byte ends the text too.
        const bool isEnd = stored[i] == 0 && (i + 1 == stored.size() || stored[i + 1] == 0);
        if (isEnd || (isAscii && stored[i] < 0))
            return;
        inputText += stored[i];
    }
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
    // Reports hold whole words: three bytes go out as four.
    const QByteArray padded = inputText + QByteArray(inputText.size() % 2, '\0');
    if (reports)
        board.report(place.writeAddr, inputText.isEmpty() ? reportOfNothing : padded);
    close();
}
