// A variable shown as a decimal number in one of the project's fonts.
#include "fonts/fonts.h"
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/numeric.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

struct NumberPara : NumericPara
{
    NumberPara() { defaultNumber = "0"; }

    quint16 fontWidth = 32;
    quint8 fontID = 0, encoding = 0, alignment = 0;
    quint8 unitSymbol_length = 0;
    quint32 fontColor = 0;
    QString unitSymbol;
};

using P = NumberPara;

// As many digits as the variable can hold are shared by the two parts of the number.
int digitBudgetOf(const QString &dataType)
{
    switch (dataTypeToCode(dataType) & 0x7F) {
    case 0:
        return 3;
    case 1:
        return 5;
    case 2:
        return 10;
    default:
        return 20;
    }
}

QString number_PreviewText(const P &p)
{
    const int most = digitBudgetOf(p.dataType);
    const int whole = p.integerDigit, fraction = p.decimalDigit;
    const int point = p.defaultNumber.indexOf(u'.');
    const int digits = whole + fraction < most ? whole : fraction < most ? most - fraction : 1;

    QString text = clipNumberDigits(point < 1 ? p.defaultNumber : p.defaultNumber.left(point), digits);
    if (p.hasLeadingZeros()) {
        const QString sign = text.startsWith(u'-') ? "-" : "";
        text = sign + text.mid(sign.size()).rightJustified(whole, u'0');
    }
    if (fraction == 0)
        return text;
    const QString shown = point < 1 ? QString() : p.defaultNumber.mid(point + 1, fraction);
    return text + u'.' + shown.leftJustified(fraction, u'0');
}

class NumberType : public NumericTypeOf<P>
{
public:
    NumberType()
        : NumericTypeOf(
              {.word = "number",
               .capacity = 512,
               .refusal = "Error Number index:",
               .full = "New Number id is over the maximum",
               .list = WidgetTraits::Display,
               .tools = {{"number", "  Ready to make a new number", "Number"}},
               .group = WidgetGroup::Text,
               .contained = true},
              {{"writeAddr", at<&P::writeAddr>, form::hex4, 2, "变量地址"},
               {"byteLength", at<&P::byteLength>, form::decimal, 3, "数据长度(byte)"},
               fields::rectangle(4),
               {"fontWidth", at<&P::fontWidth>, form::decimal, 8, "字体宽度"},
               {"fontID", at<&P::fontID>, form::fontId, 9, "字库ID", edit::font},
               {"encoding", at<&P::encoding>, form::encoding, 10, "字库编码"},
               {"alignment", at<&P::alignment>, form::side, 11, "对齐方式", edit::leftMiddleRight},
               {"integerDigit", at<&P::integerDigit>, form::decimal, 12, "数字整数位数"},
               {"decimalDigit", at<&P::decimalDigit>, form::decimal, 13, "数字小数位数"},
               {"dataType", at<&P::dataType>, form::dataType, 14, "数据类型", edit::dataTypeLong},
               {"unitSymbol_length", at<&P::unitSymbol_length>, form::decimal, 16,
                Caption("单位字符长度", "    _length")},
               {"fontColor", at<&P::fontColor>, form::colour, 17, "字体颜色",
                edit::colour("Select Number Color")},
               {"unitSymbol", at<&P::unitSymbol>, form::text, 15, "单位字符"},
               {"defaultNumber", at<&P::defaultNumber>, form::numberText, 18, "初始数字"},
               {"parameterAddr", at<&P::parameterAddr>, form::address, 1, "参数地址"},
               fields::name(),
               {"leadingZero", at<&P::leadingZero>, form::toggle, 19, "前置补零", edit::enableDisable},
               fields::hideControl(20),
               fields::overlay(),
               fields::lock()})
    {
    }

    void refresh(P &p, const ProjectFacts &project) const override
    {
        const FontInfo font = fontInfoOf(project.fontFolder(), p.fontID, p.fontWidth);
        p.fontWidth = font.width;
        p.encoding = font.encoding;
        p.byteLength = byteLengthOfType(p.dataType);
    }

    QString text(const P &p) const override { return p.defaultNumber; }

    QImage draw(P &p, const ProjectFacts &project) const override
    {
        const QString file = fontFileOf(project.fontFolder(), p.fontID);
        const FontBin bitmapFont =
            p.encoding == FontEncoding::TrueType || file.isEmpty() ? FontBin() : loadFontBin(file);
        if (!bitmapFont.isNull())
            p.H = bitmapFont.info().height;
        QImage picture = transparentImage(p.W, p.H);
        if (picture.isNull() || file.isEmpty())
            return picture;

        const QString text = number_PreviewText(p) + p.unitSymbol.left(p.unitSymbol_length);
        const QImage drawn = p.encoding == FontEncoding::TrueType
                                 ? renderTtfFitText(p.W, p.H, text, file, p.fontColor, p.alignment)
                                 : renderFontBinText(text, file, p.fontColor);
        const int left = p.alignment == 1   ? qMax(0, (p.W - drawn.width()) / 2)
                         : p.alignment == 2 ? p.W - drawn.width()
                                            : 0;
        QPainter(&picture).drawImage(left, qMax(0, (p.H - drawn.height()) / 2), drawn);
        return picture;
    }

    void compileRecord(const P &p, RecordWriter &record) const override
    {
        // Above this length the record's own length byte would read as a mark of the vice list.
        const int unit = qMin<int>(p.unitSymbol_length, 106);
        const bool isTrueType = p.encoding == FontEncoding::TrueType;
        const QByteArray unitText = isTrueType ? p.unitSymbol.toUtf8() : p.unitSymbol.toLatin1();

        record.display(2, p.parameterAddr);
        record.le16(p.writeAddr);
        record.point(p.anchor(p.alignment <= 2 ? p.alignment : 0));
        record.colour(p.fontColor);
        record.u8(0).u8(p.fontID).u8(isTrueType ? p.H : 0);
        record.u8((p.alignment & 0x7F) | (p.hasLeadingZeros() ? 0x80 : 0));
        record.u8(p.integerDigit).u8(p.decimalDigit).u8(dataTypeToCode(p.dataType)).u8(unit);
        record.bytes(unitText.left(unit)).fill(0, unit - unitText.size());
        record.le16(p.disappear_Addr).le16(p.overlay);

        storeNumeric(record, p);
        record.parameterBlock(p.parameterAddr, 21 + unit,
                              ": number parameterAddr + datas are more than Max value");
    }
};

} // namespace

const WidgetType &numberType()
{
    static const NumberType type;
    return type;
}
