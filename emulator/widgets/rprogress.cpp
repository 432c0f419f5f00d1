// A ring that fills with its variable's value.
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/ring.h"

namespace {

// writeAddr is both the variable that showsChange() watches and the one draw() reads, so no other
// variable redraws the ring.
struct Fields
{
    quint16 writeAddr = 0, x = 0, y = 0;
    Ring ring;

    void layout(auto &&fields)
    {
        fields(writeAddr, x, y, ring.foreground, ring.background, ring.minValue, ring.maxValue,
               ring.startAngle, ring.finalAngle, ring.number);
    }
};

class RProgress : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

private:
    bool showsChange() const override { return board.vars.changed(f.writeAddr); }

    QRegion draw(const Canvas &canvas) override
    {
        // Words are stored unsigned, while the ring's limits are signed: 0xFFFF has to arrive as
        // -1, not as 65535.
        const int value = qint16(board.vars.word(f.writeAddr));
        const QRect whole = f.ring.draw(canvas, board, {f.x, f.y}, value);
        // The number goes on after the ring, so that it lies on top, and adds nothing to the
        // region that is returned.
        f.ring.drawNumber(canvas.within(whole), board, value);
        return whole;
    }
};

} // namespace

const WidgetKind rProgressKind{WidgetKind::Display, 12, makeWidget<RProgress>, WidgetKind::IsContainer};
