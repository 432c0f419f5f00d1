/*
 * Describes the page's own record as one table of fields, and packs its swipes into bytes for the
 * module. The table ties keys to members, forms, captions and editors, while editor() and
 * reports() decide what depends on the values a page has at the moment. Text goes through values()
 * and read() of the base; compilePageRecord() takes the members directly.
 */
#include "page/pagepara.h"

#include "common/colours.h"
#include "common/text.h"
#include "format/bytes.h"

#include <array>

namespace {

using P = PagePara;

// What the project's list says of the page, too.
template <auto member> ValueRef inList(Para &para)
{
    // The member comes from PageInfo, a base that Para knows nothing of, so the way to it leads
    // through PagePara. The cast is not checked at run time: para has to be a PagePara.
    return &(static_cast<P &>(para).*member);
}

// As a page's list has it, or as widgets' colours are typed.
QString applyColour(const QString &cell, const QString &lineText, const ProjectFacts &project)
{
    // Text with "RGB" and an empty cell take the round trip through a colour, which gives them one
    // spelling. Anything else is read as a widget's colour, and where that yields nothing, the
    // text of the line stays.
    if (cell.isEmpty() || cell.contains(QLatin1String("RGB")))
        return colorToRgbColorText(rgbTextToColor(cell));
    const QString hex = form::colour.apply(cell, {}, project);
    return hex.isEmpty() ? lineText : colorToRgbColorText(rgb888ToColor(hexTextToInt(hex)));
}

// PagePara::editor() knows the colour field by the address of this object, so the field has to use
// this one and not a copy.
const Form pageColour{form::text.read, form::text.write,
                      [](const QString &lineText, const ProjectFacts &) { return lineText; }, applyColour};

constexpr Editor picture = edit::file("Picture|*.jpg *.jpeg *.bmp *.png", "Select a picture");
constexpr Editor colour = edit::colour("Select Page Color");
const Caption returnValue("    _返回值", "    _returnValue");

} // namespace

// The rows between name and picture tell the page's size.
const Fields &PagePara::fields() const
{
    // Built at the first call and shared by all pages. What differs from page to page belongs in
    // editor() or reports().
    static const Fields fields{
        {"leftPage", at<&P::leftPage>, form::text, "向左滑动跳转页", edit::page},
        {"leftPage_returnValue", at<&P::leftPage_returnValue>, form::reported, returnValue},
        {"rightPage", at<&P::rightPage>, form::text, "向右滑动跳转页", edit::page},
        {"rightPage_returnValue", at<&P::rightPage_returnValue>, form::reported, returnValue},
        {"topPage", at<&P::topPage>, form::text, "向上滑动跳转页", edit::page},
        {"topPage_returnValue", at<&P::topPage_returnValue>, form::reported, returnValue},
        {"bottomPage", at<&P::bottomPage>, form::text, "向下滑动跳转页", edit::page},
        {"bottomPage_returnValue", at<&P::bottomPage_returnValue>, form::reported, returnValue},
        Field("pageImage", inList<&P::pageImage>, form::text, "页面底图", picture)
            .endingAt(";")
            .below("name"),
        Field("pageColor", inList<&P::pageColor>, pageColour, "页面底色", colour)
            .endingAt(";")
            .below("pageImage"),
        Field("name", inList<&P::name>, form::text, "页面名称").endingAt(";").onTop(),
        Field("slideEffect", at<&P::slideEffect>, form::toggle, "滑动区域使能", edit::enableDisable)
            .endingAt(";,"),
        Field("slideAreaTop", at<&P::slideAreaTop>, form::upTo<9999>,
              {"    _滑动区域顶端", "    _slideArea T-Y"})
            .endingAt(";,"),
        Field("slideAreaBottom", at<&P::slideAreaBottom>, form::upTo<9999>,
              {"    _滑动区域底端", "    _slideArea B-Y"})
            .endingAt(";,"),
        {"reportToHost", at<&P::reportToHost>, form::toggle, "串口返回使能", edit::enableDisable}};
    return fields;
}

// A colour would lie behind the picture.
Editor PagePara::editor(const Field &field) const
{
    return field.form == &pageColour && !pageImage.isEmpty() ? edit::fixed : field.editor;
}

// A swipe that leads nowhere tells nothing, but a value that somebody has chosen keeps its name.
bool PagePara::reports(const Field &field) const
{
    if (!Para::reports(field))
        return false;
    // A field that is none of the three named here is judged by bottomPage.
    const QString &page = field.is<&P::leftPage_returnValue>()    ? leftPage
                          : field.is<&P::rightPage_returnValue>() ? rightPage
                          : field.is<&P::topPage_returnValue>()   ? topPage
                                                                  : bottomPage;
    // A value other than zero is enough. Zero needs both reportToHost and a target: with
    // "Page0003" as leftPage the number is 3, and the left row reports.
    return hexTextToInt(valueOf(field)) || (reportToHost && firstNumberOf(page) >= 0);
}

QString pageLineText(const PagePara &page)
{
    return pageLineKey + page.values();
}

PagePara parsePageLine(const QString &line)
{
    // No field carries W and H, so they have to be filled in from elsewhere.
    PagePara page;
    page.read(line);
    return page;
}

QByteArray compilePageRecord(const PagePara &page, int rotationIndex)
{
    struct Swipe
    {
        int page;
        quint16 returnValue;
    };
    const Swipe top{firstNumberOf(page.topPage), page.topPage_returnValue};
    const Swipe bottom{firstNumberOf(page.bottomPage), page.bottomPage_returnValue};
    const Swipe left{firstNumberOf(page.leftPage), page.leftPage_returnValue};
    const Swipe right{firstNumberOf(page.rightPage), page.rightPage_returnValue};
    // One target is enough for a record. The swipes without one are then written as well, with
    // their negative number, so that the others keep their places.
    if (top.page < 0 && bottom.page < 0 && left.page < 0 && right.page < 0)
        return {};

    const bool isSliding = page.slideEffect;
    // Each row is the order in which the four swipes are written. Without sliding, rotationIndex 1
    // takes the second row and starts with left; an index outside 0 to 2 takes the last. A sliding
    // page takes the first row whatever the index is.
    const std::array<std::array<Swipe, 4>, 4> turned{{{top, bottom, left, right},
                                                      {left, right, bottom, top},
                                                      {bottom, top, right, left},
                                                      {right, left, top, bottom}}};
    const bool isRotation = rotationIndex >= 0 && rotationIndex < 3;

    ByteWriter record;
    record.u8(isSliding ? 0x0C : 0x00).u8(page.reportToHost ? 0xC0 : 0x80);
    // The number of bytes that follow: four swipes of 2 + 2 bytes make 16, and the two bounds of
    // the sliding area add 4. It has to change with whatever is written below.
    record.u8(isSliding ? 20 : 16);
    for (const Swipe &swipe : turned[size_t(isSliding ? 0 : isRotation ? rotationIndex : 3)])
        record.le16(swipe.page).le16(swipe.returnValue);
    if (isSliding)
        record.le16(page.slideAreaTop).le16(page.slideAreaBottom);
    return record.data();
}
