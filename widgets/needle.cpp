// A needle that turns about its pivot to the angle a variable holds, over a dial; it can show a second
// variable as a number.
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/digitstrip.h"
#include "widgets/numbers.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

// Angles are in degrees, clockwise from straight down.
struct NeedlePara : WidgetPara
{
    quint16 writeAddr = 0;
    QString background, pivotIcon, needleIcon, needleType = "2D";
    bool swing = false;
    // Counted from the widget's top left corner; compileRecord() adds X and Y to get a point on
    // the page.
    quint16 pivot_X = 0, pivot_Y = 0;
    quint16 startAngle = 0, finalAngle = 180, step = 5;
    // Signed, unlike the two limits. repair() moves it between them, and drawNeedle() shows
    // startAngle for a value outside.
    qint16 defaultValue = 90;
    quint16 needle_W = 0, needle_L1 = 0, needle_L2 = 0; // from the pivot to the tip and to the tail
    quint32 needle_C1 = 0x969696, needle_C2 = 0xB4B4B4;

    // Kept as text so that decimals survive editing; it is scaled to a whole number only when the
    // variable's first value is stored.
    QString showNumber_defaultNumber = "0", showNumber_dataType = "short";
    bool showNumber = false;
    // Without an address the number can still be drawn and compiled, but no first value is stored
    // for it.
    quint16 showNumber_numberAddr = noAddress;
    quint16 showNumber_promptNum_X = 0, showNumber_promptNum_Y = 0;
    QString showNumber_firstIcon, showNumber_lastIcon, showNumber_alignment = "Left";
    bool showNumber_leadingZero = false;
    quint8 showNumber_integerDigit = 3, showNumber_decimalDigit = 0;

    void start(const Creation &creation) override;
    void repair() override;
    void refresh(const ProjectFacts &) override;
    Editor editor(const Field &field) const override
    {
        // refresh() empties the background of a needle without a dial, so the row is fixed: a
        // picture chosen there would be lost.
        return field.is<&NeedlePara::background>() && !hasDial() ? edit::fixed : field.editor;
    }
    bool uses(const Field &field) const override;
    int bytesAt(const Field &field) const override
    {
        // The number's variable is as long as its data type, while the angle takes one word of 2
        // bytes.
        return field.is<&NeedlePara::showNumber_numberAddr>() ? byteLengthOfType(showNumber_dataType) : 2;
    }
    QImage preview(const ProjectFacts &project) const override;
    QRect cover(const QImage &preview, const ProjectFacts &) const override
    {
        // Without a dial the needle covers nothing, even though the widget has a rectangle.
        return hasDial() ? preview.rect() : QRect();
    }
    WidgetPart part(int part, const ProjectFacts &project) const override;
    IconUse iconUse() const override;
    std::optional<NeedleAnimation> animation() const override;
    void tellFaults(WidgetFaults &faults) const override;
    void compileRecord(RecordWriter &record) const override;

    bool hasDial() const;
    QImage drawDial(const ProjectFacts &project) const
    {
        return canvasOn(readImageFile(project.iconPath(background)), {W, H});
    }
};

using P = NeedlePara;

// These numbers reach part() through the editors of the pivot and number fields; part() treats
// whatever isn't NumberPart as the pivot.
enum Part { PivotPart = 1, NumberPart = 2 };
// Compared with the answers of needleTypeToIndex(), which also go into the record, so the order
// can't be changed here alone.
enum Kind { Kite, SmoothKite, Picture, Animation, Line, Icon };

const Editor colour = edit::colour("Select Clock Color");

// The module shows numbers of at most 32 bits here.
const Form dataType{form::text.read, form::text.write, [](const QString &lineText, const ProjectFacts &) {
                        // A type that is too long becomes short instead of being refused, so a
                        // line that names one still gives a usable widget.
                        const bool isShown = lineText != "longlong" && !lineText.endsWith("_H8");
                        return isShown ? lineText : QStringLiteral("short");
                    }};

// The text is read and written unchanged, and only the last step is borrowed from numberText.
const Form defaultNumber{form::text.read, form::text.write, nullptr, form::numberText.apply};

