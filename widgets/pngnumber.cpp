// A variable shown as a decimal number drawn with digit pictures.
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/digitstrip.h"
#include "widgets/numeric.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

// Both preview() and cover() take their text from shownNumber() and their left edge from leftOf(),
// so the drawn digits and the area reported for them agree. A change to the text or the alignment
// belongs in those two helpers.
struct PngNumberPara : NumericPara
{
    // defaultNumber belongs to the base, so it gets its value in the constructor body and not by a
    // member initializer.
    PngNumberPara() { defaultNumber = "100"; }

    QString alignment = "Left", firstIcon, lastIcon;

    // The length follows dataType; a byteLength that was entered gives way to it here.
    void refresh(const ProjectFacts &) override { byteLength = byteLengthOfType(dataType); }
    QImage preview(const ProjectFacts &project) const override;
    QRect cover(const QImage &preview, const ProjectFacts &project) const override;
    void tellFaults(WidgetFaults &faults) const override
    {
        // The last argument is the highest digit to expect at writeAddr. An address without an
        // entry counts as 9, the highest there is.
        tellLackedPictures(faults, firstIcon, lastIcon, shownNumber(),
                           faults.others.changedVariables.value(writeAddr, 9));
        NumericPara::tellFaults(faults);
    }
    QString shownNumber() const
    {
        return fixedDigits(defaultNumber, integerDigit, decimalDigit, leadingZero);
    }
    // The index is 0, 1 or 2, so with W 100 and a number 60 wide the left edge is 0, 20 or 40. A
    // number wider than W starts at 0.
    int leftOf(int width) const { return qMax(0, W - width) * leftMiddleRightToIndex(alignment) / 2; }
    void compileRecord(RecordWriter &record) const override;
};

using P = PngNumberPara;

QImage PngNumberPara::preview(const ProjectFacts &project) const
{
    if (firstIcon.isEmpty() || lastIcon.isEmpty())
        return {};
    const DigitStrip strip(project, firstIcon);
    // Digits need a range of pictures, so a last number that is not above the first gives an empty
    // picture of the widget's size.
    if (strip.isNull() || fileNumberOf(firstIcon) >= fileNumberOf(lastIcon))
        return transparentImage(W, H);

    const QImage number = strip.draw(shownNumber());
    // The height comes from the digit pictures and not from H; cover() relies on this when it
    // returns the preview's height.
    QImage picture = transparentImage(W, strip.height());
    if (picture.isNull())
        return picture;
    QPainter(&picture).drawImage(leftOf(number.width()), 0, number);
    return picture;
}

QRect PngNumberPara::cover(const QImage &preview, const ProjectFacts &project) const
{
    // A null or transparent preview shows no digits, so the strip is not even loaded for it.
    if (isBlank(preview))
        return {};
    const int width = DigitStrip(project, firstIcon).widthOf(shownNumber());
    return {leftOf(width), 0, width, preview.height()};
}

void PngNumberPara::compileRecord(RecordWriter &record) const
{
    const int side = leftMiddleRightToIndex(alignment);
    record.display(4);
    record.le16(writeAddr);
    record.point(anchor(side));
    record.icon(firstIcon);
    record.icon(lastIcon);
    record.u8(dataTypeToCode(dataType)).u8(integerDigit).u8(decimalDigit);
    // The alignment takes the low bits and the leading zeros the top one: right-aligned with zeros
    // is 2 | 0x80 = 0x82.
    record.u8(side | (leadingZero ? 0x80 : 0));
    record.le16(disappear_Addr).le16(overlay);

    storeNumeric(record, *this, {.wide = ":  more than Max value"});
    record.parameterBlock(": PngNumber parameterAddr + datas are more than Max value");
}

} // namespace

const WidgetType &pngNumberType()
{
    static const WidgetTypeOf<P> type(
        {.word = "pngNumber",
         .capacity = 512,
         .refusal = "Error edit index:",
         .full = "New pngNumber id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"pngNumber", "  Ready to make a new pngNumber", "Picture number"}},
         .group = WidgetGroup::Text,
         .pictureFit = WidgetTraits::SameHeight,
         .contained = true,
         .sizeFromPreview = true},
        {fields::parameterAddr(),
         {"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         {"byteLength", at<&P::byteLength>, form::decimal, "数据长度(byte)"},
         fields::rectangle(),
         {"integerDigit", at<&P::integerDigit>, form::decimal, "数字整数位数"},
         {"decimalDigit", at<&P::decimalDigit>, form::decimal, "数字小数位数"},
         {"dataType", at<&P::dataType>, form::dataType, "数据类型", edit::dataTypeLong},
         {"alignment", at<&P::alignment>, form::text, "对齐方式", edit::leftMiddleRight},
         {"firstIcon", at<&P::firstIcon>, form::text, "首张图片", edit::firstPicture},
         {"lastIcon", at<&P::lastIcon>, form::text, "末张图片", edit::lastPicture},
         {"defaultNumber", at<&P::defaultNumber>, form::numberText, "初始数字"},
         fields::name(),
         {"leadingZero", at<&P::leadingZero>, form::toggle, "前置补零", edit::enableDisable},
         fields::hideControl(),
         fields::overlay(),
         fields::lock()});
    return type;
}
