// A variable shown as a decimal number drawn with digit pictures.
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/digitstrip.h"
#include "widgets/numbers.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

struct PngNumberPara : WidgetPara
{
    quint16 parameterAddr = noAddress;
    quint16 writeAddr = 0;
    quint16 byteLength = 2;
    quint16 disappear_Addr = noAddress, disappear_Value = 0xFFFF;
    quint8 integerDigit = 4, decimalDigit = 0;
    QString dataType = "short", alignment = "Left", firstIcon, lastIcon, defaultNumber = "100";
    QString leadingZero = "Disable";
};

using P = PngNumberPara;

bool hasLeadingZeros(const P &p)
{
    return p.leadingZero == QLatin1String("Enable");
}

class PngNumberType : public WidgetTypeOf<P>
{
public:
    PngNumberType()
        : WidgetTypeOf(
              {.word = "pngNumber",
               .capacity = 512,
               .refusal = "Error edit index:",
               .full = "New pngNumber id is over the maximum",
               .list = WidgetTraits::Display,
               .tools = {{"pngNumber", "  Ready to make a new pngNumber", "Picture number"}},
               .group = WidgetGroup::Text,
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
               {"disappear_Addr", at<&P::disappear_Addr>, form::hex4, 16, Caption("控制显示地址", "addr")},
               {"disappear_Value", at<&P::disappear_Value>, form::hex4, 17,
                Caption("    _赋值", "    _value")},
               fields::overlay(),
               fields::lock()})
    {
    }

    void start(P &p, const Creation &creation) const override
    {
        p.writeAddr = quint16(creation.nextWriteAddr);
        creation.nextWriteAddr += 4;
    }

    void readdress(P &p, int &next) const override
    {
        p.writeAddr = quint16(next);
        next += wordsOfType(p.dataType);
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
            strip.draw(fixedDigits(p.defaultNumber, p.integerDigit, p.decimalDigit, hasLeadingZeros(p)));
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
        record.point({quint16(side == 1 ? p.X + p.W / 2 : side == 2 ? p.X + p.W : p.X), quint16(p.Y)});
        record.icon(p.firstIcon);
        record.icon(p.lastIcon);
        record.u8(dataTypeToCode(p.dataType)).u8(p.integerDigit).u8(p.decimalDigit);
        record.u8(side | (hasLeadingZeros(p) ? 0x80 : 0));
        record.le16(p.disappear_Addr).le16(p.overlay);

        storeNumber(record, p.writeAddr, p.dataType, scaledNumber(p.defaultNumber, p.decimalDigit),
                    {.wide = ":  more than Max value"});
        storeHideControl(record, p.disappear_Addr, p.disappear_Value);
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
