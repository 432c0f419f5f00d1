// A window onto another page that is dragged through it.
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/types.h"

namespace {

// Holds the window, the page it shows and the pictures beside it. Compiling does two things: it
// writes the record, and it leaves the size of the sliding page in the build context for the
// widgets of that page.
struct SlidemenuProPara : WidgetPara
{
    quint16 writeAddr = 0;
    // Wider than what is compiled: the record takes one byte of it, so it has to stay within 0 to
    // 255.
    qint32 ID = 1;
    qint16 frameWidth = 0, frameHeigth = 0; // of one step of the sliding page
    qint16 Interval_V = 0, Interval_H = 0;
    QString background, pageGoto, direction = "Vertical";
    bool stop = false;
    QString sIcon, eIcon; // the pictures shown at rest and while it slides
    bool reportToHost = false;

    void takeAddresses(FreeAddresses &free) override { writeAddr = free.take(); }
    int highestDigitWritten() const override { return 9; }
    SidePicture sidePicture(const ProjectFacts &project) const override;
    // The whole window counts as covered once a page is chosen, in coordinates relative to the
    // widget. The preview image plays no part in it.
    QRect cover(const QImage &, const ProjectFacts &) const override
    {
        return pageGoto.isEmpty() ? QRect() : QRect(0, 0, W, H);
    }
    void tellFaults(WidgetFaults &faults) const override { faults.needPage(pageGoto); }
    void compileRecord(RecordWriter &record) const override;
    void measureSlidingPage(CompileContext &build) const;
};

using P = SlidemenuProPara;

// The picture at rest: below a window that slides sideways, else at its right.
SidePicture SlidemenuProPara::sidePicture(const ProjectFacts &project) const
{
    if (sIcon.isEmpty())
        return {};
    const QImage icon = readImageFile(project.iconPath(sIcon));
    // Interval_H is the gap to the window and Interval_V the shift along its edge, in both cases.
    // A window at (10, 20) of 200 by 100, with Interval_V 4, Interval_H 6 and an icon of 30 by 12,
    // has the picture at (14, 126); it reaches 18 pixels below the window.
    if (direction == QLatin1String("Horizontal") || direction == QLatin1String("Horizontal-Loop"))
        return {{X + Interval_V, Y + H + Interval_H}, icon, {0, Interval_H + icon.height()}};
    // With the same numbers the picture stands at (216, 24) and reaches 36 pixels beyond the right
    // edge.
    return {{X + W + Interval_H, Y + Interval_V}, icon, {Interval_H + icon.width(), 0}};
}

void SlidemenuProPara::compileRecord(RecordWriter &record) const
{
    record.stayOnPage();
    record.touch(15, reportToHost);
    record.le16(writeAddr);
    record.inclusiveArea(record.turnedArea());
    record.u8(ID);
    record.page(pageGoto);
    // Here the top bit of the direction stands for looping, while slmenu passes Stops for it. That
    // is why stop has a byte of its own below.
    record.slideDirection(direction, RecordWriter::Bit7::Loops);
    record.u8(stop);
    record.le16(frameWidth).le16(frameHeigth);
    record.icon(sIcon);
    record.icon(eIcon);
    record.le16(Interval_V).le16(Interval_H);

    // The variable starts with the ID, as this widget has no default value.
    record.build.varImage.storeWord(writeAddr, quint16(ID));
    // Has to run before the widgets of the sliding page are compiled, since they rely on the size
    // it stores.
    measureSlidingPage(record.build);
}

// The widgets of the sliding page, compiled later, turn within its picture.
void SlidemenuProPara::measureSlidingPage(CompileContext &build) const
{
    // A page number outside the list of page pictures leaves viceBack as it was.
    const int page = firstNumberOf(pageGoto);
    if (page < 0 || page >= build.project.pagePictures.size())
        return;
    const Extent size = build.project.pagePictureSize(page);
    // An odd rotation index is a quarter turn to one side or the other, which swaps the sides: a
    // page of 480 by 272 becomes 272 by 480.
    build.viceBack = build.project.rotationIndex & 1 ? Extent{size.height, size.width} : size;
}

} // namespace

const WidgetType &slidemenuProType()
{
    // The capacity of one goes with the single viceBack in the build context, which a second
    // sliding page would overwrite.
    static const WidgetTypeOf<P> type(
        {.word = "slidemenuPro",
         .capacity = 1,
         .refusal = "Error SlMenu index:",
         .full = "New SlMenu id is over the maximum",
         .list = WidgetTraits::Touch,
         .layer = WidgetTraits::Window,
         .tools = {{"slidemenuPro", "  Ready to make a new slmenuPro", "Page menu"}},
         .group = WidgetGroup::Menu,
         .slidesPage = true,
         .needs = Controller::SlidingPages},
        {{"writeAddr", at<&P::writeAddr>, form::variable, noRow},
         fields::rectangle(),
         {"ID", at<&P::ID>, form::byte, "编号"},
         {"background", at<&P::background>, form::text, noRow},
         {"pageGoto", at<&P::pageGoto>, form::text, "对应页面", edit::page},
         {"direction", at<&P::direction>, form::text, "滑动方向", edit::slideDirection},
         {"stop", at<&P::stop>, form::toggle, noRow},
         {"frameWidth", at<&P::frameWidth>, form::decimal, noRow},
         {"frameHeigth", at<&P::frameHeigth>, form::decimal, noRow},
         {"sIcon", at<&P::sIcon>, form::text, Caption("松手状态图片", "staticIcon"), edit::picture},
         {"eIcon", at<&P::eIcon>, form::text, Caption("滑动状态图片", "slideIcon"), edit::picture},
         {"Interval_V", at<&P::Interval_V>, form::decimal, "上下间隔像素"},
         {"Interval_H", at<&P::Interval_H>, form::decimal, "左右间隔像素"},
         fields::name(),
         {"reportToHost", at<&P::reportToHost>, form::toggle, noRow},
         fields::lock()});
    return type;
}
