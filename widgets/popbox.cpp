// A touch area that opens another page as a box over the screen.
#include "widgets/host.h"
#include "widgets/types.h"

namespace {

// The button itself shows unpressedIcon, while the box it opens is described by pageGoto and its
// corner box_X, box_Y. The box is the widget's one movable part, which is why part() ignores the
// number it is given.
struct PopboxPara : HostPara
{
    quint16 returnValue = 0;
    qint16 box_X = 0, box_Y = 0;
    QString unpressedIcon, pressedIcon, pageGoto, backgroundPage;
    bool dimming = false, clearLastPopupBox = false;

    QImage preview(const ProjectFacts &project) const override { return project.icon(unpressedIcon); }
    WidgetPart part(int, const ProjectFacts &project) const override
    {
        return popupPart(project, pageGoto, backgroundPage);
    }
    // backgroundPage only gives part() a page to show the box on; compileRecord() does not write
    // it, so its row counts as unused.
    bool uses(const Field &field) const override { return !field.is<&PopboxPara::backgroundPage>(); }
    void tellFaults(WidgetFaults &faults) const override
    {
        HostPara::tellFaults(faults);
        // The check is skipped only when no page is named and reportToHost is set. A page that is
        // named gets checked in either case.
        if (!pageGoto.isEmpty() || !reportToHost) // what reports may leave the rest to the host
            faults.checkPopup({box_X, box_Y}, pageGoto);
    }
    void compileRecord(RecordWriter &record) const override;
};

using P = PopboxPara;

// Older pages say "dim" and "normal".
const Form dimming{[](const ValueRef &to, const QString &text) {
                       // Only "dim" is translated; any other text, "normal" included, goes to
                       // form::toggle as it is. Writing uses the toggle's own wording, so the
                       // older word is accepted but not produced by this form.
                       form::toggle.read(to, text == QLatin1String("dim") ? QStringLiteral("Enable") : text);
                   },
                   [](const ValueRef &from) { return form::toggle.write(from); }};

void PopboxPara::compileRecord(RecordWriter &record) const
{
    // The values after this head carry no names in the record, so their order is the layout and
    // must stay as it is.
    compileHost(*this, 8, record, TouchEnd::Outside);
    record.le16(returnValue);
    record.icon(unpressedIcon);
    record.icon(pressedIcon);
    record.page(pageGoto);
    // A corner may be negative; the cast keeps its 16 bits, so -10 is written as 65526.
    record.popupCorner({quint16(box_X), quint16(box_Y)}, pageGoto);
    record.u8(enabledBits({dimming, clearLastPopupBox}));
}

} // namespace

const WidgetType &popboxType()
{
    // Outside the struct, dimming means the Form above, while at<&P::dimming> names the field.
    // Both box rows carry part number 1, so they describe one point of the same part.
    static const WidgetTypeOf<P> type(
        {.word = "popbox",
         .capacity = 64,
         .refusal = "Error PopBox index:",
         .full = "New PopBox id is over the maximum",
         .list = WidgetTraits::Touch,
         .layer = WidgetTraits::PopupButtons,
         .tools = {{"popbox", "  Ready to make a new PopupBox", "Pop-up box"}},
         .group = WidgetGroup::Menu,
         .pictureFit = WidgetTraits::SameSize,
         .opensPopup = true,
         .sizeFromPreview = true},
        {fields::rectangle(),
         {"returnValue", at<&P::returnValue>, form::reported, "串口返回值"},
         {"unpressedIcon", at<&P::unpressedIcon>, form::text, "未按图标", edit::picture},
         {"pressedIcon", at<&P::pressedIcon>, form::text, "按下图标", edit::picture},
         {"pageGoto", at<&P::pageGoto>, form::text, "跳转页面", edit::page},
         {"box_X", at<&P::box_X>, form::signedDecimal, "弹窗X坐标", edit::part(1)},
         {"box_Y", at<&P::box_Y>, form::signedDecimal, "弹窗Y坐标", edit::part(1)},
         {"dimming", at<&P::dimming>, dimming, "背景变暗使能", edit::enableDisable},
         fields::name(),
         fields::reportToHost(),
         {"clearLastPopupBox", at<&P::clearLastPopupBox>, form::toggle, "清空弹窗内容", edit::enableDisable},
         fields::hostControl(),
         {"backgroundPage", at<&P::backgroundPage>, form::text, "弹窗弹出背景页", edit::page},
         fields::lock()});
    return type;
}
