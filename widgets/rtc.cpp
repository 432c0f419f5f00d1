// The module's date and time drawn with digit pictures.
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "format/digitpictures.h"
#include "widgets/digitstrip.h"
#include "widgets/types.h"

#include <QDateTime>

namespace {

// What stands for a clock without pictures, by the number of its format.
const char *const texts[] = {
    "yyyy/MM/dd hh:mm:ss", "yyyy/MM/dd", "yyyy/MM", "MM/dd", "hh:mm:ss", "hh:mm", "mm:ss", "ddd",
    "yyyy/MM/dd hh:mm:ss", "yyyy/MM/dd", "yyyy/MM", "MM/dd",
};

// The number that rtcFormatToIndex gives for displayFormat ties the methods together: it picks the
// text in labelText, the clock format in preview and tellFaults, and is itself written into the
// record. The rows of texts must therefore keep the order of these numbers.
struct RtcPara : WidgetPara
{
    quint16 spareWord = 2; // only carried along
    QString firstIcon, lastIcon, displayFormat = "YY/MM/DD HH:MM:SS";

    QString labelText() const override
    {
        const int format = rtcFormatToIndex(displayFormat);
        const QDateTime now = QDateTime::currentDateTime();
        const bool isWord = format == weekdayFormat; // in the system's language
        return isWord ? now.toString(texts[format]) : timeText(now, texts[format]);
    }
    QImage preview(const ProjectFacts &project) const override;
    IconUse iconUse() const override;
    QRect cover(const QImage &preview, const ProjectFacts &) const override
    {
        // A blank preview covers nothing, so the widget then claims no area.
        return isBlank(preview) ? QRect() : preview.rect();
    }
    void tellFaults(WidgetFaults &faults) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = RtcPara;

QImage RtcPara::preview(const ProjectFacts &project) const
{
    if (firstIcon.isEmpty() || lastIcon.isEmpty())
        return {};
    const int format = rtcFormatToIndex(displayFormat);
    const DigitStrip strip(project, firstIcon);
    const QDateTime now = QDateTime::currentDateTime();
    // Qt counts Monday as 1 and Sunday as 7, so the remainder makes Sunday 0 and Saturday 6, in
    // the order of the pictures. This comes before the test for ten digits, which a weekday does
    // not need.
    if (format == weekdayFormat && !strip.isNull())
        return strip.pictureAt(sundayPicture + now.date().dayOfWeek() % 7);
    if (strip.isNull())
        return loadImageFile({}); // as for any missing picture
    // Ten digits need ten pictures in a row: with a first picture 100, the last must be at least
    // 109. Otherwise a small transparent image stands in.
    if (fileNumberOf(lastIcon) < fileNumberOf(firstIcon) + 9)
        return transparentImage(20, 20);

    const QString shown = timeText(now, clockFormats[format]);
    const bool lacksDayMark = shown.endsWith(u'D') && strip.picture(u'D').isNull();
    // The extra letter is only measured, not drawn: it widens the image behind the text that
    // strip.draw puts there.
    const QString emptyRoom = format == 2 ? "M" : lacksDayMark ? "Y" : ""; // behind the last digit
    return strip.draw(shown, strip.widthOf(shown + emptyRoom));
}

IconUse RtcPara::iconUse() const
{
    IconUse use = WidgetPara::iconUse();
    use.kind = IconUse::Time;
    return use;
}

// The image holds no picture behind the last one.
void RtcPara::tellFaults(WidgetFaults &faults) const
{
    const int format = rtcFormatToIndex(displayFormat);
    // Sunday's picture plus six, the same numbering that preview uses to pick the day.
    const int saturday = fileNumberOf(firstIcon) + sundayPicture + 6;
    const QString shown = timeText(QDateTime::currentDateTime(), clockFormats[format]);
    tellLackedPictures(faults, firstIcon, lastIcon, shown);
    // Without both icons there is no range to judge, so this test is left out. The number in the
    // message is padded to four digits, as 57 becomes 0057.
    if (format == weekdayFormat && !firstIcon.isEmpty() && !lastIcon.isEmpty() &&
        fileNumberOf(lastIcon) < saturday)
        faults.add(
            faults.tr("its weekdays need the pictures up to %1").arg(saturday, 4, 10, QLatin1Char('0')));
}

void RtcPara::compileRecord(RecordWriter &record) const
{
    record.display(6);
    // Only the position is written here, no width or height.
    record.point({quint16(X), quint16(Y)});
    record.icon(firstIcon);
    record.icon(lastIcon);
    // The format goes out as its number, not as its text, so renumbering the formats would change
    // what the record means.
    record.u8(rtcFormatToIndex(displayFormat)).le16(overlay);
    record.parameterBlock(": RTC parameterAddr + datas are more than Max value", 2);
}

} // namespace

const WidgetType &rtcType()
{
    // Built at the first call and kept until the program ends, so the returned reference stays
    // valid and all callers share one description.
    static const WidgetTypeOf<P> type(
        {.word = "RTC",
         .capacity = 16,
         .refusal = "Error edit index:",
         .full = "New RTC id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"RTC", "  Ready to make a new RTC", "Date and time"}},
         .group = WidgetGroup::Text,
         .contained = true,
         .sizeFromPreview = true},
        {fields::parameterAddr(),
         {"spareWord", at<&P::spareWord>, form::decimal, noRow},
         fields::rectangle(),
         {"firstIcon", at<&P::firstIcon>, form::text, "首张图片", edit::firstPicture},
         {"lastIcon", at<&P::lastIcon>, form::text, "末张图片", edit::lastPicture},
         {"displayFormat", at<&P::displayFormat>, form::text, "显示形式", edit::dateTimeFormat},
         fields::name(),
         fields::overlay(),
         fields::lock()});
    return type;
}
