// What touch areas with pictures share.
#pragma once

#include "emulator/core/widget.h"

struct TouchArea
{
    quint16 X0 = 0, Y0 = 0, X1 = 0, Y1 = 0; // both corners are part of it

    void layout(auto &&fields) { fields(X0, Y0, X1, Y1); }

    // A widget that only the host can press has its trigger value in the place of Y0.
    bool isHostControlled() const { return X0 == 0xFFFF; }
    int triggerValue() const { return isHostControlled() ? Y0 : -1; }
    bool contains(QPoint p) const
    {
        return !isHostControlled() && p.x() >= X0 && p.x() <= X1 && p.y() >= Y0 && p.y() <= Y1;
    }
    QPoint corner() const { return {X0, Y0}; }
};

// Can lie left of the panel or above it, as a keyboard does that reaches over its edge.
struct Place
{
    qint16 x = 0, y = 0;

    void layout(auto &&fields) { fields(x, y); }

    operator QPoint() const { return {x, y}; }
};

// Acts when the touch ends, and when the host presses it. The fields have a TouchArea `area`.
template <class Fields> class TouchField : public WidgetOf<Fields>
{
public:
    using WidgetOf<Fields>::WidgetOf;

    bool covers(QPoint point) const override { return f.area.contains(point); }
    int triggerValue() const override { return f.area.triggerValue(); }
    void press(QPoint) override { show(true); }
    void cancel() override { show(false); }
    void release() override
    {
        show(false);
        act();
    }
    void trigger() override { act(); }

protected:
    virtual void act() = 0;

    using WidgetOf<Fields>::f;
    using Widget::board;
    bool isPressed = false;

private:
    void show(bool pressed)
    {
        isPressed = pressed;
        this->redraw();
    }
};

// Shows the icon `unpressedIcon` of its fields, and `pressedIcon` while it is touched.
template <class Fields> class TouchKey : public TouchField<Fields>
{
public:
    using TouchField<Fields>::TouchField;

protected:
    virtual int iconNumber(bool pressed) const
    {
        if constexpr (requires { f.pressedIcon; })
            return pressed ? f.pressedIcon : f.unpressedIcon;
        return Record::none;
    }

    QRegion draw(const Canvas &canvas) override
    {
        if (f.area.isHostControlled())
            return {};
        QImage icon = board.icon(iconNumber(isPressed));
        if (icon.isNull())
            icon = board.icon(iconNumber(false));
        canvas.draw(f.area.corner(), icon);
        return QRect(f.area.corner(), icon.size());
    }

    using TouchField<Fields>::f;
    using Widget::board;
    using TouchField<Fields>::isPressed;
};

// Acts only when the finger has not left it.
template <class Fields> class ButtonKey : public TouchKey<Fields>
{
public:
    using TouchKey<Fields>::TouchKey;

    void drag(QPoint point) override { isInside = this->covers(point); }
    void release() override
    {
        if (isInside)
            TouchKey<Fields>::release();
        else
            this->cancel();
    }

private:
    bool isInside = false;
};
