// A needle that a variable turns, over a dial. It can show another variable as a number.
#include "common/geometry.h"
#include "emulator/widgets/iconrow.h"
#include "emulator/widgets/interval.h"
#include "emulator/widgets/kinds.h"
#include "emulator/widgets/numbertext.h"

namespace {

// Moves a needle towards its variable's value in intervals of ticks, and draws it over a dial as a
// shape or as a picture from a series. tick() owns the movement: it limits the value, writes the
// limited value back and brings the angle in shown closer to it. Drawing reads shown rather than
// the variable, so the needle can lag behind. A change of the separate number variable is noticed
// through showsChange() instead.
constexpr int ticksBetweenSteps = 6;

struct Fields
{
    quint16 valueAddr = 0, background = 0, x = 0, y = 0, w = 0, h = 0, pivotX = 0, pivotY = 0;
    quint16 startAngle = 0, finalAngle = 0, step = 0;
    quint8 swings = 0;
    quint16 centreIcon = 0;
    quint8 showsNumber = 0;
    quint16 numberAddr = 0;
    quint8 numberType = 0;
    quint16 numberX = 0, numberY = 0, firstDigit = 0, lastDigit = 0;
    quint8 alignment = 0, integerDigit = 0, decimalDigit = 0, needleType = 0; // bit 7: leading zeros
    quint16 width = 0, tail = 0;
    quint32 rightColour = 0;
    quint16 length = 0;
    quint32 leftColour = 0;
    quint16 firstFrame = 0;

    void layout(auto &&fields)
    {
        fields(valueAddr, background, x, y, w, h, pivotX, pivotY, startAngle, finalAngle, step, swings,
               centreIcon, showsNumber, numberAddr, numberType, numberX, numberY, firstDigit, lastDigit,
               alignment, integerDigit, decimalDigit, needleType, width, tail, low24(rightColour), length,
               low24(leftColour), firstFrame);
    }

    QRect area() const { return {x, y, w, h}; }
    QPoint pivot() const { return {pivotX, pivotY}; }
};

enum Type { Kite, SmoothKite, Png, Animation, Line, Icon };

class Needle : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    void tick(int ticks) override
    {
        if (!interval.passes(ticks, ticksBetweenSteps))
            return;
        // A value outside the angles is corrected in the variable too: with angles from 30 to 270,
        // a written 300 becomes 270 there.
        const int wanted = limited();
        if (wanted != board.vars.word(f.valueAddr))
            board.writeWord(f.valueAddr, quint16(wanted));
        if (wanted == shown)
            return;
        // A swinging needle moves by one step an interval: from 10 to 25 with a step of 10 it
        // shows 20, then 25. Otherwise it covers up to 360 degrees at once.
        const int way = f.swings == 1 ? f.step : 360;
        shown = wanted > shown ? qMin(wanted, shown + way) : qMax(wanted, shown - way);
        redraw();
    }

private:
    int limited() const
    {
        // Should the final angle lie below the start angle, the start angle wins, since it is
        // applied last.
        return qMax<int>(f.startAngle, qMin<int>(board.vars.word(f.valueAddr), f.finalAngle));
    }

    void read(const ImageReader &from) override
    {
        WidgetOf::read(from);
        // The needle starts at its value instead of swinging there from 0. The fields must have
        // been read before this.
        shown = limited();
    }

    bool showsChange() const override
    {
        // The needle's own variable is missing here because tick() watches it and asks for the
        // redraw.
        return f.showsNumber && board.vars.changed(f.numberAddr, DataType::wordsOf(f.numberType));
    }

    QPoint point(int turn, int distance) const // clockwise from straight up on the turned screen
    {
        // The screen's rotation is added because the pivot and the result are in panel
        // coordinates. On an unturned screen, shown = 90 with turn = 0 points right, and turn =
        // 180 gives the opposite direction, left.
        const int angle = shown + turn + 90 * board.image.rotation();
        // The cosine is negated because y grows downwards. Both parts are cut to whole pixels
        // towards zero.
        return f.pivot() + QPoint(int(sinDeg(angle) * distance), -int(cosDeg(angle) * distance));
    }

