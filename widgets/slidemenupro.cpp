// A window onto another page that is dragged through it.
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/types.h"

namespace {

struct SlidemenuProPara : WidgetPara
{
    quint16 writeAddr = 0;
    qint32 ID = 1;
    qint16 frameWidth = 0, frameHeigth = 0; // of one step of the sliding page
    qint16 Interval_V = 0, Interval_H = 0;
    QString background, pageGoto, direction = "Vertical", stop = "Disable";
    QString sIcon, eIcon, reportToHost = "Disable"; // the pictures shown at rest and while it slides
};

using P = SlidemenuProPara;

class SlidemenuProType : public WidgetTypeOf<P>
{
public:
    SlidemenuProType()
        : WidgetTypeOf(
              {.word = "slidemenuPro",
               .capacity = 1,
               .refusal = "Error SlMenu index:",
               .full = "New SlMenu id is over the maximum",
               .list = WidgetTraits::Touch,
               .tools = {{"slidemenuPro", "  Ready to make a new slmenuPro", "Page menu"}},
               .group = WidgetGroup::Menu,
               .slidesPage = true,
               .firstController = 7},
              {{"writeAddr", at<&P::writeAddr>, form::hex4},
               fields::rectangle(1),
               {"ID", at<&P::ID>, form::decimal, 5, "编号"},
               {"background", at<&P::background>, form::text},
               {"pageGoto", at<&P::pageGoto>, form::text, 6, "对应页面", edit::page},
               {"direction", at<&P::direction>, form::text, 7, "滑动方向", edit::slideDirection},
               {"stop", at<&P::stop>, form::toggle},
               {"frameWidth", at<&P::frameWidth>, form::decimal},
               {"frameHeigth", at<&P::frameHeigth>, form::decimal},
               {"sIcon", at<&P::sIcon>, form::text, 8, Caption("松手状态图片", "staticIcon"), edit::picture},
               {"eIcon", at<&P::eIcon>, form::text, 9, Caption("滑动状态图片", "slideIcon"), edit::picture},
               {"Interval_V", at<&P::Interval_V>, form::decimal, 10, "上下间隔像素"},
               {"Interval_H", at<&P::Interval_H>, form::decimal, 11, "左右间隔像素"},
               fields::name(),
               {"reportToHost", at<&P::reportToHost>, form::toggle},
               fields::lock()})
    {
    }

    void readdress(P &p, int &next) const override { p.writeAddr = quint16(next++); }

    // The picture at rest: below a window that slides sideways, else at its right.
    SidePicture drawBeside(const P &p, const ProjectFacts &project) const override
    {
        if (p.sIcon.isEmpty())
            return {};
        const QImage icon = readImageFile(project.iconPath(p.sIcon));
        if (p.direction == QLatin1String("Horizontal") || p.direction == QLatin1String("Horizontal-Loop"))
            return {{p.X + p.Interval_V, p.Y + p.H + p.Interval_H}, icon, {0, p.Interval_H + icon.height()}};
        return {{p.X + p.W + p.Interval_H, p.Y + p.Interval_V}, icon, {p.Interval_H + icon.width(), 0}};
    }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        record.stayOnPage();
        record.touch(15, p.reportToHost);
        record.le16(p.writeAddr);
        record.inclusiveArea(record.turnedArea());
        record.u8(p.ID);
        record.page(p.pageGoto);
        record.slideDirection(p.direction, RecordWriter::Bit7::Loops);
        record.flag(p.stop);
        record.le16(p.frameWidth).le16(p.frameHeigth);
        record.icon(p.sIcon);
        record.icon(p.eIcon);
        record.le16(p.Interval_V).le16(p.Interval_H);

        record.build.varImage.storeWord(p.writeAddr, quint16(p.ID));
        measureSlidingPage(p, record.build);
    }

private:
    // The widgets of the sliding page, compiled later, turn within its picture.
    static void measureSlidingPage(const P &p, CompileContext &build)
    {
        const int page = firstNumberOf(p.pageGoto);
        if (page < 0 || page >= build.project.pagePictures.size())
            return;
        const Extent size = build.project.pagePictureSize(page);
        build.viceBack = build.project.rotationIndex & 1 ? Extent{size.height, size.width} : size;
    }
};

} // namespace

const WidgetType &slidemenuProType()
{
    static const SlidemenuProType type;
    return type;
}
