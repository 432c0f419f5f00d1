#include "widgets/buttons.h"

#include "common/pictures.h"
#include "widgets/compile.h"

namespace fields {

std::vector<Field> host(int firstRow)
{
    using P = HostPara;
    return {
        {"reportToHost", at<&P::reportToHost>, form::toggle, firstRow, "串口返回使能", edit::enableDisable},
        {"hostControl", at<&P::hostControl>, form::toggle, firstRow + 1, "键码触发使能", edit::enableDisable},
        {"hostControl_triggerValue", at<&P::hostControl_triggerValue>, form::hex4, firstRow + 2,
         Caption("    _键码触发值", "    _triggerValue")}};
}

std::vector<Field> icons(ValueRef (*unpressed)(WidgetPara &), ValueRef (*pressed)(WidgetPara &), int firstRow)
{
    return {{"unpressedIcon", unpressed, form::text, firstRow, "未按图标", edit::picture},
            {"pressedIcon", pressed, form::text, firstRow + 1, "按下图标", edit::picture}};
}

std::vector<Field> button()
{
    using P = ButtonPara;
    return Fields{rectangle(1),
                  {"returnValue", at<&P::returnValue>, form::hex4, 5, "串口返回值"},
                  icons(at<&P::unpressedIcon>, at<&P::pressedIcon>, 6),
                  {"pageGoto", at<&P::pageGoto>, form::text, 8, "跳转页面", edit::page}};
}

} // namespace fields

void compileHost(const HostPara &para, int code, RecordWriter &record)
{
    record.touch(code, para.reportToHost);
    record.touchArea(para.hostControl, para.hostControl_triggerValue);
}

void compileButton(const ButtonPara &para, int code, RecordWriter &record)
{
    compileHost(para, code, record);
    record.le16(para.returnValue);
    record.icon(para.unpressedIcon);
    record.icon(para.pressedIcon);
    record.page(para.pageGoto);
}

QImage drawIcon(const QString &icon, const ProjectFacts &project)
{
    return icon.isEmpty() ? QImage() : loadImageFile(project.iconPath(icon));
}
