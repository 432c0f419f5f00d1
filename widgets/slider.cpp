// A bar with a button that the user drags, or that only follows its variable.
#include "common/names.h"
#include "common/pictures.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

struct SliderPara : WidgetPara
{
    quint16 writeAddr = 0;
    quint16 touch_X = 0, touch_Y = 0, touch_W = 0, touch_H = 0;
    qint16 minValue = 0, maxValue = 100, defaultValue = 0;
    quint16 bar_X = 0, bar_Y = 0;
    QString barIcon, slideButton, background;
    QString direction = "L_to_R", reportToHost = "Disable", touch = "Enable";
};

using P = SliderPara;

enum Part { TouchPart = 1, BarPart = 2 };

// The touch area leaves a margin of 5 pixels; where the widget is too small for one, it takes it whole.
void fitTouchArea(qint16 size, quint16 &start, quint16 &length)
{
    start = size > 10 ? 5 : 0;
    length = quint16(size > 10 ? size - 10 : size);
}

// The bar and the button at the default value, on the background or an image of `otherwise`.
QImage slider_DrawPreview(const P &p, const ProjectFacts &project, QSize otherwise)
{
    const QImage bar = readImageFile(project.iconPath(p.barIcon));
    const QImage button = readImageFile(project.iconPath(p.slideButton));
    QImage picture = canvasOn(readImageFile(project.iconPath(p.background)), otherwise);
    if (picture.isNull())
        return picture;
    QPainter painter(&picture);
    painter.drawImage(p.bar_X, p.bar_Y, bar);

    const bool vertical = picture.width() < picture.height();
    const int travel = vertical ? bar.height() - button.height() : bar.width() - button.width();
    const int way =
        p.defaultValue > 0 ? (p.defaultValue - p.minValue) * travel / (p.maxValue - p.minValue) : 0;
    const int offset = p.direction == QLatin1String(vertical ? "U_to_D" : "L_to_R") ? way : travel - way;
    const QPoint place = vertical ? QPoint((bar.width() - button.width()) / 2, offset)
                                  : QPoint(offset, (bar.height() - button.height()) / 2);
    painter.drawImage(QPoint(p.bar_X, p.bar_Y) + place, button);
    return picture;
}

class SliderType : public WidgetTypeOf<P>
{
public:
    SliderType()
        : WidgetTypeOf(
              {.word = "slider",
               .capacity = 32,
               .refusal = "Error Slider index:",
               .full = "New Slider id is over the maximum",
               .list = WidgetTraits::Touch,
               .tools = {{"slider", "  Ready to make a new Slider", "Slider"}},
               .group = WidgetGroup::Input,
               .container = 7,
               .sizeFromPreview = true,
               .lockHoldsPlace = false},
              {{"writeAddr", at<&P::writeAddr>, form::hex4, 1, "变量地址"},
               fields::rectangle(2),
               {"touch_X", at<&P::touch_X>, form::decimal, 6, "触摸区域X坐标", edit::part(TouchPart)},
               {"touch_Y", at<&P::touch_Y>, form::decimal, 7, "触摸区域Y坐标", edit::part(TouchPart)},
               {"touch_W", at<&P::touch_W>, form::decimal, 8, "触摸区域宽度", edit::part(TouchPart)},
               {"touch_H", at<&P::touch_H>, form::decimal, 9, "触摸区域高度", edit::part(TouchPart)},
               {"minValue", at<&P::minValue>, form::signedDecimal, 10, "最小值"},
               {"maxValue", at<&P::maxValue>, form::upperLimit, 11, "最大值"},
               {"defaultValue", at<&P::defaultValue>, form::signedDecimal, 12, "默认值"},
               {"bar_X", at<&P::bar_X>, form::decimal, 13, "滑条前景图X坐标", edit::part(BarPart)},
               {"bar_Y", at<&P::bar_Y>, form::decimal, 14, "滑条前景图Y坐标", edit::part(BarPart)},
               {"barIcon", at<&P::barIcon>, form::text, 15, "滑条前景图", edit::picture},
               {"slideButton", at<&P::slideButton>, form::text, 16, "滑动按钮图标", edit::picture},
               {"background", at<&P::background>, form::text, 17, "滑条背景图", edit::picture},
               {"direction", at<&P::direction>, form::text, 18, "滑动方向", edit::scrollDirection},
               fields::name(),
               {"reportToHost", at<&P::reportToHost>, form::toggle, 19, "串口返回使能", edit::enableDisable},
               {"touch", at<&P::touch>, form::toggle, 20, Caption("触控功能", "Touch Ctrl"),
                edit::enableDisable},
               fields::overlay(),
               fields::lock()})
    {
    }

    void start(P &p, const Creation &creation) const override
    {
        readdress(p, creation.nextWriteAddr);
        fitTouchArea(p.W, p.touch_X, p.touch_W);
        fitTouchArea(p.H, p.touch_Y, p.touch_H);
    }

    void readdress(P &p, int &next) const override { p.writeAddr = quint16(next++); }

    void repair(P &p) const override
    {
        p.minValue = qMin<qint16>(p.minValue, 32766);
        p.maxValue = qMax<qint16>(p.maxValue, p.minValue + 1);
        p.defaultValue = qBound(p.minValue, p.defaultValue, p.maxValue);
    }

    bool isContainer(const P &p) const override { return !p.barIcon.isEmpty(); }

    QImage draw(P &p, const ProjectFacts &project) const override
    {
        if (p.barIcon.isEmpty())
            return {};
        const QSize bar = imageSizeOf(project.iconPath(p.barIcon));
        QImage picture = slider_DrawPreview(p, project, bar.expandedTo({p.W, p.H}));
        if (!picture.isNull())
            QPainter(&picture).fillRect(p.touch_X, p.touch_Y, p.touch_W, p.touch_H, QColor(0, 0, 0, 50));
        return picture;
    }

    WidgetPart drawPart(const P &p, int part, const ProjectFacts &project) const override
    {
        if (part == TouchPart)
            return {slider_DrawPreview(p, project, {p.W, p.H})};
        P shown = p;
        shown.barIcon = shown.slideButton = QString();
        return {
            slider_DrawPreview(shown, project, {p.W, p.H}), {}, loadImageFile(project.iconPath(p.barIcon))};
    }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        const auto inside = [&p](int x, int y, int w, int h) {
            return Rect16{quint16(p.X + x), quint16(p.Y + y), quint16(w), quint16(h)};
        };
        const QSize bar = loadImageFile(record.build.project.iconPath(p.barIcon)).size();

        record.touch(4, p.reportToHost);
        record.corner(record.turned(inside(p.bar_X, p.bar_Y, bar.width(), bar.height())));
        record.icon(p.barIcon);
        record.le16(p.writeAddr);
        record.inclusiveArea(record.turned(inside(p.touch_X, p.touch_Y, p.touch_W, p.touch_H)));
        record.icon(p.slideButton);
        record.direction(p.direction);
        record.le16(p.maxValue).le16(p.minValue);
        record.corner(record.turnedArea());
        record.icon(p.background);
        record.flag(p.touch);
        record.le16(p.overlay);

        record.build.varImage.storeWord(p.writeAddr, quint16(p.defaultValue));
    }
};

} // namespace

const WidgetType &sliderType()
{
    static const SliderType type;
    return type;
}
