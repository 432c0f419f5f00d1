// A slider along a ring: the angle at which it is touched sets its variable.
#include "common/pictures.h"
#include "common/ring.h"
#include "widgets/ring.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

// Adds the sliding button and the touch settings to RingPara, which supplies the pictures, limits,
// angles and number settings used below. The ring and its number are drawn by the shared ring
// functions; this type places the button at the angle they work with.
struct RtouchPara : RingPara
{
    quint16 slide_R = 50, touch_R = 50; // of the ring, and half the width that can be touched around it
    QString slideButton;
    bool reportToHost = false, touch = true;

    // Only the foreground counts here, although preview is content with either picture.
    bool holdsWidgets() const override { return !foreground.isEmpty(); }
    bool takesTouches() const override { return touch; }
    int highestDigitWritten() const override { return highestDigit(minValue, maxValue); }
    bool isMostlyTouchedIn(const QRect &area) const override;
    QImage preview(const ProjectFacts &project) const override;
    WidgetPart part(int part, const ProjectFacts &project) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = RtouchPara;

QImage RtouchPara::preview(const ProjectFacts &project) const
{
    if (foreground.isEmpty() && background.isEmpty())
        return {};
    // One angle serves both the ring and the button, so that the button sits where the drawn arc
    // ends.
    const int angle = ring_ValueAngle(*this);
    QImage picture = ring_Draw(*this, project, angle);
    if (picture.isNull())
        return picture;
    // The centre is half the foreground's size, measured from the picture's upper left corner: a
    // foreground of 200 by 200 puts it at (100, 100).
    const QSize ring = imageSizeOf(project.iconPath(foreground));
    const QImage button = readImageFile(project.iconPath(slideButton));
    const QPoint at = pointOnRing({ring.width() / 2, ring.height() / 2}, slide_R, angle);
    // Half the button's size is taken off so that its middle lies on the circle: a button of 40 by
    // 40 starts 20 pixels to the left of and above the point. The painter is a temporary that ends
    // with this statement, which frees the picture before ring_PlaceNumber receives it.
    QPainter(&picture).drawImage(at - QPoint(button.width() / 2, button.height() / 2), button);
    ring_PlaceNumber(*this, project, picture);
    return picture;
}

WidgetPart RtouchPara::part(int part, const ProjectFacts &project) const
{
    // While a part is edited the ring stands at a fixed 90, whatever the default value is.
    const QImage ring = ring_Draw(*this, project, 90);
    if (part == ButtonPart)
        return {ring, {}, loadImageFile(project.iconPath(slideButton))};
    // A part other than the button is taken to be the number, which is placed by its alignment.
    return alignedPart(ring, ring_DrawNumber(*this, project), alignment);
}

// It is touched along a circle: a button may stand in its middle.
bool RtouchPara::isMostlyTouchedIn(const QRect &area) const
{
    // With no radius the sampled points would all fall on the centre, so the test of the base type
    // decides.
    if (slide_R == 0)
        return RingPara::isMostlyTouchedIn(area);
    // One point is sampled for each degree, in the same coordinates as the area. With slide_R at
    // 50, an area of 40 by 40 around the centre reaches only about 28 pixels at its corners, so it
    // contains none of them.
    int degrees = 0;
    for (int angle = 0; angle < 360; ++angle)
        degrees += area.contains(pointOnRing(QRect(X, Y, W, H).center(), slide_R, angle));
    // More than half the circle must lie inside: 181 points are enough, 180 are not.
    return degrees > 180;
}

// The order and width of these writes make up the record's layout, so a field can't be moved or
// widened on its own.
void RtouchPara::compileRecord(RecordWriter &record) const
{
    record.stayOnPage();
    record.touch(7, reportToHost);
    record.le16(writeAddr);
    // Only a corner of the turned area is written; the radius and touch width follow further down.
    record.corner(record.turnedArea());
    record.icon(foreground);
    record.icon(background);
    record.icon(slideButton);
    // touch_R takes a single byte although it is held in 16 bits, which is why its field is edited
    // as a byte.
    record.le16(slide_R).u8(touch_R);
    record.le16(minValue).le16(maxValue).le16(startAngle).le16(finalAngle);
    ring_CompileNumber(*this, record);
    record.u8(touch);
    record.le16(overlay);

    // The variable starts at the default value. The cast keeps the bits of a negative number: -1
    // is stored as 65535.
    record.build.varImage.storeWord(writeAddr, quint16(defaultValue));
}

} // namespace

const WidgetType &rtouchType()
{
    // The start angle ends at 359 but the final angle may be 360, so a full turn can be entered as
    // 0 to 360. The button's radius and the number's coordinates name the part that edits them,
    // and those part numbers come back to RtouchPara::part.
    static const WidgetTypeOf<P> type(
        {.word = "rtouch",
         .capacity = 32,
         .refusal = "Error RTouch index:",
         .full = "New RTouch id is over the maximum",
         .list = WidgetTraits::Touch,
         .layer = WidgetTraits::Rings,
         .tools = {{"rtouch", "  Ready to make a new RingTouch", "Ring touch"}},
         .group = WidgetGroup::Input,
         .staysOffStrip = true,
         .container = 6,
         .sizeFromPreview = true},
        {{"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         fields::rectangle(),
         {"foreground", at<&P::foreground>, form::text, "前景图", edit::picture},
         {"background", at<&P::background>, form::text, "背景图", edit::picture},
         {"slideButton", at<&P::slideButton>, form::text, "滑动按钮图标", edit::picture},
         {"slide_R", at<&P::slide_R>, form::signedDecimal, Caption(), edit::part(ButtonPart)},
         {"touch_R", at<&P::touch_R>, form::byte},
         {"minValue", at<&P::minValue>, form::signedDecimal, "最小值"},
         {"maxValue", at<&P::maxValue>, form::signedDecimal, "最大值"},
         {"defaultValue", at<&P::defaultValue>, form::signedDecimal, "默认值"},
         {"startAngle", at<&P::startAngle>, form::upTo<359>, "滑动起始角度"},
         {"finalAngle", at<&P::finalAngle>, form::upTo<360>, "滑动终止角度"},
         {"promptNum_x", at<&P::promptNum_X>, form::signedDecimal, "数字显示X坐标", edit::part(NumberPart)},
         {"promptNum_y", at<&P::promptNum_Y>, form::signedDecimal, "数字显示Y坐标", edit::part(NumberPart)},
         {"integerDigit", at<&P::integerDigit>, form::signedDecimal, "数字整数位数"},
         {"decimalDigit", at<&P::decimalDigit>, form::signedDecimal, "数字小数位数"},
         {"alignment", at<&P::alignment>, form::text, "对齐方式", edit::leftMiddleRight},
         {"fontID", at<&P::fontID>, form::fontId, "字库ID", edit::font},
         {"fontColor", at<&P::fontColor>, form::colour, "字体颜色", edit::colour("Select Label Color")},
         {"firstIcon", at<&P::firstIcon>, form::text, "首张图片", edit::firstPicture},
         {"lastIcon", at<&P::lastIcon>, form::text, "末张图片", edit::lastPicture},
         {"digitDisplayMode", at<&P::digitDisplayMode>, form::text, "数字显示模式", edit::nullFontIcon},
         fields::name(),
         {"reportToHost", at<&P::reportToHost>, form::toggle, "串口返回使能", edit::enableDisable},
         {"touch", at<&P::touch>, form::toggle, Caption("触控功能", "Touch Ctrl"), edit::enableDisable},
         fields::overlay(),
         fields::lock()});
    return type;
}
