// A text that runs through its box when it is longer.
#include "common/pictures.h"
#include "emulator/core/direction.h"
#include "emulator/widgets/interval.h"
#include "emulator/widgets/kinds.h"

namespace {

struct Fields
{
    quint16 writeAddr = 0, x1 = 0, y1 = 0, x2 = 0, y2 = 0, wordLength = 0;
    quint8 fontID = 0, fontWidth = 0, fontHeight = 0, encoding = 0, alignment = 0, alwaysScrolls = 0;
    quint32 fontColor = 0;
    quint8 interval = 0;
    quint32 backgroundColor = 0;
    quint16 trailingSpace = 0;
    quint8 hasBackground = 0;

    void layout(auto &&fields)
    {
        fields(writeAddr, x1, y1, x2, y2, wordLength, fontID, fontWidth, fontHeight, encoding, alignment,
               alwaysScrolls, low24(fontColor), interval, low24(backgroundColor), trailingSpace,
               hasBackground);
    }

    QRect box() const { return {QPoint(x1, y1), QPoint(x2, y2)}; }
};

class Textroll : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    // A text that stands still returns before the interval counts its ticks. Otherwise each passed
    // interval moves the text one pixel, and after `way` pixels it begins again.
    void tick(int ticks) override
    {
        if (way == 0 || !interval.passes(ticks, f.interval))
            return;
        scrollPos = (scrollPos + 1) % way;
        redraw();
    }

private:
    // The font, colour or box may differ after a read while the text is the same, so dropping the
    // picture forces render() to make a new one.
    void read(const ImageReader &from) override
    {
        WidgetOf::read(from);
        picture = {};
    }

    bool showsChange() const override { return board.vars.changed(f.writeAddr, f.wordLength); }

    // The text as a picture, and how far it runs before it begins again; 0 when it stands still.
    void render(QSize box)
    {
        const QByteArray now = board.vars.bytes(f.writeAddr, 2 * f.wordLength);
        // An unchanged text keeps its picture and its scroll position, so the redraws that tick()
        // asks for do not restart it.
        if (now == text && !picture.isNull())
            return;
        text = now;
        const TextStyle style{board.image.colour(f.fontColor), 0, 0, 0, f.fontHeight};
        picture = board.image.font(f.fontID).renderStrip(text, box.height(), style);
        const bool fits = picture.width() + f.trailingSpace <= box.width();
        // Box 100 and trailing space 20: a text of 70 stands still, or runs 120 if it always
        // scrolls, and one of 150 runs 170. Taking at least the box's width keeps a short text
        // from being seen twice at once.
        way = fits && !f.alwaysScrolls ? 0 : qMax(picture.width(), box.width()) + f.trailingSpace;
        scrollPos = 0;
    }

    QRegion draw(const Canvas &canvas) override
    {
        const QRect box = f.box();
        const int rotation = board.image.rotation();
        // A quarter turn swaps width and height, so the strip is rendered and measured in the
        // direction in which it is read.
        const QSize seen = asSeen(box.size(), rotation);
        render(seen);
        if (f.hasBackground)
            canvas.fill(box, board.image.colour(f.backgroundColor));
        if (way == 0)
            drawTurned(canvas, box, picture, qMin<int>(f.alignment, 2), rotation);
        else
            drawTurned(canvas, box, window(seen.width()), 0, rotation);
        return box;
    }

    // Needs a `way` above 0, or the loop would not end; draw() sees to that. With way 170,
    // scrollPos 100 and box 100, a text of 150 shows its last 50 pixels, and the next copy begins
    // at 70.
    QImage window(int boxLength) const
    {
        QImage seen = transparentImage(boxLength, picture.height());
        if (seen.isNull())
            return seen;
        QPainter painter(&seen);
        for (int start = -scrollPos; start < boxLength; start += way)
            painter.drawImage(start, 0, picture);
        return seen;
    }

    QByteArray text;
    QImage picture;
    int way = 0, scrollPos = 0;
    Interval interval;
};

} // namespace

const WidgetKind textrollKind{WidgetKind::Display, 9, makeWidget<Textroll>};
