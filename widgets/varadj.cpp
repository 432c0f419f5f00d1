// A key that steps a variable up or down between two limits.
#include "common/names.h"
#include "widgets/buttons.h"
#include "widgets/types.h"

namespace {

// The limits are 32 bits wide so that they can hold both -32767 and 65535, though the record has
// 16 bits for each.
struct VarAdjPara : HostPara
{
    quint16 writeAddr = 0;
    quint16 adjStep = 1;
    qint32 minValue = 0, maxValue = 100;
    QString dataType = "uchar", gradation = "+", cyclicalCounting = "Loop", longPress = "Once";
    QString unpressedIcon, pressedIcon;

    void takeAddresses(FreeAddresses &free) override { writeAddr = free.take(); }
    void refresh(const ProjectFacts &) override;
    QImage preview(const ProjectFacts &project) const override { return project.icon(unpressedIcon); }
    QString labelText() const override { return name; }
    int highestDigitWritten() const override { return highestDigit(minValue, maxValue); }
    void compileRecord(RecordWriter &record) const override;
};

using P = VarAdjPara;

// What the data type can hold; signed types are symmetrical.
void limitToType(P &p)
{
    const int code = dataTypeToCode(p.dataType);
    const bool isBit = code >= 64 && code <= 79;
    // For a bit the limits and the step are fixed at 0, 1 and 1, whatever was entered.
    if (isBit) {
        p.minValue = 0;
        p.maxValue = p.adjStep = 1;
        return;
    }
    // Code 0 allows 0 to 255, 128 allows -127 to 127, 129 allows -32767 to 32767, and any other
    // code 0 to 65535.
    const int most = code == 0 ? 255 : code == 128 ? 127 : code == 129 ? 32767 : 65535;
    const int least = code == 128 || code == 129 ? -most : 0;
    // This only narrows: -5 becomes 0 for an unsigned type, but a maximum of 100 stays 100 when a
    // larger type is chosen.
    p.minValue = qMax(p.minValue, least);
    p.maxValue = qMin(p.maxValue, most);
}

void VarAdjPara::refresh(const ProjectFacts &)
{
    // The limits are corrected here so that they fit the 16 bits that compileRecord() gives them.
    limitToType(*this);
}

void VarAdjPara::compileRecord(RecordWriter &record) const
{
    // The part shared with other host keys comes first, and the fields of this type follow it.
    compileHost(*this, 0x03, record);
    record.le16(writeAddr).u8(dataTypeToCode(dataType));
    // Unknown texts fall to one side in these flags: a gradation other than "-" counts up, a
    // cyclicalCounting other than "Loop" stops at the limit, and a longPress other than "Once"
    // repeats.
    record.u8(gradation == QLatin1String("-") ? 0 : 1);
    record.u8(cyclicalCounting == QLatin1String("Loop"));
    // The maximum stands before the minimum, the reverse of the order of the rows.
    record.le16(adjStep).le16(maxValue).le16(minValue);
    record.icon(unpressedIcon);
    record.icon(pressedIcon);
    record.u8(longPress == QLatin1String("Once") ? 0 : 1);
}

} // namespace

const WidgetType &varAdjType()
{
    static const WidgetTypeOf<P> type(
        {.word = "varAdj",
         .capacity = 256,
         .refusal = "Error varAdj index:",
         .full = "New varAdj id is over the maximum",
         .list = WidgetTraits::Touch,
         .layer = WidgetTraits::StepButtons,
         .tools = {{"varAdj", "  Ready to make a new VarAdjust", "Step button"}},
         .group = WidgetGroup::Button,
         .pictureFit = WidgetTraits::SameSize,
         .sizeFromPreview = true},
        {fields::rectangle(),
         {"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         {"adjStep", at<&P::adjStep>, form::decimal, "步进"},
         {"minValue", at<&P::minValue>, form::signedDecimal, "最小值"},
         {"maxValue", at<&P::maxValue>, form::signedDecimal, "最大值"},
         {"dataType", at<&P::dataType>, form::text, "数据类型", edit::dataTypeOrBit},
         {"gradation", at<&P::gradation>, form::text, "变量变化方向", edit::plusMinus},
         {"cyclicalCounting", at<&P::cyclicalCounting>, form::text, "是否循环", edit::loopStop},
         {"longPress", at<&P::longPress>, form::text, "长按", edit::onceRepeat},
         fields::icons(at<&P::unpressedIcon>, at<&P::pressedIcon>),
         fields::name(),
         fields::reportToHost(),
         fields::hostControl(),
         fields::lock()});
    return type;
}