void drawCross(QImage &picture, QPoint at, QColor colour)
{
    // The colour came by value, so halving its opacity leaves the caller's own colour alone.
    colour.setAlpha(128);
    QPen pen(colour, 1);
    // Dash lengths are counted in pen widths; at a width of 1 that means 3 pixels drawn and 4 left
    // out.
    pen.setDashPattern({3, 4});
    QPainter painter(&picture);
    painter.setPen(pen);
    painter.drawLine(0, at.y(), picture.width() - 1, at.y());
    painter.drawLine(at.x(), 0, at.x(), picture.height() - 1);
}

void drawTriangle(QPainter &painter, quint32 colour, const QPolygon &corners)
{
    // The pen has the fill's colour, so the outline belongs to the shape instead of framing it.
    painter.setPen(QColor(colour));
    painter.setBrush(QColor(colour));
    painter.drawPolygon(corners);
}

// Upright, with its tip at the top and the pivot `needle_L1` below.
void drawUpright(QPainter &painter, const P &p, int width)
{
    const int middle = width / 2, length = p.needle_L1 + p.needle_L2;
    if (needleTypeToIndex(p.needleType) == Line) {
        painter.setPen(QPen(QColor(p.needle_C1), width, Qt::SolidLine, Qt::RoundCap));
        // Round caps reach half the pen width past each end, so the line is shortened by that
        // much. With a width of 10 and a length of 100 it runs from 5 to 95 and covers 0 to 100.
        painter.drawLine(middle, middle, middle, length - middle);
        return;
    }
    const int ridge = middle + 1, end = length - 1; // painted by both halves: no background shines through
    // Moves whole coordinates onto pixel centres, which keeps the antialiased edges even.
    painter.translate(0.5, 0.5);
    // This is the left half while the tip points up; at angle 0 the needle is turned upside down
    // and the half lies on the right. With a width of 10 the ridge is at 6, and the widest point
    // is at the height of the pivot.
    drawTriangle(painter, p.needle_C1, QVector<QPoint>{{ridge, 0}, {0, p.needle_L1}, {ridge, end}});
    drawTriangle(painter, p.needle_C2, QVector<QPoint>{{ridge, 0}, {ridge, end}, {width - 1, p.needle_L1}});
}

// These kinds are painted from width, lengths and colours, and the rest show needleIcon. Drawing,
// the use of the icon field and the check for a lacking picture all rely on this one answer, so a
// new kind has to be sorted here first.
bool isDrawn(const P &p)
{
    const int kind = needleTypeToIndex(p.needleType);
    return kind == Kite || kind == SmoothKite || kind == Line;
}

void drawNeedle(QImage &picture, const P &p, const QImage &needle)
{
    // A picture needle is centred by its own width, as needle_W may have nothing to do with the
    // image.
    const int width = isDrawn(p) ? p.needle_W : needle.width();
    const bool isInside = p.defaultValue >= p.startAngle && p.defaultValue <= p.finalAngle;

    QPainter painter(&picture);
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    // Painter transformations act on the drawing in reverse order: the needle is first shifted so
    // that its pivot lies at the origin, then turned, then moved to the pivot on the dial. In any
    // other order it would swing around the wrong point.
    painter.translate(p.pivot_X, p.pivot_Y);
    // The needle is drawn pointing up but angles count from straight down, hence the 180. A value
    // of 90 turns it by -90, a quarter counterclockwise, and the tip points left.
    painter.rotate((isInside ? p.defaultValue : p.startAngle) - 180);
    painter.translate(-width / 2.0, -p.needle_L1);
    // Set after the transformations, so the clip turns with the needle. It cuts a tail reaching
    // farther below the pivot than needle_L1: with a length of 80, rows from 160 on are lost.
    painter.setClipRect(0, 0, width, 2 * p.needle_L1);
    if (isDrawn(p))
        drawUpright(painter, p, width);
    else
        painter.drawImage(0, 0, needle);
}

// The preview and the check for lacking digit pictures share this text, so the check concerns
// exactly the characters that are drawn.
QString shownNumber(const P &p)
{
    return fixedDigits(p.showNumber_defaultNumber, p.showNumber_integerDigit, p.showNumber_decimalDigit,
                       p.showNumber_leadingZero);
}

QImage needle_DrawValue(const P &p, const ProjectFacts &project)
{
    const DigitStrip digits(project, p.showNumber_firstIcon);
    // The last digit picture must have a higher file number than the first. Otherwise an empty
    // picture of 20 by 15 stands in, which gives the number a size to be placed by.
    if (digits.isNull() || fileNumberOf(p.showNumber_firstIcon) >= fileNumberOf(p.showNumber_lastIcon))
        return transparentImage(20, 15);
    return digits.draw(shownNumber(p));
}

