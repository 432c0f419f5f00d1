// A button that also copies variables when it is released.
#include "widgets/buttons.h"
#include "widgets/types.h"

namespace {

// Adds a copy of CtrlLen words to an ordinary button. The copy is optional: with an address unset
// or a length of 0 the button may still do whatever ButtonPara gives it.
struct ExtendButtonPara : ButtonPara
{
    quint16 purposeAddr = noAddress, scoreAddr = noAddress; // copied to, copied from
    quint16 CtrlLen = 0;                                    // in words

    // Both addresses cover the same stretch, so the field asked about does not matter: a CtrlLen
    // of 5 gives 10 bytes.
    int bytesAt(const Field &) const override { return 2 * CtrlLen; }
    bool doesNothing() const override
    {
        // All three values are needed for a copy; if one is missing, the base class decides alone.
        const bool copies = purposeAddr != noAddress && scoreAddr != noAddress && CtrlLen > 0;
        return !copies && ButtonPara::doesNothing();
    }
    QString idleFault() const override
    {
        // Asked of a button that does nothing, this can blame the length, because with both
        // addresses set only a CtrlLen of 0 stops the copy.
        return purposeAddr != noAddress && scoreAddr != noAddress
                   ? WidgetFaults::tr("it does nothing: its CtrlLen is 0")
                   : ButtonPara::idleFault();
    }
    void compileRecord(RecordWriter &record) const override;
};

using P = ExtendButtonPara;

void ExtendButtonPara::compileRecord(RecordWriter &record) const
{
    // The order of the calls is the layout of the record: the common button part first, then the
    // four words.
    compileButton(*this, 0x0E, record);
    record.le16(purposeAddr).le16(scoreAddr).le16(CtrlLen).le16(overlay);
}

} // namespace

const WidgetType &extendButtonType()
{
    static const WidgetTypeOf<P> type(
        {.word = "extendButton",
         .capacity = 128,
         .refusal = "Error button index:",
         .full = "New extendButton id is over the maximum",
         .list = WidgetTraits::Touch,
         .layer = WidgetTraits::ExtendButtons,
         .tools = {{"extendButton", "  Ready to make a new extendButton", "Copy button"}},
         .group = WidgetGroup::Button,
         .pictureFit = WidgetTraits::SameSize,
         .container = 9,
         .sizeFromPreview = true},
        {fields::button(),
         {"purposeAddr", at<&P::purposeAddr>, form::address, "目标变量地址"},
         {"scoreAddr", at<&P::scoreAddr>, form::address, "来源变量地址"},
         {"CtrlLen", at<&P::CtrlLen>, form::decimal, "修改长度"},
         fields::name(),
         fields::reportToHost(),
         fields::hostControl(),
         fields::overlay(),
         fields::lock()});
    return type;
}
