// A bar that follows its variable, and that a finger can set.
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/touch.h"

namespace {

struct Fields
{
    quint16 barX = 0, barY = 0, barIcon = 0, writeAddr = 0;
    TouchArea area;
    quint16 slideButton = 0;
    quint8 direction = 0;
    qint16 maxValue = 0, minValue = 0;
    quint16 X = 0, Y = 0, background = 0;
    quint8 touch = 0;

    void layout(auto &&field)
    {
        for (quint16 *word : {&barX, &barY, &barIcon, &writeAddr})
            field(*word);
        area.layout(field);
        field(slideButton);
        field(direction);
        field(maxValue);
        field(minValue);
        for (quint16 *word : {&X, &Y, &background})
            field(*word);
        field(touch);
    }

    bool isVertical() const { return direction > 1; }
    bool isBackward() const { return direction & 1; } // from right to left or from bottom to top
};

class Slider : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    bool covers(QPoint point) const override { return f.touch && f.area.contains(point); }
    void press(QPoint) override { lastPlace = -1; }
    void drag(QPoint point) override
    {
        const int place = along(point);
        if (place == lastPlace || !f.area.contains(point))
            return;
        lastPlace = place;
        board.writeWord(f.writeAddr, quint16(valueAt(place)));
    }
    void release() override
    {
        if (record.reports())
            board.reportVariable(f.writeAddr, 1);
    }

private:
    int along(QPoint point) const { return f.isVertical() ? point.y() : point.x(); }
    int along(QSize size) const { return f.isVertical() ? size.height() : size.width(); }

    // Where the middle of the button can go.
    struct Way
    {
        int first, last, length;
    };
    Way way() const
    {
        const int button = along(board.icon(f.slideButton).size());
        int first = f.area.X0;
        if (f.isVertical())
            first = qMax(f.area.Y0, f.barY);
        const int last = f.isVertical() ? f.area.Y1 : f.area.X1;
        return {first + button / 2, last - button / 2, last - first + 1 - button};
    }

    int valueAt(int place) const
    {
        const Way way = this->way();
        if (place <= way.first || way.length <= 0)
            return f.isBackward() ? f.maxValue : f.minValue;
        if (place >= way.last)
            return f.isBackward() ? f.minValue : f.maxValue;
        const int perThousand = (f.maxValue - f.minValue) * 1000 / way.length;
        const int passed = f.isBackward() ? way.last - place : place - way.first;
        return f.minValue + int(qint64(perThousand) * passed / 1000);
    }

    // Of a length, from where the values begin.
    int share(int length) const
    {
        const int range = f.maxValue - f.minValue;
        const int value = qBound<int>(f.minValue, qint16(board.vars.word(f.writeAddr)), f.maxValue);
        return range > 0 ? int(qint64(value - f.minValue) * length / range) : 0;
    }

    bool showsChange() const override { return board.vars.changed(f.writeAddr); }

    QRect draw(const Canvas &canvas) override
    {
        const int icType = board.image.config.icType;
        return icType == 2 || icType > 5 ? drawPictures(canvas) : drawButtonOnly(canvas);
    }

    QRect drawPictures(const Canvas &canvas) const
    {
        const QImage bar = board.icon(f.barIcon), button = board.icon(f.slideButton);
        const QImage background = board.icon(f.background);
        if (bar.isNull())
            return {};
        const QRect barArea({f.barX, f.barY}, bar.size());
        QRect whole = background.isNull() ? barArea : QRect({f.X, f.Y}, background.size());
        canvas.draw(whole.topLeft(), background);

        const int buttonLength = along(button.size());
        const int length =
            button.isNull() ? share(along(bar.size())) : share(way().length) + buttonLength / 2;
        const QRect part = shownPart(bar.size(), length);
        canvas.draw(barArea.topLeft() + part.topLeft(), bar, part);
        if (button.isNull())
            return whole;

        QRect place({0, 0}, button.size());
        place.moveCenter(barArea.center());
        const int first = way().first - buttonLength / 2;
        const int start =
            f.isBackward() ? first + way().length - share(way().length) : first + share(way().length);
        if (f.isVertical())
            place.moveTop(start);
        else
            place.moveLeft(start);
        if (background.isNull())
            whole |= place;
        canvas.draw(place.topLeft(), button);
        return whole | place;
    }

    // The part of the bar from where its values begin.
    QRect shownPart(QSize bar, int length) const
    {
        length = qBound(0, length, along(bar));
        const int from = f.isBackward() ? along(bar) - length : 0;
        return f.isVertical() ? QRect(0, from, bar.width(), length) : QRect(from, 0, length, bar.height());
    }

    QRect drawButtonOnly(const Canvas &canvas) const
    {
        const QImage button = board.icon(f.slideButton);
        const Way way = this->way();
        const int middle =
            f.isBackward() ? way.last - share(way.length) + 1 : way.first + share(way.length) - 1;
        QRect place({0, 0}, button.size());
        place.moveCenter(QRect(QPoint(f.area.X0, f.area.Y0), QPoint(f.area.X1, f.area.Y1)).center());
        if (f.isVertical())
            place.moveTop(middle - button.height() / 2);
        else
            place.moveLeft(middle - button.width() / 2);
        canvas.draw(place.topLeft(), button);
        return place;
    }

    int lastPlace = -1;
};

} // namespace

const WidgetKind sliderKind{WidgetKind::Touch, 0x04, makeWidget<Slider>, true};
