// What the ring touch area and the ring progress bar share: a ring picture revealed up to the value's angle,
// and the value as a number on it.
#pragma once

#include "common/names.h"
#include "widgets/type.h"

struct RingPara : WidgetPara
{
    quint16 writeAddr = 0;
    QString foreground, background;
    qint16 minValue = 0, maxValue = 100, defaultValue = 0;
    qint16 startAngle = 0, finalAngle = 359;

    // The number
    quint16 promptNum_X = 0, promptNum_Y = 0;
    quint8 integerDigit = 3, decimalDigit = 0;
    qint32 fontID = 0;
    quint32 fontColor = 0;
    QString alignment = "Left", firstIcon, lastIcon, digitDisplayMode = "NULL";
};

enum RingPart { ButtonPart = 1, NumberPart = 2 };

void ring_Repair(RingPara &p);

// As large as the background picture, else the foreground picture, else the widget.
QImage ring_Draw(const RingPara &p, const ProjectFacts &project, int degrees);
QImage ring_DrawNumber(const RingPara &p, const ProjectFacts &project); // null when none is shown
void ring_PlaceNumber(const RingPara &p, const ProjectFacts &project, QImage &picture);

// The number's part of the compiled record: its anchor up to the display mode.
void ring_CompileNumber(const RingPara &p, RecordWriter &record);

template <class Para> class RingTypeOf : public WidgetTypeOf<Para>
{
protected:
    using WidgetTypeOf<Para>::WidgetTypeOf;

    void start(Para &p, const Creation &creation) const override
    {
        readdress(p, creation.nextWriteAddr);
        p.promptNum_X = quint16(p.W / 2);
        p.promptNum_Y = quint16(p.H / 2);
    }

    void readdress(Para &p, int &next) const override { p.writeAddr = quint16(next++); }
    void repair(Para &p) const override { ring_Repair(p); }

    // There is nothing to place while no number is shown.
    Editor editor(const Para &p, const Field &field) const override
    {
        const bool placesNumber = field.editor.kind == Editor::Part && field.editor.part == NumberPart;
        return placesNumber && numberShowModeToIndex(p.digitDisplayMode) == 0 ? Editor() : field.editor;
    }
};
