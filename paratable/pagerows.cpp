/*
 * Builds the rows for a page's own parameters and writes edited text back into the page. One
 * constant table drives both ways: each entry pairs the captions and the editor with a function
 * that reads a member as text and, where the row can be changed, one that stores text. pageRows
 * walks the table in order and applyPageRow uses the same index, so a row's position is its only
 * identity.
 */
#include "paratable/pagerows.h"

#include "common/colours.h"
#include "common/text.h"

namespace {

using Page = PagePara;

struct PageRow
{
    const char *english;
    const char *chinese;
    Editor editor;
    QString (*show)(const Page &);
    // Stays null for rows that are only shown; applyPageRow then ignores the text.
    void (*apply)(Page &, const QString &) = nullptr;
};

// The member pointer is a template argument, so each use becomes a plain function of its own whose
// address fits the table.
template <auto member> QString showText(const Page &page)
{
    return page.*member;
}
template <auto member> void applyText(Page &page, const QString &text)
{
    // Separators are taken out before the text is stored, whatever was typed.
    page.*member = withoutSeparators(text);
}
template <auto member> QString showNumber(const Page &page)
{
    return intToDecText(page.*member);
}
template <auto member> void applyNumber(Page &page, const QString &text)
{
    page.*member = digitsToInt(clipNumberDigits(text, 4));
}
template <auto member> QString showHex(const Page &page)
{
    return intToHexText(page.*member, 4);
}
template <auto member> void applyHex(Page &page, const QString &text)
{
    // The cast keeps the low 16 bits, as many as the four hex digits shown: 0x12345 would be
    // stored as 0x2345.
    page.*member = quint16(hexTextToInt(text));
}
template <auto member> void applyToggle(Page &page, const QString &text)
{
    // Only the exact text "Enable" switches on. Anything else, "enable" and empty text included,
    // is stored as "Disable".
    page.*member = text == QLatin1String("Enable") ? text : QStringLiteral("Disable");
}
QString showOrigin(const Page &)
{
    return QStringLiteral("0");
}
void applyColour(Page &page, const QString &text)
{
    // Parsing the text and writing it anew gives the stored colour one spelling.
    page.pageColor = colorToRgbColorText(rgbTextToColor(text));
}

constexpr Editor pagePicture = edit::file("Picture|*.jpg *.jpeg *.bmp *.png", "Select a picture");
constexpr Editor pageColour = edit::colour("Select Page Color");
const char *const returnValue[] = {"    _returnValue", "    _返回值"};

// The index of "pageColor" in the table below, counted from 0. It must follow when a row is added
// or removed above that one.
constexpr int colourRow = 6;

// Each "_returnValue" row belongs to the page row right above it; since their captions are all
// alike, only the order tells them apart.
const PageRow rows[] = {
    {"name", "页面名称", {}, showText<&Page::name>, applyText<&Page::name>},
    {"X", "X坐标", edit::fixed, showOrigin},
    {"Y", "Y坐标", edit::fixed, showOrigin},
    {"W", "宽度", edit::fixed, showNumber<&Page::W>},
    {"H", "高度", edit::fixed, showNumber<&Page::H>},
    {"pageImage", "页面底图", pagePicture, showText<&Page::pageImage>, applyText<&Page::pageImage>},
    {"pageColor", "页面底色", pageColour, showText<&Page::pageColor>, applyColour},
    {"leftPage", "向左滑动跳转页", edit::page, showText<&Page::leftPage>, applyText<&Page::leftPage>},
    {returnValue[0],
     returnValue[1],
     {},
     showHex<&Page::leftPage_returnValue>,
     applyHex<&Page::leftPage_returnValue>},
    {"rightPage", "向右滑动跳转页", edit::page, showText<&Page::rightPage>, applyText<&Page::rightPage>},
    {returnValue[0],
     returnValue[1],
     {},
     showHex<&Page::rightPage_returnValue>,
     applyHex<&Page::rightPage_returnValue>},
    {"topPage", "向上滑动跳转页", edit::page, showText<&Page::topPage>, applyText<&Page::topPage>},
    {returnValue[0],
     returnValue[1],
     {},
     showHex<&Page::topPage_returnValue>,
     applyHex<&Page::topPage_returnValue>},
    {"bottomPage", "向下滑动跳转页", edit::page, showText<&Page::bottomPage>, applyText<&Page::bottomPage>},
    {returnValue[0],
     returnValue[1],
     {},
     showHex<&Page::bottomPage_returnValue>,
     applyHex<&Page::bottomPage_returnValue>},
    {"slideEffect", "滑动区域使能", edit::enableDisable, showText<&Page::slideEffect>,
     applyToggle<&Page::slideEffect>},
    {"    _slideArea T-Y",
     "    _滑动区域顶端",
     {},
     showNumber<&Page::slideAreaTop>,
     applyNumber<&Page::slideAreaTop>},
    {"    _slideArea B-Y",
     "    _滑动区域底端",
     {},
     showNumber<&Page::slideAreaBottom>,
     applyNumber<&Page::slideAreaBottom>},
    {"reportToHost", "串口返回使能", edit::enableDisable, showText<&Page::reportToHost>,
     applyToggle<&Page::reportToHost>},
};

} // namespace

QList<ParaRow> pageRows(const PagePara &page, Language language)
{
    QList<ParaRow> shown;
    for (const PageRow &row : rows) {
        const char *caption = language == Language::Chinese ? row.chinese : row.english;
        shown += ParaRow{QString::fromUtf8(caption), row.show(page), row.editor};
    }
    // Only the list handed out is changed, so the colour can be edited again once the picture is
    // gone and the rows are built anew.
    if (!page.pageImage.isEmpty())
        shown[colourRow].editor = edit::fixed; // it would lie behind the picture
    return shown;
}

void applyPageRow(PagePara &page, int row, const QString &text)
{
    // The index is used unchecked and must be that of a row from pageRows.
    if (rows[row].apply)
        rows[row].apply(page, text);
}
