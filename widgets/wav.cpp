// A sound that starts when its page is shown.
#include "common/text.h"
#include "widgets/types.h"

namespace {

struct WavPara : WidgetPara
{
    quint16 parameterAddr = noAddress;
    QString wavID, repeat = "Disable";
};

using P = WavPara;

class WavType : public WidgetTypeOf<P>
{
public:
    WavType()
        : WidgetTypeOf(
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
               fields::lock()})
    {
    }

    // Older pages say "true" and "false".
    void repair(P &p) const override
    {
        if (p.repeat == QLatin1String("true"))
            p.repeat = "Enable";
        else if (p.repeat == QLatin1String("false"))
            p.repeat = "Disable";
    }

    // It has no row: what a page may hold there goes with the first edit.
    void refresh(P &p, const ProjectFacts &) const override { p.parameterAddr = P::noAddress; }

    QString text(const P &p) const override { return p.name; }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        const int sound = fileNumberOf(p.wavID) + 1; // 0: none
        record.display(10, p.parameterAddr);
        record.le16(sound | (p.repeat == QLatin1String("Enable") ? 0x8000 : 0));
    }
};

} // namespace

const WidgetType &wavType()
{
    static const WavType type;
    return type;
}
