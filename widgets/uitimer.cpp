// A count of seconds shown with digit pictures. Three variables drive it: the preset, the count and a
// command.
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/digitstrip.h"
#include "widgets/types.h"

namespace {

struct UitimerPara : WidgetPara
{
    quint16 parameterAddr = noAddress;
    quint16 presetAddr = 0, presetAddr_value = 120;
    quint16 countAddr = 0, countAddr_value = 0;
    quint16 controlAddr = 0, controlAddr_value = 1;
    quint16 writeAddr = noAddress, writeAddr_value = 0xFFFF; // written when the count ends
    QString firstIcon, lastIcon, displayFormat = "MM:SS", countMode = "+";
    QString globalCounting = "Disable", reportToHost = "Disable";
};

using P = UitimerPara;

const QStringList &commands()
{
    static const QStringList texts = QString(edit::timerControl.items).split(u'|');
    return texts;
}

const Form command{form::decimal.read, form::decimal.write,
                   [](const QString &lineText, const ProjectFacts &) {
                       return commands().value(lineText.toInt(), commands().last());
                   },
                   [](const QString &cell, const QString &, const ProjectFacts &) {
                       const int number = QStringList{"0:", "1:", "2:"}.indexOf(cell.left(2));
                       return QString::number(number < 0 ? 3 : number);
                   }};

QString twoDigits(int number)
{
    return intToDecTextPadded(number, 2);
}

QString timeText(const P &p)
{
    const int count = p.countAddr_value;
    const QString hours = twoDigits(count / 3600), minutes = twoDigits(count / 60 % 60),
                  seconds = twoDigits(count % 60);
    switch (timerFormatToIndex(p.displayFormat)) {
    case 1:
        return hours + u':' + minutes + u':' + seconds;
    case 2:
        return hours + u':' + minutes;
    case 3:
        return minutes + u':' + seconds;
    default: { // as many digits as the preset has
        const int digits = p.presetAddr_value == 0 ? 0 : QString::number(p.presetAddr_value).size();
        return intToDecTextPadded(count, digits).right(digits);
    }
    }
}

class UitimerType : public WidgetTypeOf<P>
{
public:
    UitimerType()
        : WidgetTypeOf(
              {.word = "uitimer",
               .capacity = 8,
               .refusal = "Error edit index:",
               .full = "New UITimer id is over the maximum",
               .list = WidgetTraits::Display,
               .tools = {{"uitimer", "  Ready to make a new UI_Timer", "Timer"}},
               .group = WidgetGroup::Text,
               .pictureFit = WidgetTraits::SameHeight,
               .sizeFromPreview = true},
              {{"parameterAddr", at<&P::parameterAddr>, form::address, 1, "参数地址"},
               fields::rectangle(2),
               {"presetAddr", at<&P::presetAddr>, form::hex4, 6, "预设值地址"},
               {"presetAddr_value", at<&P::presetAddr_value>, form::decimal, 7,
                Caption("    _预设时间", "    _value")},
               {"countAddr", at<&P::countAddr>, form::hex4, 8, "计数值地址"},
               {"countAddr_value", at<&P::countAddr_value>, form::decimal, 9,
                Caption("    _当前计时值", "    _value")},
               {"controlAddr", at<&P::controlAddr>, form::hex4, 10, "计时器控制地址"},
               {"controlAddr_value", at<&P::controlAddr_value>, command, 11,
                Caption("    _初始状态", "    _value"), edit::timerControl},
               {"firstIcon", at<&P::firstIcon>, form::text, 12, "首张素材", edit::firstPicture},
               {"lastIcon", at<&P::lastIcon>, form::text, 13, "末张素材", edit::lastPicture},
               {"displayFormat", at<&P::displayFormat>, form::text, 14, "显示模式", edit::timeFormat},
               {"countMode", at<&P::countMode>, form::text, 15, "计时模式", edit::plusMinus},
               {"globalCounting", at<&P::globalCounting>, form::text, 16, "全局计时使能",
                edit::enableDisable},
               {"reportToHost", at<&P::reportToHost>, form::text, 17, "串口返回使能", edit::enableDisable},
               fields::name(),
               {"writeAddr", at<&P::writeAddr>, form::address, 18, "操作地址"},
               {"writeAddr_value", at<&P::writeAddr_value>, form::address, 19,
                Caption("    _赋值", "    _value")},
               fields::lock()})
    {
    }

    void start(P &p, const Creation &creation) const override
    {
        p.presetAddr = quint16(creation.nextWriteAddr++);
        p.countAddr = quint16(creation.nextWriteAddr++);
        p.controlAddr = quint16(creation.nextWriteAddr++);
    }

    void readdress(P &p, int &next) const override
    {
        p.countAddr = quint16(next++);
        p.presetAddr = quint16(next++);
        p.controlAddr = quint16(next++);
    }

    QImage draw(P &p, const ProjectFacts &project) const override
    {
        if (p.firstIcon.isEmpty() || p.lastIcon.isEmpty())
            return {};
        const DigitStrip digits(project, p.firstIcon);
        if (digits.isNull() || timerFormatToIndex(p.displayFormat) == 0)
            return transparentImage(p.W, p.H);
        if (fileNumberOf(p.lastIcon) < fileNumberOf(p.firstIcon) + 9)
            return transparentImage(20, 20);
        return digits.draw(timeText(p));
    }

    IconUse icons(const P &p) const override
    {
        IconUse use = iconUseOfFields(p);
        use.kind = IconUse::Time;
        return use;
    }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        record.display(16, p.parameterAddr);
        record.le16(p.presetAddr).le16(p.countAddr).le16(p.controlAddr);
        record.point({quint16(p.X), quint16(p.Y)});
        record.icon(p.firstIcon);
        record.u8(timerFormatToIndex(p.displayFormat));
        record.flag(p.countMode, "+");
        record.flag(p.globalCounting);
        record.flag(p.reportToHost);
        record.le16(p.writeAddr).le16(p.writeAddr_value);

        VariableImage &variables = record.build.varImage;
        variables.storeWord(p.presetAddr, p.presetAddr_value);
        variables.storeWord(p.countAddr, p.countAddr_value);
        variables.storeWord(p.controlAddr, p.controlAddr_value);
        record.parameterBlock(p.parameterAddr, 20, ": UITimer parameterAddr + datas are more than Max value");
    }
};

} // namespace

const WidgetType &uitimerType()
{
    static const UitimerType type;
    return type;
}
