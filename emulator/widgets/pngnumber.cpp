// A variable written as a number with pictures for the digits.
#include "emulator/widgets/iconrow.h"
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/numbertext.h"

namespace {

// Formats a variable with numberText() and lets an IconRow draw the result from pictures that
// begin at firstIcon. A second variable can hide the number, and a change of either one leads to a
// new drawing. If the number's address is not held by the variables, nothing is drawn and the
// region is empty.
struct Fields
{
    quint16 writeAddr = 0, x = 0, y = 0, firstIcon = 0, lastIcon = 0;
    quint8 dataType = 0, integerDigit = 0, decimalDigit = 0, alignment = 0; // bit 7: leading zeros
    quint16 disappearAddr = 0;

    void layout(auto &&fields)
    {
        fields(writeAddr, x, y, firstIcon, lastIcon, dataType, integerDigit, decimalDigit, alignment,
               disappearAddr);
    }

    bool isSigned() const { return dataType & DataType::Signed; }
    bool isKnownType() const
    {
        // The sign flag is masked out before the comparison. Quad is excluded here, so draw()
        // shows such a variable as 0.
        return (dataType & ~DataType::Signed) <= DataType::HighByte && dataType != DataType::Quad;
    }
};

class PngNumber : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

private:
    bool showsChange() const override
    {
        return board.vars.changed(f.writeAddr, DataType::wordsOf(f.dataType)) ||
               board.vars.changed(f.disappearAddr);
    }

    QRegion draw(const Canvas &canvas) override
    {
        if (!VarMemory::holds(f.writeAddr))
            return {};
        const qint64 value = f.isKnownType() ? board.vars.number(f.writeAddr, f.dataType) : 0;
        const NumberFormat format{f.integerDigit, f.decimalDigit, bool(f.alignment & 0x80)};
        const IconRow digits(board, f.firstIcon, numberText(value, f.isSigned(), format));
        const bool isHidden = board.vars.word(f.disappearAddr) != 0; // it keeps its place
        // Hiding draws the row through an empty clip: no pixel appears, but the row's region is
        // still returned.
        return digits.draw(isHidden ? canvas.within({}) : canvas, {f.x, f.y}, qMin(f.alignment & 0x7F, 2));
    }
};

} // namespace

const WidgetKind pngNumberKind{WidgetKind::Display, 4, makeWidget<PngNumber>};
