// A count of seconds shown with digit pictures. Three variables drive it: the preset, the count and a
// command.
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/digitstrip.h"
#include "widgets/types.h"

namespace {

// Each address has a partner ending in _value. For the preset, the count and the command that is
// the variable's first content, which compileRecord() puts into the variable image;
// writeAddr_value only travels in the record.
struct UitimerPara : WidgetPara
{
    quint16 presetAddr = 0, presetAddr_value = 120;
    quint16 countAddr = 0, countAddr_value = 0;
    quint16 controlAddr = 0, controlAddr_value = 1;
    quint16 writeAddr = noAddress, writeAddr_value = 0xFFFF; // written when the count ends
    QString firstIcon, lastIcon, displayFormat = "MM:SS", countMode = "+";
    bool globalCounting = false, reportToHost = false;

    void start(const Creation &creation) override;
    void takeAddresses(FreeAddresses &free) override;
    QImage preview(const ProjectFacts &project) const override;
    IconUse iconUse() const override;
    QRect cover(const QImage &preview, const ProjectFacts &) const override
    {
        return isBlank(preview) ? QRect() : preview.rect();
    }
    bool reports(const Field &field) const override
    {
        // Only this one row is marked as reporting, and only while reportToHost is on.
        return reportToHost && field.is<&UitimerPara::writeAddr_value>();
    }
    bool endsAtOnce(const WidgetFaults &faults) const;
    void tellFaults(WidgetFaults &faults) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = UitimerPara;

const QStringList &commands()
{
    static const QStringList texts = QString(edit::timerControl.items).split(u'|');
    return texts;
}

// The line keeps a plain number while the cell shows an entry of commands(); the last two
// functions translate between them.
const Form command{form::decimal.read, form::decimal.write,
                   [](const QString &lineText, const ProjectFacts &) {
                       // A number outside the list shows the last entry, and unreadable text
                       // counts as 0.
                       return commands().value(lineText.toInt(), commands().last());
                   },
                   [](const QString &cell, const QString &, const ProjectFacts &) {
                       // Only the first two characters decide, so the wording behind them may
                       // change: "1:" and anything after it gives 1. A cell with none of these
                       // beginnings gives 3.
                       const int number = QStringList{"0:", "1:", "2:"}.indexOf(cell.left(2));
                       return QString::number(number < 0 ? 3 : number);
                   }};

QString twoDigits(int number)
{
    return intToDecTextPadded(number, 2);
}

QString timeText(const P &p)
{
    // A count of 3725 gives 01, 02 and 05. The largest, 65535, is 18:12:15, so two digits always
    // hold the hours.
    const int count = p.countAddr_value;
    const QString hours = twoDigits(count / 3600), minutes = twoDigits(count / 60 % 60),
                  seconds = twoDigits(count % 60);
    switch (timerFormatToIndex(p.displayFormat)) {
    case 1:
        return hours + u':' + minutes + u':' + seconds;
    case 2:
        return hours + u':' + minutes;
    case 3:
        // Whole hours are dropped here: 3725 shows as 02:05.
        return minutes + u':' + seconds;
    default: { // as many digits as the preset has
        // A preset of 120 has three digits, so 5 shows as 005 and 1234 as 234. A preset of 0
        // leaves the text empty.
        const int digits = p.presetAddr_value == 0 ? 0 : QString::number(p.presetAddr_value).size();
        return intToDecTextPadded(count, digits).right(digits);
    }
    }
}

void UitimerPara::start(const Creation &creation)
{
    // A new widget takes its addresses in the order preset, count, command, whereas
    // takeAddresses() takes the count first. writeAddr is left alone by both, so it stays unset
    // until the user enters one.
    presetAddr = creation.addresses.take();
    countAddr = creation.addresses.take();
    controlAddr = creation.addresses.take();
}

void UitimerPara::takeAddresses(FreeAddresses &free)
{
    countAddr = free.take();
    presetAddr = free.take();
    controlAddr = free.take();
}

QImage UitimerPara::preview(const ProjectFacts &project) const
{
    // The failures differ in their pictures: a null one while either icon is not chosen, a
    // transparent one of the widget's size if the digits or the format are unusable, and one of 20
    // by 20 if the series is too short.
    if (firstIcon.isEmpty() || lastIcon.isEmpty())
        return {};
    const DigitStrip digits(project, firstIcon);
    if (digits.isNull() || timerFormatToIndex(displayFormat) == 0)
        return transparentImage(W, H);
    // Ten digits need ten pictures numbered in a row: if the first is 10, the last must be at
    // least 19.
    if (fileNumberOf(lastIcon) < fileNumberOf(firstIcon) + 9)
        return transparentImage(20, 20);
    return digits.draw(timeText(*this));
}

// Where its count is chosen on the panel it may well begin at its end, if it does nothing there.
bool UitimerPara::endsAtOnce(const WidgetFaults &faults) const
{
    // Looks at what stands at the address in the variables at the start, not at this widget's own
    // members.
    const auto begins = [&](quint16 address) { return faults.variables.firstValueAt(address); };
    const bool isSetLater = faults.others.changedVariables.contains(countAddr);
    // A fault needs a count down from 0 that is running from the start. If something else changes
    // the count, it is told only when the end has an effect, a report or a write to writeAddr;
    // otherwise that early end does no harm.
    return countMode != QLatin1String("+") && begins(countAddr) == 0 && begins(controlAddr) == 1 &&
           (!isSetLater || reportToHost || writeAddr != noAddress);
}

void UitimerPara::tellFaults(WidgetFaults &faults) const
{
    // timeText() is used only with a known format, here as in preview(), because index 0 would
    // fall into its case for plain digits.
    if (timerFormatToIndex(displayFormat) != 0)
        tellLackedPictures(faults, firstIcon, lastIcon, timeText(*this));
    if (endsAtOnce(faults))
        faults.add(faults.tr("it counts down from 0 and ends at once: enter its seconds below countAddr, or "
                             "let it begin paused; each new run needs its seconds written to countAddr, then "
                             "1 to controlAddr"));
}

IconUse UitimerPara::iconUse() const
{
    // Everything but the kind is taken over from the base class.
    IconUse use = WidgetPara::iconUse();
    use.kind = IconUse::Time;
    return use;
}

void UitimerPara::compileRecord(RecordWriter &record) const
{
    record.display(16);
    record.le16(presetAddr).le16(countAddr).le16(controlAddr);
    // Only the corner is written, with no width or height.
    record.point({quint16(X), quint16(Y)});
    record.icon(firstIcon);
    record.u8(timerFormatToIndex(displayFormat));
    // Only "+" gives 1; any other text counts down.
    record.u8(countMode == QLatin1String("+"));
    record.u8(globalCounting);
    record.u8(reportToHost);
    record.le16(writeAddr).le16(writeAddr_value);

    VariableImage &variables = record.build.varImage;
    // These three variables need their first contents in the image. writeAddr gets none, as its
    // value is written only when the count ends.
    variables.storeWord(presetAddr, presetAddr_value);
    variables.storeWord(countAddr, countAddr_value);
    variables.storeWord(controlAddr, controlAddr_value);
    record.parameterBlock(": UITimer parameterAddr + datas are more than Max value");
}

} // namespace

const WidgetType &uitimerType()
{
    // Traits not named here keep their defaults, so every controller knows this type. The
    // initialisers have to follow the order of the members in WidgetTraits, which C++ demands of
    // designated ones.
    static const WidgetTypeOf<P> type(
        {.word = "uitimer",
         .capacity = 8,
         .refusal = "Error edit index:",
         .full = "New UITimer id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"uitimer", "  Ready to make a new UI_Timer", "Timer"}},
         .group = WidgetGroup::Text,
         .pictureFit = WidgetTraits::SameHeight,
         .sizeFromPreview = true},
        {fields::parameterAddr(),
         fields::rectangle(),
         {"presetAddr", at<&P::presetAddr>, form::lateAddress, "预设值地址"},
         {"presetAddr_value", at<&P::presetAddr_value>, form::decimal,
          Caption("    _预设时间", "    _value")},
         {"countAddr", at<&P::countAddr>, form::variable, "计数值地址"},
         {"countAddr_value", at<&P::countAddr_value>, form::decimal,
          Caption("    _当前计时值", "    _value")},
         {"controlAddr", at<&P::controlAddr>, form::lateAddress, "计时器控制地址"},
         {"controlAddr_value", at<&P::controlAddr_value>, command, Caption("    _初始状态", "    _value"),
          edit::timerControl},
         {"firstIcon", at<&P::firstIcon>, form::text, "首张素材", edit::firstPicture},
         {"lastIcon", at<&P::lastIcon>, form::text, "末张素材", edit::lastPicture},
         {"displayFormat", at<&P::displayFormat>, form::text, "显示模式", edit::timeFormat},
         {"countMode", at<&P::countMode>, form::text, "计时模式", edit::plusMinus},
         {"globalCounting", at<&P::globalCounting>, form::toggle, "全局计时使能", edit::enableDisable},
         {"reportToHost", at<&P::reportToHost>, form::toggle, "串口返回使能", edit::enableDisable},
         fields::name(),
         {"writeAddr", at<&P::writeAddr>, form::address, "操作地址"},
         {"writeAddr_value", at<&P::writeAddr_value>, form::word, Caption("    _赋值", "    _value")},
         fields::lock()});
    return type;
}
