// A key that steps a variable up or down between two limits.
#include "common/names.h"
#include "widgets/buttons.h"
#include "widgets/types.h"

namespace {

struct VarAdjPara : HostPara
{
    quint16 writeAddr = 0;
    quint16 adjStep = 1;
    qint32 minValue = 0, maxValue = 100;
    QString dataType = "uchar", gradation = "+", cyclicalCounting = "Loop", longPress = "Once";
    QString unpressedIcon, pressedIcon;
};

using P = VarAdjPara;

// What the data type can hold; signed types are symmetrical.
void limitToType(P &p)
{
    const int code = dataTypeToCode(p.dataType);
    const bool isBit = code >= 64 && code <= 79;
    if (isBit) {
        p.minValue = 0;
        p.maxValue = p.adjStep = 1;
        return;
    }
    const int most = code == 0 ? 255 : code == 128 ? 127 : code == 129 ? 32767 : 65535;
    const int least = code == 128 || code == 129 ? -most : 0;
    p.minValue = qMax(p.minValue, least);
    p.maxValue = qMin(p.maxValue, most);
}

class VarAdjType : public WidgetTypeOf<P>
{
public:
    VarAdjType()
        : WidgetTypeOf(
              {.word = "varAdj",
               .capacity = 256,
               .refusal = "Error varAdj index:",
               .full = "New varAdj id is over the maximum",
               .list = WidgetTraits::Touch,
               .tools = {{"varAdj", "  Ready to make a new VarAdjust", "Step button"}},
               .group = WidgetGroup::Button,
               .pictureFit = WidgetTraits::SameSize,
               .sizeFromPreview = true},
              {fields::rectangle(1),
               {"writeAddr", at<&P::writeAddr>, form::hex4, 5, "变量地址"},
               {"adjStep", at<&P::adjStep>, form::decimal, 6, "步进"},
               {"minValue", at<&P::minValue>, form::signedDecimal, 7, "最小值"},
               {"maxValue", at<&P::maxValue>, form::signedDecimal, 8, "最大值"},
               {"dataType", at<&P::dataType>, form::text, 9, "数据类型", edit::dataTypeOrBit},
               {"gradation", at<&P::gradation>, form::text, 10, "变量变化方向", edit::plusMinus},
               {"cyclicalCounting", at<&P::cyclicalCounting>, form::text, 11, "是否循环", edit::loopStop},
               {"longPress", at<&P::longPress>, form::text, 12, "长按", edit::onceRepeat},
               fields::icons(at<&P::unpressedIcon>, at<&P::pressedIcon>, 13),
               fields::name(),
               fields::reportToHost(15),
               fields::hostControl(16),
               fields::lock()})
    {
    }

    void readdress(P &p, int &next) const override { p.writeAddr = quint16(next++); }
    void refresh(P &p, const ProjectFacts &) const override { limitToType(p); }

    QImage draw(P &p, const ProjectFacts &project) const override { return project.icon(p.unpressedIcon); }
    QString text(const P &p) const override { return p.name; }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        compileHost(p, 0x03, record);
        record.le16(p.writeAddr).u8(dataTypeToCode(p.dataType));
        record.u8(p.gradation == QLatin1String("-") ? 0 : 1);
        record.flag(p.cyclicalCounting, "Loop");
        record.le16(p.adjStep).le16(p.maxValue).le16(p.minValue);
        record.icon(p.unpressedIcon);
        record.icon(p.pressedIcon);
        record.u8(p.longPress == QLatin1String("Once") ? 0 : 1);
    }
};

} // namespace

const WidgetType &varAdjType()
{
    static const VarAdjType type;
    return type;
}
