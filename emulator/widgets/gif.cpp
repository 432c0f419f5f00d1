// An animation that a variable starts and stops.
#include "emulator/widgets/interval.h"
#include "emulator/widgets/kinds.h"

namespace {

struct Fields
{
    quint16 controlAddr = 0, x = 0, y = 0, w = 0, h = 0, gifId = 0;
    quint8 interval = 0, spare = 0, playAtStart = 0;
    quint16 startCode = 0, stopCode = 0;
    quint8 dataFormat = 0;
    quint16 playOnceCode = 0, quitCode = 0, writeAddr = 0, writeValue = 0;

    void layout(auto &&fields)
    {
        fields(controlAddr, x, y, w, h, gifId, interval, spare, playAtStart, startCode, stopCode, dataFormat,
               playOnceCode, quitCode, writeAddr, writeValue);
    }

    QRect area() const { return {x, y, w, h}; }
};

class Gif : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    void tick(int ticks) override
    {
        if (interval.passes(ticks, f.interval))
            step();
    }

    bool isGround() const override { return state != Hidden; }
    bool showsOthers() const override { return state == Hidden; }

private:
    enum State { Hidden, Shown, Rewound };

    void read(const ImageReader &from) override
    {
        WidgetOf::read(from);
        frameCount = board.image.frameCount(f.gifId);
        if (state == Hidden && board.vars.word(f.controlAddr) == f.stopCode)
            show(0);
        step();
    }

    void step()
    {
        const int control = board.vars.word(f.controlAddr);
        if (frameCount == 0 || !VarMemory::holds(f.controlAddr))
            return;
        if (control == f.startCode || control == f.playOnceCode)
            play(control == f.startCode);
        else if (control == f.stopCode && f.playAtStart == 1 && state != Rewound)
            rewind();
        else if (control == f.quitCode || control == Record::none)
            quit();
    }

    void play(bool again)
    {
        if (state == Rewound)
            nextFrame = 0;
        if (nextFrame < frameCount)
            return show(nextFrame++);
        nextFrame = 0;
        if (again)
            return show(nextFrame++);
        board.writeWord(f.controlAddr, f.stopCode);
        board.writeWord(f.writeAddr, f.writeValue);
    }

    void rewind()
    {
        show(0);
        nextFrame = 0;
        state = Rewound;
    }

    void show(int frame)
    {
        state = Shown;
        shownFrame = frame;
        redraw();
    }

    void quit()
    {
        if (state != Hidden)
            redraw();
        state = Hidden;
        nextFrame = 0;
    }

    QRegion draw(const Canvas &canvas) override
    {
        if (state != Hidden)
            canvas.draw(f.area().topLeft(), board.image.frame(f.gifId, shownFrame), {0, 0, f.w, f.h});
        return f.area();
    }

    State state = Hidden;
    int frameCount = 0, nextFrame = 0, shownFrame = 0;
    Interval interval;
};

} // namespace

const WidgetKind gifKind{WidgetKind::Display, 5, makeWidget<Gif>, WidgetKind::IsContainer};
