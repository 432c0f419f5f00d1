// Rotary encoders with a push button. The first kind walks through a list of items and acts on the selected
// one, the second has one set of actions, the third turns pages.
#include "emulator/widgets/kinds.h"

#include <QQueue>

namespace {

enum Gesture { Click, DoubleClick, LongPress, Turn };

struct Action
{
    quint16 page = 0, address = 0, value = 0;

    void layout(auto &&fields) { fields(page, address, value); }
};

struct Actions
{
    Action click;
    quint8 doubleClickGap = 0;
    Action doubleClick;
    quint8 longPressTime = 0;
    Action longPress;

    void layout(auto &&fields) { fields(click, doubleClickGap, doubleClick, longPressTime, longPress); }

    const Action &of(Gesture gesture) const
    {
        return gesture == Click ? click : gesture == DoubleClick ? doubleClick : longPress;
    }
};

struct Variable
{
    quint16 address = 0;
    quint8 dataType = 0;
    qint32 highest = 0, lowest = 0;

    void layout(auto &&fields) { fields(address, dataType, highest, lowest); }
};

struct ClickItem
{
    Variable variable;
    quint16 step = 0;
    quint8 adds = 0, loops = 0;

    void layout(auto &&fields) { fields(variable, step, adds, loops); }
};

enum class Speed { Slow, Medium, Fast };

class TurningSpeed
{
public:
    void tick() { ++cycle; }

    Speed turn()
    {
        turns.enqueue(cycle);
        while (cycle - turns.head() >= cyclesThatCount)
            turns.dequeue();
        return turns.size() < 3 ? Speed::Slow : turns.size() < 6 ? Speed::Medium : Speed::Fast;
    }

private:
    static constexpr quint32 cyclesThatCount = 20;

    QQueue<quint32> turns; // the cycles of the latest ones
    quint32 cycle = 0;
};

struct RotationItem
{
    Variable variable;
    quint16 slowStep = 0, mediumStep = 0, fastStep = 0;
    quint8 loops = 0;

    void layout(auto &&fields) { fields(variable, slowStep, mediumStep, fastStep, loops); }

    int step(Speed speed) const
    {
        return speed == Speed::Slow ? slowStep : speed == Speed::Medium ? mediumStep : fastStep;
    }
};

class EncoderWidget : public Widget
{
public:
    using Widget::Widget;

    void tick(int) override { speed.tick(); }
    void encoderKey(EncoderKey key) override
    {
        if (key == EncoderKey::Right || key == EncoderKey::Left)
            turn(key == EncoderKey::Right ? 1 : -1);
        else
            push(Gesture(int(key) - int(EncoderKey::Click)));
    }

protected:
    virtual void turn(int direction) = 0;
    virtual void push(Gesture) {}

    void act(const Action &action, bool reports)
    {
        board.writeWord(action.address, action.value);
        if (reports)
            board.report(action.address, highByteFirst(action.value));
        board.showPage(action.page);
    }

    void rotate(const RotationItem &item, int direction, bool reports)
    {
        move(item.variable, direction * item.step(speed.turn()), item.loops, reports);
    }

    // Only signed types take part.
    void move(const Variable &variable, int by, bool loops, bool reports)
    {
        const int words = DataType::wordsOf(variable.dataType);
        if (variable.dataType < (DataType::Signed | DataType::Byte) ||
            variable.dataType > (DataType::Signed | DataType::Double))
            return;
        qint64 value = board.vars.number(variable.address, variable.dataType) + by;
        if (value > variable.highest)
            value = loops ? variable.lowest : variable.highest;
        else if (value < variable.lowest)
            value = loops ? variable.highest : variable.lowest;
        board.writeNumber(variable.address, variable.dataType, value);
        if (reports)
            board.reportVariable(variable.address, words);
    }

private:
    TurningSpeed speed;
};

class Encoder : public EncoderWidget
{
public:
    using EncoderWidget::EncoderWidget;

private:
    struct Item
    {
        quint8 kind = 0;
        ImageReader fields;

        enum Kind { None, ClickStep, Rotation, Combo };
        int type() const { return kind & 0x1F; }
        bool reports(int bit = 7) const { return kind >> bit & 1; }
    };

    void read(const ImageReader &from) override
    {
        items.clear();
        writeAddr = from.le16(0);
        for (qint64 at = 2; at + 2 <= from.size(); at += 2 + from.u8(at + 1))
            items += Item{from.u8(at), ImageReader(from.bytes(at + 2, from.u8(at + 1)))};
        selected = qMax(0, qMin(board.vars.word(writeAddr) & 0xFF, items.size() - 1));
        board.encoderAddress = writeAddr;
    }

    void turn(int direction) override
    {
        if (items.isEmpty())
            return;
        const Item &item = items[selected];
        if (isAdjusting)
            return rotate(readEntry<RotationItem>(item.fields, 0), direction, item.reports());
        selected = (selected + direction + items.size()) % items.size();
        board.writeWord(writeAddr, quint16(selected));
    }

    void push(Gesture gesture) override
    {
        const Item item = items.value(selected);
        if (item.type() == Item::Combo) {
            if (item.fields.u8(0) >> gesture & 1)
                act(readEntry<Actions>(item.fields, 1).of(gesture), item.reports(7 - gesture));
        } else if (gesture == Click && item.type() == Item::Rotation) {
            isAdjusting = !isAdjusting;
        } else if (gesture == Click && item.type() == Item::ClickStep) {
            const auto click = readEntry<ClickItem>(item.fields, 0);
            move(click.variable, click.adds ? click.step : -int(click.step), click.loops, item.reports());
        }
    }

    quint16 writeAddr = 0;
    QVector<Item> items;
    int selected = 0;
    bool isAdjusting = false; // turning changes the item's variable
};

class IEncoder : public EncoderWidget
{
public:
    using EncoderWidget::EncoderWidget;

private:
    void read(const ImageReader &from) override
    {
        enables = from.u8(0);
        reports = from.u8(1);
        actions = readEntry<Actions>(from, 2);
        rotation = readEntry<RotationItem>(from, 2 + entrySize<Actions>());
    }

    void turn(int direction) override
    {
        if (enables >> Turn & 1)
            rotate(rotation, direction, reports >> Turn & 1);
    }

    void push(Gesture gesture) override
    {
        if (enables >> gesture & 1)
            act(actions.of(gesture), reports >> gesture & 1);
    }

    int enables = 0, reports = 0; // a bit for each gesture
    Actions actions;
    RotationItem rotation;
};

class IIEncoder : public EncoderWidget
{
public:
    using EncoderWidget::EncoderWidget;

private:
    void read(const ImageReader &from) override
    {
        reports = from.u8(0) == 1;
        left = from.le16(1);
        right = from.le16(3);
    }

    void turn(int direction) override
    {
        const quint16 page = direction > 0 ? right : left;
        if (reports)
            board.reportKey(page);
        board.showPage(page);
    }

    bool reports = false;
    quint16 left = 0, right = 0;
};

} // namespace

constexpr int encoderTraits = WidgetKind::IsLive | WidgetKind::IsEncoder;
const WidgetKind encoderKind{WidgetKind::Display, 14, makeWidget<Encoder>, encoderTraits};
const WidgetKind iEncoderKind{WidgetKind::Display, 19, makeWidget<IEncoder>, encoderTraits};
const WidgetKind iiEncoderKind{WidgetKind::Display, 20, makeWidget<IIEncoder>, encoderTraits};
