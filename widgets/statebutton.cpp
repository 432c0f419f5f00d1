// A button whose pair of icons follows a variable, and that runs one of a row of variable batches.
#include "common/text.h"
#include "widgets/buttons.h"
#include "widgets/types.h"

#include <algorithm>

namespace {

// Values, icons and batches run in step: the value v uses the pair of icons that starts 2 * (v -
// VarStartID) after Icon, and the batch VarCtrlID + v - VarStartID. iconUse, startsBatch and the
// checks for faults all rest on this numbering, so a change to it has to reach each of them.
struct StateButtonPara : HostPara
{
    // Both ends belong to the range, so 2 to 5 makes four values.
    quint16 VarStartID = 0, VarStopID = 0; // values of the variable that have icons
    quint16 VarCtrlID = 0;                 // the batch for the first of them
    quint16 writeAddr = noAddress, writeAddr_value = 0xFFFF;
    QString Icon; // the first of two for each value

    void repair() override;
    bool holdsWidgets() const override { return !Icon.isEmpty(); }
    QImage preview(const ProjectFacts &project) const override { return project.icon(Icon); }
    IconUse iconUse() const override;
    int highestDigitWritten() const override { return highestDigit(VarStartID, VarStopID); }
    // With VarCtrlID 10 and the values 2 to 5, the batches 10 to 13 are its own. If the stop lies
    // below the start, the range is empty and no batch matches.
    bool startsBatch(int batch) const override
    {
        return batch >= VarCtrlID && batch <= VarCtrlID + VarStopID - VarStartID;
    }
    bool changesAt(int value, const WidgetFaults &faults) const;
    bool isLeftElsewhere(int value, const WidgetFaults &faults) const;
    void tellFaults(WidgetFaults &faults) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = StateButtonPara;

// Brings 0xFFFF down to 0xFFFE in each of the three numbers and leaves all lower ones as they are.
void StateButtonPara::repair()
{
    for (quint16 *id : {&VarStartID, &VarStopID, &VarCtrlID})
        *id = qMin<quint16>(*id, 0xFFFE);
}

IconUse StateButtonPara::iconUse() const
{
    IconUse use;
    use.first = fileNumberOf(Icon);
    // Two pictures for each value, counted from the first: with Icon 40 and the values 0 to 3, the
    // last picture is 47.
    use.last = use.shown = use.first + 2 * (VarStopID - VarStartID) + 1;
    use.hasRange = true;
    use.kind = IconUse::States;
    return use;
}

// Whether a touch writes anything new, to this variable or to others.
bool StateButtonPara::changesAt(int value, const WidgetFaults &faults) const
{
    const auto batch = faults.batches.constFind(VarCtrlID + value - VarStartID);
    // A batch that doesn't write writeAddr yields -1, which differs from any value of the range,
    // so it still counts as doing something. A number without a batch does not.
    return batch != faults.batches.constEnd() && batch->value(writeAddr, -1) != value;
}

// As one of a group of which only one is on, or until another one enables it: the others end the value.
bool StateButtonPara::isLeftElsewhere(int value, const WidgetFaults &faults) const
{
    const auto &batches = faults.batches;
    const auto isOwn = [this](int batch) { return startsBatch(batch); };
    // The button's own batches have to exist before those of others matter.
    if (VarCtrlID == 0 || std::none_of(batches.keyBegin(), batches.keyEnd(), isOwn)) // it never acts
        return false;
    // The fallback is the value itself, so a batch that leaves writeAddr alone is passed over. One
    // foreign batch that writes something else there is enough.
    for (auto batch = batches.begin(); batch != batches.end(); ++batch)
        if (!isOwn(batch.key()) && batch->value(writeAddr, value) != value)
            return true;
    return false;
}

void StateButtonPara::tellFaults(WidgetFaults &faults) const
{
    HostPara::tellFaults(faults);
    const auto value = faults.variables.firstValueAt(writeAddr);
    // Both ends of the range have pictures, so only a first value outside it is reported.
    if (value && !Icon.isEmpty() && (*value < VarStartID || *value > VarStopID))
        faults.add(faults.tr("it begins with the value %1, for which it has no picture").arg(*value));
    if (reportToHost || faults.isOnStrip) // there the other page's list counts
        return;
    // Ends here, since the search below would find no value to look at in an empty range.
    if (VarStopID < VarStartID)
        return faults.add(faults.tr("it does nothing: its stopDisplayID lies below its startDisplayID"));
    // Looks for the first value that no batch leads away from. With the values 0 to 2, where the
    // batch for 0 writes 1, the one for 1 writes 2 and there is none for 2, it stops at 2. If
    // every value is left, it ends one past VarStopID and nothing is reported.
    int idle = VarStartID;
    while (idle <= VarStopID && (changesAt(idle, faults) || isLeftElsewhere(idle, faults)))
        ++idle;
    if (idle <= VarStopID)
        faults.add(faults
                       .tr("a touch leaves it at the value %1: the page's variable association list needs "
                           "a number for each value, one after the other, that writes the next value to "
                           "writeAddr. Set VarCtrlID to the first of them")
                       .arg(idle));
}

void StateButtonPara::compileRecord(RecordWriter &record) const
{
    // The part shared with the other host widgets comes first; the fields of this type follow it.
    compileHost(*this, 0x0D, record);
    record.le16(writeAddr).le16(VarStartID).le16(VarStopID);
    record.icon(Icon);
    record.le16(VarCtrlID).le16(overlay);
    // The initial value is a setting of its own and need not lie between VarStartID and VarStopID;
    // tellFaults checks what the variable begins with.
    record.build.varImage.storeWord(writeAddr, writeAddr_value);
}

} // namespace

const WidgetType &stateButtonType()
{
    // The captions differ from the field names: VarStartID and VarStopID appear as startDisplayID
    // and stopDisplayID. The messages in tellFaults use these captions, so both have to change
    // together.
    static const WidgetTypeOf<P> type(
        {.word = "stateButton",
         .capacity = 128,
         .refusal = "Error button index:",
         .full = "New stateButton id is over the maximum",
         .list = WidgetTraits::Touch,
         .layer = WidgetTraits::StateButtons,
         .tools = {{"stateButton", "  Ready to make a new stateButton", "State button"}},
         .group = WidgetGroup::Button,
         .pictureFit = WidgetTraits::SameSize,
         .container = 8,
         .sizeFromPreview = true},
        {fields::rectangle(),
         {"VarStartID", at<&P::VarStartID>, form::decimal, Caption("开始映射值", "startDisplayID")},
         {"VarStopID", at<&P::VarStopID>, form::decimal, Caption("结束映射值", "stopDisplayID")},
         Field("Icon", at<&P::Icon>, form::text, "图片", edit::picture)
             .explained({"每个值用两张编号相连的图片：松开时和按下时",
                         "Each value has two pictures, one after the other: released and pressed"}),
         {"writeAddr", at<&P::writeAddr>, form::address, "关联变量地址"},
         {"writeAddr_value", at<&P::writeAddr_value>, form::word, Caption("    _初始值", "    _value")},
         {"VarCtrlID", at<&P::VarCtrlID>, form::decimal, "变量批处理"},
         fields::name(),
         fields::reportToHost(),
         fields::hostControl(),
         fields::overlay(),
         fields::lock()});
    return type;
}
