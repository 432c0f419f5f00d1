// One of two pictures, chosen by a bit of a variable.
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/types.h"

namespace {

struct BitIconPara : WidgetPara
{
    quint16 parameterAddr = noAddress, writeAddr = 0;
    quint8 bitIndex = 0;
    QString offStateIcon, onStateIcon, Display_mode = "Disable";
};

using P = BitIconPara;

const Form bitNumber{form::decimal.read, form::decimal.write,
                     [](const QString &lineText, const ProjectFacts &) { return "bit" + lineText; },
                     [](const QString &cell, const QString &lineText, const ProjectFacts &) {
                         const int bit = firstNumberOf(cell);
                         return bit < 0 ? lineText : QString::number(bit);
                     }};

class BitIconType : public WidgetTypeOf<P>
{
public:
    BitIconType()
        : WidgetTypeOf({.word = "bitIcon",
                        .capacity = 128,
                        .refusal = "Error edit index:",
                        .full = "New Icon id is over the maximum",
                        .list = WidgetTraits::Display,
                        .tools = {{"bitIcon", "  Ready to make a new bitIcon", "Bit icon"}},
                        .group = WidgetGroup::Picture,
                        .pictureFit = WidgetTraits::SameSize,
                        .container = 11,
                        .contained = true,
                        .sizeFromPreview = true},
                       {{"parameterAddr", at<&P::parameterAddr>, form::address, 1, "参数地址"},
                        {"writeAddr", at<&P::writeAddr>, form::hex4, 2, "变量地址"},
                        {"bitIndex", at<&P::bitIndex>, bitNumber, 3, "状态位选择", edit::bit},
                        fields::rectangle(4),
                        {"offStateIcon", at<&P::offStateIcon>, form::text, 8, "关状态图标", edit::picture},
                        {"onStateIcon", at<&P::onStateIcon>, form::text, 9, "开状态图标", edit::picture},
                        {"Display_mode", at<&P::Display_mode>, form::toggle, 10,
                         Caption("显示方式", "displayMode"), edit::enableDisable},
                        fields::name(),
                        fields::overlay(),
                        fields::lock()})
    {
    }

    void readdress(P &p, int &next) const override { p.writeAddr = quint16(next++); }

    QImage draw(P &p, const ProjectFacts &project) const override { return project.icon(p.offStateIcon); }

    IconUse icons(const P &p) const override
    {
        IconUse use = iconUseOfFields(p);
        use.kind = IconUse::BitStates;
        return use;
    }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        record.display(15, p.parameterAddr);
        record.le16(p.writeAddr);
        record.corner(record.turnedArea());
        record.u8(p.bitIndex);
        record.icon(p.offStateIcon);
        record.icon(p.onStateIcon);
        record.flag(p.Display_mode);
        record.le16(p.overlay);
        record.parameterBlock(p.parameterAddr, 14, ": bitIcon parameterAddr + datas are more than Max value");
    }
};

} // namespace

const WidgetType &bitIconType()
{
    static const BitIconType type;
    return type;
}
