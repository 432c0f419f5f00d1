// A bar that shows its variable's value.
#include "emulator/widgets/bar.h"
#include "emulator/widgets/kinds.h"

namespace {

// Draws the background and, over it, the part of the bar's picture that corresponds to the
// variable's value. The region is that of the background, or of the bar if there is no background.
struct Fields
{
    quint16 writeAddr = 0, barX = 0, barY = 0, barIcon = 0;
    BarDirection direction;
    qint16 maxValue = 0, minValue = 0;
    quint16 X = 0, Y = 0, background = 0;

    void layout(auto &&fields)
    {
        fields(writeAddr, barX, barY, barIcon, direction.code, maxValue, minValue, X, Y, background);
    }
};

class Progress : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

private:
    bool showsChange() const override { return board.vars.changed(f.writeAddr); }

    QRegion draw(const Canvas &canvas) override
    {
        const QImage bar = board.icon(f.barIcon), background = board.icon(f.background);
        // Without a bar picture, a held variable or one of the four directions 0 to 3, nothing is
        // drawn, not even the background.
        if (bar.isNull() || !VarMemory::holds(f.writeAddr) || f.direction.code > 3)
            return {};
        // barX and barY count only with a background; a bar alone stands at X, Y.
        const QPoint corner(f.X, f.Y), barCorner = background.isNull() ? corner : QPoint(f.barX, f.barY);
        const QRect whole(corner, background.isNull() ? bar.size() : background.size());
        canvas.draw(corner, background);

        // The word is read as signed, like the limits: 0xFFFF is -1.
        const int value = qint16(board.vars.word(f.writeAddr));
        const QRect part = f.direction.part(
            bar.size(), shareOf(f.direction.along(bar.size()), value, f.minValue, f.maxValue));
        // The part keeps its offset within the bar, so the visible pixels stay in place as it
        // grows.
        canvas.within(whole).draw(barCorner + part.topLeft(), bar, part);
        return whole;
    }
};

} // namespace

const WidgetKind progressKind{WidgetKind::Display, 11, makeWidget<Progress>};
