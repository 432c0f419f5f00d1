// A variable written as a number in one of the image's fonts.
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/numbertext.h"

namespace {

struct Fields
{
    quint16 writeAddr = 0, x = 0, y = 0;
    quint32 fontColor = 0;
    quint8 fontID = 0, fontHeight = 0, alignment = 0; // bit 7: leading zeros
    quint8 integerDigit = 0, decimalDigit = 0, dataType = 0, unitLength = 0;

    void layout(auto &&fields)
    {
        fields(writeAddr, x, y, fontColor, fontID, fontHeight, alignment, integerDigit, decimalDigit,
               dataType, unitLength);
    }
};

class Number : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

private:
    void read(const ImageReader &from) override
    {
        WidgetOf::read(from);
        const int unitStart = entrySize<Fields>();
        unitSymbol = from.bytes(unitStart, f.unitLength);
        disappearAddr = from.le16(unitStart + f.unitLength);
    }

    bool isKnownType() const { return (f.dataType & ~DataType::Signed) <= DataType::HighByte; }
    bool isSigned() const { return f.dataType & DataType::Signed || f.dataType == DataType::Quad; }

    bool showsChange() const override
    {
        return board.vars.changed(f.writeAddr, DataType::wordsOf(f.dataType)) ||
               board.vars.changed(disappearAddr);
    }

    QRegion draw(const Canvas &canvas) override
    {
        if (!VarMemory::holds(f.writeAddr))
            return {};
        const qint64 value = isKnownType() ? board.vars.number(f.writeAddr, f.dataType) : 0;
        const NumberFormat format{f.integerDigit, f.decimalDigit, bool(f.alignment & 0x80)};
        const int alignment = qMin(f.alignment & 0x7F, 2);
        const TextStyle style{board.image.colour(f.fontColor), alignment, 0, 0, f.fontHeight};
        const QImage picture = board.image.font(f.fontID).renderLine(
            numberText(value, isSigned(), format) + unitSymbol, style, DeviceFont::Ascii);

        const int rotation = board.image.rotation();
        QRect box = lineBox({f.x, f.y}, picture.size(), alignment, rotation);
        if (canvas.isContainer())
            box.translate(1, 1);
        if (board.vars.word(disappearAddr) == 0)
            drawTurned(canvas, box, picture, 0, rotation);
        return box;
    }

    QByteArray unitSymbol;
    quint16 disappearAddr = Record::none;
};

} // namespace

const WidgetKind numberKind{WidgetKind::Display, 2, makeWidget<Number>};
