// An analog clock that shows the module's time.
#include "common/clockhand.h"
#include "common/pictures.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

// The values index the arrays of ClockPara and the turns in preview(), so each of those must keep
// its entries in this order.
enum Hand { Hour, Minute, Second };

struct ClockPara : WidgetPara
{
    quint16 hiddenAddr = noAddress, hiddenNumber = 0; // these and hiddenText are only carried along
    QString hiddenText;

    // Of each hand, in pixels: from the centre to the tip, to the tail on the other side, and across.
    quint8 length[3]{40, 50, 65}, tail[3]{15, 15, 20}, width[3]{10, 6, 3};
    quint32 colour[3]{0xB49600, 0xB4FF00, 0xFFB400};
    QString background, centerIcon;

    QImage preview(const ProjectFacts &project) const override;
    // Only the background is asked for: a clock without a centre icon is no fault here.
    void tellFaults(WidgetFaults &faults) const override { faults.needPicture(background); }
    void compileRecord(RecordWriter &record) const override;
};

using P = ClockPara;
const Editor handColour = edit::colour("Select Clock Color");

// Paints in layers from the bottom: background, hands, centre icon. The result is null when there
// is no background or it cannot be read.
QImage ClockPara::preview(const ProjectFacts &project) const
{
    if (background.isEmpty())
        return {};
    QImage picture = canvasOn(readImageFile(project.iconPath(background)), {W, H});
    // A QPainter cannot paint on a null image, so this must come before the painter is made.
    if (picture.isNull())
        return picture;
    QPainter painter(&picture);
    const QPoint centre(picture.width() / 2, picture.height() / 2);
    // One fixed turn for each hand, so that the three point in different directions; the preview
    // does not follow the time.
    const int turns[]{0, 270, 180};
    // Later hands lie on top: the second hand covers the minute hand, which covers the hour hand.
    for (Hand hand : {Hour, Minute, Second})
        drawClockHand(painter, centre, {length[hand], tail[hand], width[hand], colour[hand]}, turns[hand]);

    const QImage cap = readImageFile(project.iconPath(centerIcon));
    // Centres the icon: one 20 pixels wide on a picture of 200 starts at 90. A larger one starts
    // at a negative place and loses the same on both sides. A null image has no size and draws
    // nothing.
    painter.drawImage((picture.width() - cap.width()) / 2, (picture.height() - cap.height()) / 2, cap);
    return picture;
}

void ClockPara::compileRecord(RecordWriter &record) const
{
    // This comes first, because it notes where the length lies, and parameterBlock() counts from
    // there.
    record.display(8);
    // The whole rectangle is turned before its corner is taken, as another corner may be the left
    // top one on the turned panel. The size is not written.
    record.corner(record.turnedArea());
    record.icon(background);
    for (Hand hand : {Hour, Minute, Second}) {
        // A hand takes six bytes, three for its measures and three for its colour, so the hands
        // fill 18 of the 26 bytes behind the head.
        record.u8(length[hand]).u8(tail[hand]).u8(width[hand]);
        record.colour(colour[hand]);
    }
    record.icon(centerIcon);
    // This must stay last: it copies what the record holds by now, and anything written later
    // would be missing at the parameter address.
    record.parameterBlock(": Clock parameterAddr + datas are more than Max value");
}

} // namespace

// The type is built at the first call and the same object is returned ever after. In the rows,
// at<> with a Hand picks that hand's entry of the array.
const WidgetType &clockType()
{
    static const WidgetTypeOf<P> type(
        {.word = "Clock",
         .capacity = 8,
         .refusal = "Error edit index:",
         .full = "New Clock id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"Clock", "  Ready to make a new clock", "Clock"}},
         .group = WidgetGroup::Picture,
         .sizeFromPreview = true},
        {{"hiddenAddr", at<&P::hiddenAddr>, form::hex4, noRow},
         {"hiddenNumber", at<&P::hiddenNumber>, form::decimal, noRow},
         fields::rectangle(),
         {"hourHand_L", at<&P::length, Hour>, form::decimal, "时针长端长度"},
         {"hourHand_S", at<&P::tail, Hour>, form::decimal, "时针短端长度"},
         {"hourHand_W", at<&P::width, Hour>, form::decimal, "时针宽度"},
         {"hourHandColor", at<&P::colour, Hour>, form::colour, "时针颜色", handColour},
         {"minuteHand_L", at<&P::length, Minute>, form::decimal, "分针长端长度"},
         {"minuteHand_S", at<&P::tail, Minute>, form::decimal, "分针短端长度"},
         {"minuteHand_W", at<&P::width, Minute>, form::decimal, "分针宽度"},
         {"minuteHandColor", at<&P::colour, Minute>, form::colour, "分针颜色", handColour},
         {"secondHand_L", at<&P::length, Second>, form::decimal, "秒针长端长度"},
         {"secondHand_S", at<&P::tail, Second>, form::decimal, "秒针短端长度"},
         {"secondHand_W", at<&P::width, Second>, form::decimal, "秒针宽度"},
         {"secondHandColor", at<&P::colour, Second>, form::colour, "秒针颜色", handColour},
         {"background", at<&P::background>, form::text, "背景图", edit::picture},
         {"hiddenText", at<&P::hiddenText>, form::text, noRow},
         {"centerIcon", at<&P::centerIcon>, form::text, "时钟中心图标", edit::picture},
         fields::parameterAddr(),
         fields::name(),
         fields::lock()});
    return type;
}
