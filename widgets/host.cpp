#include "widgets/host.h"

#include "widgets/compile.h"

#include <algorithm>

void HostPara::tellFaults(WidgetFaults &faults) const
{
    faults.checkReport(reportToHost);
    const bool hasPicture = std::any_of(fields().begin(), fields().end(), [this](const Field &field) {
        return field.editor.kind == Editor::Picture && !valueOf(field).isEmpty();
    });
    if (hostControl && hasPicture)
        faults.add(faults.tr("while only the host presses it, its pictures are not shown"));
    else if (hasPicture && doesNothing())
        faults.add(faults.tr("it does nothing: let it open a page or report to the host"));
}

namespace fields {

Field reportToHost()
{
    return {"reportToHost", at<&HostPara::reportToHost>, form::toggle, "串口返回使能", edit::enableDisable};
}

std::vector<Field> hostControl()
{
    using P = HostPara;
    return {{"hostControl", at<&P::hostControl>, form::toggle, "键码触发使能", edit::enableDisable},
            {"hostControl_triggerValue", at<&P::hostControl_triggerValue>, form::hex4,
             Caption("    _键码触发值", "    _triggerValue")}};
}

} // namespace fields

void compileHost(const HostPara &para, int code, RecordWriter &record, TouchEnd end)
{
    record.touch(code, para.reportToHost);
    const int area = record.size();
    if (end == TouchEnd::Inside)
        record.inclusiveArea(record.turnedArea());
    else
        record.exclusiveArea(record.turnedArea());
    if (para.hostControl) { // no touch reaches it
        record.patchLe16(area, 0xFFFF);
        record.patchLe16(area + 2, para.hostControl_triggerValue);
    }
}
