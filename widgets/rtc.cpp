// The module's date and time drawn with digit pictures.
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/digitstrip.h"
#include "widgets/types.h"

#include <QDateTime>
#include <QPainter>

namespace {

constexpr int weekFormat = 7;

// By format index: as text, and as pictures. There "Y", "M" and "D" are the marks after year, month and day,
// and a blank is a gap as wide as the month's mark.
const struct
{
    const char *text, *pictures;
} looks[] = {
    {"yyyy/MM/dd hh:mm:ss", "yyyy'Y'MM'M'dd' 'hh:mm:ss"},
    {"yyyy/MM/dd", "yyyy'Y'MM'M'dd"},
    {"yyyy/MM", "yyyy'Y'MM"},
    {"MM/dd", "MM'M'dd"},
    {"hh:mm:ss", "hh:mm:ss"},
    {"hh:mm", "hh:mm"},
    {"mm:ss", "mm:ss"},
    {"ddd", ""},
    {"yyyy/MM/dd hh:mm:ss", "yyyy'Y'MM'M'dd'D'hh:mm:ss"},
    {"yyyy/MM/dd", "yyyy'Y'MM'M'dd'D'"},
    {"yyyy/MM", "yyyy'Y'MM'M'"},
    {"MM/dd", "MM'M'dd'D'"},
};

struct RtcPara : WidgetPara
{
    quint16 spareWord = 2; // only carried along
    QString firstIcon, lastIcon, displayFormat = "YY/MM/DD HH:MM:SS";

    QString labelText() const override
    {
        return QDateTime::currentDateTime().toString(looks[rtcFormatToIndex(displayFormat)].text);
    }
    QImage preview(const ProjectFacts &project) const override;
    IconUse iconUse() const override;
    QRect cover(const QImage &preview, const ProjectFacts &) const override
    {
        return isBlank(preview) ? QRect() : preview.rect();
    }
    void tellFaults(WidgetFaults &faults) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = RtcPara;

QImage drawWeekday(const P &p, const ProjectFacts &project, const QDate &today)
{
    const int wanted = fileNumberOf(p.firstIcon) + 14 + today.dayOfWeek() % 7;
    const int first = project.iconFileList.indexOf(p.firstIcon);
    for (const QString &name : project.iconFileList.mid(first + 11, 10))
        if (fileNumberOf(name) == wanted)
            return readImageFile(project.iconPath(name));
    return {};
}

QImage RtcPara::preview(const ProjectFacts &project) const
{
    if (firstIcon.isEmpty() || lastIcon.isEmpty())
        return {};
    const int format = rtcFormatToIndex(displayFormat);
    const int first = fileNumberOf(firstIcon);
    const DigitStrip strip(project, firstIcon);
    const QDateTime now = QDateTime::currentDateTime();
    if (format == weekFormat && !strip.isNull())
        return drawWeekday(*this, project, now.date());
    if (strip.isNull() || first + 10 >= fileNumberOf(lastIcon))
        return transparentImage(20, 20);

    QString shown = now.toString(looks[format].pictures);
    const bool hasDayMark = fileNumberOf(strip.nameOf(u'D')) == first + 13;
    const QChar mark = hasDayMark ? u'D' : u'Y'; // the room kept for a day's mark or the gap in its place
    const QString measured =
        QString(shown).replace(u' ', mark).replace(u'D', mark) + (format == 2 ? "M" : "");
    if (!hasDayMark)
        shown.replace(QStringLiteral("D"), QStringLiteral(" "));

    QImage picture = transparentImage(strip.widthOf(measured), strip.height());
    if (picture.isNull())
        return picture;
    QPainter painter(&picture);
    const int x = strip.draw(painter, 0, shown.section(u' ', 0, 0));
    strip.draw(painter, x + strip.widthOf("M"), shown.section(u' ', 1));
    return picture;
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
    const int format = rtcFormatToIndex(displayFormat), saturday = fileNumberOf(firstIcon) + 20;
    const QString shown = QDateTime::currentDateTime().toString(looks[format].pictures);
    tellLackedPictures(faults, firstIcon, lastIcon, shown);
    if (format == weekFormat && !firstIcon.isEmpty() && !lastIcon.isEmpty() &&
        fileNumberOf(lastIcon) < saturday)
        faults.add(
            faults.tr("its weekdays need the pictures up to %1").arg(saturday, 4, 10, QLatin1Char('0')));
}

void RtcPara::compileRecord(RecordWriter &record) const
{
    record.display(6);
    record.point({quint16(X), quint16(Y)});
    record.icon(firstIcon);
    record.icon(lastIcon);
    record.u8(rtcFormatToIndex(displayFormat)).le16(overlay);
    record.parameterBlock(": RTC parameterAddr + datas are more than Max value", 2);
}

} // namespace

const WidgetType &rtcType()
{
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
