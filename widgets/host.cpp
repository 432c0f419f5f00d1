/*
 * Tells the faults of widgets that report to the host or are pressed by it, supplies the fields
 * they share and writes the beginning of their records. A widget's own tellFaults calls the one
 * here before adding its checks, and its record starts with compileHost, since the touch code and
 * area come before the rest. The flag hostControl steers both: it decides which fault is told and
 * what ends up in the area.
 */
#include "widgets/host.h"

#include "widgets/compile.h"

#include <algorithm>

namespace {

// An icon takes no touches. But the module draws it over the pictures of those that do, and not at all on a
// keyboard.
QString faultOfCovering(const WidgetPara &other, bool hasPicture, const WidgetFaults &faults)
{
    if (!hasPicture)
        return faults.tr("it takes the touches of %1: place them apart").arg(other.objectName);
    const bool mayBeIcon =
        other.preview(faults.project).isNull() && !faults.others.keyboardPages.contains(faults.page);
    const QString text =
        mayBeIcon
            ? faults.tr("it takes the touches of %1: use an icon instead, or place them apart")
            : faults.tr("it takes the touches of %1: draw it on the page's picture, or place them apart");
    return text.arg(other.objectName);
}

} // namespace

void HostPara::tellFaults(WidgetFaults &faults) const
{
    faults.checkReport(reportToHost);
    const bool hasPicture = std::any_of(fields().begin(), fields().end(), [this](const Field &field) {
        return field.editor.kind == Editor::Picture && !valueOf(field).isEmpty();
    });
    // At most one of these faults is told, and the order decides which. A widget pressed by the
    // host is not judged for covering others, and idleness counts only for one that has a picture
    // and covers nothing.
    if (hostControl && hasPicture)
        faults.add(faults.tr("while only the host presses it, its pictures are not shown"));
    else if (!hostControl && faults.untouched)
        faults.add(faultOfCovering(*faults.untouched, hasPicture, faults));
    else if (hasPicture && doesNothing())
        faults.add(idleFault());
}

QString HostPara::idleFault() const
{
    return WidgetFaults::tr("it does nothing: let it open a page or report to the host");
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
    // Taken before the area is written, so it is the offset of the area's first byte, which the
    // patches below need.
    const int area = record.size();
    if (end == TouchEnd::Inside)
        record.inclusiveArea(record.turnedArea());
    else
        record.exclusiveArea(record.turnedArea());
    if (para.hostControl) { // no touch reaches it
        // The area is overwritten in place, so the fields after it keep their offsets: 0xFFFF
        // takes the first word and the trigger value the second.
        record.patchLe16(area, 0xFFFF);
        record.patchLe16(area + 2, para.hostControl_triggerValue);
    }
}
