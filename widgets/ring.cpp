/*
 * Draws a ring picture up to an angle and puts the value on it as a number, made from a font or
 * from digit pictures. The display mode steers nearly everything about the number: which rows are
 * used, whether it can be placed, which faults are told and how it is drawn. Widgets derived from
 * RingPara combine the ring_ functions for their preview and record, drawing the ring before the
 * number.
 */
#include "widgets/ring.h"

#include "common/pictures.h"
#include "common/ring.h"
#include "fonts/fonts.h"
#include "widgets/digitstrip.h"
#include "widgets/numbers.h"

#include <QPainter>

namespace {

enum NumberMode { NoNumber, FontNumber, IconNumber };

// The value is a whole number with an implied point: 1234 with two decimals reads "12.34".
QString valueText(const RingPara &p, int value)
{
    const int decimals = qMin<int>(p.decimalDigit, 9);
    return decimals == 0 ? QString::number(value)
                         : QString::number(double(value) / double(powerOfTen(decimals)), 'f', decimals);
}

} // namespace

void RingPara::start(const Creation &creation)
{
    takeAddresses(creation.addresses);
    // The number's place is relative to the widget and begins in its middle, at 100 for a W of
    // 200.
    promptNum_X = quint16(W / 2);
    promptNum_Y = quint16(H / 2);
}

void RingPara::repair()
{
    orderLimits(minValue, maxValue, defaultValue);
    // Angles of 200 and 90 become 200 and 201. Equal angles stay as they are, and
    // ring_ValueAngle() returns 0 for them.
    if (finalAngle < startAngle)
        finalAngle = startAngle + 1;
}

// There is nothing to place while no number is shown.
Editor RingPara::editor(const Field &field) const
{
    const bool placesNumber = field.editor.kind == Editor::Part && field.editor.part == NumberPart;
    return placesNumber && numberShowModeToIndex(digitDisplayMode) == 0 ? Editor() : field.editor;
}

bool RingPara::uses(const Field &field) const
{
    const int mode = numberShowModeToIndex(digitDisplayMode);
    // Font rows count only for a font number and picture rows only for a picture number; the other
    // rows count in each mode.
    switch (field.editor.kind) {
    case Editor::Font:
        return mode == FontNumber;
    case Editor::FirstPicture:
    case Editor::LastPicture:
        return mode == IconNumber;
    default:
        return true;
    }
}

std::optional<NumberLayout> RingPara::numberLayout() const
{
    if (numberShowModeToIndex(digitDisplayMode) == NoNumber)
        return {};
    return NumberLayout{writeAddr, "short", integerDigit, decimalDigit};
}

void RingPara::tellFaults(WidgetFaults &faults) const
{
    if (numberShowModeToIndex(digitDisplayMode) == IconNumber)
        tellLackedPictures(faults, firstIcon, lastIcon, valueText(*this, defaultValue),
                           highestDigit(minValue, maxValue));
}

int ring_ValueAngle(const RingPara &p)
{
    // Also keeps the division below from meeting a zero range. With angles 0 to 359 and limits 0
    // to 100, a value of 50 gives 17950 / 100 = 179, rounded down.
    if (p.startAngle >= p.finalAngle || p.minValue >= p.maxValue)
        return 0;
    return p.startAngle +
           (p.defaultValue - p.minValue) * (p.finalAngle - p.startAngle) / (p.maxValue - p.minValue);
}

QImage ring_Draw(const RingPara &p, const ProjectFacts &project, int degrees)
{
    const QImage foreground = readImageFile(project.iconPath(p.foreground));
    const bool isRingOnly = p.background.isEmpty() && !foreground.isNull();
    QImage picture = canvasOn(readImageFile(project.iconPath(p.background)),
                              isRingOnly ? foreground.size() : QSize(p.W, p.H));
    if (!picture.isNull())
        QPainter(&picture).drawImage(0, 0, ringUpTo(foreground, degrees));
    return picture;
}

QImage ring_DrawNumber(const RingPara &p, const ProjectFacts &project)
{
    const int mode = numberShowModeToIndex(p.digitDisplayMode);
    if (mode == FontNumber) {
        const QString font = fontFileOf(project.fontFolder(), p.fontID);
        return font.isEmpty() ? QImage() : renderFontBinText(valueText(p, p.defaultValue), font, p.fontColor);
    }
    if (mode == NoNumber || p.firstIcon.isEmpty() || p.lastIcon.isEmpty())
        return {};
    const DigitStrip digits(project, p.firstIcon);
    // Digit pictures are drawn without a sign. The value is widened to int first, so that -32768
    // has a positive counterpart.
    const QString text = valueText(p, qAbs(int(p.defaultValue)));
    // Each character, the point too, gets the width of the "0" picture: "12.5" with digits 20 wide
    // takes 80.
    return digits.isNull() ? QImage() : digits.draw(text, text.size() * digits.picture(u'0').width());
}

void ring_PlaceNumber(const RingPara &p, const ProjectFacts &project, QImage &picture)
{
    const QImage number = ring_DrawNumber(p, project);
    if (number.isNull() || picture.isNull())
        return;
    // For a number 60 wide this is 0, 30 or 60, which puts its left edge, middle or right edge at
    // promptNum_X.
    const int left = number.width() * leftMiddleRightToIndex(p.alignment) / 2;
    QPainter(&picture).drawImage(p.promptNum_X - left, p.promptNum_Y, number);
}

void ring_CompileNumber(const RingPara &p, RecordWriter &record)
{
    record.point({quint16(p.X + p.promptNum_X), quint16(p.Y + p.promptNum_Y)});
    record.u8(p.integerDigit).u8(p.decimalDigit).u8(leftMiddleRightToIndex(p.alignment)).u8(p.fontID);
    record.colour(p.fontColor);
    record.icon(p.firstIcon);
    record.icon(p.lastIcon);
    record.u8(numberShowModeToIndex(p.digitDisplayMode));
}
