// A variable shown as a decimal number in one of the project's fonts.
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "fonts/fonts.h"
#include "widgets/numeric.h"
#include "widgets/texts.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

// Formats a default number with its unit, places it in the widget's rectangle and compiles both
// into a display record. After a change of font, type or unit refresh() has to run, since
// encoding, byteLength and unitSymbol_length are derived there and the const methods build on
// them. Preview, side picture and cover share drawText() and placeOf(), so they agree on where a
// long text leaves the widget.
struct NumberPara : NumericPara
{
    NumberPara() { defaultNumber = "0"; }

    quint16 fontWidth = 32;
    quint8 fontID = 0, encoding = 0, alignment = 0;
    // Counts stored bytes, not characters: "µ" takes one in Latin-1 and two in UTF-8, so the
    // length can change with the font.
    quint8 unitSymbol_length = 0;
    quint32 fontColor = 0;
    QString unitSymbol;

    QByteArray unitText() const;
    QString shownUnit() const;

    void refresh(const ProjectFacts &project) override;
    int heightWithText(const ProjectFacts &project) const override;
    QString labelText() const override { return defaultNumber; }
    QImage drawText(const ProjectFacts &project) const;
    QRect placeOf(const QImage &text, int height) const;
    QImage preview(const ProjectFacts &project) const override;
    SidePicture sidePicture(const ProjectFacts &project) const override;
    QRect cover(const QImage &preview, const ProjectFacts &project) const override;
    void compileRecord(RecordWriter &record) const override;
    void tellFaults(WidgetFaults &faults) const override;
};

using P = NumberPara;

// Above this length the record's own length byte would read as a mark of the vice list.
constexpr int longestUnit = 106;

// As many digits as the variable can hold are shared by the two parts of the number.
int digitBudgetOf(const QString &dataType)
{
    // Bit 7 of the type code plays no part. The budgets are the digit counts of the largest
    // unsigned values in 1, 2, 4 and 8 bytes, such as 255 and 65535.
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
    // The fraction is served first and the whole part gets what is left, but at least one digit.
    // With a budget of 5, a whole part of 4 and 2 decimals leave 3 digits; 5 decimals leave 1.
    const int digits = whole + fraction < most ? whole : fraction < most ? most - fraction : 1;

    QString text = clipNumberDigits(point < 1 ? p.defaultNumber : p.defaultNumber.left(point), digits);
    if (p.leadingZero) {
        // The sign is taken off before padding, so that the zeros go behind it: "-7" with three
        // digits becomes "-007".
        const QString sign = text.startsWith(u'-') ? "-" : "";
        text = sign + text.mid(sign.size()).rightJustified(whole, u'0');
    }
    if (fraction == 0)
        return text;
    const QString shown = point < 1 ? QString() : p.defaultNumber.mid(point + 1, fraction);
    // Decimals are cut, not rounded, and filled up with zeros: with two of them 3.149 gives "3.14"
    // and 3.5 gives "3.50".
    return text + u'.' + shown.leftJustified(fraction, u'0');
}

void NumberPara::refresh(const ProjectFacts &project)
{
    const FontInfo font = fontInfoOf(project.fontFolder(), fontID, fontWidth);
    fontWidth = font.width;
    encoding = font.encoding;
    byteLength = byteLengthOfType(dataType);
    // Has to follow the encoding, on which the number of bytes in unitText() depends.
    unitSymbol_length = quint8(qMin(unitText().size(), longestUnit));
}

// The module draws numbers as ASCII texts, but in a TrueType font.
QByteArray NumberPara::unitText() const
{
    return encoding == FontEncoding::TrueType ? unitSymbol.toUtf8() : unitSymbol.toLatin1();
}

QString NumberPara::shownUnit() const
{
    // Cut by bytes, as in the record, so the canvas shows a unit that is too long for its length
    // as shortened.
    const QByteArray stored = unitText().left(unitSymbol_length);
    if (encoding == FontEncoding::TrueType)
        return QString::fromUtf8(stored);
    const QString text = QString::fromLatin1(stored);
    // In other fonts the unit ends before its first character outside ASCII, even if more bytes
    // are stored.
    return text.left(asciiLengthOf(text));
}

int NumberPara::heightWithText(const ProjectFacts &project) const
{
    const QString file = fontFileOf(project.fontFolder(), fontID);
    const FontBin bitmapFont =
        encoding == FontEncoding::TrueType || file.isEmpty() ? FontBin() : loadFontBin(file);
    // A bitmap font dictates its height. A TrueType text is fitted to H instead, and H also serves
    // when no bitmap font can be loaded.
    return bitmapFont.isNull() ? H : bitmapFont.info().height;
}

QImage NumberPara::drawText(const ProjectFacts &project) const
{
    const QString file = fontFileOf(project.fontFolder(), fontID),
                  text = number_PreviewText(*this) + shownUnit();
    // Only the TrueType text is drawn to fit W and H; a bitmap one comes in its natural size and
    // can be wider than the widget.
    return file.isEmpty()                       ? QImage()
           : encoding == FontEncoding::TrueType ? renderTtfFitText(W, H, text, file, fontColor, alignment)
                                                : renderFontBinText(text, file, fontColor);
}

// Of the text: a long one begins before the widget or ends behind it, as on the module.
QRect NumberPara::placeOf(const QImage &text, int height) const
{
    // With W 100 and a text 60 wide, the left edge is at 0, 20 or 40. A right-aligned text of 130
    // gives -30.
    const int room = W - text.width(), aligned = alignment == 1 ? room / 2 : alignment == 2 ? room : 0;
    // A negative start is moved one pixel to the right, so -30 becomes -29. A text higher than the
    // widget starts at the top.
    return {{aligned < 0 ? aligned + 1 : aligned, qMax(0, (height - text.height()) / 2)}, text.size()};
}

