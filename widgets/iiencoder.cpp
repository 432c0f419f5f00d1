// The rotary encoder that turns the pages.
#include "widgets/types.h"

namespace {

// The two pages are stored by name and turned into their record form only by compileRecord, so an
// empty name stays in the field as it is.
struct IiEncoderPara : WidgetPara
{
    QString L_Page_goto, R_Page_goto;
    bool reportToHost = false;

    QString labelText() const override { return name; }
    void compileRecord(RecordWriter &record) const override;
};

using P = IiEncoderPara;

// Unlike the other encoder it has no switches for single actions: after the type come the report
// flag, the left page and the right page. Swapping the last two would turn the pages the wrong
// way.
void IiEncoderPara::compileRecord(RecordWriter &record) const
{
    record.stayOnPage();
    record.display(20);
    record.u8(reportToHost);
    record.page(L_Page_goto);
    record.page(R_Page_goto);
}

} // namespace

const WidgetType &iiEncoderType()
{
    // Both pages use the page editor, and their order here matches the record; compileRecord sets
    // the record's order by itself.
    static const WidgetTypeOf<P> type(
        {.word = "II-encoder",
         .capacity = 8,
         .refusal = "Error Encoder index:",
         .full = "New II-Encoder id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"II-encoder", "  Ready to make a new II-Encoder", "Encoder II"}},
         .group = WidgetGroup::Input},
        {fields::rectangle(),
         {"L_Page_goto", at<&P::L_Page_goto>, form::text,
          Caption("左旋转页面", "Rotate left to jump to the page"), edit::page},
         {"R_Page_goto", at<&P::R_Page_goto>, form::text,
          Caption("右旋转页面", "Rotate right to jump to the page"), edit::page},
         {"reportToHost", at<&P::reportToHost>, form::toggle, "串口返回使能", edit::enableDisable},
         fields::name(),
         fields::lock()});
    return type;
}
