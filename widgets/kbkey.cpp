// One key of a keyboard page; the page's picture shows it.
#include "widgets/types.h"

namespace {

struct KbkeyPara : WidgetPara
{
    quint16 keyCode = ' ';
    QString pressPage, reportToHost = "Disable";
};

using P = KbkeyPara;

class KbkeyType : public WidgetTypeOf<P>
{
public:
    KbkeyType()
        : WidgetTypeOf({.word = "kbkey",
                        .capacity = 200,
                        .refusal = "Error KBKey index:",
                        .full = "New KBkey id is over the maximum",
                        .list = WidgetTraits::Touch,
                        .tools = {{"kbkey", "  Ready to make a new KBkey", "Keyboard key"}},
                        .group = WidgetGroup::Button},
                       {fields::rectangle(1),
                        {"keyCode", at<&P::keyCode>, form::hex4, 5, "按键键码"},
                        {"pressPage", at<&P::pressPage>, form::text, 6, "按下页面", edit::page},
                        fields::name(),
                        {"reportToHost", at<&P::reportToHost>, form::toggle},
                        fields::lock()})
    {
    }

    // A key set up in the table never reports by itself.
    void refresh(P &p, const ProjectFacts &) const override { p.reportToHost = "Disable"; }

    QString text(const P &p) const override { return p.name; }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        record.touch(0x05, p.reportToHost);
        record.inclusiveArea(record.turnedArea());
        record.le16(p.keyCode);
        record.page(p.pressPage);
    }
};

} // namespace

const WidgetType &kbkeyType()
{
    static const KbkeyType type;
    return type;
}