    QRegion draw(const Canvas &canvas) override
    {
        // This type draws its frame alone, without background, centre or number, and is not
        // clipped to the area.
        if (f.needleType == Icon)
            return drawFrame(canvas);
        const Canvas inside = canvas.within(f.area());
        inside.draw(f.area().topLeft(), board.icon(f.background));
        if (f.needleType == Animation)
            drawFrame(inside);
        else
            inside.paint(f.area(), [this](QPainter &painter) { drawShape(painter); });
        // The centre picture comes after the needle to cover its pivot, and the number after both
        // to stay readable. Halving the picture's size puts its middle on the pivot.
        const QImage centre = board.icon(f.centreIcon);
        inside.draw(f.pivot() - QPoint(centre.width() / 2, centre.height() / 2), centre);
        drawNumber(inside);
        return f.area();
    }

    void drawShape(QPainter &painter) const
    {
        const QColor right = QColor::fromRgb(board.image.colour(f.rightColour));
        const QColor left = QColor::fromRgb(board.image.colour(f.leftColour));
        // The needle reaches past the pivot: the tail's end lies opposite the tip.
        const QPoint tip = point(0, f.length), end = point(180, f.tail);
        painter.setRenderHint(QPainter::Antialiasing, f.needleType != Kite);
        if (f.needleType == Line) {
            painter.setPen(QPen(right, f.width / 2, Qt::SolidLine, Qt::RoundCap));
            painter.drawLine(tip, end);
        } else if (f.needleType != Png) {
            // Two triangles share the line from tip to tail and make up the kite. Their outer
            // corners stand half the width to either side of the pivot, so a width of 10 puts them
            // 5 pixels away.
            for (const auto &[turn, colour] : {std::pair(270, left), std::pair(90, right)}) {
                painter.setPen(colour);
                painter.setBrush(colour);
                painter.drawPolygon(QPolygon(QVector<QPoint>{point(turn, f.width / 2), tip, end}));
            }
        }
    }

    // One frame at the first angle, one after each step and one at the last.
    QRect drawFrame(const Canvas &canvas) const
    {
        // Adding step - 1 at the final angle rounds the division up there. From 0 to 100 in steps
        // of 30, the angles 0, 30, 60 and 90 give frames 0 to 3, and 100 gives (100 + 29) / 30 =
        // 4. A step of 0 leaves the first frame.
        const int passed = shown - f.startAngle + (shown == f.finalAngle && f.step ? f.step - 1 : 0);
        const auto frame =
            board.image.needleFrame(f.firstFrame + (f.step ? passed / f.step : 0), board.language());
        const QPoint corner = f.pivot() - QPoint(f.tail, f.tail) + frame.offset;
        canvas.draw(corner, frame.picture);
        return QRect(corner, frame.picture.size());
    }

    void drawNumber(const Canvas &canvas) const
    {
        if (f.showsNumber != 1 || !VarMemory::holds(f.numberAddr))
            return;
        const bool isSigned = f.numberType & DataType::Signed;
        const QByteArray text = numberText(board.vars.number(f.numberAddr, f.numberType), isSigned,
                                           {f.integerDigit, f.decimalDigit, bool(f.alignment & 0x80)});
        // The low seven bits hold the alignment, and values above 2 count as 2. An alignment byte
        // of 0x81 thus means leading zeros and alignment 1.
        IconRow(board, f.firstDigit, text).draw(canvas, {f.numberX, f.numberY}, qMin(f.alignment & 0x7F, 2));
    }

    int shown = 0;
    Interval interval;
};

} // namespace

const WidgetKind needleKind{WidgetKind::Display, 18, makeWidget<Needle>};
