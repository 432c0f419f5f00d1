// A bar that follows its variable, and that a finger can set.
#include "emulator/widgets/bar.h"
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/touch.h"

namespace {

struct Fields
{
    quint16 barX = 0, barY = 0, barIcon = 0, writeAddr = 0;
    TouchArea area;
    quint16 slideButton = 0;
    BarDirection direction;
    qint16 maxValue = 0, minValue = 0;
    quint16 X = 0, Y = 0, background = 0;
    quint8 touch = 0;

    void layout(auto &&fields)
    {
        fields(barX, barY, barIcon, writeAddr, area, slideButton, direction.code, maxValue, minValue, X, Y,
               background, touch);
    }
};

class Slider : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    bool covers(QPoint point) const override { return f.touch && f.area.contains(point); }
    // Forgets the last touch, so that the first drag writes even at the same place. No point in
    // the area has -1 as a coordinate.
    void press(QPoint) override { lastPlace = -1; }
    // Writes once for each new place along the bar; movement across it, or outside the area,
    // writes nothing.
    void drag(QPoint point) override
    {
        const int place = f.direction.along(point);
        if (place == lastPlace || !f.area.contains(point))
            return;
        lastPlace = place;
        board.writeWord(f.writeAddr, quint16(valueAt(place)));
    }
    bool letsGo() const override { return false; }
    void release() override
    {
        if (record.reports())
            board.reportVariable(f.writeAddr, 1);
    }

private:
    // Where the middle of the button can go.
    struct Way
    {
        int first, last, length;
    };
    // The middle stays half a button away from both ends, and `length` is what the button leaves
    // free. An area from 10 to 109 with a button of 20 gives first 20, last 99 and length 80. A
    // vertical way starts no higher than the bar.
    Way way() const
    {
        const int button = f.direction.along(board.icon(f.slideButton).size());
        const bool isVertical = f.direction.isVertical();
        const int first = isVertical ? qMax(f.area.Y0, f.barY) : f.area.X0;
        const int last = isVertical ? f.area.Y1 : f.area.X1;
        return {first + button / 2, last - button / 2, last - first + 1 - button};
    }

    // With that way and values 0 to 100, perThousand is 1250, and place 60 gives 1250 * 40 / 1000
    // = 50. A backward bar counts from the last place instead.
    int valueAt(int place) const
    {
        const Way way = this->way();
        // A button as long as its area leaves no way to go; this also keeps the division below
        // from dividing by zero.
        if (place <= way.first || way.length <= 0)
            return f.direction.isBackward() ? f.maxValue : f.minValue;
        // The ends are set outright because the division rounds down: place 99 would only give
        // 1250 * 79 / 1000 = 98.
        if (place >= way.last)
            return f.direction.isBackward() ? f.minValue : f.maxValue;
        const int perThousand = (f.maxValue - f.minValue) * 1000 / way.length;
        const int passed = f.direction.isBackward() ? way.last - place : place - way.first;
        // A wide range of values over a short way makes perThousand so large that the product can
        // exceed 32 bits.
        return f.minValue + int(qint64(perThousand) * passed / 1000);
    }

    // How many of `length` pixels the variable's value stands for. The word is read as signed,
    // like the limits.
    int share(int length) const
    {
        return shareOf(length, qint16(board.vars.word(f.writeAddr)), f.minValue, f.maxValue);
    }

    bool showsChange() const override { return board.vars.changed(f.writeAddr); }

    // The controller decides whether the bar and background pictures are drawn or just the button.
    QRegion draw(const Canvas &canvas) override
    {
        return board.image.config.controller().has(Controller::SliderBars) ? drawPictures(canvas)
                                                                           : drawButtonOnly(canvas);
    }

    QRect drawPictures(const Canvas &canvas) const
    {
        const QImage bar = board.icon(f.barIcon), button = board.icon(f.slideButton);
        const QImage background = board.icon(f.background);
        // Without the bar's picture nothing is drawn, not even a background or a button that
        // exists.
        if (bar.isNull())
            return {};
        const QRect barArea({f.barX, f.barY}, bar.size());
        QRect whole = background.isNull() ? barArea : QRect({f.X, f.Y}, background.size());
        canvas.draw(whole.topLeft(), background);

        const int buttonLength = f.direction.along(button.size());
        // Alone, the bar fills by its own length. With a button it fills up to the button's
        // middle: a share of 40 and a button of 20 make 50.
        const int length =
            button.isNull() ? share(f.direction.along(bar.size())) : share(way().length) + buttonLength / 2;
        const QRect part = f.direction.part(bar.size(), length);
        canvas.draw(barArea.topLeft() + part.topLeft(), bar, part);
        if (button.isNull())
            return whole;

        QRect place({0, 0}, button.size());
        // Sets the place across the bar; the move below then changes only the place along it.
        place.moveCenter(barArea.center());
        // Takes back the half button that way() added, since this is the button's edge and not its
        // middle. In the example above a share of 40 starts the button at 10 + 40 = 50, and a
        // backward bar with share 0 at 10 + 80 = 90.
        const int first = way().first - buttonLength / 2;
        const int start = f.direction.isBackward() ? first + way().length - share(way().length)
                                                   : first + share(way().length);
        if (f.direction.isVertical())
            place.moveTop(start);
        else
            place.moveLeft(start);
        if (background.isNull())
            whole |= place;
        canvas.draw(place.topLeft(), button);
        return whole | place;
    }

    QRect drawButtonOnly(const Canvas &canvas) const
    {
        const QImage button = board.icon(f.slideButton);
        const Way way = this->way();
        // A full share of 80 puts the middle at 20 + 80 - 1 = 99, the last place of the way; a
        // backward bar mirrors this from its other end.
        const int middle =
            f.direction.isBackward() ? way.last - share(way.length) + 1 : way.first + share(way.length) - 1;
        const QRect whole(QPoint(f.area.X0, f.area.Y0), QPoint(f.area.X1, f.area.Y1));
        QRect place({0, 0}, button.size());
        place.moveCenter(whole.center());
        if (f.direction.isVertical())
            place.moveTop(middle - button.height() / 2);
        else
            place.moveLeft(middle - button.width() / 2);
        canvas.draw(place.topLeft(), button);
        return whole | place;
    }

    int lastPlace = -1;
};

} // namespace

const WidgetKind sliderKind{WidgetKind::Touch, 0x04, makeWidget<Slider>, WidgetKind::IsContainer};
