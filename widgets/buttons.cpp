/*
 * Gives the kinds of buttons their common fields and the common beginning of their records, where
 * the host part precedes the button's own values.
 */
#include "widgets/buttons.h"

#include "widgets/compile.h"

namespace fields {

// The accessors are passed in, so the two icons can lie in whichever members the caller's
// parameters have.
std::vector<Field> icons(ValueRef (*unpressed)(Para &), ValueRef (*pressed)(Para &))
{
    return {{"unpressedIcon", unpressed, form::text, "未按图标", edit::picture},
            {"pressedIcon", pressed, form::text, "按下图标", edit::picture}};
}

std::vector<Field> button()
{
    using P = ButtonPara;
    return Fields{rectangle(),
                  {"returnValue", at<&P::returnValue>, form::reported, "串口返回值"},
                  icons(at<&P::unpressedIcon>, at<&P::pressedIcon>),
                  {"pageGoto", at<&P::pageGoto>, form::text, "跳转页面", edit::page}};
}

} // namespace fields

void compileButton(const ButtonPara &para, int code, RecordWriter &record)
{
    compileHost(para, code, record);
    record.le16(para.returnValue);
    record.icon(para.unpressedIcon);
    record.icon(para.pressedIcon);
    record.page(para.pageGoto);
}
