// Makes the example project: a room thermostat. Draws its pictures, icons and fonts and lays out its pages.
#include "common/files.h"
#include "common/text.h"
#include "fonts/fontbin.h"
#include "page/openpage.h"
#include "tools/fontgen/fontplan.h"
#include "widgets/types.h"

#include <QDir>
#include <QGuiApplication>
#include <QPainter>
#include <QPainterPath>
#include <QtMath>

namespace {

constexpr int width = 800, height = 480, navigationHeight = 64;
const QColor textColour(0xF2F6FB), mutedColour(0x8FA3B8), warm(0xFF9F45), cool(0x5CC8FF), keyColour(0x2A3B50);
const QString family = QStringLiteral("Noto Sans CJK SC");

// Set in main before anything is drawn. File names are appended to it directly, hence the slash.
QString folder; // of the project, ending in "/"

QFont fontOf(int pixels, QFont::Weight weight = QFont::Normal)
{
    QFont font(family);
    // Pixels rather than points, so the pictures come out the same size whatever the screen's
    // resolution.
    font.setPixelSize(pixels);
    font.setWeight(weight);
    return font;
}

// The module keeps 4 bits of each colour of a transparent picture: a smooth gradient would show bands.
QImage ditheredToFourBits(const QImage &smooth)
{
    // A 4 by 4 ordered dither: neighbouring pixels round up at different values, so their average
    // comes close to the smooth colour.
    static const int thresholds[4][4]{{0, 8, 2, 10}, {12, 4, 14, 6}, {3, 11, 1, 9}, {15, 7, 13, 5}};
    QImage dithered = smooth.convertToFormat(QImage::Format_ARGB32);
    for (int y = 0; y < dithered.height(); ++y) {
        auto *line = reinterpret_cast<QRgb *>(dithered.scanLine(y));
        for (int x = 0; x < dithered.width(); ++x) {
            const auto step = [&](int value) {
                // Gives multiples of 17, which are the 16 levels that 4 bits can hold. A value of
                // 100 becomes 102 where the threshold is 2 or more and 85 where it is 0 or 1, so
                // 14 of 16 pixels take 102 and the average is 99.9. The largest sum, 255 + 15,
                // still gives 255.
                return (value + thresholds[y % 4][x % 4] * 17 / 16) / 17 * 17;
            };
            const QRgb pixel = line[x];
            // Alpha is kept as it is, so soft edges stay smooth here.
            line[x] = qRgba(step(qRed(pixel)), step(qGreen(pixel)), step(qBlue(pixel)), qAlpha(pixel));
        }
    }
    return dithered;
}

// A picture that is drawn and then saved in one of the project's folders.
class Picture : public QPainter
{
public:
    Picture(const QString &name, QSize size)
        : name(name)
        , image(size, QImage::Format_ARGB32_Premultiplied)
    {
        image.fill(Qt::transparent);
        // The painter is the base class and is built before the image, so it can't be given the
        // image any earlier than here.
        begin(&image);
        setRenderHint(Antialiasing);
        setPen(Qt::NoPen);
    }

    // Saving happens when the object goes out of scope, which is why the drawing functions put
    // each picture in a block of its own. The folder must exist by then, as saving an image
    // doesn't create it.
    ~Picture()
    {
        // Painting must stop before the image is replaced or saved, and before the image member is
        // destroyed, which happens ahead of the painter base.
        end();
        if (isDithered)
            image = ditheredToFourBits(image);
        image.save(folder + name);
    }

    void dither() { isDithered = true; } // when saved

    void box(const QRectF &place, const QColor &colour, qreal radius)
    {
        // Text, lines and arcs leave their pen set, and it would draw an outline round the box.
        setPen(Qt::NoPen);
        setBrush(colour);
        drawRoundedRect(place, radius, radius);
    }

    void text(const QRectF &place, const QString &text, int pixels, const QColor &colour = textColour,
              int alignment = Qt::AlignCenter, QFont::Weight weight = QFont::Normal)
    {
        setFont(fontOf(pixels, weight));
        setPen(colour);
        const qreal lift = alignment & Qt::AlignVCenter ? 0.07 * pixels : 0; // centres capitals and digits
        // Text that is larger than its place is drawn in full instead of being cut off.
        drawText(place.translated(0, -lift), alignment | Qt::TextDontClip, text);
    }

