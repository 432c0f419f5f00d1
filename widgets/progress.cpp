// A bar that grows with the value of a variable.
#include "common/pictures.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

// The bar is placed relative to the widget's corner and drawn over an optional background.
// preview() shows both together, part() gives them separately for placing, and compileRecord()
// turns the offset into a position on the page.
struct ProgressPara : WidgetPara
{
    quint16 writeAddr = 0;
    qint16 bar_X = 0, bar_Y = 0;
    qint16 minValue = 0, maxValue = 100, defaultValue = 0;
    QString direction = "L_to_R", barIcon, background;

    // One address is enough, since the value is a single 16-bit word.
    void takeAddresses(FreeAddresses &free) override { writeAddr = free.take(); }
    void repair() override;
    Editor editor(const Field &field) const override
    {
        // Without a background the bar fills its own canvas and there is nothing to place it on,
        // so the rows of bar_X and bar_Y lose their part editor.
        return field.editor.kind == Editor::Part && background.isEmpty() ? Editor() : field.editor;
    }
    QImage preview(const ProjectFacts &project) const override;
    WidgetPart part(int, const ProjectFacts &project) const override;
    void tellFaults(WidgetFaults &faults) const override { faults.needPicture(barIcon); }
    void compileRecord(RecordWriter &record) const override;
};

using P = ProgressPara;

// Ties the rows of bar_X and bar_Y to the picture that part() returns.
constexpr int BarPart = 1;

void ProgressPara::repair()
{
    // The limits must be in order before qBound(), which requires a minimum not above the maximum.
    // Limits of 100 and 0 with a default of 150 become 0 and 100, and then the default becomes
    // 100.
    if (maxValue < minValue)
        std::swap(minValue, maxValue);
    defaultValue = qBound(minValue, defaultValue, maxValue);
}

// The whole bar, whatever the value is.
QImage ProgressPara::preview(const ProjectFacts &project) const
{
    if (barIcon.isEmpty())
        return {};
    const QImage bar = readImageFile(project.iconPath(barIcon));
    // The canvas takes the bar's size only when there is no background and the bar could be read;
    // otherwise the widget's size is handed over.
    const bool isBarOnly = background.isEmpty() && !bar.isNull();
    QImage picture =
        canvasOn(readImageFile(project.iconPath(background)), isBarOnly ? bar.size() : QSize(W, H));
    // An offset counts only in a direction where the bar is smaller than the canvas: 200 wide on
    // 240 starts at bar_X, 240 wide starts at 0.
    if (!picture.isNull())
        QPainter(&picture).drawImage(bar.width() < picture.width() ? bar_X : 0,
                                     bar.height() < picture.height() ? bar_Y : 0, bar);
    return picture;
}

WidgetPart ProgressPara::part(int, const ProjectFacts &project) const
{
    return {canvasOn(readImageFile(project.iconPath(background)), {W, H}),
            {},
            loadImageFile(project.iconPath(barIcon))};
}

void ProgressPara::compileRecord(RecordWriter &record) const
{
    // The record holds the bar's width and height, so the picture file is read while compiling.
    const QSize bar = loadImageFile(record.iconPath(barIcon)).size();

    record.display(11);
    record.patchU8(1, 0); // never marked as part of a page set
    record.le16(writeAddr);
    // With X 100 and bar_X 20 the bar starts at 120 on the page; position and size are then turned
    // together to the panel's rotation.
    record.corner(
        record.turned({quint16(X + bar_X), quint16(Y + bar_Y), quint16(bar.width()), quint16(bar.height())}));
    record.icon(barIcon);
    record.direction(direction);
    // The maximum goes first here, unlike in the ring progress record.
    record.le16(maxValue).le16(minValue);
    record.corner(record.turnedArea());
    record.icon(background);

    // The start value goes into the variable image and not into the record; -5 is stored as 65531.
    record.build.varImage.storeWord(writeAddr, quint16(defaultValue));
    record.parameterBlock(": Progress parameterAddr + datas are more than Max value");
}

} // namespace

const WidgetType &progressType()
{
    static const WidgetTypeOf<P> type(
        {.word = "progress",
         .capacity = 32,
         .refusal = "Error Progress index:",
         .full = "New Progress id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"progress", "  Ready to make a new Progress", "Progress bar"}},
         .group = WidgetGroup::Picture,
         .staysOffStrip = true,
         .sizeFromPreview = true},
        {fields::parameterAddr(),
         {"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         fields::rectangle(),
         {"bar_X", at<&P::bar_X>, form::decimal, "进度条X坐标", edit::part(BarPart)},
         {"bar_Y", at<&P::bar_Y>, form::decimal, "进度条Y坐标", edit::part(BarPart)},
         {"direction", at<&P::direction>, form::text, "进度条模式", edit::scrollDirection},
         {"barIcon", at<&P::barIcon>, form::text, "进度条图片", edit::picture},
         {"minValue", at<&P::minValue>, form::signedDecimal, "最小值"},
         {"maxValue", at<&P::maxValue>, form::upperLimit, "最大值"},
         {"defaultValue", at<&P::defaultValue>, form::signedDecimal, "初始值"},
         {"background", at<&P::background>, form::text, "背景图片", edit::picture},
         fields::name(),
         fields::lock()});
    return type;
}
