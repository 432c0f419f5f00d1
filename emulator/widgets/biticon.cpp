// One of two pictures, chosen by a bit of a variable.
#include "emulator/widgets/kinds.h"

namespace {

struct Fields
{
    quint16 writeAddr = 0, x = 0, y = 0;
    quint8 bitIndex = 0;
    quint16 offIcon = 0, onIcon = 0;
    quint8 liesOver = 0;

    void layout(auto &&fields) { fields(writeAddr, x, y, bitIndex, offIcon, onIcon, liesOver); }
};

class BitIcon : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    bool showsOthers() const override { return f.liesOver; }

private:
    bool showsChange() const override { return board.vars.changed(f.writeAddr); }

    QRegion draw(const Canvas &canvas) override
    {
        // Only the low four bits of the index count, so 18 means bit 2. The shift binds tighter
        // than the "and".
        const bool isOn = board.vars.word(f.writeAddr) >> (f.bitIndex & 15) & 1;
        const QImage icon = board.icon(isOn ? f.onIcon : f.offIcon);
        // The region returned is never smaller than the picture for "off", even when a smaller one
        // for "on" is drawn.
        const QSize size = board.icon(f.offIcon).size().expandedTo(icon.size());
        canvas.draw({f.x, f.y}, icon);
        return QRect({f.x, f.y}, size);
    }
};

} // namespace

const WidgetKind bitIconKind{WidgetKind::Display, 15, makeWidget<BitIcon>, WidgetKind::IsContainer};
