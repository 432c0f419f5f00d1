// Opens a keyboard with which a Chinese text is typed into variables: letters make a syllable, and the
// characters that sound so are offered to be touched.
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/textkeyboard.h"

namespace {

constexpr int mostLetters = 6, candidatesAPage = 8;

struct Fields : TextPlace
{
    quint8 pinyinFontId = 0, pinyinWidth = 0, pinyinHeight = 0, cursorEnable = 0;
    quint32 fontColor = 0, cursorColor = 0;
    Place entryBox;
    quint32 hintColor = 0;
    Place pinyinHint, hanziHint;
    quint8 textSpacing = 0;
    quint16 keyboardPage = 0;
    Place keyboard;

    void layout(auto &&fields)
    {
        TextPlace::layout(fields);
        fields(pinyinFontId, pinyinWidth, pinyinHeight, cursorEnable, low24(fontColor), low24(cursorColor),
               entryBox, low24(hintColor), pinyinHint, hanziHint, textSpacing, keyboardPage, keyboard);
    }

    TextEntry entry() const
    {
        return {DeviceFont::Gbk, entryBox, 0, fontId, fontColor, cursorColor, cursorEnable == 1};
    }
};

// In GBK a byte from 0x80 on begins a character of two bytes.
bool isLead(char byte)
{
    return quint8(byte) >= 0x80;
}

// Text is gathered in two stages: letters holds the syllable being typed, and a touched candidate
// moves from candidates to inputText. Candidates are a plain row of characters of two bytes each,
// hence the factors of 2.
class ChineseKeyboard : public TextKeyboard
{
public:
    ChineseKeyboard(Board &board, const Fields &fields, bool reports)
        : TextKeyboard(board, fields.entry(), fields, reports)
        , f(fields)
    {
    }

    bool covers(QPoint point) const override { return candidateAt(point) >= 0; }
    // Expects a point that covers() has accepted, as a result of -1 from candidateAt() is not
    // caught here. Without room for two bytes the touch is ignored and the syllable stays.
    void press(QPoint point) override
    {
        if (room() < 2)
            return;
        inputText += candidates.mid(2 * candidateAt(point), 2);
        compose({});
        redraw();
    }

private:
    // Every change of the letters goes through here, so that candidates and page always belong to
    // them.
    void compose(const QByteArray &typed)
    {
        letters = typed;
        candidates = board.image.pinyinCandidates(letters);
        page = 0;
    }

    void turnPage(int by)
    {
        // The last page is found from the last candidate: with 20 of them (20 - 1) / 8 is 2, with
        // 16 it is 1. Without candidates the page stays 0.
        if (!letters.isEmpty())
            page = qBound(0, page + by, qMax(0, candidates.size() / 2 - 1) / candidatesAPage);
    }

    // Returns true only for a key that has just switched its mode on. Keys without a case carry
    // two characters, the plain one in the low byte and the one for caps lock in the high byte.
    bool handle(quint16 key) override
    {
        switch (key) {
        case Cancel:
            close();
            break;
        case Enter:
            enter(QByteArray(2, '\0'));
            break;
        case Backspace:
            removeLast();
            break;
        case CapsLock:
            capsLock = !capsLock;
            return capsLock;
        case ChineseEnglish:
            englishMode = !englishMode;
            return englishMode;
        case Clear:
            inputText.clear();
            break;
        case PreviousPage:
        case NextPage:
            turnPage(key == NextPage ? 1 : -1);
            break;
        default:
            typeCharacter(char(key), char(key >> 8));
        }
        return false;
    }

    void typeCharacter(char low, char high)
    {
        const bool isLetter = low >= 'a' && low <= 'z' && !capsLock && !englishMode;
        // Outside a syllable, whatever cannot begin one goes straight into the text. Within a
        // syllable, further characters join it until it has six or nothing matches; then only
        // removing a letter or starting anew helps. Caps lock blocks typing until the syllable is
        // done.
        if (letters.isEmpty() && !isLetter)
            append(capsLock ? high : low);
        else if (!capsLock && low != 0 && letters.size() < mostLetters &&
                 (letters.isEmpty() || !candidates.isEmpty()))
            compose(letters + low);
    }

    void removeLast()
    {
        if (!letters.isEmpty())
            return compose(letters.chopped(1));
        int last = 0;
        // Walks from the front, because the second byte of a character may look like a letter or
        // like a first byte. For "A" and one Chinese character it stops at 0 and 1, and cutting at
        // 1 removes both bytes.
        for (int at = 0; at < inputText.size(); at += isLead(inputText[at]) ? 2 : 1)
            last = at;
        inputText.truncate(last);
    }

    QRect cell(int index) const
    {
        const int rotation = board.image.rotation(), width = f.pinyinWidth + f.textSpacing;
        QRect cell = lineBox(f.hanziHint, {width, f.pinyinHeight}, 0, rotation);
        // Goes from box to box, so that the direction of the row follows the rotation.
        for (; index > 0; --index)
            cell = boxBehind(cell, width, rotation);
        return cell;
    }

    int shownCandidates() const
    {
        // The last page may be short: 20 candidates leave 20 - 16 = 4 on page 2.
        return qMin(candidatesAPage, candidates.size() / 2 - page * candidatesAPage);
    }

    int candidateAt(QPoint point) const // -1: none
    {
        for (int i = 0; i < shownCandidates(); ++i)
            if (cell(i).contains(point, true))
                return page * candidatesAPage + i;
        return -1;
    }

    QRegion drawHints(const Canvas &canvas) override
    {
        if (letters.isEmpty())
            return {};
        const int rotation = board.image.rotation();
        const DeviceFont &font = board.image.font(f.pinyinFontId);
        const QImage typed = font.renderLine(letters, {board.image.colour(f.fontColor)}, DeviceFont::Ascii);
        const QRect line = lineBox(f.pinyinHint, typed.size(), 0, rotation);
        drawTurned(canvas, line, typed, 0, rotation);

        QRegion drawn = line;
        const auto draw = [&](QRect box, const QByteArray &text) {
            const QImage picture = font.renderLine(text, {board.image.colour(f.hintColor)}, DeviceFont::Gbk);
            drawTurned(canvas, box, picture, 0, rotation);
            drawn += box;
        };
        for (int i = 0; i < shownCandidates(); ++i)
            draw(cell(i), candidates.mid(2 * (page * candidatesAPage + i), 2));
        // Tells that no character matches the letters; the word spans the first four cells.
        if (candidates.isEmpty())
            draw(cell(0) | cell(3), "Null");
        return drawn;
    }

    const Fields f;
    QByteArray letters, candidates;
    int page = 0; // of candidates
    bool capsLock = false, englishMode = false;
};

} // namespace

const WidgetKind cnkeyBKind{WidgetKind::Touch, 0x0A, makeWidget<TextField<Fields, ChineseKeyboard>>};