// The frames depend on these values alone, and two needles that agree in them can share pictures.
// The values are given by position, so their order must follow the members of NeedleAnimation.
NeedleAnimation animationFor(const P &p)
{
    return {p.startAngle, p.finalAngle, p.step, p.needleIcon, p.needle_L1};
}

void compileNumber(const P &p, RecordWriter &record)
{
    // The flag comes first, but the rest is written for a hidden number too; the fields behind it
    // therefore keep their places in the record.
    record.u8(p.showNumber);
    record.le16(p.showNumber_numberAddr).u8(dataTypeToCode(p.showNumber_dataType));
    record.point({quint16(p.X + p.showNumber_promptNum_X), quint16(p.Y + p.showNumber_promptNum_Y)});
    record.icon(p.showNumber_firstIcon);
    record.icon(p.showNumber_lastIcon);
    // The alignment sits in the low bits and the leading zeros in bit 7: index 2 with zeros gives
    // 0x82.
    record.u8(leftMiddleRightToIndex(p.showNumber_alignment) | (p.showNumber_leadingZero ? 0x80 : 0));
    record.u8(p.showNumber_integerDigit).u8(p.showNumber_decimalDigit);
}

void storeDefaultNumber(const P &p, RecordWriter &record)
{
    if (p.showNumber_numberAddr == P::noAddress)
        return;
    // Bit 7 of the type code is left out of the comparison. Codes 0 and 1 are stored as their own
    // type, and those above as "int".
    const bool isWide = (dataTypeToCode(p.showNumber_dataType) & 0x7F) > 1;
    storeNumber(record, p.showNumber_numberAddr, isWide ? "int" : p.showNumber_dataType,
                scaledNumber(p.showNumber_defaultNumber, p.showNumber_decimalDigit),
                {": write address is more than Max value", ":  more than Max value"});
}

// Needles of every kind use the pictures that the build has made for another one like them.
void compileFrames(const P &p, RecordWriter &record)
{
    NeedleAnimation frames = animationFor(p);
    // The first match is enough, as equal animations share their pictures. If none matches, the
    // record gets the icon numbers that a fresh NeedleAnimation starts with.
    for (const NeedleAnimation &made : record.build.needleAnimations)
        if (made.isSameAs(frames)) {
            frames = made;
            break;
        }
    record.le16(frames.firstIconId).le16(frames.lastIconId);
}

// Derives the shape from W and H, which must be set by then. For 200 by 200 the pivot is at (100,
// 150), the width 20, the tip 120 away and the tail 30; so the needle reaches from row 30 to row
// 180 when upright. needle_L1 is computed from pivot_Y and has to follow it.
void NeedlePara::start(const Creation &creation)
{
    writeAddr = creation.addresses.take();
    pivot_X = W / 2;
    pivot_Y = 3 * H / 4;
    needle_W = W / 10;
    needle_L1 = 4 * pivot_Y / 5;
    needle_L2 = 3 * H / 20;
}

void NeedlePara::repair()
{
    // A reversed range becomes one degree wide: 200 to 90 turns into 200 to 201. Equal angles are
    // left as they are.
    if (finalAngle < startAngle)
        finalAngle = startAngle + 1;
    // With a step of 0 there would be no way from one angle to the next.
    step = qMax<quint16>(1, step);
    // Comes after the range is put in order, since qBound needs a lower limit that isn't above the
    // upper one. With equal angles the value stays, and drawNeedle() falls back to startAngle if
    // it lies elsewhere.
    if (finalAngle > startAngle)
        defaultValue = qBound<qint16>(startAngle, defaultValue, finalAngle);
}

// The module draws needles of this kind straight onto the page.
bool NeedlePara::hasDial() const
{
    return needleTypeToIndex(needleType) != Icon;
}

void NeedlePara::refresh(const ProjectFacts &)
{
    if (!hasDial())
        background.clear();
}

bool NeedlePara::uses(const Field &field) const
{
    // The two digit pictures are recognised by their editors and matter only while the number is
    // shown; of the other fields, needleIcon alone depends on the kind of needle.
    switch (field.editor.kind) {
    case Editor::FirstPicture:
    case Editor::LastPicture:
        return showNumber;
    default:
        return !field.is<&P::needleIcon>() || !isDrawn(*this);
    }
}

