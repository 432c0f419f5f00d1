// A widget type: its record, its fields and the few functions that are truly its own. Everything else
// (creating, page lines, the parameter table, pasting, compiling) happens here once for all types.
#pragma once

#include "widgets/compile.h"
#include "widgets/fields.h"
#include "widgets/para.h"
#include "widgets/part.h"
#include "widgets/projectfacts.h"

#include <QCoreApplication>
#include <QImage>
#include <QRect>
#include <QStringList>
#include <QVector>

#include <optional>

enum class Language { English, Chinese };

struct ParaRow
{
    QString caption;
    QString text;
    Editor editor;
};

// The pictures a widget shows, for the build: single ones, and a range from the first to the last.
struct IconUse
{
    QStringList single;
    int first = -1, last = -1; // picture numbers
    bool hasRange = false;
    int format = 16; // 16: the encoder chooses by transparency

    // What may be missing, and what the build then says, differs: digit pictures, the digits of date and
    // time, a needle, an icon's frames, a state button's pairs, a bit icon (which must have its first
    // picture).
    enum Kind { Digits, Time, Needle, Frames, States, BitStates } kind = Digits;
};

// What the user picks to draw a new widget with.
struct WidgetTool
{
    const char *frame = nullptr;   // the text in the band while it is drawn
    const char *status = nullptr;  // the status line meanwhile
    const char *caption = nullptr; // of its button

    Q_DECLARE_TR_FUNCTIONS(WidgetTool) // for these texts
};

enum class WidgetGroup { Text, Picture, Button, Input, Menu, Other }; // how tools lie together

struct Creation
{
    const ProjectFacts &project;
    int &nextWriteAddr; // types that own variables take their addresses from here
    int tool = 0;       // of the type's tools

    // The widget of this type that was made, selected or edited last: some new ones take after it.
    const WidgetPara *latest = nullptr;
};

// A picture that belongs to a widget and stands outside its rectangle.
struct SidePicture
{
    QPoint place; // on the page, in design pixels
    QImage image;
    Extent room; // what the widget leaves free for it at its right and below
};

struct WidgetTraits
{
    enum List { Display, Touch };

    const char *word;    // the object name's beginning: "slider"
    int capacity;        // how many a page can hold
    const char *refusal; // "Error Slider index:"
    const char *full;    // "New Slider id is over the maximum"
    List list;           // where its compiled record stands
    WidgetTool tools[2];
    WidgetGroup group = WidgetGroup::Other;
    enum Fit { AnySize, SameHeight, SameSize };
    Fit pictureFit = AnySize; // what the build demands of its pictures
    bool slidesPage = false;  // a window onto another page, whose widgets are compiled with those of this one
    bool mayLieOutside = false; // of its page
    int firstController = 0;    // position in the controller list: only this one and later ones know the type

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
    WidgetPtr copy(const WidgetPara &para) const;
    void rename(WidgetPara &para, int slot) const; // for a pasted copy
    virtual void takeAddresses(WidgetPara &para,
                               int &nextWriteAddr) const = 0; // fresh ones, for a pasted copy

    WidgetPtr
    fromCfg(const QString &line) const; // never fails: malformed values read as their field's fallback
    QString toCfg(const WidgetPara &para) const;
    // X and Y as the line has them. Reading a widget drops their signs.
    QPoint writtenCorner(const QString &line) const;

    QList<ParaRow> showTable(const WidgetPara &para, Language language, const ProjectFacts &project) const;
    // The row texts back into the record, repaired and inside the page.
    void applyTable(WidgetPara &para, const QStringList &cells, Extent page,
                    const ProjectFacts &project) const;
    // Keeps the widget on its page, and takes what follows from the project's files.
    void settle(WidgetPara &para, Extent page, const ProjectFacts &project) const;

    // One value by its key in the page line's vocabulary; null, or no change, where the type has no such
    // field.
    QString valueOf(const WidgetPara &para, const char *key) const;
    void setValue(WidgetPara &para, const char *key, const QString &text) const;

    // After a change of its size, or of what its picture is made from.
    void takePreviewSize(WidgetPara &para, const ProjectFacts &project) const;

    // The picture on the canvas at design scale; null when the widget is only a frame with its text.
    virtual QImage preview(WidgetPara &para, const ProjectFacts &project) const = 0;
    virtual QString labelText(const WidgetPara &para) const = 0; // where there is no picture
    virtual SidePicture sidePicture(const WidgetPara &para, const ProjectFacts &project) const = 0;

    virtual WidgetPart part(const WidgetPara &para, int part, const ProjectFacts &project) const = 0;

    QByteArray compile(const WidgetPara &para, CompileContext &build) const;
    // The record of a widget that lies in a container: its link, then the record without its own.
    QByteArray compileVice(const WidgetPara &para, CompileContext &build) const;

