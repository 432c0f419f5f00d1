// A button that reports to the host and opens a page.
#include "widgets/buttons.h"
#include "widgets/types.h"

namespace {

// Adds no parameters to ButtonPara; it only gives the record its code and its ending.
struct OpeningButtonPara : ButtonPara
{

    void compileRecord(RecordWriter &record) const override;
};

using P = OpeningButtonPara;

// compileButton writes everything up to the page, so overlay must come after it to stand at the
// end of the record.
void OpeningButtonPara::compileRecord(RecordWriter &record) const
{
    compileButton(*this, 0x01, record);
    record.le16(overlay);
}

} // namespace

// The static object is made at the first call and shared by later ones. fields::button brings the
// rectangle, return value, icons and page in one piece; the name and the host's fields follow.
const WidgetType &buttonType()
{
    static const WidgetTypeOf<P> type({.word = "button",
                                       .capacity = 128,
                                       .refusal = "Error button index:",
                                       .full = "New Button id is over the maximum",
                                       .list = WidgetTraits::Touch,
                                       .layer = WidgetTraits::Buttons,
                                       .tools = {{"button", "  Ready to make a new button", "Button"}},
                                       .group = WidgetGroup::Button,
                                       .pictureFit = WidgetTraits::SameSize,
                                       .container = 3,
                                       .sizeFromPreview = true},
                                      {fields::button(), fields::name(), fields::reportToHost(),
                                       fields::hostControl(), fields::overlay(), fields::lock()});
    return type;
}
