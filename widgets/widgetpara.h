// The record every widget has, and what a widget can do. Each type adds its own fields, and does itself what
// most others do differently.
#pragma once

#include "widgets/compile.h"
#include "widgets/faults.h"
#include "widgets/freeaddresses.h"
#include "widgets/para.h"
#include "widgets/part.h"
#include "widgets/projectfacts.h"

#include <QImage>
#include <QStringList>

#include <memory>
#include <optional>

class WidgetType;
struct WidgetPara;

using WidgetPtr = std::unique_ptr<WidgetPara>;

// The pictures a widget shows, for the build: single ones, and a range from the first to the last.
struct IconUse
{
    QStringList single;
    int first = -1, last = -1; // picture numbers
    bool hasRange = false;
    int shown = -1;  // the last one of the range that is sure to be shown; a set of digits has ten
    int format = 16; // of animations, too; 16: the encoder chooses by transparency

    // What may be missing, and what the build then says, differs: digit pictures, the digits of date and
    // time, a needle, an icon's frames, a state button's pairs, a bit icon (which must have its first
    // picture).
    enum Kind { Digits, Time, Needle, Frames, States, BitStates } kind = Digits;
};

struct Creation
{
    const ProjectFacts &project;
    FreeAddresses &addresses; // for the variables of types that own some
    int tool = 0;             // of the type's tools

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

struct WidgetPara : Para
{
    const WidgetType *type = nullptr;
    QString objectName;                // the type's word, "_" and the slot
    QString name;                      // the user's
    qint16 X = 0, Y = 0, W = 0, H = 0; // design pixels
    quint16 overlay = noAddress;       // link to the widget it lies in, set by the build
    qint16 lock = 1;
    quint16 parameterAddr = noAddress; // where the module keeps what the record says, if it does

    static constexpr quint16 noAddress = 0xFFFF;

    bool isLocked() const { return lock == 2; }
    int index() const;     // the slot; -1 when the object name has none
    void rename(int slot); // for a pasted copy
    const Fields &fields() const override;
    QString toCfg() const; // the page line

    // Repaired and inside the page.
    void applyTable(const Cells &cells, Extent page, const ProjectFacts &project);
    // Keeps the widget on its page, and takes what follows from the project's files.
    void settle(Extent page, const ProjectFacts &project);
    // Its pictures may have been replaced by others of another size since its line was written.
    void takePictureSize(const ProjectFacts &project);
    // After a change of its size, or of what its picture is made from.
    void takePreviewSize(Extent page, const ProjectFacts &project);

    QByteArray compile(CompileContext &build) const;
    // The record of a widget that lies in a container: its link, then the record without its own.
    QByteArray compileVice(CompileContext &build) const;

    // Creation values that depend on place or project, and the addresses a new widget takes: most take those
    // of a pasted copy.
    virtual void start(const Creation &creation) { takeAddresses(creation.addresses); }
    virtual void takeAddresses(FreeAddresses &) {} // fresh ones, for a pasted copy
    // A text that has grown past the edge of its page moves back: on a turned screen the module shows nothing
    // of it.
    virtual void fitText(Extent, const ProjectFacts &) {}
    // What follows from the project's files once the user has edited a row, such as the width of a font.
    virtual void refresh(const ProjectFacts &) {}
    virtual int heightWithText(const ProjectFacts &) const { return H; }

    // The picture on the canvas at design scale; null when the widget is only a frame with its text.
    virtual QImage preview(const ProjectFacts &) const { return {}; }
    virtual QString labelText() const { return objectName; } // where there is no picture
    virtual SidePicture sidePicture(const ProjectFacts &) const { return {}; }
    virtual WidgetPart part(int, const ProjectFacts &) const { return {}; }

    virtual void compileRecord(RecordWriter &record) const = 0;
    int fontOf(const Field &field) const; // the number of the font that a field names, -1 for none
    // Its font may have changed since the line was written.
    virtual void takeFontInfo(const ProjectFacts &project);
    // The variables that the widget is about; all that it writes when it is about none.
    QVector<ParaVariable> ownVariables() const;
    int parameterWords() const;

    // The host presses the widget by writing this to Register::Trigger.
    virtual std::optional<quint16> triggerValue() const { return {}; }
    // Not every touch widget does: the host may press it instead, or it is only a gauge.
    virtual bool takesTouches() const { return true; }

    // Whether a touch can start this one of the page's variable batches.
    virtual bool startsBatch(int) const { return false; }
    // Whether most places where it is touched lie in an area of the page.
    virtual bool isMostlyTouchedIn(const QRect &area) const;

    // How a keyboard spells the text that it enters into its variable.
    virtual FontEncoding::Code typedEncoding() const { return FontEncoding::None; }
    virtual QString keyboardPage() const { return {}; } // where a keypad or keyboard has its keys
    virtual int keyboardKey() const { return 0; }       // the code of such a key

    // The variable that it shows as a number.
    virtual std::optional<NumberLayout> numberLayout() const { return {}; }
    // The highest digit that it writes into its variables; -1 for types that only show them.
    virtual int highestDigitWritten() const { return -1; }

    // What the type alone can know: missing files and fonts are found by the fields that name them.
    virtual void tellFaults(WidgetFaults &) const {}

    // Where the module first puts back the page and its animations, from the widget's corner: of other
    // widgets nothing shows there.
    virtual QRect cover(const QImage &preview, const ProjectFacts &) const { return preview.rect(); }
    // Unless it lies over them. An icon does that which marks the selected item of the page's encoder, by the
    // variable where the encoder keeps it.
    virtual bool showsOthers(quint16) const { return false; }
    virtual quint16 selectionAddr() const { return noAddress; } // an encoder's

    virtual bool holdsWidgets() const;                            // a container with a picture
    virtual bool shows(const WidgetPara &) const { return true; } // a widget that lies in this container
    virtual IconUse iconUse() const;
    virtual std::optional<NeedleAnimation> animation() const { return {}; }

private:
    void correctName();
    void takeFonts(const ProjectFacts &project);
    friend class WidgetType;
};

namespace fields {

std::vector<Field> rectangle();
Field name();
Field parameterAddr();
Field overlay();
Field lock();

} // namespace fields
