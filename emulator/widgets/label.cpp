// A text: the host's, kept in variables, or one of the image's constant texts.
#include "emulator/core/direction.h"
#include "emulator/widgets/kinds.h"

namespace {

// Draws a block of text into a box and returns that box as the region covered. The text, its
// colour and its font come together from text(), so draw() need not know whether the variables or
// the image supplied them. The block is rendered upright first and then turned to suit the screen.
struct Fields
{
    quint16 writeAddr = 0, x0 = 0, y0 = 0, x1 = 0, y1 = 0;
    quint32 fontColor = 0, backgroundColor = 0;
    quint8 fontID = 0, fontHeight = 0; // the height is that of a TrueType font
    quint16 wordLength = 0;
    quint8 hSpacing = 0, vSpacing = 0, alignment = 0, style = 0, isStatic = 0;
    quint16 constantNumber = 0;

    void layout(auto &&fields)
    {
        fields(writeAddr, x0, y0, x1, y1, fontColor, backgroundColor, fontID, fontHeight, wordLength,
               hSpacing, vSpacing, alignment, style, isStatic, constantNumber);
    }
};

enum Style { HasBackground = 1, IsPassword = 2 };

class Label : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

private:
    StoredText text() const
    {
        const FlashImage &image = board.image;
        // A constant text brings its own colour and font. If the image has none for this number
        // and language, the variables' text is shown instead.
        if (f.isStatic == 1)
            if (const auto constant = image.constantText(f.constantNumber, board.language()))
                return *constant;
        // The length counts words of two bytes, so a wordLength of 8 reads 16 bytes.
        return {f.fontColor, f.fontID, board.vars.bytes(f.writeAddr, 2 * f.wordLength)};
    }

    bool showsChange() const override { return board.vars.changed(f.writeAddr, f.wordLength); }

    QRegion draw(const Canvas &canvas) override
    {
        const StoredText shown = text();
        // A QRect made from two points includes both corners: x0 = 10 and x1 = 19 give a width of
        // 10.
        QRect box(QPoint(f.x0, f.y0), QPoint(f.x1, f.y1));
        if (canvas.isContainer())
            box.translate(1, 1);
        if (f.style & HasBackground)
            canvas.fill(box, board.image.colour(f.backgroundColor));

        const int rotation = board.image.rotation();
        const TextStyle style{
            board.image.colour(shown.colour), f.alignment, f.hSpacing, f.vSpacing, f.fontHeight,
            bool(f.style & IsPassword)};
        // Lines must break at the width that the viewer sees, which on a screen turned by a
        // quarter is the box's height.
        const QImage picture =
            board.image.font(shown.font).renderBlock(shown.text, asSeen(box.size(), rotation).width(), style);
        drawTurned(canvas, box, picture, f.alignment, rotation);
        return box;
    }
};

} // namespace

const WidgetKind labelKind{WidgetKind::Display, 1, makeWidget<Label>};
