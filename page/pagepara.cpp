#include "page/pagepara.h"

#include "common/text.h"
#include "format/bytes.h"

#include <array>

namespace {

QString toggled(const QString &text)
{
    return text == QLatin1String("Enable") ? text : QStringLiteral("Disable");
}

// Takes a line's fields one after the other; texts that may hold commas end at ";" only.
class PageFields
{
public:
    explicit PageFields(const QString &line)
        : rest(line.section(u':', 1))
    {
    }

    QString next(bool mayHoldCommas = false)
    {
        int end = 0;
        while (end < rest.size() && rest[end] != u';' && (mayHoldCommas || rest[end] != u','))
            ++end;
        const QString field = rest.left(end);
        rest.remove(0, end + 1);
        return field;
    }

private:
    QString rest;
};

} // namespace

QString pageLineText(const PagePara &page)
{
    QString line = pageLineKey;
    const auto addNeighbour = [&line](const QString &name, quint16 returnValue) {
        line += name + u',' + intToHexText(returnValue, 4) + u',';
    };
    addNeighbour(page.leftPage, page.leftPage_returnValue);
    addNeighbour(page.rightPage, page.rightPage_returnValue);
    addNeighbour(page.topPage, page.topPage_returnValue);
    addNeighbour(page.bottomPage, page.bottomPage_returnValue);
    for (const QString &field :
         {page.pageImage, page.pageColor, page.name, page.slideEffect, intToDecText(page.slideAreaTop),
          intToDecText(page.slideAreaBottom), page.reportToHost})
        line += field + u';';
    return line;
}

PagePara parsePageLine(const QString &line)
{
    PagePara page;
    PageFields fields(line);
    const auto loadNeighbour = [&fields](QString &name, quint16 &returnValue) {
        name = fields.next();
        returnValue = quint16(hexTextToInt(fields.next()));
    };
    loadNeighbour(page.leftPage, page.leftPage_returnValue);
    loadNeighbour(page.rightPage, page.rightPage_returnValue);
    loadNeighbour(page.topPage, page.topPage_returnValue);
    loadNeighbour(page.bottomPage, page.bottomPage_returnValue);
    page.pageImage = fields.next(true);
    page.pageColor = fields.next(true);
    page.name = fields.next(true);
    page.slideEffect = toggled(fields.next());
    page.slideAreaTop = digitsToInt(fields.next());
    page.slideAreaBottom = digitsToInt(fields.next());
    page.reportToHost = toggled(fields.next());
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
    if (top.page < 0 && bottom.page < 0 && left.page < 0 && right.page < 0)
        return {};

    const bool isSliding = page.slideEffect == QLatin1String("Enable");
    const std::array<std::array<Swipe, 4>, 4> turned{{{top, bottom, left, right},
                                                      {left, right, bottom, top},
                                                      {bottom, top, right, left},
                                                      {right, left, top, bottom}}};
    const bool isRotation = rotationIndex >= 0 && rotationIndex < 3;

    ByteWriter record;
    record.u8(isSliding ? 0x0C : 0x00).u8(page.reportToHost == QLatin1String("Enable") ? 0xC0 : 0x80);
    record.u8(isSliding ? 20 : 16);
    for (const Swipe &swipe : turned[size_t(isSliding ? 0 : isRotation ? rotationIndex : 3)])
        record.le16(swipe.page).le16(swipe.returnValue);
    if (isSliding)
        record.le16(page.slideAreaTop).le16(page.slideAreaBottom);
    return record.data();
}
