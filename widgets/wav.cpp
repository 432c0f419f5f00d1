// A sound that starts when its page is shown.
#include "common/text.h"
#include "widgets/types.h"

namespace {

// Lets a page carry a sound: the widget holds a file name and a repeat switch, which the fields in
// wavType() read and write and compileRecord() packs into one 16-bit word. wavType() builds its
// description on the first call and returns that same object from then on.
struct WavPara : WidgetPara
{
    QString wavID;
    bool repeat = false;

    // It has no row: what a page may hold there goes with the first edit.
    void refresh(const ProjectFacts &) override { parameterAddr = noAddress; }
    QString labelText() const override { return name; }
    void tellFaults(WidgetFaults &faults) const override
    {
        if (wavID.isEmpty())
            faults.add(faults.tr("no sound is chosen"));
    }
    void compileRecord(RecordWriter &record) const override;
};

using P = WavPara;

// Older pages say "true" and "false".
const Form repeating{[](const ValueRef &to, const QString &text) {
                         // Only "true" is translated here; other text, "false" included, reaches
                         // the toggle unchanged.
                         form::toggle.read(to,
                                           text == QLatin1String("true") ? QStringLiteral("Enable") : text);
                     },
                     form::toggle.write};

void WavPara::compileRecord(RecordWriter &record) const
{
    // File number 5 becomes 6, or 0x8006 when it repeats. The top bit is the switch, so the sum
    // must stay below 0x8000.
    const int sound = fileNumberOf(wavID) + 1; // 0: none
    record.display(10);
    record.le16(sound | (repeat ? 0x8000 : 0));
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
        {{"parameterAddr", at<&P::parameterAddr>, form::parameters, noRow},
         fields::rectangle(),
         {"wavID", at<&P::wavID>, form::text, "音频ID", edit::file("WavBin|*.bin", "Select a Wav")},
         {"repeat", at<&P::repeat>, repeating, "循环使能", edit::enableDisable},
         fields::name(),
         fields::lock()});
    return type;
}
