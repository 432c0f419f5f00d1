// The keyboard for texts in Latin letters.
#include "widgets/keyboard.h"
#include "widgets/types.h"

namespace {

// Adds a display format to the fields and behaviour of KeyboardPara. The remaining values in the
// table below, such as the entry box, popup page and colours, are members of the base.
struct EnkeyBPara : KeyboardPara
{
    QString displayFormat = "normal";

    FontEncoding::Code typedEncoding() const override { return FontEncoding::Ascii; }
    void compileRecord(RecordWriter &record) const override;
};

using P = EnkeyBPara;
// One editor serves both colour rows, so the cursor and the font colour open a dialog with the
// same title. It is a constant expression and therefore ready before enkeyBType() first runs.
const Editor colour = edit::colour("Select Clock Color");

void EnkeyBPara::compileRecord(RecordWriter &record) const
{
    // The head has to be written first, as the calls below append to the same record and their
    // order is its layout.
    keyboard_CompileHead(*this, 9, record);
    record.u8(cursorEnable);
    record.colour(fontColor);
    record.colour(cursorColor);
    // pageID goes along with both the entry box and the keyboard corner, because these places
    // belong to the popup page and not just to the widget's own position.
    record.popupPoint({entryBox_X, entryBox_Y}, pageID);
    record.page(pageID);
    record.popupCorner({keyboard_X, keyboard_Y}, pageID);
    // An exact comparison, so the default "normal" and the "Normal" offered by the editor both
    // give 0, and "Star" gives 1.
    record.u8(displayFormat == QLatin1String("Star"));
}

} // namespace

const WidgetType &enkeyBType()
{
    // Built at the first call and shared afterwards. The X and Y rows of a point name the same
    // part, so either one leads to placing the same thing.
    static const WidgetTypeOf<P> type(
        {.word = "enkeyB",
         .capacity = 128,
         .refusal = "Error EN_KB index:",
         .full = "New EN_KB id is over the maximum",
         .list = WidgetTraits::Touch,
         .tools = {{"enkeyB", "  Ready to make a new EN_KeyBoard", "English keyboard"}},
         .group = WidgetGroup::Input,
         .opensPopup = true,
         .needs = Controller::RichWidgets},
        {{"writeAddr", at<&P::writeAddr>, form::inputAddress, "变量地址"},
         {"wordLength", at<&P::wordLength>, form::decimal, "数据长度(byte)"},
         fields::rectangle(),
         {"fontID", at<&P::fontID>, form::text, "字库ID", edit::font},
         {"fontWidth", at<&P::fontWidth>, form::decimal, "字体宽度"},
         {"fontHeight", at<&P::fontHeight>, form::decimal, "字体高度"},
         {"cursorColor", at<&P::cursorColor>, form::colour, "光标颜色", colour},
         {"cursorEnable", at<&P::cursorEnable>, form::toggle, "光标使能", edit::enableDisable},
         {"fontColor", at<&P::fontColor>, form::colour, "字体颜色", colour},
         {"entryBox_X", at<&P::entryBox_X>, form::decimal, "输入框X坐标", edit::part(EntryPart)},
         {"entryBox_Y", at<&P::entryBox_Y>, form::decimal, "输入框Y坐标", edit::part(EntryPart)},
         {"pageID", at<&P::pageID>, form::text, "键盘页ID", edit::page},
         {"keyboard_X", at<&P::keyboard_X>, form::decimal, "键盘弹出X坐标", edit::part(KeyboardPart)},
         {"keyboard_Y", at<&P::keyboard_Y>, form::decimal, "键盘弹出Y坐标", edit::part(KeyboardPart)},
         {"inputMode", at<&P::inputMode>, form::text, "输入模式", edit::newModify},
         {"displayFormat", at<&P::displayFormat>, form::text, "显示形式", edit::normalStar},
         fields::name(),
         fields::reportToHost(),
         {"backgroundPage", at<&P::backgroundPage>, form::text, "背景页ID", edit::page},
         fields::hostControl(),
         fields::lock()});
    return type;
}
