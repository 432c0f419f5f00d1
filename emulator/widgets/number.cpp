// A variable written as a number in one of the image's fonts.
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/numbertext.h"

namespace {

// Formats a variable as a number, adds a unit and draws the line at an anchor point. read()
// completes the fixed fields with the unit's text and the address of a variable that hides the
// number. draw() renders the line upright, and place() works out where its box lies for the
// alignment and the screen's rotation. The box is returned even while the number is hidden, so the
// region covers its place in both cases.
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
        // The unit has a variable length and the hiding address comes right behind it: with a unit
        // of 3 bytes, the address starts 3 bytes after the fixed fields. unitLength must therefore
        // be read first.
        const int unitStart = entrySize<Fields>();
        unitSymbol = from.bytes(unitStart, f.unitLength);
        disappearAddr = from.le16(unitStart + f.unitLength);
    }

    bool isKnownType() const { return (f.dataType & ~DataType::Signed) <= DataType::HighByte; }
    // A Quad is signed even without the flag.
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
        // A variable of an unknown type is shown as 0, still with its format and unit.
        const qint64 value = isKnownType() ? board.vars.number(f.writeAddr, f.dataType) : 0;
        const NumberFormat format{f.integerDigit, f.decimalDigit, bool(f.alignment & 0x80)};
        const int alignment = qMin(f.alignment & 0x7F, 2);
        const TextStyle style{board.image.colour(f.fontColor), alignment, 0, 0, f.fontHeight};
        const QImage picture = board.image.font(f.fontID).renderLine(
            numberText(value, isSigned(), format) + unitSymbol, style, DeviceFont::Ascii);

        const int rotation = board.image.rotation();
        const QRect box = place(canvas, picture.size(), alignment, rotation);
        // place() has already applied the alignment, so the picture is drawn with 0.
        if (board.vars.word(disappearAddr) == 0)
            drawTurned(canvas, box, picture, 0, rotation);
        return box;
    }

    // The module takes the anchor for a pixel of the text. On screens turned by 180 and 270 degrees it keeps
    // the text from leaving the panel, a centred one even before it would. In another widget most texts stand
    // a pixel off.
    QRect place(const Canvas &canvas, QSize text, int alignment, int rotation) const
    {
        static const QPoint shifts[4][3]{{{1, 1}, {0, 1}, {1, 1}},
                                         {{0, 1}, {0, 1}, {0, 0}},
                                         {{1, 1}, {1, 1}, {1, 1}},
                                         {{1, 0}, {1, 1}, {1, 1}}};
        const bool isBackward = rotation > 1; // against the panel's own direction
        // On these two rotations the anchor marks the last row of the text's height: a height of
        // 16 moves the box by -15.
        const int width = text.width(), across = rotation == 1 || rotation == 2 ? 1 - text.height() : 0;
        const QPoint anchor = QPoint(f.x, f.y) - canvas.panel();
        const int along = rotation % 2 ? anchor.y() : anchor.x();
        // How much of the text lies before the anchor in the panel's direction. On backward
        // screens the roles of alignments 0 and 2 are swapped.
        const int before = alignment == 1 ? width / 2 : alignment == (isBackward ? 0 : 2) ? width : 0;
        // The added pixel makes the anchor the text's last one: a width of 40 ending at 100 starts
        // at 100 - 40 + 1 = 61.
        int start = along - before + (before > 0 ? 1 : 0);
        // With rotation 2, a centred text 40 wide at 30 would start at 11 and fit, but goes to 0
        // because 30 is less than 40. With rotation 3 only the part before the anchor counts.
        if (isBackward && along < (rotation == 2 && before > 0 ? width : before))
            start = 0;
        const QRect box = rotation % 2 ? QRect({anchor.x() + across, start}, text.transposed())
                                       : QRect({start, anchor.y() + across}, text);
        // The table needs an alignment from 0 to 2, which draw() ensures, and a rotation from 0 to
        // 3.
        return box.translated(canvas.panel() +
                              (canvas.isContainer() ? shifts[rotation][alignment] : QPoint()));
    }

    QByteArray unitSymbol;
    quint16 disappearAddr = Record::none;
};

} // namespace

const WidgetKind numberKind{WidgetKind::Display, 2, makeWidget<Number>};
