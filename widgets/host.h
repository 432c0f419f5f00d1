// Touch widgets that report to the host, and that the host may press by sending their trigger value.
#pragma once

#include "widgets/widgetpara.h"

class RecordWriter;

struct HostPara : WidgetPara
{
    bool reportToHost = false, hostControl = false;
    quint16 hostControl_triggerValue = 0;

    std::optional<quint16> triggerValue() const override
    {
        return hostControl ? std::optional(hostControl_triggerValue) : std::nullopt;
    }
    bool takesTouches() const override { return !hostControl; }
    int highestDigitWritten() const override { return 9; }
    virtual bool doesNothing() const { return false; } // when it is touched
    virtual QString idleFault() const;                 // tells so
    void tellFaults(WidgetFaults &faults) const override;
};

namespace fields {

Field reportToHost();
std::vector<Field> hostControl(); // and the trigger value

} // namespace fields

// The record's beginning, up to the touch area: its last pixel inside, or the first outside.
enum class TouchEnd { Inside, Outside };
void compileHost(const HostPara &para, int code, RecordWriter &record, TouchEnd end = TouchEnd::Inside);
