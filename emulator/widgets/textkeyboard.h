// What the keyboards for texts share: where the text lies in the variables and how it is told to the host.
#pragma once

#include "emulator/widgets/keyboard.h"
#include "emulator/widgets/touch.h"

struct TextPlace
{
    TouchArea area;
    quint16 writeAddr = 0, wordLength = 0;
    quint8 inputMode = 0; // 0: begins empty, else with the stored text
    quint8 fontId = 0, fontWidth = 0, fontHeight = 0;

    void layout(auto &&fields)
    {
        fields(area, writeAddr, wordLength, inputMode, fontId, fontWidth, fontHeight);
    }
};

class TextKeyboard : public Keyboard
{
public:
    TextKeyboard(Board &board, const TextEntry &entry, const TextPlace &place, bool reports);

    void startWithStoredText();

protected:
    int room() const { return qMin(2 * place.wordLength, mostCharacters) - inputText.size(); } // in bytes
    void append(char character);
    void enter(const QByteArray &reportOfNothing = {});

private:
    const TextPlace place;
    const bool isAscii, reports;
};

// The field that opens such a keyboard.
template <class Fields, class Opened> class TextField : public TouchField<Fields>
{
public:
    using TouchField<Fields>::TouchField;

private:
    void act() override
    {
        const Fields &f = this->f;
        auto keyboard = std::make_unique<Opened>(this->board, f, this->record.reports());
        if (f.inputMode == 1)
            keyboard->startWithStoredText();
        this->board.openKeyboard(std::move(keyboard), f.keyboardPage, f.keyboard);
    }
};
