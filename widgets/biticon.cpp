// One of two pictures, chosen by a bit of a variable.
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/types.h"

namespace {

// The variable at writeAddr holds the bit, bitIndex says which one it is, and each state has a
// picture of its own.
struct BitIconPara : WidgetPara
{
    quint16 writeAddr = 0;
    quint8 bitIndex = 0;
    QString offStateIcon, onStateIcon;
    bool Display_mode = false;

    void takeAddresses(FreeAddresses &free) override { writeAddr = free.take(); }
    // onStateIcon isn't previewed, even when it is the only one chosen.
    QImage preview(const ProjectFacts &project) const override { return project.icon(offStateIcon); }
    IconUse iconUse() const override;
    bool showsOthers(quint16) const override { return Display_mode; }
    void tellFaults(WidgetFaults &faults) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = BitIconPara;

// The line keeps the bare number, which the cell shows as "bit3". Reading and writing the line are
// those of a decimal.
const Form bitNumber{form::decimal.read, form::decimal.write,
                     [](const QString &lineText, const ProjectFacts &) { return "bit" + lineText; },
                     [](const QString &cell, const QString &lineText, const ProjectFacts &) {
                         const int bit = firstNumberOf(cell);
                         // A cell without a number leaves the line as it was, while "bit7" gives
                         // "7".
                         return bit < 0 ? lineText : QString::number(bit);
                     }};

IconUse BitIconPara::iconUse() const
{
    // Starts from what the base class fills in, so that only the kind has to be set here.
    IconUse use = WidgetPara::iconUse();
    use.kind = IconUse::BitStates;
    return use;
}

void BitIconPara::tellFaults(WidgetFaults &faults) const
{
    // Joined, the two names are empty only when neither picture is chosen, so either one is
    // enough.
    faults.needPicture(offStateIcon + onStateIcon);
    // An onStateIcon on its own is no fault if its number is already among the packedIcons.
    if (offStateIcon.isEmpty() && !onStateIcon.isEmpty() &&
        !faults.others.packedIcons.contains(fileNumberOf(onStateIcon)))
        faults.add(faults.tr("without an offStateIcon the image leaves out %1: choose a transparent one")
                       .arg(onStateIcon));
}

// The order of the calls is the layout, with the off state before the on state. parameterBlock
// comes last, when the record holds all fields up to overlay.
void BitIconPara::compileRecord(RecordWriter &record) const
{
    record.display(15);
    record.le16(writeAddr);
    record.corner(record.turnedArea());
    record.u8(bitIndex);
    record.icon(offStateIcon);
    record.icon(onStateIcon);
    record.u8(Display_mode);
    record.le16(overlay);
    record.parameterBlock(": bitIcon parameterAddr + datas are more than Max value");
}

} // namespace

// Made once, at the first call. Of the fields that belong to this widget alone, bitIndex is the
// one that needs a form of its own, bitNumber, to turn cells like "bit3" into numbers.
const WidgetType &bitIconType()
{
    static const WidgetTypeOf<P> type(
        {.word = "bitIcon",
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
        {fields::parameterAddr(),
         {"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         {"bitIndex", at<&P::bitIndex>, bitNumber, "状态位选择", edit::bit},
         fields::rectangle(),
         {"offStateIcon", at<&P::offStateIcon>, form::text, "关状态图标", edit::picture},
         {"onStateIcon", at<&P::onStateIcon>, form::text, "开状态图标", edit::picture},
         {"Display_mode", at<&P::Display_mode>, form::toggle, Caption("显示方式", "displayMode"),
          edit::enableDisable},
         fields::name(),
         fields::overlay(),
         fields::lock()});
    return type;
}
