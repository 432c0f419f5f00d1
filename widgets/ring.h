// What the ring touch area and the ring progress bar share: a ring picture revealed up to the value's angle,
// and the value as a number on it.
#pragma once

#include "common/names.h"
#include "widgets/widgetpara.h"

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

    void start(const Creation &creation) override;
    void takeAddresses(FreeAddresses &free) override { writeAddr = free.take(); }
    void repair() override;
    Editor editor(const Field &field) const override;
    bool uses(const Field &field) const override;
    std::optional<NumberLayout> numberLayout() const override;
    void tellFaults(WidgetFaults &faults) const override;
};

enum RingPart { ButtonPart = 1, NumberPart = 2 };

int ring_ValueAngle(const RingPara &p); // of the value that it begins with
// As large as the background picture, else the foreground picture, else the widget.
QImage ring_Draw(const RingPara &p, const ProjectFacts &project, int degrees);
QImage ring_DrawNumber(const RingPara &p, const ProjectFacts &project); // null when none is shown
void ring_PlaceNumber(const RingPara &p, const ProjectFacts &project, QImage &picture);

// The number's part of the compiled record: its anchor up to the display mode.
void ring_CompileNumber(const RingPara &p, RecordWriter &record);