    virtual bool holdsWidgets(const WidgetPara &para) const = 0; // a container with a picture
    virtual IconUse iconUse(const WidgetPara &para) const = 0;
    virtual std::optional<NeedleAnimation> animationOf(const WidgetPara &para) const = 0;

protected:
    WidgetType(const WidgetTraits &traits, Fields fields)
        : traits(traits)
        , fields(std::move(fields))
    {
    }

    virtual WidgetPtr make() const = 0;
    virtual void assign(WidgetPara &to, const WidgetPara &from) const = 0;
    virtual void startWidget(WidgetPara &para, const Creation &creation) const = 0;
    virtual void repairWidget(WidgetPara &para) const = 0;
    virtual void refreshWidget(WidgetPara &para, const ProjectFacts &project) const = 0;
    virtual bool showsRow(const WidgetPara &para, const Field &field) const = 0;
    virtual Editor editorOf(const WidgetPara &para, const Field &field) const = 0;
    virtual QString cellOf(const WidgetPara &para, const Field &field, const QString &text) const = 0;
    virtual void compileWidget(const WidgetPara &para, RecordWriter &record) const = 0;

    IconUse iconUseOfFields(const WidgetPara &para) const;

private:
    void read(WidgetPara &para, const QStringList &values) const;
    const Field *findField(const char *key) const;
};

// The base of every type: what a type does not override it does like most others.
template <class Para> class WidgetTypeOf : public WidgetType
{
protected:
    using WidgetType::WidgetType;

    // Creation values that depend on place or project, and the addresses a new widget takes: most take those
    // of a pasted copy.
    virtual void start(Para &para, const Creation &creation) const
    {
        readdress(para, creation.nextWriteAddr);
    }
    // Fresh addresses for a pasted copy.
    virtual void readdress(Para &, int &) const {}
    // Corrections after reading a line or the table.
    virtual void repair(Para &) const {}
    // What follows from the project's files once the user has edited a row, such as the width of a font.
    virtual void refresh(Para &, const ProjectFacts &) const {}
    virtual bool hasRow(const Para &, const Field &) const { return true; } // only a last row may be missing
    virtual Editor editor(const Para &, const Field &field) const { return field.editor; }
    // A cell's text where it depends on the widget's other values.
    virtual QString cell(const Para &, const Field &, const QString &text) const { return text; }
    virtual void compileRecord(const Para &para, RecordWriter &record) const = 0;
    virtual QImage draw(Para &, const ProjectFacts &) const { return QImage(); }
    virtual SidePicture drawBeside(const Para &, const ProjectFacts &) const { return {}; }
    virtual WidgetPart drawPart(const Para &, int, const ProjectFacts &) const { return {}; }
    virtual QString text(const Para &para) const { return para.objectName; }
    virtual bool isContainer(const Para &) const { return true; }
    virtual IconUse icons(const Para &para) const { return iconUseOfFields(para); }
    virtual std::optional<NeedleAnimation> animation(const Para &) const { return {}; }

private:
    static Para &own(WidgetPara &para) { return static_cast<Para &>(para); }
    static const Para &own(const WidgetPara &para) { return static_cast<const Para &>(para); }

    WidgetPtr make() const final { return std::make_unique<Para>(); }
    void assign(WidgetPara &to, const WidgetPara &from) const final { own(to) = own(from); }
    void startWidget(WidgetPara &para, const Creation &creation) const final { start(own(para), creation); }
    void repairWidget(WidgetPara &para) const final { repair(own(para)); }
    void refreshWidget(WidgetPara &para, const ProjectFacts &project) const final
    {
        refresh(own(para), project);
    }
    bool showsRow(const WidgetPara &para, const Field &field) const final { return hasRow(own(para), field); }
    Editor editorOf(const WidgetPara &para, const Field &field) const final
    {
        return editor(own(para), field);
    }
    QString cellOf(const WidgetPara &para, const Field &field, const QString &text) const final
    {
        return cell(own(para), field, text);
    }
    void compileWidget(const WidgetPara &para, RecordWriter &record) const final
    {
        compileRecord(own(para), record);
    }
    void takeAddresses(WidgetPara &para, int &nextWriteAddr) const final
    {
        readdress(own(para), nextWriteAddr);
    }
    QImage preview(WidgetPara &para, const ProjectFacts &project) const final
    {
        return draw(own(para), project);
    }
    SidePicture sidePicture(const WidgetPara &para, const ProjectFacts &project) const final
    {
        return drawBeside(own(para), project);
    }
    WidgetPart part(const WidgetPara &para, int part, const ProjectFacts &project) const final
    {
        return drawPart(own(para), part, project);
    }
    QString labelText(const WidgetPara &para) const final { return text(own(para)); }
    bool holdsWidgets(const WidgetPara &para) const final
    {
        return traits.container && isContainer(own(para));
    }
    IconUse iconUse(const WidgetPara &para) const final { return icons(own(para)); }
    std::optional<NeedleAnimation> animationOf(const WidgetPara &para) const final
    {
        return animation(own(para));
    }
};
