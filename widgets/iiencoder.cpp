// The rotary encoder that turns the pages.
#include "widgets/types.h"

namespace {

struct IiEncoderPara : WidgetPara
{
    QString L_Page_goto, R_Page_goto, reportToHost = "Disable";
};

using P = IiEncoderPara;

class IiEncoderType : public WidgetTypeOf<P>
{
public:
    IiEncoderType()
        : WidgetTypeOf(
              {.word = "II-encoder",
               .capacity = 8,
               .refusal = "Error Encoder index:",
               .full = "New II-Encoder id is over the maximum",
               .list = WidgetTraits::Display,
               .tools = {{"II-encoder", "  Ready to make a new II-Encoder", "Encoder II"}},
               .group = WidgetGroup::Input},
              {fields::rectangle(1),
               {"L_Page_goto", at<&P::L_Page_goto>, form::text, 5,
                Caption("左旋转页面", "Rotate left to jump to the page"), edit::page},
               {"R_Page_goto", at<&P::R_Page_goto>, form::text, 6,
                Caption("右旋转页面", "Rotate right to jump to the page"), edit::page},
               {"reportToHost", at<&P::reportToHost>, form::toggle, 7, "串口返回使能", edit::enableDisable},
               fields::name(),
               fields::lock()})
    {
    }

    QString text(const P &p) const override { return p.name; }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        record.stayOnPage();
        record.display(20, P::noAddress);
        record.flag(p.reportToHost);
        record.page(p.L_Page_goto);
        record.page(p.R_Page_goto);
    }
};

} // namespace

const WidgetType &iiEncoderType()
{
    static const IiEncoderType type;
    return type;
}