QImage NeedlePara::preview(const ProjectFacts &project) const
{
    QImage picture = drawDial(project);
    // A painter can't work on a null image, so nothing is drawn without a dial.
    if (picture.isNull())
        return picture;
    // The number goes onto the dial before the needle, which may therefore pass over it.
    if (showNumber) {
        const QImage number = needle_DrawValue(*this, project);
        // The index 0, 1 or 2 moves the number left by none, half or all of its width: 60 pixels
        // give 0, 30 or 60. The stored X is thus its left edge, its middle or its right edge.
        const int left = number.width() * leftMiddleRightToIndex(showNumber_alignment) / 2;
        // This painter is gone at the end of the statement; an image takes only one at a time, and
        // drawNeedle() opens its own.
        QPainter(&picture).drawImage(showNumber_promptNum_X - left, showNumber_promptNum_Y, number);
    }
    drawNeedle(picture, *this, readImageFile(project.iconPath(needleIcon)));
    drawCross(picture, {pivot_X, pivot_Y}, Qt::yellow);
    const QImage cap = readImageFile(project.iconPath(pivotIcon));
    // Drawn last and centred on the pivot, so that the cap hides where needle and cross meet.
    QPainter(&picture).drawImage(pivot_X - cap.width() / 2, pivot_Y - cap.height() / 2, cap);
    return picture;
}

WidgetPart NeedlePara::part(int part, const ProjectFacts &project) const
{
    // The number is placed by its alignment over the bare dial, without needle or cross that would
    // hide it.
    if (part == NumberPart)
        return alignedPart(drawDial(project), needle_DrawValue(*this, project), showNumber_alignment);
    // The same point serves for drawing the cross and as the marker's reference point, so both
    // must change together.
    const QPoint middle(26, 26);
    QImage marker = transparentImage(51, 51);
    drawCross(marker, middle, Qt::red);
    return {drawDial(project), {}, marker, {}, middle};
}

IconUse NeedlePara::iconUse() const
{
    IconUse use = WidgetPara::iconUse();
    use.kind = IconUse::Needle;
    return use;
}

std::optional<NeedleAnimation> NeedlePara::animation() const
{
    const int kind = needleTypeToIndex(needleType);
    // Only these two kinds ask for turned pictures to be made; compileFrames() still looks for a
    // match for each needle.
    return kind == Animation || kind == Icon ? std::optional(animationFor(*this)) : std::nullopt;
}

void NeedlePara::tellFaults(WidgetFaults &faults) const
{
    if (!isDrawn(*this))
        faults.needPicture(needleIcon);
    // The number's value and pictures are of no account while it is hidden, so they raise no
    // fault.
    if (!showNumber)
        return;
    tellNumberFault(faults, showNumber_defaultNumber, showNumber_decimalDigit, showNumber_dataType);
    // Tested with the padded text, since leading zeros need a digit picture as well.
    tellLackedPictures(faults, showNumber_firstIcon, showNumber_lastIcon, shownNumber(*this));
}

void NeedlePara::compileRecord(RecordWriter &record) const
{
    record.stayOnPage();
    const Rect16 area = record.turnedArea();
    // What follows is appended in the record's order; needle_L2 stands between the two colours and
    // the needle picture comes after the frame numbers.
    record.display(18);
    record.le16(writeAddr);
    record.icon(background);
    record.le16(area.x).le16(area.y).le16(area.w).le16(area.h);
    record.point({quint16(X + pivot_X), quint16(Y + pivot_Y)});
    record.le16(startAngle).le16(finalAngle).le16(step);
    record.u8(swing);
    record.icon(pivotIcon);
    compileNumber(*this, record);
    record.u8(needleTypeToIndex(needleType)).le16(needle_W).le16(needle_L1);
    record.colour(needle_C1);
    record.le16(needle_L2);
    record.colour(needle_C2);
    compileFrames(*this, record);
    record.icon(needleIcon);

    // Gives the variable its first angle, so that the needle starts where the preview shows it.
    // The cast keeps the 16 bits as they are.
    record.build.varImage.storeWord(writeAddr, quint16(defaultValue));
    storeDefaultNumber(*this, record);
    record.parameterBlock(": Needle parameterAddr + datas are more than Max value");
}

} // namespace

