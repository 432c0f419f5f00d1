// A strip of items that is dragged through a window; its variable holds the value of the item that stands
// there.
#include "common/names.h"
#include "common/pictures.h"
#include "common/slidemenu.h"
#include "widgets/numbers.h"
#include "widgets/types.h"

namespace {

// The limits and the step are unsigned here, unlike the slider's. The background picture carries
// the items and is required; the foreground is optional.
struct SlmenuPara : WidgetPara
{
    quint16 writeAddr = 0;
    quint16 L1 = 30, L2 = 30; // margins before and after the window, along the slide
    quint16 minValue = 0, maxValue = 10, defaultValue = 0, adjStep = 1;
    QString direction = "Vertical", foreground, background;
    bool reportToHost = false;

    void takeAddresses(FreeAddresses &free) override { writeAddr = free.take(); }
    // Keeps the three values consistent after they have been loaded or edited, because preview
    // counts the items from the minimum.
    void repair() override { orderLimits(minValue, maxValue, defaultValue); }
    int highestDigitWritten() const override { return highestDigit(minValue, maxValue); }
    QImage preview(const ProjectFacts &project) const override;
    void tellFaults(WidgetFaults &faults) const override { faults.needPicture(background); }
    void compileRecord(RecordWriter &record) const override;
};

using P = SlmenuPara;

QImage SlmenuPara::preview(const ProjectFacts &project) const
{
    if (background.isEmpty())
        return {};
    // The background supplies the strip of values and the foreground the picture for the chosen
    // one. Only direction number 1 is treated as horizontal, so a direction with any other number
    // is previewed as vertical.
    SlideMenuPicture menu{.size = {W, H},
                          .before = L1,
                          .after = L2,
                          .isHorizontal = slideDirectionToIndex(direction) == 1,
                          .values = readImageFile(project.iconPath(background)),
                          .chosen = readImageFile(project.iconPath(foreground))};
    // The division drops the remainder, so the strip stops at whole items: a default of 27 with a
    // minimum of 10 and a step of 5 scrolls by 3 pitches. A step of 0 leaves it unscrolled instead
    // of dividing by zero. The pitch is asked of the menu itself, so its other members are filled
    // in first.
    menu.scroll = adjStep ? (defaultValue - minValue) / adjStep * menu.pitch() : 0;
    return composeSlideMenuPreview(menu);
}

// Writes the record in its fixed order, then gives the variable its first value.
void SlmenuPara::compileRecord(RecordWriter &record) const
{
    record.stayOnPage();
    record.touch(6, reportToHost);
    record.le16(writeAddr);
    // An exclusive area, where slider and slidemenuPro write an inclusive one: the two are not
    // interchangeable.
    record.exclusiveArea(record.turnedArea());
    record.le16(L1).le16(L2);
    // The top bit of the direction stands for stopping here, not for looping as in slidemenuPro.
    record.slideDirection(direction, RecordWriter::Bit7::Stops);
    record.icon(foreground);
    record.icon(background);
    record.le16(minValue).le16(maxValue).le16(adjStep);

    // No cast is needed, as the default value is already an unsigned 16-bit number.
    record.build.varImage.storeWord(writeAddr, defaultValue);
}

} // namespace

const WidgetType &slmenuType()
{
    // Designated initialisers have to follow the order in which the traits are declared, so a new
    // entry can't go just anywhere in the first list.
    static const WidgetTypeOf<P> type(
        {.word = "slmenu",
         .capacity = 64,
         .refusal = "Error SlMenu index:",
         .full = "New SlMenu id is over the maximum",
         .list = WidgetTraits::Touch,
         .layer = WidgetTraits::SlideMenus,
         .tools = {{"slmenu", "  Ready to make a new SlideMenu", "Slide menu"}},
         .group = WidgetGroup::Menu,
         .staysOffStrip = true,
         .needs = Controller::RichWidgets,
         .sizeFromPreview = true},
        {{"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         fields::rectangle(),
         {"L1", at<&P::L1>, form::signedDecimal},
         {"L2", at<&P::L2>, form::signedDecimal},
         {"direction", at<&P::direction>, form::text, "滑动方向", edit::slideDirection},
         {"foreground", at<&P::foreground>, form::text, "前景图", edit::picture},
         {"background", at<&P::background>, form::text, "背景图", edit::picture},
         {"minValue", at<&P::minValue>, form::decimal, "最小值"},
         {"maxValue", at<&P::maxValue>, form::decimal, "最大值"},
         {"defaultValue", at<&P::defaultValue>, form::decimal, "默认值"},
         {"adjStep", at<&P::adjStep>, form::decimal, "步进"},
         fields::name(),
         {"reportToHost", at<&P::reportToHost>, form::toggle, "串口返回使能", edit::enableDisable},
         fields::lock()});
    return type;
}
