// A bar that grows with the value of a variable.
#include "common/pictures.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

struct ProgressPara : WidgetPara
{
    quint16 parameterAddr = noAddress, writeAddr = 0;
    qint16 bar_X = 0, bar_Y = 0;
    qint16 minValue = 0, maxValue = 100, defaultValue = 0;
    QString direction = "L_to_R", barIcon, background;
};

using P = ProgressPara;

constexpr int BarPart = 1;

class ProgressType : public WidgetTypeOf<P>
{
public:
    ProgressType()
        : WidgetTypeOf({.word = "progress",
                        .capacity = 32,
                        .refusal = "Error Progress index:",
                        .full = "New Progress id is over the maximum",
                        .list = WidgetTraits::Display,
                        .tools = {{"progress", "  Ready to make a new Progress", "Progress bar"}},
                        .group = WidgetGroup::Picture,
                        .sizeFromPreview = true},
                       {{"parameterAddr", at<&P::parameterAddr>, form::address, 1, "参数地址"},
                        {"writeAddr", at<&P::writeAddr>, form::hex4, 2, "变量地址"},
                        fields::rectangle(3),
                        {"bar_X", at<&P::bar_X>, form::decimal, 7, "进度条X坐标", edit::part(BarPart)},
                        {"bar_Y", at<&P::bar_Y>, form::decimal, 8, "进度条Y坐标", edit::part(BarPart)},
                        {"direction", at<&P::direction>, form::text, 9, "进度条模式", edit::scrollDirection},
                        {"barIcon", at<&P::barIcon>, form::text, 10, "进度条图片", edit::picture},
                        {"minValue", at<&P::minValue>, form::signedDecimal, 11, "最小值"},
                        {"maxValue", at<&P::maxValue>, form::upperLimit, 12, "最大值"},
                        {"defaultValue", at<&P::defaultValue>, form::signedDecimal, 13, "初始值"},
                        {"background", at<&P::background>, form::text, 14, "背景图片", edit::picture},
                        fields::name(),
                        fields::lock()})
    {
    }

    void readdress(P &p, int &next) const override { p.writeAddr = quint16(next++); }

    void repair(P &p) const override
    {
        if (p.maxValue < p.minValue)
            std::swap(p.minValue, p.maxValue);
        p.defaultValue = qBound(p.minValue, p.defaultValue, p.maxValue);
    }

    Editor editor(const P &p, const Field &field) const override
    {
        return field.editor.kind == Editor::Part && p.background.isEmpty() ? Editor() : field.editor;
    }

    // The whole bar, whatever the value is.
    QImage draw(P &p, const ProjectFacts &project) const override
    {
        if (p.barIcon.isEmpty())
            return {};
        const QImage bar = readImageFile(project.iconPath(p.barIcon));
        QImage picture = canvasOn(readImageFile(project.iconPath(p.background)),
                                  bar.isNull() ? QSize(p.W, p.H) : bar.size());
        if (!picture.isNull())
            QPainter(&picture).drawImage(bar.width() < picture.width() ? p.bar_X : 0,
                                         bar.height() < picture.height() ? p.bar_Y : 0, bar);
        return picture;
    }

    WidgetPart drawPart(const P &p, int, const ProjectFacts &project) const override
    {
        return {canvasOn(readImageFile(project.iconPath(p.background)), {p.W, p.H}),
                {},
                loadImageFile(project.iconPath(p.barIcon))};
    }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        const QSize bar = loadImageFile(record.build.project.iconPath(p.barIcon)).size();

        record.display(11, p.parameterAddr);
        record.patchU8(1, 0); // never marked as part of a page set
        record.le16(p.writeAddr);
        record.corner(record.turned(
            {quint16(p.X + p.bar_X), quint16(p.Y + p.bar_Y), quint16(bar.width()), quint16(bar.height())}));
        record.icon(p.barIcon);
        record.direction(p.direction);
        record.le16(p.maxValue).le16(p.minValue);
        record.corner(record.turnedArea());
        record.icon(p.background);

        record.build.varImage.storeWord(p.writeAddr, quint16(p.defaultValue));
        record.parameterBlock(p.parameterAddr, 19,
                              ": Progress parameterAddr + datas are more than Max value");
    }
};

} // namespace

const WidgetType &progressType()
{
    static const ProgressType type;
    return type;
}
