// A widget of the page that is shown. It keeps its state and draws it when told to; what it wants of the
// module it asks from the board.
#pragma once

#include "emulator/core/board.h"
#include "emulator/core/canvas.h"
#include "format/layout.h"

#include <functional>
#include <memory>
#include <vector>

class Widget
{
public:
    Widget(Board &board, const Record &record);
    virtual ~Widget() = default;
    Q_DISABLE_COPY_MOVE(Widget)

    // Widgets that lie in this one are drawn with it, and so are those that join it.
    virtual void hold(std::unique_ptr<Widget> widget) { held.push_back(std::move(widget)); }
    virtual bool joins(const Widget &) const { return false; } // one that is there already

    void each(const std::function<void(Widget &)> &use); // this one, and those it holds

    void load();   // takes the fields from the record, or from their copy in the variables
    bool update(); // true when it has to be drawn again
    void render(QRect panel);
    const Drawing &drawing() const { return drawn; }

    // What covers what, before the order of the records counts.
    enum Height { Usual, Raised, Window, Screen };
    virtual Height height() const { return Usual; }
    virtual bool showsOthers() const { return false; } // below it, else only the page's picture
    virtual bool isGround() const { return false; }    // as the page's picture is, for what lies over it

    virtual void tick(int) {} // each cycle, with the ticks of 10 ms since the last one
    virtual void second() {}
    virtual void encoderKey(EncoderKey) {}

    // When its page is left, a widget may go on without being seen, until another one follows it.
    virtual bool leave() { return false; }
    virtual bool follows(const Widget &) const { return false; }

    // The first widget that covers a touch keeps it until its end, or until another one wants it.
    virtual bool covers(QPoint) const { return false; }
    virtual void press(QPoint) {}
    virtual void drag(QPoint) {} // each cycle until the end
    virtual void release() {}
    virtual void cancel() {} // another one took it

    virtual void watch(const Touch &) {} // all touches, whoever keeps them
    virtual bool wants(const Touch &) const { return false; }
    virtual bool letsGo() const { return true; } // widgets that follow the finger do not

    // The host presses a widget by sending its trigger value; -1 when it cannot.
    virtual int triggerValue() const { return -1; }
    virtual void trigger() {}

    virtual bool type(quint16) { return false; } // a key of the keyboard; true while the key stays down

    const Record record;

protected:
    virtual void read(const ImageReader &fields) = 0;
    virtual bool showsChange() const { return false; }  // of the variables
    virtual QRegion draw(const Canvas &) { return {}; } // the place that it takes
    void redraw() { isDue = true; }
    void drawHeld(const Canvas &canvas) const;

    Board &board;

private:
    QRegion drawAll(const Canvas &canvas);

    std::vector<std::unique_ptr<Widget>> held;
    Drawing drawn;
    bool isDue = false;
};

// A widget whose record has a fixed layout.
template <class Fields> class WidgetOf : public Widget
{
public:
    using Widget::Widget;

protected:
    void read(const ImageReader &from) override { f = readEntry<Fields>(from, 0); }

    Fields f;
};

// The page that is to be shown once the widget that asks for it has done its work.
struct PageRequest
{
    enum Way { Switch, PopUp, Keyboard, CloseKeyboard };

    Way way = Switch;
    int page = 0;
    QPoint at = {};
    bool dims = false, clearsLast = false; // of pop-ups
    std::unique_ptr<Widget> keyboard = {}; // reads the keys of its page
};

// Each kind is one entry of one list; where touch widgets overlap, the order of the list decides.
struct WidgetKind
{
    enum List { Display, Touch };
    enum Trait {
        IsContainer = 1, // its record ends with the link to the widgets it holds
        IsLive = 2,      // does something as soon as it is there: left out of previews
        IsEncoder = 4,   // a page has one: its first
    };

    List list;
    quint8 code; // the record's first byte
    std::unique_ptr<Widget> (*make)(Board &, const Record &);
    int traits = 0;
};
using WidgetKinds = std::vector<WidgetKind>;

template <class Kind> std::unique_ptr<Widget> makeWidget(Board &board, const Record &record)
{
    return std::make_unique<Kind>(board, record);
}
