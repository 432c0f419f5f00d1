// A ring that fills clockwise with the value of a variable.
#include "widgets/ring.h"
#include "widgets/types.h"

namespace {

// Adds a preview, a movable number and a record to what RingPara provides. Limits, angles and the
// choice of rows in use are settled in the base, so a rule changed there also changes this widget.
struct RProgressPara : RingPara
{

    QImage preview(const ProjectFacts &project) const override;
    WidgetPart part(int, const ProjectFacts &project) const override
    {
        // The backdrop shows the ring at a fixed 90 degrees, whatever the value is, and leaves the
        // number out, because the number is handed over as the picture to move. NumberPart is the
        // only part that the rows below name, so the part's number is ignored.
        return alignedPart(ring_Draw(*this, project, 90), ring_DrawNumber(*this, project), alignment);
    }
    void tellFaults(WidgetFaults &faults) const override
    {
        // The foreground is what gets revealed, so it is required even though preview() can do
        // with a background alone. The base then adds the faults of the digit pictures.
        faults.needPicture(foreground);
        RingPara::tellFaults(faults);
    }
    void compileRecord(RecordWriter &record) const override;
};

using P = RProgressPara;

QImage RProgressPara::preview(const ProjectFacts &project) const
{
    // Only when both pictures are missing is there no preview at all; with one of them the ring
    // and number are still drawn.
    if (background.isEmpty() && foreground.isEmpty())
        return {};
    QImage picture = ring_Draw(*this, project, ring_ValueAngle(*this));
    // Comes after the ring, which would otherwise cover the number.
    ring_PlaceNumber(*this, project, picture);
    return picture;
}

void RProgressPara::compileRecord(RecordWriter &record) const
{
    record.stayOnPage();
    record.display(12);
    record.le16(writeAddr);
    record.corner(record.turnedArea());
    record.icon(foreground);
    record.icon(background);
    // The order is minimum, maximum, start and end. Negative limits keep their 16 bits, so -1 is
    // written as 65535.
    record.le16(minValue).le16(maxValue).le16(startAngle).le16(finalAngle);
    // The base writes the number's values even when no number is shown, so the overlay word after
    // them keeps its place.
    ring_CompileNumber(*this, record);
    record.le16(overlay);

    // The start value goes to the variable's address and the record holds only that address, so
    // both must use the same writeAddr.
    record.build.varImage.storeWord(writeAddr, quint16(defaultValue));
    record.parameterBlock(": RingTouch parameterAddr + datas are more than Max value");
}

} // namespace

const WidgetType &rProgressType()
{
    // startAngle ends at 359 and finalAngle at 360, so the startAngle + 1 that repair() may set is
    // still a value its row accepts.
    static const WidgetTypeOf<P> type(
        {.word = "rProgress",
         .capacity = 32,
         .refusal = "Error RProg index:",
         .full = "New rProgress id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"rProgress", "  Ready to make a new RingProgress", "Ring progress"}},
         .group = WidgetGroup::Picture,
         .staysOffStrip = true,
         .container = 5,
         .sizeFromPreview = true,
         .emptyName = true},
        {fields::parameterAddr(),
         {"writeAddr", at<&P::writeAddr>, form::variable, "控制地址"},
         fields::rectangle(),
         {"foreground", at<&P::foreground>, form::text, "前景图片", edit::picture},
         {"background", at<&P::background>, form::text, "背景图片", edit::picture},
         {"minValue", at<&P::minValue>, form::signedDecimal, "最小值"},
         {"maxValue", at<&P::maxValue>, form::signedDecimal, "最大值"},
         {"defaultValue", at<&P::defaultValue>, form::signedDecimal, "初始值"},
         {"startAngle", at<&P::startAngle>, form::upTo<359>, "开始角度"},
         {"finalAngle", at<&P::finalAngle>, form::upTo<360>, "结束角度"},
         {"promptNum_X", at<&P::promptNum_X>, form::signedDecimal, "数字X坐标", edit::part(NumberPart)},
         {"promptNum_Y", at<&P::promptNum_Y>, form::signedDecimal, "数字Y坐标", edit::part(NumberPart)},
         {"integerDigit", at<&P::integerDigit>, form::signedDecimal, "数字整数位数"},
         {"decimalDigit", at<&P::decimalDigit>, form::signedDecimal, "数字小数位数"},
         {"alignment", at<&P::alignment>, form::text, "数字对齐方式", edit::leftMiddleRight},
         {"fontID", at<&P::fontID>, form::fontId, "字库ID", edit::font},
         {"fontColor", at<&P::fontColor>, form::colour, "数字颜色", edit::colour("Select Label Color")},
         {"firstIcon", at<&P::firstIcon>, form::text, "首张图片", edit::firstPicture},
         {"lastIcon", at<&P::lastIcon>, form::text, "末张图片", edit::lastPicture},
         {"digitDisplayMode", at<&P::digitDisplayMode>, form::text, "数字显示模式", edit::nullFontIcon},
         fields::name(),
         fields::overlay(),
         fields::lock()});
    return type;
}
