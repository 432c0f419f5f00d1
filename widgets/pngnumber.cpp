// A variable shown as a decimal number drawn with digit pictures.
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/digitstrip.h"
#include "widgets/numeric.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

struct PngNumberPara : NumericPara
{
    PngNumberPara() { defaultNumber = "100"; }

    QString alignment = "Left", firstIcon, lastIcon;
};

using P = PngNumberPara;

class PngNumberType : public NumericTypeOf<P>
{
public:
    PngNumberType()
        : NumericTypeOf(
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
              {{"parameterAddr", at<&P::parameterAddr>, form::address, 1, "参数地址"},
               {"writeAddr", at<&P::writeAddr>, form::hex4, 2, "变量地址"},
               {"byteLength", at<&P::byteLength>, form::decimal, 3, "数据长度(byte)"},
               fields::rectangle(4),
               {"integerDigit", at<&P::integerDigit>, form::decimal, 8, "数字整数位数"},
               {"decimalDigit", at<&P::decimalDigit>, form::decimal, 9, "数字小数位数"},
               {"dataType", at<&P::dataType>, form::dataType, 10, "数据类型", edit::dataTypeLong},
               {"alignment", at<&P::alignment>, form::text, 11, "对齐方式", edit::leftMiddleRight},
               {"firstIcon", at<&P::firstIcon>, form::text, 12, "首张图片", edit::firstPicture},
               {"lastIcon", at<&P::lastIcon>, form::text, 13, "末张图片", edit::lastPicture},
               {"defaultNumber", at<&P::defaultNumber>, form::numberText, 14, "初始数字"},
               fields::name(),
               {"leadingZero", at<&P::leadingZero>, form::toggle, 15, "前置补零", edit::enableDisable},
               fields::hideControl(16),
               fields::overlay(),
               fields::lock()})
    {
    }

    void refresh(P &p, const ProjectFacts &) const override { p.byteLength = byteLengthOfType(p.dataType); }

    QImage draw(P &p, const ProjectFacts &project) const override
    {
        if (p.firstIcon.isEmpty() || p.lastIcon.isEmpty())
            return {};
        const DigitStrip strip(project, p.firstIcon);
        if (strip.isNull() || fileNumberOf(p.firstIcon) >= fileNumberOf(p.lastIcon))
            return transparentImage(p.W, p.H);

        const QImage number =
            strip.draw(fixedDigits(p.defaultNumber, p.integerDigit, p.decimalDigit, p.hasLeadingZeros()));
        QImage picture = transparentImage(p.W, strip.height());
        if (picture.isNull())
            return picture;
        const int room = qMax(0, p.W - number.width()) * leftMiddleRightToIndex(p.alignment);
        QPainter(&picture).drawImage(room / 2, 0, number);
        return picture;
    }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        const int side = leftMiddleRightToIndex(p.alignment);
        record.display(4, p.parameterAddr);
        record.le16(p.writeAddr);
        record.point(p.anchor(side));
        record.icon(p.firstIcon);
        record.icon(p.lastIcon);
        record.u8(dataTypeToCode(p.dataType)).u8(p.integerDigit).u8(p.decimalDigit);
        record.u8(side | (p.hasLeadingZeros() ? 0x80 : 0));
        record.le16(p.disappear_Addr).le16(p.overlay);

        storeNumeric(record, p, {.wide = ":  more than Max value"});
        record.parameterBlock(p.parameterAddr, 18,
                              ": PngNumber parameterAddr + datas are more than Max value");
    }
};

} // namespace

const WidgetType &pngNumberType()
{
    static const PngNumberType type;
    return type;
}