    void line(const QVector<QPointF> &points, const QColor &colour, qreal thickness)
    {
        setBrush(Qt::NoBrush);
        setPen(QPen(colour, thickness, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
        drawPolyline(QPolygonF(points));
    }

    // Degrees clockwise from straight down, as the module counts them.
    void arc(const QPointF &centre, qreal radius, qreal from, qreal to, const QBrush &brush, qreal thickness)
    {
        setBrush(Qt::NoBrush);
        setPen(QPen(brush, thickness, Qt::SolidLine, Qt::RoundCap));
        const QPointF corner(radius, radius);
        // Qt counts sixteenths of a degree anticlockwise from three o'clock, where straight down
        // is 270. An arc from 45 to 315 therefore starts at 225, the lower left, and spans -270,
        // clockwise over the top to the lower right.
        drawArc(QRectF(centre - corner, centre + corner), int(16 * (270 - from)), int(16 * (from - to)));
    }

private:
    const QString name;
    bool isDithered = false;
    QImage image;
};

QString icon(const char *name)
{
    return QStringLiteral("Icon/%1.png").arg(name);
}

// Symbols 0, 1 and 2 are a house, a dial and a pair of sliders, in the order of the navigation
// captions. They are drawn round the origin, which is moved to the given point and put back
// afterwards.
void drawSymbol(Picture &p, QPointF at, int symbol, const QColor &colour)
{
    p.save();
    p.translate(at);
    if (symbol == 0) {
        p.line({{-11, 0}, {0, -10}, {11, 0}}, colour, 2.5);
        p.line({{-8, 0}, {-8, 10}, {8, 10}, {8, 0}}, colour, 2.5);
    } else if (symbol == 1) {
        p.arc({0, 2}, 11, 60, 300, colour, 2.5);
        p.line({{0, 2}, {5, -4}}, colour, 2.5);
    } else {
        for (int y : {-6, 6}) {
            p.line({{-11, qreal(y)}, {11, qreal(y)}}, colour, 2.5);
            // The row's offset also serves as the knob's horizontal one, so the upper knob sits
            // left of the middle and the lower one right.
            p.box(QRectF(y - 4, y - 4, 8, 8), colour, 4);
        }
    }
    p.restore();
}

// What the pages have in common: backdrop, title and navigation.
void drawFrame(Picture &p, int page, const QString &title)
{
    QLinearGradient backdrop(0, 0, 0, height);
    backdrop.setColorAt(0, QColor(0x0E1621));
    backdrop.setColorAt(1, QColor(0x1B2A3D));
    p.fillRect(0, 0, width, height, backdrop);
    p.text({28, 14, 400, 36}, title, 22, textColour, Qt::AlignLeft | Qt::AlignVCenter, QFont::Bold);
    p.fillRect(0, height - navigationHeight, width, navigationHeight, QColor(0, 0, 0, 70));
    const QStringList captions{"Home", "Climate", "Settings"};
    for (int i = 0; i < captions.size(); ++i) {
        // Multiplying before dividing gives 0, 266 and 533, the same left edges as the buttons
        // that addNavigation lays over these captions.
        const int x = width * i / captions.size(), w = width / captions.size();
        const QColor colour = i == page ? warm : mutedColour;
        drawSymbol(p, QPointF(x + w / 2 - 44, height - navigationHeight / 2), i, colour);
        p.text({x + w / 2.0 - 22, height - navigationHeight, 100, navigationHeight}, captions[i], 17, colour,
               Qt::AlignLeft | Qt::AlignVCenter);
    }
}

void drawCard(Picture &p, const QRectF &place, const QString &caption)
{
    p.box(place, QColor(255, 255, 255, 16), 16);
    p.text(place.adjusted(18, 12, -18, 0), caption, 15, mutedColour, Qt::AlignLeft | Qt::AlignTop);
}

// Places on the page, shared by the backdrop pictures and, for some of them, the widgets. They end
// above the navigation bar, which starts at 480 - 64 = 416.
const QRect humidityCard(28, 92, 172, 108), outsideCard(28, 216, 172, 108), modeCard(600, 92, 172, 232);
const QRect gaugeCard(24, 64, 368, 336), curveCard(408, 64, 368, 200), heatCard(408, 276, 368, 124);
const QRect settingCards[]{{24, 64, 752, 76}, {24, 148, 752, 76}, {24, 232, 752, 76}, {24, 316, 752, 76}};

// The last day, a value each quarter of an hour in tenths of a degree, and the temperatures every six hours.
const QRect chart(450, 105, 291, 96);
// A day has 97 quarter-hour points if both ends are counted, and 97 times 3 pixels is the chart's
// width of 291. The limits are tenths too: 15.0 and 25.0 degrees.
constexpr int chartSpacing = 3, coldest = 150, warmest = 250;
const std::pair<const char *, const char *> temperatures[]{
    {"−24 h", "20.6"}, {"−18 h", "17.2"}, {"−12 h", "19.4"}, {"−6 h", "21.7"}, {"now", "20.8"}};
constexpr int temperatureCount = int(std::size(temperatures));

// Centres a box 52 wide under its moment on the chart. The first and last moments fall on the
// chart's first and last pixel columns, 450 and 740, so the boxes start at 424 and 714.
QRect temperaturePlace(int i)
{
    return {chart.x() + (chart.width() - 1) * i / (temperatureCount - 1) - 26, 211, 52, 28};
}

void drawChart(Picture &p)
{
    // Three lines, for 15, 20 and 25 degrees.
    for (int temperature = coldest; temperature <= warmest; temperature += 50) {
        // Warmer is higher up, so the offset is measured from the warmest value: 200 gives 105 +
        // 96 * 50 / 100 = 153. The half pixel puts the thin line on the middle of a pixel row, or
        // antialiasing would spread it over two.
        const qreal y = chart.y() + chart.height() * qreal(warmest - temperature) / (warmest - coldest) + 0.5;
        p.line({{qreal(chart.x()), y}, {qreal(chart.x() + chart.width()), y}}, QColor(255, 255, 255, 24), 1);
        p.text({418, y - 10, 24, 20}, QString::number(temperature / 10), 13, mutedColour,
               Qt::AlignRight | Qt::AlignVCenter);
    }
    // Only the times go into the picture, 23 pixels below the temperatures, which layOutClimate
    // adds as widgets so that they can change.
    for (int i = 0; i < temperatureCount; ++i)
        p.text(temperaturePlace(i).translated(0, 23), temperatures[i].first, 12, mutedColour);
}

const QSize stepSize(56, 56);
// They stand 8 pixels either side of the page's middle, x = 400, in the gap that the ring leaves
// at the bottom.
const QPoint stepPlaces[]{{336, 322}, {408, 322}};

// Used for the page picture and for the button icons alike, so an icon shown at the same place
// covers the drawn button exactly.
void drawStep(Picture &p, QPoint place, const char *sign, const QColor &colour)
{
    // One pixel in from the edge leaves the antialiased rim room inside an icon of exactly
    // stepSize.
    p.box({place + QPoint(1, 1), stepSize - QSize(2, 2)}, colour, stepSize.width() / 2);
    p.text({place - QPoint(0, 2), stepSize}, sign, 32);
}

// The number that starts each file name is the page's index in pageNames; the two keypad pictures
// carry on with 3 and 4.
void drawPages()
{
    {
        Picture p("Picture/0000_Home.png", {width, height});
        drawFrame(p, 0, "Living room");
        // The glow is centred near the middle of the ring, which the Home page places at (400,
        // 216).
        QRadialGradient glow(400, 220, 260);
        glow.setColorAt(0, QColor(255, 159, 69, 46));
        glow.setColorAt(1, QColor(255, 159, 69, 0));
        p.fillRect(140, 0, 520, height - navigationHeight, glow);
        drawCard(p, humidityCard, "Humidity  %");
        drawCard(p, outsideCard, "Outside  °C");
        drawCard(p, modeCard, "Mode");
        drawStep(p, stepPlaces[0], "−", keyColour);
        drawStep(p, stepPlaces[1], "+", keyColour);
    }
    {
        Picture p("Picture/0001_Climate.png", {width, height});
        drawFrame(p, 1, "Climate");
        drawCard(p, gaugeCard, "Humidity");
        drawCard(p, curveCard, "Temperature  °C");
        drawChart(p);
        drawCard(p, heatCard, "Heating circuits");
        p.text({426, 314, 90, 30}, "Floor", 16, textColour, Qt::AlignLeft | Qt::AlignVCenter);
        p.text({426, 352, 90, 30}, "Radiators", 16, textColour, Qt::AlignLeft | Qt::AlignVCenter);
    }
    {
        Picture p("Picture/0002_Settings.png", {width, height});
        drawFrame(p, 2, "Settings");
        const QStringList captions{"Display brightness", "Volume", "Night temperature  °C", "Child lock"};
        for (int i = 0; i < captions.size(); ++i) {
            p.box(settingCards[i], QColor(255, 255, 255, 16), 16);
            p.text(settingCards[i].adjusted(22, 0, 0, 0), captions[i], 19, textColour,
                   Qt::AlignLeft | Qt::AlignVCenter);
        }
        // The field for the night temperature. The keypad widget in layOutSettings has the same
        // rectangle, so a change must be made in both.
        p.box({600, 246, 152, 48}, QColor(0, 0, 0, 80), 10);
    }
}

struct Key
{
    const char *caption;
    int code;
};
// One table for drawing the keys and for making their touch areas, so the two can't drift apart. A
// code of 0 marks a place without a key, which the wide OK key covers.
const Key keys[4][4]{{{"7", '7'}, {"8", '8'}, {"9", '9'}, {"⌫", 0xF2}},
                     {{"4", '4'}, {"5", '5'}, {"6", '6'}, {"−", '-'}},
                     {{"1", '1'}, {"2", '2'}, {"3", '3'}, {"✕", 0xF0}},
                     {{"0", '0'}, {".", '.'}, {"", 0}, {"OK", 0xF1}}};

QRect keyPlace(int row, int column)
{
    const bool isWide = row == 3 && column == 3; // OK takes two places
    // Keys are 74 by 58 with gaps of 8, so columns start 82 apart and rows 66. OK starts at column
    // 2 and is 74 + 8 + 74 = 156 wide, ending at 336 like the column above it.
    return {16 + 82 * (isWide ? 2 : column), 88 + 66 * row, isWide ? 156 : 74, 58};
}

void drawKeypad()
{
    // Both pictures have the same layout and differ in the lighter keys. The pressed one belongs
    // to the page that the keys name as their pressPage.
    for (bool isPressed : {false, true}) {
        Picture p(isPressed ? "Picture/0004_Keypad pressed.png" : "Picture/0003_Keypad.png", {352, 364});
        p.fillRect(0, 0, 352, 364, QColor(0x141F2D));
        // The entry field. The keypad widget's input_X and input_Y, 32 and 30, lie inside it.
        p.box({16, 16, 320, 56}, QColor(0x0A1018), 10);
        for (int row = 0; row < 4; ++row)
            for (int column = 0; column < 4; ++column) {
                const Key &key = keys[row][column];
                if (!key.code)
                    continue;
                const QColor colour = key.code == 0xF1 ? warm : keyColour;
                p.box(keyPlace(row, column), isPressed ? colour.lighter(140) : colour, 10);
                p.text(keyPlace(row, column), key.caption, 24,
                       key.code == 0xF1 ? QColor(0x141F2D) : textColour, Qt::AlignCenter, QFont::Bold);
            }
    }
}

// A set of digit pictures: the digits, then the marks.
void drawDigits(int firstNumber, const QString &set, const QString &marks, int pixels, QFont::Weight weight)
{
    const QFontMetrics metrics(fontOf(pixels, weight));
    const QString characters = "0123456789" + marks;
    for (int i = 0; i < characters.size(); ++i) {
        // All digits get the width of a 0, so a number doesn't shift as its digits change. The
        // marks keep their own, narrower or wider.
        const int w = metrics.horizontalAdvance(i < 10 ? QChar('0') : characters[i]);
        // The first two places are filled here and %3 stays open until the picture is made. For
        // the small set the digit 4 becomes "0016_Small 4.png".
        const QString name =
            QStringLiteral("Icon/%1_%2 %3.png").arg(intToDecTextPadded(firstNumber + i, 4), set);
        Picture p(name.arg(i), {w, int(pixels * 0.98)});
        p.text({0, 0, qreal(w), pixels * 0.98}, characters[i], pixels, textColour, Qt::AlignCenter, weight);
    }
}

// The radius is also handed to the Home page's ring widget as slide_R, so that its knob follows
// the drawn arc.
constexpr int ringSize = 320, ringRadius = 142;
const QPointF ringCentre(ringSize / 2, ringSize / 2);

void drawIcons()
{
    // Ten digits and two marks make 12 pictures a set, hence the first numbers 0, 12 and 24. A
    // third mark would run into the numbers of the next set.
    drawDigits(0, "Large", ".-", 76, QFont::Normal);
    drawDigits(12, "Small", ".-", 34, QFont::Bold);
    drawDigits(24, "Time", ":/", 22, QFont::Bold);
    {
        Picture p(icon("0040_Ring"), {ringSize, ringSize});
        // The angles 45 and 315 must equal the startAngle and finalAngle of the ring widget, and
        // those of the lit ring below.
        p.arc(ringCentre, ringRadius, 45, 315, QColor(255, 255, 255, 28), 18);
        p.text({0, 72, ringSize, 30}, "Target  °C", 16, mutedColour);
        // The ring is placed at (240, 56), so this caption ends at x = 410 on the page, just left
        // of the current temperature at 420.
        p.text({70, 196, 100, 36}, "now", 17, mutedColour, Qt::AlignRight | Qt::AlignVCenter);
    }
    {
        Picture p(icon("0041_Ring lit"), {ringSize, ringSize});
        // A conical gradient runs anticlockwise, here from straight down, while the arc runs
        // clockwise. The red at 0.15 therefore lies near the arc's end, at the highest
        // temperature, and the blue at 0.85 near its start.
        QConicalGradient colours(ringCentre, 270);
        colours.setColorAt(0.15, QColor(0xFF5E3A));
        colours.setColorAt(0.5, warm);
        colours.setColorAt(0.85, cool);
        p.arc(ringCentre, ringRadius, 45, 315, colours, 18);
        // The ring's colours change gradually, so this is the picture that needs it.
        p.dither();
    }
    {
        Picture p(icon("0042_Ring knob"), {36, 36});
        // A translucent disc under the knob, 3 pixels larger all round, serves as its shadow.
        p.box({1, 1, 34, 34}, QColor(0, 0, 0, 60), 17);
        p.box({4, 4, 28, 28}, textColour, 14);
    }
    // The same two signs twice: in the warm colour while pressed and in the key colour otherwise.
    // The names are those that the varAdj widgets of the Home page refer to.
    const struct
    {
        const char *name, *sign;
        QColor colour;
    } steps[]{{"0043_Colder pressed", "−", warm},
              {"0044_Warmer pressed", "+", warm},
              {"0045_Colder", "−", keyColour},
              {"0046_Warmer", "+", keyColour}};
    for (const auto &step : steps) {
        Picture p(icon(step.name), stepSize);
        drawStep(p, {}, step.sign, step.colour);
    }
    // The numbers must follow one another, as the icon widget is given 0050 to 0052 as its range
    // and 0 to 2 as its values.
    const struct
    {
        const char *name, *caption;
        QColor colour;
    } modes[]{{"0050_Heat", "Heating", warm},
              {"0051_Eco", "Eco", QColor(0x7BD88F)},
              {"0052_Off", "Off", mutedColour}};
    for (const auto &mode : modes) {
        Picture p(icon(mode.name), {140, 176});
        // Picture starts without a pen, and no brush is set here, so the paths come out as
        // outlines.
        p.setPen(QPen(mode.colour, 5, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
        QPainterPath shape(QPointF(70, 22)); // a flame, a leaf, a switch
        // The last of the four digits in the name chooses the shape, so renumbering the icons
        // means changing these tests too.
        if (mode.name[3] == '0') {
            shape.cubicTo(104, 56, 108, 78, 96, 98);
            shape.cubicTo(86, 116, 54, 116, 44, 98);
            shape.cubicTo(34, 78, 56, 68, 70, 22);
        } else if (mode.name[3] == '1') {
            shape.cubicTo(116, 40, 112, 96, 70, 108);
            shape.cubicTo(28, 96, 24, 40, 70, 22);
            // A separate stroke for the leaf's middle vein, which runs on below the leaf as its
            // stalk.
            shape.moveTo(70, 52);
            shape.lineTo(70, 118);
        } else {
            shape.lineTo(70, 62);
            // The ring of the switch starts anew beside the bar and stays open at the top.
            shape.moveTo(44, 44);
            shape.cubicTo(16, 74, 36, 112, 70, 112);
            shape.cubicTo(104, 112, 124, 74, 96, 44);
        }
        p.drawPath(shape);
        p.text({0, 132, 140, 36}, mode.caption, 22, textColour, Qt::AlignCenter, QFont::Bold);
    }
    {
        Picture p(icon("0060_Dial"), {300, 286});
        for (int value = 0; value <= 100; value += 5) {
            const bool isLong = value % 20 == 0;
            // The scale covers 240 degrees, 2.4 for each unit: 0 is at 60, 50 straight up at 180
            // and 100 at 300. The needle widget uses the same 60 and 300 and the same centre.
            const qreal angle = qDegreesToRadians(60 + value * 2.4);
            // Clockwise from straight down with y growing downwards: angle 0 gives (0, 1), and 90
            // gives (-1, 0), to the left.
            const QPointF direction(-std::sin(angle), std::cos(angle)), centre(150, 150);
            // Dry air below 30 is orange, damp air above 65 blue, and what lies between green.
            const QColor colour = value < 30 ? warm : value > 65 ? cool : QColor(0x7BD88F);
            p.line({centre + direction * (isLong ? 112 : 120), centre + direction * 134}, colour,
                   isLong ? 5 : 3);
            if (isLong)
                p.text(QRectF(centre + direction * 88 - QPointF(24, 14), QSizeF(48, 28)),
                       QString::number(value), 18);
        }
        p.text({0, 236, 300, 30}, "%", 18, mutedColour);
    }
    {
        Picture p(icon("0061_Pivot"), {32, 32});
        p.box({0, 0, 32, 32}, textColour, 16);
        p.box({10, 10, 12, 12}, keyColour, 6);
    }
    // The first entry spells out the tuple so that the type of the list is known and the others
    // can be plain braces.
    for (const auto &[name, size, colour] :
         {std::tuple{"0062_Bar", QSize(216, 14), QColor(255, 255, 255, 28)},
          {"0063_Bar lit", QSize(216, 14), warm},
          {"0064_Slider", QSize(400, 10), warm}}) {
        Picture p(icon(name), size);
        p.box(QRect({}, size), colour, size.height() / 2);
    }
    {
        // Two pictures open at once, each with its own painter; both are saved at the end of the
        // block. The knob is as high as the whole back, so the bar of 10 is centred at (40 - 10) /
        // 2 = 15, which the slider widgets repeat as bar_Y.
        Picture back(icon("0068_Slider back"), {400, 40}), knob(icon("0065_Slider knob"), {40, 40});
        back.box({0, 15, 400, 10}, QColor(255, 255, 255, 40), 5);
        knob.box({2, 2, 36, 36}, textColour, 18);
    }
    for (bool isOn : {false, true}) {
        Picture p(icon(isOn ? "0067_Switch on" : "0066_Switch off"), {84, 44});
        p.box({0, 0, 84, 44}, isOn ? warm : keyColour, 22);
        // The knob keeps 4 pixels from either end: 44 + 36 + 4 = 84.
        p.box({isOn ? 44.0 : 4.0, 4, 36, 36}, textColour, 18);
    }
}

// Nothing is written if the glyphs can't be drawn; either failure gives false. All characters of
// the ASCII plan are accepted by the filter.
bool makeFont(const QString &name, int pixels, QSize cell)
{
    GlyphStyle style;
    style.font = fontOf(pixels);
    style.cell = cell;
    style.offset = {0, -6};
    style.pixelFormat = 2;
    FontPlan plan = planAscii(style, pixels / 4);
    return drawGlyphs(plan, style, [](int) { return true; }) &&
           writeFile(folder + "FontBin/" + name, plan.file);
}

using Values = QVector<std::pair<const char *, QString>>;

// A widget with the values that differ from those of a new one.
void add(OpenPage &page, const char *type, const QRect &place, const Values &values)
{
    const WidgetType &widgetType = *typeOf(type + QStringLiteral("_0"));
    const int position = page.createWidget(widgetType, place);
    page.changeWidget(position, [&](WidgetPara &widget) {
        for (const auto &[key, text] : values) {
            widget.setValue(key, text);
            // A key that reads back as null is one the widget type lacks, such as a misspelt one.
            // It is reported and the build goes on.
            if (widget.valueOf(key).isNull())
                qWarning("%s has no %s", type, key);
        }
        widget.settle(page.size(), page.facts());
    });
}

// The index in this list is the page number. It must agree with the layOuts table in makeProject,
// the picture numbers and the Page0002 to Page0004 that widgets name.
const QStringList pageNames{"Home", "Climate", "Settings", "Keypad", "Keypad pressed"};

// Lays a touch area over each caption but the current page's own. Depends on switchToPage having
// been called for the page.
void addNavigation(OpenPage &page)
{
    for (int i = 0; i < 3; ++i)
        if (i != page.currentPage())
            add(page, "button", {width * i / 3, height - navigationHeight, width / 3, navigationHeight},
                {{"name", "To " + pageNames[i]}, {"pageGoto", pageName(i)}});
}

// The names must be exactly those that drawDigits makes. The range takes in the two marks, so 0011
// is the minus sign.
const Values largeDigits{{"firstIcon", "0000_Large 0.png"}, {"lastIcon", "0011_Large 11.png"}};
const Values smallDigits{{"firstIcon", "0012_Small 0.png"}, {"lastIcon", "0023_Small 11.png"}};

void layOutHome(OpenPage &page)
{
    add(page, "RTC", {700, 20, 72, 24},
        {{"name", "Time"},
         {"firstIcon", "0024_Time 0.png"},
         {"lastIcon", "0035_Time 11.png"},
         {"displayFormat", "HH:MM"}});
    add(page, "pngNumber", {46, 134, 136, 34},
        smallDigits + Values{{"name", "Humidity"}, {"writeAddr", "0x0100"}, {"defaultNumber", "46"}});
    add(page, "pngNumber", {46, 258, 136, 34},
        smallDigits + Values{{"name", "Outside"},
                             {"writeAddr", "0x0101"},
                             {"defaultNumber", "8.5"},
                             {"decimalDigit", "1"}});
    // The target is in tenths of a degree: 50 to 300 is 5.0 to 30.0, and 215 shows as 21.5.
    add(page, "rtouch", {240, 56, ringSize, ringSize},
        largeDigits + Values{{"name", "Target"},
                             {"writeAddr", "0x0102"},
                             {"background", "0040_Ring.png"},
                             {"foreground", "0041_Ring lit.png"},
                             {"slideButton", "0042_Ring knob.png"},
                             {"slide_R", QString::number(ringRadius)},
                             {"touch_R", "30"},
                             {"minValue", "50"},
                             {"maxValue", "300"},
                             {"defaultValue", "215"},
                             {"startAngle", "45"},
                             {"finalAngle", "315"},
                             {"promptNum_x", "170"},
                             {"promptNum_y", "108"},
                             {"integerDigit", "2"},
                             {"decimalDigit", "1"},
                             {"alignment", "Middle"},
                             {"digitDisplayMode", "IconNum"},
                             {"reportToHost", "Enable"}});
    add(page, "pngNumber", {420, 254, 80, 34},
        smallDigits +
            Values{
                {"name", "Now"}, {"writeAddr", "0x0103"}, {"defaultNumber", "20.8"}, {"decimalDigit", "1"}});
    // Both buttons change the ring's own variable, 0x0102, within the same limits. A step of 5 is
    // half a degree.
    for (int i = 0; i < 2; ++i)
        add(page, "varAdj", {stepPlaces[i], stepSize},
            {{"name", i ? "Warmer" : "Colder"},
             {"writeAddr", "0x0102"},
             {"adjStep", "5"},
             {"minValue", "50"},
             {"maxValue", "300"},
             {"dataType", "short"},
             {"gradation", i ? "+" : "-"},
             {"cyclicalCounting", "Stop"},
             {"longPress", "Repeat"},
             {"unpressedIcon", i ? "0046_Warmer.png" : "0045_Colder.png"},
             {"pressedIcon", i ? "0044_Warmer pressed.png" : "0043_Colder pressed.png"},
             {"reportToHost", "Enable"}});
    // The touch area changes 0x0104, and the icon after it, at the same place, shows the result: 0
    // to 2 for Heat, Eco and Off. Settings such as the step stay as they are in a new widget.
    add(page, "varAdj", {616, 132, 140, 176},
        {{"name", "Next mode"},
         {"writeAddr", "0x0104"},
         {"minValue", "0"},
         {"maxValue", "2"},
         {"dataType", "short"},
         {"reportToHost", "Enable"}});
    add(page, "icon", {616, 132, 140, 176},
        {{"name", "Mode"},
         {"writeAddr", "0x0104"},
         {"firstIcon", "0050_Heat.png"},
         {"lastIcon", "0052_Off.png"},
         {"maxDisplayID", "2"},
         {"defaultDisplayID", "0"}});
}

void layOutClimate(OpenPage &page)
{
    // The default is an angle rather than a percentage: the 46 % of the Home page lies at 60 + 46
    // * 2.4, about 170 degrees.
    add(page, "needle", {58, 92, 300, 286},
        {{"name", "Humidity"},
         {"writeAddr", "0x0110"},
         {"background", "0060_Dial.png"},
         {"pivotIcon", "0061_Pivot.png"},
         {"pivot_X", "150"},
         {"pivot_Y", "150"},
         {"startAngle", "60"},
         {"finalAngle", "300"},
         {"defaultValue", "170"},
         {"needleType", "2Dsmooth"},
         {"needle_W", "12"},
         {"needle_L1", "96"},
         {"needle_L2", "24"},
         {"needle_C1", "0xF2F6FB"},
         {"needle_C2", "0xC3D0DE"}});
    // The limits and the middle come from the constants that drawChart uses, so the curve fits the
    // drawn scale. The reference value is (150 + 250) / 2 = 200.
    add(page, "curve", chart,
        {{"name", "Temperature"},
         {"y_ReferenceLine_referenceValue", QString::number((coldest + warmest) / 2)},
         {"lineColor", "0xFF9F45"},
         {"x_Spacing(Pixels)", QString::number(chartSpacing)},
         {"lineWidth", "3"},
         {"minData", QString::number(coldest)},
         {"maxData", QString::number(warmest)}});
    for (int i = 0; i < temperatureCount; ++i) {
        const bool isNow = i == temperatureCount - 1; // as on the first page
        add(page, "number", temperaturePlace(i),
            {{"name", QString(temperatures[i].first).remove("−")},
             {"writeAddr", isNow ? "0x0103" : intToHexText(0x0113 + i, 4)},
             {"fontID", "1"},
             {"alignment", "1"},
             {"defaultNumber", temperatures[i].second},
             {"integerDigit", "2"},
             {"decimalDigit", "1"},
             {"fontColor", "0xF2F6FB"}});
    }
    const char *const names[]{"Floor", "Radiators"};
    for (int i = 0; i < 2; ++i)
        add(page, "progress", {520, 322 + 38 * i, 216, 14},
            {{"name", names[i]},
             {"writeAddr", intToHexText(0x0111 + i, 4)},
             {"background", "0062_Bar.png"},
             {"barIcon", "0063_Bar lit.png"},
             {"defaultValue", i ? "35" : "70"}});
}

void layOutSettings(OpenPage &page)
{
    const char *const names[]{"Brightness", "Volume"};
    for (int i = 0; i < 2; ++i)
        add(page, "slider", {340, settingCards[i].y() + 18, 400, 40},
            {{"name", names[i]},
             {"writeAddr", intToHexText(0x0120 + i, 4)},
             {"background", "0068_Slider back.png"},
             {"barIcon", "0064_Slider.png"},
             {"slideButton", "0065_Slider knob.png"},
             {"bar_Y", "15"},
             {"defaultValue", i ? "40" : "80"},
             {"reportToHost", "Enable"}});
    // Opens page 3 over page 2. At x = 224 the 352 wide keypad is centred on 800, and from y = 40
    // it ends at 404, above the navigation. Entries are limited to 50 to 300, which with one
    // decimal is 5.0 to 30.0.
    add(page, "keypad", {600, 246, 152, 48},
        {{"name", "Entry"},
         {"writeAddr", "0x0122"},
         {"kpad_X", "224"},
         {"kpad_Y", "40"},
         {"input_X", "32"},
         {"input_Y", "30"},
         {"input_Min", "50"},
         {"input_Max", "300"},
         {"inputLimit", "true"},
         {"integerDigit", "2"},
         {"decimalDigit", "1"},
         {"fontID", "01_Font28.bin"},
         {"fontWidth", "16"},
         {"fontColor", "0xF2F6FB"},
         {"cursorColor", "0xFF9F45"},
         {"pageID", "Page0003"},
         {"backgroundPage", "Page0002"},
         {"reportToHost", "Enable"}});
    // Shows the variable that the keypad fills in, 0x0122, inside the same field.
    add(page, "number", {616, 256, 120, 28},
        {{"name", "Night temperature"},
         {"writeAddr", "0x0122"},
         {"fontID", "1"},
         {"alignment", "1"},
         {"defaultNumber", "17.0"},
         {"integerDigit", "2"},
         {"decimalDigit", "1"},
         {"fontColor", "0xF2F6FB"}});
    // Works like the mode on the Home page: the touch area changes 0x0123 between 0 and 1, and the
    // icon over the same place shows the switch off or on.
    add(page, "varAdj", {668, 332, 84, 44},
        {{"name", "Switch child lock"},
         {"writeAddr", "0x0123"},
         {"minValue", "0"},
         {"maxValue", "1"},
         {"dataType", "short"},
         {"reportToHost", "Enable"}});
    add(page, "icon", {668, 332, 84, 44},
        {{"name", "Child lock"},
         {"writeAddr", "0x0123"},
         {"firstIcon", "0066_Switch off.png"},
         {"lastIcon", "0067_Switch on.png"},
         {"maxDisplayID", "1"},
         {"defaultDisplayID", "1"}});
}

void layOutKeypad(OpenPage &page)
{
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 4; ++column)
            if (const Key &key = keys[row][column]; key.code)
                add(page, "kbkey", keyPlace(row, column),
                    {{"name", "Key " + QString(key.caption)},
                     {"keyCode", intToHexText(key.code, 4)},
                     {"pressPage", "Page0004"}});
}

// Returns an empty text on success and the error otherwise. The folders come first, since pictures
// and font are saved into them, and the widgets that name those files come last.
QString makeProject()
{
    for (const QString &name : projectFolders)
        QDir().mkpath(folder + name);
    drawPages();
    drawKeypad();
    drawIcons();
    if (!makeFont("01_Font28.bin", 22, {24, 28}))
        return "The font could not be written";

    ProjectSettings settings;
    settings.icType = 7;
    settings.byteSwap = false;
    settings.lcdWidth = width;
    settings.lcdHeight = height;
    settings.hbpd = 46;
    settings.hfpd = 210;
    settings.hspw = 4;
    settings.vbpd = 23;
    settings.vfpd = 22;
    settings.vspw = 3;
    settings.pclkFalling = settings.deHigh = true;
    settings.colorOutputIndex = settings.pictureFormat = 1;
    settings.fixedTimestamp = true; // or each build would change the settings file
    Project::Opened made = Project::create(folder + "Thermostat.uiprj", settings);
    if (!made.project)
        return made.error;

    OpenPage page(*made.project);
    // Connected before the first page is touched, so that errors from the steps below are printed
    // too.
    QObject::connect(&page, &OpenPage::failed,
                     [](const QString &error) { qWarning("%s", qPrintable(error)); });
    // One entry for each name in pageNames, in the same order. The pressed keypad has a picture
    // but no widgets, hence the empty function.
    void (*const layOuts[])(OpenPage &){layOutHome, layOutClimate, layOutSettings, layOutKeypad,
                                        [](OpenPage &) {}};
    for (int i = 0; i < pageNames.size(); ++i) {
        // Comes first, because the name, the navigation and the widgets all go to the current
        // page.
        page.switchToPage(i);
        PagePara para = page.pagePara();
        para.name = pageNames[i];
        page.setPagePara(para);
        // The two keypad pages have no navigation bar.
        if (i < 3)
            addNavigation(page);
        layOuts[i](page);
        page.saveStep();
    }
    page.switchToPage(0);
    QString error = made.project->saveAllPages();
    // The project is closed even if saving failed, and both errors are joined into one text.
    error += made.project->close();
    // Done after closing, so that files written until then are caught as well.
    QDir plugin(folder + "Plugin");
    for (const QString &copy : plugin.entryList({"*.bak", "LastPage.txt"}))
        plugin.remove(copy);
    return error;
}

} // namespace

int main(int argc, char *argv[])
{
    // Must exist before any font is measured or text painted. It also takes Qt's own options out
    // of argc, so the check that follows counts what is left.
    QGuiApplication application(argc, argv);
    if (argc != 2) {
        qWarning("Usage: thermostat FOLDER (a new one)");
        return 2;
    }
    folder = QDir(argv[1]).absolutePath() + '/';
    const QString error = makeProject();
    if (!error.isEmpty())
        qWarning("%s", qPrintable(error));
    // The exit code is 0 for success, 1 for a failed build and 2 for wrong arguments.
    return error.isEmpty() ? 0 : 1;
}
