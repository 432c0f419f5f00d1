// Opens a keyboard with which a number is typed into a variable.
#include "emulator/widgets/keyboard.h"
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/numbertext.h"
#include "emulator/widgets/touch.h"

namespace {

constexpr int mostDigits = 18; // that surely fit into 64 bits

struct Fields
{
    TouchArea area;
    quint16 writeAddr = 0;
    quint8 dataType = 0, integerDigits = 0, decimalDigits = 0;
    Place keyboard, input;
    quint8 fontId = 0, fontWidth = 0, cursorEnable = 0;
    quint16 keyboardPage = 0;
    quint8 limitEnable = 0;
    qint32 inputMax = 0, inputMin = 0;
    quint8 alignment = 0;
    quint32 fontColor = 0, cursorColor = 0;
    quint8 inputMode = 0;

    void layout(auto &&fields)
    {
        fields(area, writeAddr, dataType, integerDigits, decimalDigits, keyboard, input, fontId, fontWidth,
               cursorEnable, keyboardPage, limitEnable, inputMax, inputMin, alignment, low24(fontColor),
               low24(cursorColor), inputMode);
    }

    bool isSigned() const { return dataType & DataType::Signed; }
    bool isStored() const
    {
        return (dataType & ~DataType::Signed) <= DataType::HighByte && dataType != DataType::Quad;
    }
};

class NumericKeyboard : public Keyboard
{
public:
    NumericKeyboard(Board &board, const Fields &fields, bool reports)
        : Keyboard(board, {DeviceFont::Ascii, fields.input, qMin<int>(fields.alignment, 2), fields.fontId,
                           fields.fontColor, fields.cursorColor, fields.cursorEnable == 1})
        , f(fields)
        , reports(reports)
    {
    }

    void startWith(qint64 value)
    {
        inputText = numberText(value, f.isSigned(), {f.integerDigits, f.decimalDigits});
    }

private:
    int point() const { return inputText.indexOf('.'); }
    int integerCount() const
    {
        const int end = point() < 0 ? inputText.size() : point();
        return end - inputText.startsWith('-');
    }
    int fractionCount() const { return point() < 0 ? 0 : inputText.size() - point() - 1; }

    bool accepts(quint16 key) const
    {
        if (inputText.size() >= mostCharacters)
            return false;
        if (key == '-')
            return f.isSigned() && f.isStored() && inputText.isEmpty();
        if (key == '.')
            return f.decimalDigits > 0 && point() < 0 && integerCount() > 0;
        if (key < '0' || key > '9')
            return false;
        if (point() >= 0)
            return fractionCount() < f.decimalDigits;
        const bool isLoneZero = key == '0' && f.integerDigits == 0 && integerCount() == 0;
        return integerCount() < f.integerDigits || isLoneZero;
    }

    bool handle(quint16 key) override
    {
        if (key == Cancel)
            close();
        else if (key == Enter)
            enter();
        else if (key == Backspace)
            inputText.chop(1);
        else if (accepts(key))
            inputText += char(key);
        return false;
    }

    // In units of the last decimal digit; a longer number than 64 bits hold is the largest one.
    qint64 value() const
    {
        QByteArray digits = inputText;
        digits.replace(".", "").append(QByteArray(f.decimalDigits - fractionCount(), '0'));
        bool fits = false;
        const qint64 value = digits.toLongLong(&fits);
        if (fits || digits.size() <= mostDigits)
            return value;
        return digits.startsWith('-') ? std::numeric_limits<qint64>::min()
                                      : std::numeric_limits<qint64>::max();
    }

    void enter()
    {
        const qint64 typed = value();
        if (f.limitEnable == 1 && (typed < f.inputMin || typed > f.inputMax))
            return;
        if (f.isStored()) {
            board.writeNumber(f.writeAddr, f.dataType, typed);
            if (reports)
                board.reportVariable(f.writeAddr, DataType::wordsOf(f.dataType));
        }
        close();
    }

    const Fields f;
    const bool reports;
};

class Keypad : public TouchField<Fields>
{
public:
    using TouchField::TouchField;

    void trigger() override { open(false); } // the host's keyboard always begins empty

private:
    void act() override { open(f.inputMode == 1); }

    void open(bool withValue)
    {
        auto keyboard = std::make_unique<NumericKeyboard>(board, f, record.reports());
        if (withValue)
            keyboard->startWith(f.isStored() ? board.vars.number(f.writeAddr, f.dataType) : 0);
        board.openKeyboard(std::move(keyboard), f.keyboardPage, f.keyboard);
    }
};

} // namespace

const WidgetKind keypadKind{WidgetKind::Touch, 0x02, makeWidget<Keypad>};
