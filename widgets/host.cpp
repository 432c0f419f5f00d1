#include "widgets/host.h"

#include "widgets/compile.h"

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
