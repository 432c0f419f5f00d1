// A bar with a button that the user drags, or that only follows its variable.
#include "common/names.h"
#include "common/pictures.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

// The touch area and the bar are placed relative to the widget; compileRecord adds X and Y. Which
// of the two drawing functions shows the slider depends on whether the controller can draw bars,
// while the record has the same layout for both.
struct SliderPara : WidgetPara
{
    quint16 writeAddr = 0;
    quint16 touch_X = 0, touch_Y = 0, touch_W = 0, touch_H = 0;
    // The drawing functions divide by the distance between the limits, so maxValue has to stay
    // above minValue. repair sees to that.
    qint16 minValue = 0, maxValue = 100, defaultValue = 0;
    quint16 bar_X = 0, bar_Y = 0;
    QString barIcon, slideButton, background;
    QString direction = "L_to_R";
    bool reportToHost = false, touch = true;

    void start(const Creation &creation) override;
    void takeAddresses(FreeAddresses &free) override { writeAddr = free.take(); }
    void repair() override;
    bool holdsWidgets() const override { return !barIcon.isEmpty(); }
    bool takesTouches() const override { return touch; }
    int highestDigitWritten() const override { return highestDigit(minValue, maxValue); }
    QImage preview(const ProjectFacts &project) const override;
    WidgetPart part(int part, const ProjectFacts &project) const override;
    void tellFaults(WidgetFaults &faults) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = SliderPara;

// These numbers link the fields in the table below to SliderPara::part, which receives them back.
enum Part { TouchPart = 1, BarPart = 2 };

// The touch area leaves a margin of 5 pixels; where the widget is too small for one, it takes it whole.
void fitTouchArea(qint16 size, quint16 &start, quint16 &length)
{
    // A size of 100 gives a start of 5 and a length of 90; a size of 10 gives 0 and 10.
    start = size > 10 ? 5 : 0;
    length = quint16(size > 10 ? size - 10 : size);
}

// The bar and the button at the default value, on the background or an image of `otherwise`.
QImage slider_DrawPreview(const P &p, const ProjectFacts &project, QSize otherwise)
{
    const QImage bar = readImageFile(project.iconPath(p.barIcon));
    const QImage button = readImageFile(project.iconPath(p.slideButton));
    // The background decides the canvas; without one, the given size does.
    QImage picture = canvasOn(readImageFile(project.iconPath(p.background)), otherwise);
    if (picture.isNull())
        return picture;
    QPainter painter(&picture);
    painter.drawImage(p.bar_X, p.bar_Y, bar);

    // The shape of the picture decides the axis here, not the direction, and a square counts as
    // horizontal. slider_DrawButton goes by the direction instead.
    const bool vertical = picture.width() < picture.height();
    // The way the button can go while staying within the bar: a bar of 200 pixels and a button of
    // 20 leave 180.
    const int travel = vertical ? bar.height() - button.height() : bar.width() - button.width();
    // Scales the value to that way: 25 between 0 and 100 over 180 pixels gives 45. The values are
    // promoted to int, so the product isn't cut to 16 bits.
    const int way =
        p.defaultValue > 0 ? (p.defaultValue - p.minValue) * travel / (p.maxValue - p.minValue) : 0;
    // Only the direction named here counts from the top or left. Any other one counts from the far
    // end, which turns 45 of 180 into 135.
    const int offset = p.direction == QLatin1String(vertical ? "U_to_D" : "L_to_R") ? way : travel - way;
    // Across the slide the button is centred on the bar: a button of 20 on a bar 30 high starts at
    // 5. A larger button gets a negative start and sticks out on both sides.
    const QPoint place = vertical ? QPoint((bar.width() - button.width()) / 2, offset)
                                  : QPoint(offset, (bar.height() - button.height()) / 2);
    painter.drawImage(QPoint(p.bar_X, p.bar_Y) + place, button);
    return picture;
}

// The same on controllers that draw no bar: the button alone, which runs through the touch area.
QImage slider_DrawButton(const P &p, const ProjectFacts &project, QSize otherwise)
{
    const QImage button = readImageFile(project.iconPath(p.slideButton));
    const QSize background = imageSizeOf(project.iconPath(p.background));
    // The background only lends its size; the canvas itself stays transparent.
    const QSize size = background.isEmpty() ? otherwise : background;
    QImage picture = transparentImage(size.width(), size.height());
    if (picture.isNull())
        return picture;
    const int direction = directionToIndex(p.direction);
    // Relies on the numbering of directionToIndex: 2 and above are vertical, odd numbers run
    // backward.
    const bool isVertical = direction > 1, isBackward = direction % 2;
    const QRect touch(p.touch_X, p.touch_Y, p.touch_W, p.touch_H);
    const int travel = isVertical ? touch.height() - button.height() : touch.width() - button.width();
    const int way = (p.defaultValue - p.minValue) * travel / (p.maxValue - p.minValue);
    // A touch area of 100 and a button of 20 leave a travel of 80. A value of 25 between 0 and 100
    // then gives an offset of 19 forward or 60 backward.
    const int offset = isBackward ? travel - way : way - 1;

    QRect place({}, button.size());
    // Centring comes first because it sets both coordinates. The move after it replaces only the
    // one along the slide; the other way round, the offset would be lost.
    place.moveCenter(touch.center());
    if (isVertical)
        place.moveTop(touch.top() + offset);
    else
        place.moveLeft(touch.left() + offset);
    QPainter(&picture).drawImage(place.topLeft(), button);
    return picture;
}

// Sets up a new widget: it takes a free variable address, lets a tall widget slide upwards, and
// derives the touch area from the widget's size. That area is a separate set of fields from then
// on.
void SliderPara::start(const Creation &creation)
{
    takeAddresses(creation.addresses);
    if (H > W)
        direction = "D_to_U";
    fitTouchArea(W, touch_X, touch_W);
    fitTouchArea(H, touch_Y, touch_H);
}

void SliderPara::repair()
{
    // The minimum is capped first so that one more than it still fits into 16 signed bits. A
    // minimum of 100 with a maximum of 50 gives a maximum of 101. The default comes last, since
    // qBound needs limits that are in order.
    minValue = qMin<qint16>(minValue, 32766);
    maxValue = qMax<qint16>(maxValue, minValue + 1);
    defaultValue = qBound(minValue, defaultValue, maxValue);
}

QImage SliderPara::preview(const ProjectFacts &project) const
{
    const bool drawsBar = project.controller().has(Controller::SliderBars);
    // A controller that draws bars needs the bar's picture. On the others the button alone is
    // enough for a preview.
    if (barIcon.isEmpty() && (drawsBar || slideButton.isEmpty()))
        return {};
    // The bar enlarges the canvas only when there is no background. An empty QSize has negative
    // sides, so W and H then win; a bar of 300 by 40 in a widget of 200 by 60 gives 300 by 60.
    const QSize bar = background.isEmpty() ? imageSizeOf(project.iconPath(barIcon)) : QSize();
    const QSize size = bar.expandedTo({W, H});
    QImage picture =
        drawsBar ? slider_DrawPreview(*this, project, size) : slider_DrawButton(*this, project, size);
    if (picture.isNull())
        return picture;
    QPainter painter(&picture);
    const QColor shade(0, 0, 0, 50);
    painter.setPen(QPen(shade, 4));
    painter.setBrush(shade);
    // Drawn last, as a faint shade over the finished picture, so the touch area can be seen
    // together with what lies beneath.
    painter.drawRect(touch_X, touch_Y, touch_W, touch_H);
    return picture;
}

WidgetPart SliderPara::part(int part, const ProjectFacts &project) const
{
    if (part == TouchPart)
        return {slider_DrawPreview(*this, project, {W, H})};
    // A copy without its icons draws the background alone. The bar is handed over as a separate
    // image, so it doesn't also appear in the picture behind it.
    P shown = *this;
    shown.barIcon = shown.slideButton = QString();
    return {slider_DrawPreview(shown, project, {W, H}), {}, loadImageFile(project.iconPath(this->barIcon))};
}

void SliderPara::tellFaults(WidgetFaults &faults) const
{
    faults.checkReport(reportToHost);
    const QSize bar = imageSizeOf(faults.project.iconPath(barIcon));
    const bool isVertical = directionToIndex(direction) > 1;
    // Compares the bar's longer side with the direction: a bar of 100 by 20 that slides vertically
    // is across. A square bar is not, whichever way it slides.
    const bool isAcross = isVertical ? bar.width() > bar.height() : bar.height() > bar.width();
    if (isAcross && !slideButton.isEmpty()) // a tank may well fill upwards over its width
        faults.add(faults.tr("it slides across its bar: choose another direction"));
    const bool hasMore = !barIcon.isEmpty() || !background.isEmpty();
    if (hasMore && !faults.project.controller().has(Controller::SliderBars))
        faults.add(faults.tr("this controller draws the slider's button only"));
}

void SliderPara::compileRecord(RecordWriter &record) const
{
    // Turns coordinates relative to the widget into those of the page, before any rotation is
    // applied.
    const auto inside = [this](int x, int y, int w, int h) {
        return Rect16{quint16(X + x), quint16(Y + y), quint16(w), quint16(h)};
    };
    // The bar has no size fields, so its extent is read from the picture itself.
    const QSize bar = readImageFile(record.iconPath(barIcon)).size();
    const Rect16 touched = record.turned(inside(touch_X, touch_Y, touch_W, touch_H));
    // The module cuts off what a vertical touch area has above the bar. Without a bar, turning would lead its
    // corner to the area's far end.
    const bool lacksBar = bar.isEmpty() && record.build.project.rotationIndex != 0;

    record.touch(4, reportToHost);
    // The rotation needs the bar's width and height to find the right corner, hence the touch
    // area's corner in place of a bar that has no size.
    record.corner(lacksBar ? touched : record.turned(inside(bar_X, bar_Y, bar.width(), bar.height())));
    record.icon(barIcon);
    record.le16(writeAddr);
    record.inclusiveArea(touched);
    record.icon(slideButton);
    record.direction(direction);
    // The maximum goes first, unlike in the records of rtouch and slmenu.
    record.le16(maxValue).le16(minValue);
    // This corner belongs to the whole widget and goes with the background, whereas the first one
    // is the bar's.
    record.corner(record.turnedArea());
    record.icon(background);
    record.u8(touch);
    record.le16(overlay);

    record.build.varImage.storeWord(writeAddr, quint16(defaultValue));
}

} // namespace

