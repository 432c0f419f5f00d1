// One key of a keyboard page; the page's picture shows it.
#include "widgets/types.h"

namespace {

struct KbkeyPara : WidgetPara
{
    // A new key types a space, 0x0020, until it gets another code.
    quint16 keyCode = ' ';
    QString pressPage;
    bool reportToHost = false;

    // A key set up in the table never reports by itself.
    void refresh(const ProjectFacts &) override { reportToHost = false; }
    QString labelText() const override { return name; }
    // Hands out the whole 16-bit code, so a key with two characters such as 0x4161 differs from a
    // plain 0x0061.
    int keyboardKey() const override { return keyCode; }
    void compileRecord(RecordWriter &record) const override;
};

using P = KbkeyPara;

// Writes the area itself instead of calling compileHost, as a key has no trigger value and the
// host cannot press it.
void KbkeyPara::compileRecord(RecordWriter &record) const
{
    // The flag is still read here, because a key that has not been through refresh may hold true.
    record.touch(0x05, reportToHost);
    record.inclusiveArea(record.turnedArea());
    // The low byte goes first: 0x4161 is stored as 61 41.
    record.le16(keyCode);
    record.page(pressPage);
}

} // namespace

const WidgetType &kbkeyType()
{
    // The table keeps reportToHost as a field without a row, so its value is carried along though
    // it cannot be edited there.
    static const WidgetTypeOf<P> type(
        {.word = "kbkey",
         .capacity = 200,
         .refusal = "Error KBKey index:",
         .full = "New KBkey id is over the maximum",
         .list = WidgetTraits::Touch,
         .tools = {{"kbkey", "  Ready to make a new KBkey", "Keyboard key"}},
         .group = WidgetGroup::Button},
        {fields::rectangle(),
         Field("keyCode", at<&P::keyCode>, form::hex4, "按键键码")
             .explained(
                 {"0x00F1 确认，0x00F2 退格，0x00F0 取消，0x00F3 大写锁定；中文键盘：0x00F4 切换中英文，"
                  "0x00F7 和 0x00F8 候选字上一页和下一页；其他为字符的编码：0x4161 输入 a，大写锁定时输入 A",
                  "0x00F1 is OK, 0x00F2 is DEL, 0x00F0 is ESC, 0x00F3 is Shift; on a Chinese keyboard "
                  "0x00F4 switches between Chinese and English, 0x00F7 and 0x00F8 show the previous and "
                  "next characters to choose from; others are the codes of characters: 0x4161 types a, "
                  "and A with Shift on"}),
         {"pressPage", at<&P::pressPage>, form::text, "按下页面", edit::page},
         fields::name(),
         {"reportToHost", at<&P::reportToHost>, form::toggle, noRow},
         fields::lock()});
    return type;
}