const WidgetType &needleType()
{
    // Built once and kept until the program ends. The angle forms admit 359 as the start and 360
    // as the end, which allows a full turn from 0 and leaves repair() room to add a degree to any
    // start.
    static const WidgetTypeOf<P> type(
        {.word = "needle",
         .capacity = 16,
         .refusal = "Error needle index:",
         .full = "New needle id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"needle", "  Ready to make a new needle", "Needle gauge"}},
         .group = WidgetGroup::Picture,
         .staysOffStrip = true,
         .needs = Controller::RichWidgets,
         .sizeFromPreview = true},
        {fields::parameterAddr(),
         {"writeAddr", at<&P::writeAddr>, form::variable, "变量地址"},
         fields::rectangle(),
         {"background", at<&P::background>, form::text, "背景图片", edit::picture},
         {"pivot_X", at<&P::pivot_X>, form::decimal, "旋转中心X坐标", edit::part(PivotPart)},
         {"pivot_Y", at<&P::pivot_Y>, form::decimal, "旋转中心Y坐标", edit::part(PivotPart)},
         {"startAngle", at<&P::startAngle>, form::upTo<359>, "开始角度"},
         {"finalAngle", at<&P::finalAngle>, form::upTo<360>, "结束角度"},
         {"step", at<&P::step>, form::decimal, "旋转步进(度)"},
         {"defaultValue", at<&P::defaultValue>, form::decimal, "默认角度"},
         {"swing", at<&P::swing>, form::toggle, "动画效果", edit::enableDisable},
         {"pivotIcon", at<&P::pivotIcon>, form::text, "中心点图片", edit::picture},
         {"needleType", at<&P::needleType>, form::text, "指针类型", edit::drawMode},
         {"needle_W", at<&P::needle_W>, form::decimal, "指针宽度"},
         {"needle_L1", at<&P::needle_L1>, form::decimal, "指针长端长度"},
         {"needle_C1", at<&P::needle_C1>, form::colour, "右半部指针颜色", colour},
         {"needle_L2", at<&P::needle_L2>, form::decimal, "指针短端长度"},
         {"needle_C2", at<&P::needle_C2>, form::colour, "左半部指针颜色", colour},
         {"needleIcon", at<&P::needleIcon>, form::text, "指针图片", edit::picture},
         {"showNumber", at<&P::showNumber>, form::toggle, "显示图片数字", edit::enableDisable},
         {"showNumber_numberAddr", at<&P::showNumber_numberAddr>, form::lateAddress,
          Caption("    _变量地址", "    _numberAddr")},
         {"showNumber_defaultNumber", at<&P::showNumber_defaultNumber>, defaultNumber,
          Caption("    _默认数值", "    _defaultNumber")},
         {"showNumber_dataType", at<&P::showNumber_dataType>, dataType,
          Caption("    _数据类型", "    _dataType"), edit::dataTypeInt},
         {"showNumber_promptNum_X", at<&P::showNumber_promptNum_X>, form::decimal,
          Caption("    _数字X坐标", "    _promptNum_X"), edit::part(NumberPart)},
         {"showNumber_promptNum_Y", at<&P::showNumber_promptNum_Y>, form::decimal,
          Caption("    _数字Y坐标", "    _promptNum_Y"), edit::part(NumberPart)},
         {"showNumber_firstIcon", at<&P::showNumber_firstIcon>, form::text,
          Caption("    _首张图片", "    _firstIcon"), edit::firstPicture},
         {"showNumber_lastIcon", at<&P::showNumber_lastIcon>, form::text,
          Caption("    _末张图片", "    _lastIcon"), edit::lastPicture},
         {"showNumber_alignment", at<&P::showNumber_alignment>, form::text,
          Caption("    _对齐方式", "    _alignment"), edit::leftMiddleRight},
         {"showNumber_leadingZero", at<&P::showNumber_leadingZero>, form::toggle,
          Caption("    _前置补零", "    _leadingZero"), edit::enableDisable},
         {"showNumber_integerDigit", at<&P::showNumber_integerDigit>, form::decimal,
          Caption("    _数字整数位数", "    _integerDigit")},
         {"showNumber_decimalDigit", at<&P::showNumber_decimalDigit>, form::decimal,
          Caption("    _数字小数位数", "    _decimalDigit")},
         fields::name(),
         fields::lock()});
    return type;
}
