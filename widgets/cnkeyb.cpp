// The keyboard for Chinese texts: characters are chosen by their pinyin.
#include "common/text.h"
#include "widgets/keyboard.h"
#include "widgets/types.h"

namespace {

// Adds to the common keyboard a second font for the pinyin and the places of two hints, one for
// the pinyin and one for the characters. These places are measured on the popup page, not on the
// screen.
struct CnkeyBPara : KeyboardPara
{
    QString pinyinFontID;
    quint8 pinyinWidth = 16, pinyinHeight = 16;
    quint32 hintColor = 0;
    quint16 pinyinHint_X = 10, pinyinHint_Y = 24;
    quint16 hanziHint_X = 10, hanziHint_Y = 48;
    quint16 textSpacing = 3;

    // The texts typed here are GBK, whatever the base class would answer.
    FontEncoding::Code typedEncoding() const override { return FontEncoding::Gbk; }
    void refresh(const ProjectFacts &project) override;
    void tellFaults(WidgetFaults &faults) const override;
    WidgetPart part(int part, const ProjectFacts &project) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = CnkeyBPara;
const Editor colour = edit::colour("Select Clock Color");

// part() looks for these numbers before it asks KeyboardPara, so they must differ from the base's
// own parts, such as EntryPart and KeyboardPart, or they would hide them.
enum HintParts { PinyinPart = 3, HanziPart = 4 };

// Most rows have one caption for both languages.
Caption always(const char *caption)
{
    // Both languages get the same text, so the row reads alike in either.
    return {caption, caption};
}

// The base class looks after its own fields first; it knows nothing of the pinyin font, so that
// one is handled here with its own width and height.
void CnkeyBPara::refresh(const ProjectFacts &project)
{
    KeyboardPara::refresh(project);
    keyboard_FitFont(project, pinyinFontID, pinyinWidth, pinyinHeight);
}

// Keeps the faults of every keyboard and adds one for a project without a pinyin table, where
// typed pinyin would have no characters to offer.
void CnkeyBPara::tellFaults(WidgetFaults &faults) const
{
    KeyboardPara::tellFaults(faults);
    if (!faults.project.hasPinyinTable)
        faults.add(
            faults.tr("it offers no Chinese characters: \"With GBKCode\" is off in the project settings"));
}

// Answers for the two hints alone and leaves any other number to the base class.
WidgetPart CnkeyBPara::part(int part, const ProjectFacts &project) const
{
    return part == PinyinPart || part == HanziPart ? popupTextPart(project, pageID, pinyinFontID, fontHeight)
                                                   : KeyboardPara::part(part, project);
}

// The order of the calls is the layout of the record, so a new value cannot be put in between
// without moving all that follow.
void CnkeyBPara::compileRecord(RecordWriter &record) const
{
    keyboard_CompileHead(*this, 10, record);
    // The pinyin font goes in as its id, not its name, followed by the size of its letters, one
    // byte each.
    record.u8(fontIdOf(pinyinFontID)).u8(pinyinWidth).u8(pinyinHeight);
    record.u8(cursorEnable);
    record.colour(fontColor);
    record.colour(cursorColor);
    // The entry box and both hints are turned within the picture of the popup page, which is why
    // each call needs pageID: another page may have another size.
    record.popupPoint({entryBox_X, entryBox_Y}, pageID);
    record.colour(hintColor);
    record.popupPoint({pinyinHint_X, pinyinHint_Y}, pageID);
    record.popupPoint({hanziHint_X, hanziHint_Y}, pageID);
    record.u8(textSpacing);
    record.page(pageID);
    // The keyboard itself lies on the screen, so its corner is turned within the screen's size
    // instead. The page still matters, since its picture gives the width and height of the
    // rectangle that is turned.
    record.popupCorner({keyboard_X, keyboard_Y}, pageID);
}

} // namespace

// The type is built once, at the first call. The X and Y rows of a point name the same part
// number, which is the number that part() receives, so a new point needs a number in HintParts, a
// case in part() and two rows here. The order of the rows is not that of the record, which
// compileRecord() sets by itself.
const WidgetType &cnkeyBType()
{
    static const WidgetTypeOf<P> type(
        {.word = "cnkeyB",
         .capacity = 128,
         .refusal = "Error CN_KB index:",
         .full = "New CN_KB id is over the maximum",
         .list = WidgetTraits::Touch,
         .tools = {{"cnkeyB", "  Ready to make a new CN_KeyBoard", "Chinese keyboard"}},
         .group = WidgetGroup::Input,
         .opensPopup = true,
         .needs = Controller::RichWidgets},
        {{"writeAddr", at<&P::writeAddr>, form::inputAddress, "变量地址"},
         {"wordLength", at<&P::wordLength>, form::decimal, "数据长度(word)"},
         fields::rectangle(),
         {"fontID", at<&P::fontID>, form::text, always("显示文本字库"), edit::gbkFont},
         {"fontWidth", at<&P::fontWidth>, form::decimal, always("文字宽度")},
         {"fontHeight", at<&P::fontHeight>, form::decimal, always("文字高度")},
         {"pinyinFontID", at<&P::pinyinFontID>, form::text, always("拼音文本字库"), edit::gbkFont},
         {"pinyinWidth", at<&P::pinyinWidth>, form::decimal, always("拼音字母宽度")},
         {"pinyinHeight", at<&P::pinyinHeight>, form::decimal, always("拼音字母高度")},
         {"cursorColor", at<&P::cursorColor>, form::colour, always("光标颜色"), colour},
         {"cursorEnable", at<&P::cursorEnable>, form::toggle, always("光标使能"), edit::enableDisable},
         {"fontColor", at<&P::fontColor>, form::colour, always("输入文字颜色"), colour},
         {"entryBox_X", at<&P::entryBox_X>, form::decimal, always("输入文字坐标X"), edit::part(EntryPart)},
         {"entryBox_Y", at<&P::entryBox_Y>, form::decimal, always("输入文字坐标Y"), edit::part(EntryPart)},
         {"hintColor", at<&P::hintColor>, form::colour, always("提示文字颜色"), colour},
         {"pinyinHint_X", at<&P::pinyinHint_X>, form::decimal, always("拼音提示坐标X"),
          edit::part(PinyinPart)},
         {"pinyinHint_Y", at<&P::pinyinHint_Y>, form::decimal, always("拼音提示坐标Y"),
          edit::part(PinyinPart)},
         {"hanziHint_X", at<&P::hanziHint_X>, form::decimal, always("汉字提示坐标X"), edit::part(HanziPart)},
         {"hanziHint_Y", at<&P::hanziHint_Y>, form::decimal, always("汉字提示坐标Y"), edit::part(HanziPart)},
         {"pageID", at<&P::pageID>, form::text, "键盘页ID", edit::page},
         {"keyboard_X", at<&P::keyboard_X>, form::decimal, always("键盘坐标X"), edit::part(KeyboardPart)},
         {"keyboard_Y", at<&P::keyboard_Y>, form::decimal, always("键盘坐标Y"), edit::part(KeyboardPart)},
         {"inputMode", at<&P::inputMode>, form::text, always("显示模式"), edit::newModify},
         {"textSpacing", at<&P::textSpacing>, form::byte, always("文字间距pixel")},
         fields::name(),
         fields::reportToHost(),
         {"backgroundPage", at<&P::backgroundPage>, form::text, "背景页ID", edit::page},
         fields::hostControl(),
         fields::lock()});
    return type;
}