const WidgetType &sliderType()
{
    // The fields of the touch area and of the bar each name their part, so that either rectangle
    // can be edited on its own picture.
    static const WidgetTypeOf<P> type(
        {.word = "slider",
         .capacity = 32,
         .refusal = "Error Slider index:",
         .full = "New Slider id is over the maximum",
         .list = WidgetTraits::Touch,
         .layer = WidgetTraits::Sliders,
         .tools = {{"slider", "  Ready to make a new Slider", "Slider"}},
         .group = WidgetGroup::Input,
         .container = 7,
         .sizeFromPreview = true,
         .lockHoldsPlace = false},
        {{"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         fields::rectangle(),
         {"touch_X", at<&P::touch_X>, form::decimal, "触摸区域X坐标", edit::part(TouchPart)},
         {"touch_Y", at<&P::touch_Y>, form::decimal, "触摸区域Y坐标", edit::part(TouchPart)},
         {"touch_W", at<&P::touch_W>, form::decimal, "触摸区域宽度", edit::part(TouchPart)},
         {"touch_H", at<&P::touch_H>, form::decimal, "触摸区域高度", edit::part(TouchPart)},
         {"minValue", at<&P::minValue>, form::signedDecimal, "最小值"},
         {"maxValue", at<&P::maxValue>, form::upperLimit, "最大值"},
         {"defaultValue", at<&P::defaultValue>, form::signedDecimal, "默认值"},
         {"bar_X", at<&P::bar_X>, form::decimal, "滑条前景图X坐标", edit::part(BarPart)},
         {"bar_Y", at<&P::bar_Y>, form::decimal, "滑条前景图Y坐标", edit::part(BarPart)},
         {"barIcon", at<&P::barIcon>, form::text, "滑条前景图", edit::picture},
         {"slideButton", at<&P::slideButton>, form::text, "滑动按钮图标", edit::picture},
         {"background", at<&P::background>, form::text, "滑条背景图", edit::picture},
         {"direction", at<&P::direction>, form::text, "滑动方向", edit::scrollDirection},
         fields::name(),
         {"reportToHost", at<&P::reportToHost>, form::toggle, "串口返回使能", edit::enableDisable},
         {"touch", at<&P::touch>, form::toggle, Caption("触控功能", "Touch Ctrl"), edit::enableDisable},
         fields::overlay(),
         fields::lock()});
    return type;
}
