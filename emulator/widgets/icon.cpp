// The picture that a variable's value chooses.
#include "emulator/widgets/kinds.h"

namespace {

constexpr int mostIcons = 10000;

struct Fields
{
    quint16 writeAddr = 0, x = 0, y = 0, firstIcon = 0, lastIcon = 0, minDisplayID = 0, maxDisplayID = 0;
    quint8 liesOver = 0;

    void layout(auto &&fields)
    {
        fields(writeAddr, x, y, firstIcon, lastIcon, minDisplayID, maxDisplayID, liesOver);
    }
};

class Icon : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    Height height() const override { return Raised; }
    bool showsOthers() const override { return f.liesOver || f.writeAddr == board.encoderAddress; }

private:
    bool showsChange() const override { return board.vars.changed(f.writeAddr); }

    QRegion draw(const Canvas &canvas) override
    {
        if (f.firstIcon >= mostIcons)
            return {};
        const QRect area({f.x, f.y}, board.icon(f.firstIcon).size());
        const int value = board.vars.word(f.writeAddr);
        const bool isShown = value >= f.minDisplayID && value <= f.maxDisplayID;
        const QImage icon = isShown ? board.icon(f.firstIcon + value - f.minDisplayID) : QImage();
        canvas.draw(area.topLeft(), icon);
        return area | QRect(area.topLeft(), icon.size());
    }
};

} // namespace

const WidgetKind iconKind{WidgetKind::Display, 3, makeWidget<Icon>, WidgetKind::IsContainer};
