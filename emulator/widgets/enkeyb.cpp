// Opens a keyboard with which a text of single-byte characters is typed into variables.
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/textkeyboard.h"

namespace {

struct Fields : TextPlace
{
    quint8 cursorEnable = 0;
    quint32 fontColor = 0, cursorColor = 0;
    Place entryBox;
    quint16 keyboardPage = 0;
    Place keyboard;
    quint8 starDisplay = 0;

    void layout(auto &&fields)
    {
        TextPlace::layout(fields);
        fields(cursorEnable, low24(fontColor), low24(cursorColor), entryBox, keyboardPage, keyboard,
               starDisplay);
    }

    TextEntry entry() const
    {
        return {DeviceFont::Ascii, entryBox,        0, fontId, fontColor, cursorColor,
                cursorEnable == 1, starDisplay == 1};
    }
};

class EnglishKeyboard : public TextKeyboard
{
public:
    EnglishKeyboard(Board &board, const Fields &fields, bool reports)
        : TextKeyboard(board, fields.entry(), fields, reports)
    {
    }

private:
    bool handle(quint16 key) override
    {
        switch (key) {
        case Cancel:
            close();
            break;
        case Enter:
            enter();
            break;
        case Backspace:
            inputText.chop(1);
            break;
        case CapsLock:
            capsLock = !capsLock;
            return capsLock;
        case ChineseEnglish:
            break;
        case Clear:
            inputText.clear();
            break;
        default:
            append(char(capsLock ? key >> 8 : key));
        }
        return false;
    }

    bool capsLock = false;
};

} // namespace

const WidgetKind enkeyBKind{WidgetKind::Touch, 0x09, makeWidget<TextField<Fields, EnglishKeyboard>>};
