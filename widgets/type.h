// A widget type: what it is called, how it behaves, and the fields of its records.
#pragma once

#include "widgets/widgetpara.h"

#include <QCoreApplication>
#include <QRect>

// What the user picks to draw a new widget with.
struct WidgetTool
{
    const char *frame = nullptr;   // the text in the band while it is drawn
    const char *status = nullptr;  // the status line meanwhile
    const char *caption = nullptr; // of its button

    Q_DECLARE_TR_FUNCTIONS(WidgetTool) // for these texts
};

enum class WidgetGroup { Text, Picture, Button, Input, Menu, Other }; // how tools lie together

struct WidgetTraits
{
    enum List { Display, Touch };

    const char *word;    // the object name's beginning: "slider"
    int capacity;        // how many a page can hold
    const char *refusal; // "Error Slider index:"
    const char *full;    // "New Slider id is over the maximum"
    List list;           // where its compiled record stands

    // Whatever the page's order is, the module draws one kind of touch widget after another, then what only
    // shows something, icons, and the window of a sliding page.
    enum Layer {
        Buttons,
        StepButtons,
        ComboButtons,
        PopupButtons,
        StateButtons,
        ExtendButtons,
        Sliders,
        SlideMenus,
        Rings,
        Displays,
        Icons,
        Window
    };
    Layer layer = Displays;
    bool isGround = false; // shows through what lies over it, as the page does

    WidgetTool tools[2];
    WidgetGroup group = WidgetGroup::Other;
    enum Fit { AnySize, SameHeight, SameSize };
    Fit pictureFit = AnySize; // what the build demands of its pictures
    bool slidesPage = false;  // a window onto another page, whose widgets are compiled with those of this one
    bool opensPopup = false;  // its page lies over the one it stands on, at a place of its own
    bool mayLieOutside = false; // of its page
    bool staysOffStrip = false; // the module never shows it on a page that slides within another
    // Only controllers that have it know the type; by default all do.
    Controller::Feature needs{};

    // Widgets lying in a container follow it on the module. Containers are compiled before other widgets, in
    // this order; 0 is none.
    int container = 0;
    bool contained = false;

    bool sizeFromPreview = false; // the widget is as large as its picture
    bool takenByCorner = false;   // a rubber band need not hold all of it
    bool emptyName = false;       // an empty user name stays empty
    bool lockHoldsPlace = true;   // a locked widget keeps its rectangle when its rows are applied
};

class WidgetType
{
public:
    virtual ~WidgetType() = default;
    WidgetType(const WidgetType &) = delete;
    WidgetType &operator=(const WidgetType &) = delete;

    const WidgetTraits traits;
    const Fields fields;

    bool isTypeOf(const QString &lineOrName) const; // begins with the word and "_"
    QString fullText() const;                       // for the user, when a page holds as many as it can

    WidgetPtr create(int slot, const QRect &place, const Creation &creation) const; // place in design pixels
    WidgetPtr fromCfg(const QString &line) const;
    virtual WidgetPtr copy(const WidgetPara &para) const = 0;
    // X and Y as the line has them. Reading a widget drops their signs.
    QPoint writtenCorner(const QString &line) const;

protected:
    WidgetType(const WidgetTraits &traits, Fields fields)
        : traits(traits)
        , fields(std::move(fields))
    {
    }

    virtual WidgetPtr make() const = 0;
};

// The type whose widgets have this record.
template <class Record> class WidgetTypeOf : public WidgetType
{
public:
    WidgetTypeOf(const WidgetTraits &traits, Fields fields)
        : WidgetType(traits, std::move(fields))
    {
    }

    WidgetPtr copy(const WidgetPara &para) const override
    {
        return std::make_unique<Record>(static_cast<const Record &>(para));
    }

private:
    WidgetPtr make() const override { return std::make_unique<Record>(); }
};