QImage NumberPara::preview(const ProjectFacts &project) const
{
    QImage picture = transparentImage(W, heightWithText(project));
    const QImage text = picture.isNull() ? QImage() : drawText(project);
    if (!text.isNull())
        QPainter(&picture).drawImage(placeOf(text, picture.height()).topLeft(), text);
    return picture;
}

SidePicture NumberPara::sidePicture(const ProjectFacts &project) const
{
    QImage text = drawText(project);
    if (text.width() <= W)
        return {};
    const QRect place = placeOf(text, heightWithText(project));
    QPainter painter(&text);
    // Painting a transparent colour in the usual mode would change nothing; this mode erases the
    // pixels.
    painter.setCompositionMode(QPainter::CompositionMode_Clear);
    // Coordinates are those of the text. If it starts at -29 and W is 100, columns 29 to 128 are
    // erased and the overhang on both sides remains.
    painter.fillRect(QRect(-place.left(), 0, W, text.height()), Qt::transparent); // what the preview shows
    // Finishes the painting before the image is handed on.
    painter.end();
    return {place.topLeft() + QPoint(X, Y), text, {}};
}

QRect NumberPara::cover(const QImage &preview, const ProjectFacts &project) const
{
    const QRect place = placeOf(drawText(project), preview.height());
    // Spans the preview's full height but only the text's width, and may begin left of the widget.
    return {place.left(), 0, place.width(), preview.height()};
}

void NumberPara::tellFaults(WidgetFaults &faults) const
{
    NumericPara::tellFaults(faults);
    const int shown = shownUnit().size(), ascii = asciiLengthOf(unitSymbol);
    // A unit that needs another font is reported first; a length that is too short is told only
    // when the font can show the unit.
    if (encoding != FontEncoding::TrueType && ascii < unitSymbol.size())
        faults.add(faults
                       .tr("its unit needs a TrueType font for \"%1\": put one into FontBin, named like "
                           "05_Font.ttf, and choose it as its fontID")
                       .arg(unitSymbol.mid(ascii, 1)));
    else if (shown < unitSymbol.size())
        faults.add(faults.tr("its unit needs a length of %1").arg(unitText().size()));
    tellLackedCharacter(faults, number_PreviewText(*this) + shownUnit(), fontID);
}

void NumberPara::compileRecord(RecordWriter &record) const
{
    // Limited again here, because a length that didn't come from refresh() may exceed the longest
    // unit.
    const int unit = qMin<int>(unitSymbol_length, longestUnit);
    const bool isTrueType = encoding == FontEncoding::TrueType;

    record.display(2);
    record.le16(writeAddr);
    // The point depends on the alignment, and values above 2 are anchored like 0.
    record.point(anchor(alignment <= 2 ? alignment : 0));
    record.colour(fontColor);
    record.u8(0).u8(fontID).u8(isTrueType ? H : 0);
    // Leading zeros take bit 7 beside the alignment: 2 with zeros gives 0x82.
    record.u8((alignment & 0x7F) | (leadingZero ? 0x80 : 0));
    record.u8(integerDigit).u8(decimalDigit).u8(dataTypeToCode(dataType)).u8(unit);
    // The record must hold exactly as many bytes as the length before them says: a length of 5
    // with a unit of 3 bytes is filled up with two zeros.
    record.bytes(unitText().left(unit)).fill(0, unit - unitText().size());
    record.le16(disappear_Addr).le16(overlay);

    storeNumeric(record, *this);
    record.parameterBlock(": number parameterAddr + datas are more than Max value");
}

} // namespace

const WidgetType &numberType()
{
    // Built once and kept until the program ends. unitSymbol stands after fontColor in the list,
    // but its row is put below that of dataType.
    static const WidgetTypeOf<P> type(
        {.word = "number",
         .capacity = 512,
         .refusal = "Error Number index:",
         .full = "New Number id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"number", "  Ready to make a new number", "Number"}},
         .group = WidgetGroup::Text,
         .contained = true},
        {{"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         {"byteLength", at<&P::byteLength>, form::decimal, "数据长度(byte)"},
         fields::rectangle(),
         {"fontWidth", at<&P::fontWidth>, form::decimal, "字体宽度"},
         {"fontID", at<&P::fontID>, form::fontId, "字库ID", edit::font},
         {"encoding", at<&P::encoding>, form::encoding, "字库编码"},
         {"alignment", at<&P::alignment>, form::side, "对齐方式", edit::leftMiddleRight},
         {"integerDigit", at<&P::integerDigit>, form::decimal, "数字整数位数"},
         {"decimalDigit", at<&P::decimalDigit>, form::decimal, "数字小数位数"},
         {"dataType", at<&P::dataType>, form::dataType, "数据类型", edit::dataTypeLong},
         {"unitSymbol_length", at<&P::unitSymbol_length>, form::decimal,
          Caption("单位字符长度", "    _length")},
         {"fontColor", at<&P::fontColor>, form::colour, "字体颜色", edit::colour("Select Number Color")},
         Field("unitSymbol", at<&P::unitSymbol>, form::text, "单位字符").below("dataType"),
         {"defaultNumber", at<&P::defaultNumber>, form::numberText, "初始数字"},
         fields::parameterAddr(),
         fields::name(),
         {"leadingZero", at<&P::leadingZero>, form::toggle, "前置补零", edit::enableDisable},
         fields::hideControl(),
         fields::overlay(),
         fields::lock()});
    return type;
}
