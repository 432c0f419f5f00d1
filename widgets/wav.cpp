// A sound that starts when its page is shown.
#include "common/text.h"
#include "widgets/types.h"

namespace {

struct WavPara : WidgetPara
{
    quint16 parameterAddr = noAddress;
    QString wavID, repeat = "Disable";

    void repair() override;
    // It has no row: what a page may hold there goes with the first edit.
    void refresh(const ProjectFacts &) override { parameterAddr = noAddress; }
    QString labelText() const override { return name; }
    void compileRecord(RecordWriter &record) const override;
};

using P = WavPara;

// Older pages say "true" and "false".
void WavPara::repair()
{
    if (repeat == QLatin1String("true"))
        repeat = "Enable";
    else if (repeat == QLatin1String("false"))
        repeat = "Disable";
}

void WavPara::compileRecord(RecordWriter &record) const
{
    const int sound = fileNumberOf(wavID) + 1; // 0: none
    record.display(10, parameterAddr);
    record.le16(sound | (repeat == QLatin1String("Enable") ? 0x8000 : 0));
}

} // namespace

const WidgetType &wavType()
{
    static const WidgetTypeOf<P> type(
        {.word = "wav",
         .capacity = 32,
         .refusal = "Error edit index:",
         .full = "New Wav id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"wav", "  Ready to make a new Wav", "Sound"}}},
        {{"parameterAddr", at<&P::parameterAddr>, form::address},
         fields::rectangle(1),
         {"wavID", at<&P::wavID>, form::text, 5, "音频ID", edit::file("WavBin|*.bin", "Select a Wav")},
         {"repeat", at<&P::repeat>, form::text, 6, "循环使能", edit::enableDisable},
         fields::name(),
         fields::lock()});
    return type;
}
