// A button that reports to the host and opens a page.
#include "widgets/buttons.h"
#include "widgets/types.h"

namespace {

using P = ButtonPara;

class ButtonType : public WidgetTypeOf<P>
{
public:
    ButtonType()
        : WidgetTypeOf({.word = "button",
                        .capacity = 128,
                        .refusal = "Error button index:",
                        .full = "New Button id is over the maximum",
                        .list = WidgetTraits::Touch,
                        .tools = {{"button", "  Ready to make a new button", "Button"}},
                        .group = WidgetGroup::Button,
                        .pictureFit = WidgetTraits::SameSize,
                        .container = 3,
                        .sizeFromPreview = true},
                       {fields::button(), fields::name(), fields::reportToHost(9), fields::hostControl(10),
                        fields::overlay(), fields::lock()})
    {
    }

    bool isContainer(const P &p) const override { return !p.unpressedIcon.isEmpty(); }

    QImage draw(P &p, const ProjectFacts &project) const override { return project.icon(p.unpressedIcon); }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        compileButton(p, 0x01, record);
        record.le16(p.overlay);
    }
};

} // namespace

const WidgetType &buttonType()
{
    static const ButtonType type;
    return type;
}
