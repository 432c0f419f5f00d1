// The trend of one of the module's curve channels.
#include "common/pictures.h"
#include "common/text.h"
#include "widgets/types.h"

#include <QPainter>

namespace {

struct CurvePara : WidgetPara
{
    quint16 y_ReferenceLine = 0, y_ReferenceLine_referenceValue = 0; // a row, and the value drawn on it
    quint16 hiddenNumber = 256;                                      // only carried along
    quint32 lineColor = 0x00B400;
    quint8 channel = 0, x_Spacing = 1, lineWidth = 1;
    QString direction = "R-L";
    qint32 maxData = 256, minData = 0; // the range as high as the widget

    void start(const Creation &) override { y_ReferenceLine = y_ReferenceLine_referenceValue = H / 2; }
    void repair() override;
    QString labelText() const override { return name; }
    // The host adds values to the channel there, and reads none.
    QVector<ParaVariable> variables() const override
    {
        constexpr int channels = 12;
        return channel < channels ? QVector<ParaVariable>{{"channel", quint16(0xC000 | 1 << channel), 0}}
                                  : QVector<ParaVariable>();
    }
    QImage preview(const ProjectFacts &) const override;
    void tellFaults(WidgetFaults &faults) const override;
    void compileRecord(RecordWriter &record) const override;
};

using P = CurvePara;

const Form highestData{[](const ValueRef &to, const QString &text) {
                           form::decimal.read(to, firstNumberOf(text) < 0 ? QStringLiteral("256") : text);
                       },
                       form::decimal.write, nullptr, form::decimal.apply};

// Pixels for each step of the data, times 256.
int verticalScale(const P &p)
{
    const qint64 tenths = p.H * qint64(2560) / (qint64(p.maxData) - p.minData);
    return int(qMin<qint64>(tenths / 10 + (tenths % 10 > 5 ? 1 : 0), 0xFFFF));
}

// The module divides by the range and steps by the spacing.
void CurvePara::repair()
{
    if (direction != QLatin1String("L-R"))
        direction = "R-L";
    if (maxData <= minData)
        minData = 0;
    maxData = qMax(1, maxData);
    x_Spacing = qMax<quint8>(1, x_Spacing);
}

// The reference line; there is no data to draw.
QImage CurvePara::preview(const ProjectFacts &) const
{
    QImage picture = transparentImage(W, H);
    if (picture.isNull())
        return picture;
    QPen pen(Qt::red, 1);
    pen.setDashPattern({3, 4});
    QPainter painter(&picture);
    painter.setPen(pen);
    painter.drawLine(0, y_ReferenceLine, W - 1, y_ReferenceLine);
    return picture;
}

// Whether the module draws all of the range within the widget, and not as a flat line.
bool showsRange(const P &p)
{
    const qint64 scale = verticalScale(p);
    const auto rowOf = [&](qint64 value) { // as the module counts, which drops fractions
        return p.y_ReferenceLine + (p.y_ReferenceLine_referenceValue * scale >> 8) - (value * scale >> 8);
    };
    const int tolerance = qMax(1, p.H / 20);
    return scale > 0 && rowOf(p.maxData) >= -tolerance && rowOf(p.minData) <= p.H + tolerance;
}

QStringList beginAtLowerEdge(P &p, const WidgetFaults &faults)
{
    p.y_ReferenceLine = quint16(p.H);
    p.y_ReferenceLine_referenceValue = quint16(p.minData);
    return {faults.tr("y_ReferenceLine %1").arg(p.H), faults.tr("_referenceValue %1").arg(p.minData)};
}

// The module knows whole scales only. Below a scale of 2 the next lower one would leave half of the height
// empty, or draw nothing: then only a higher curve helps.
QStringList fitRange(P &p, const WidgetFaults &faults)
{
    const qint64 range = qint64(p.maxData) - p.minData, lowerScale = 256 * p.H / range;
    if (lowerScale > 1) {
        p.maxData = int(p.minData + 256 * p.H / lowerScale);
        return {faults.tr("maxData %1").arg(p.maxData)};
    }
    const qint64 needed = (range * qMax(1, verticalScale(p)) + 255) / 256;
    p.H = qint16(qMin<qint64>(needed, 0x7FFF));
    return QStringList(faults.tr("H %1 (or let the host send smaller values)").arg(needed)) +
           beginAtLowerEdge(p, faults);
}

// Keeps the reference line where it can be kept.
QStringList fitReference(P &p, const WidgetFaults &faults)
{
    const qint64 range = qint64(p.maxData) - p.minData;
    const qint64 value = p.minData + (p.H - p.y_ReferenceLine) * range / p.H;
    p.y_ReferenceLine_referenceValue = quint16(value);
    if (value == quint16(value) && showsRange(p))
        return {faults.tr("_referenceValue %1").arg(value)};
    return beginAtLowerEdge(p, faults);
}

void CurvePara::tellFaults(WidgetFaults &faults) const
{
    if (H <= 0 || !faults.project.controller().has(type->traits.needs) || showsRange(*this))
        return;
    P curve = *this, lowest = *this;
    beginAtLowerEdge(lowest, faults);
    QStringList fitting;
    if (!showsRange(lowest))
        fitting += fitRange(curve, faults);
    if (!showsRange(curve))
        fitting += fitReference(curve, faults);
    faults.add(faults.tr("the values from %1 to %2 do not fit its height: choose %3")
                   .arg(minData)
                   .arg(maxData)
                   .arg(fitting.join(", ")));
}

void CurvePara::compileRecord(RecordWriter &record) const
{
    record.stayOnPage();
    record.display(13);
    record.inclusiveArea(record.turnedArea());
    record.le16(y_ReferenceLine).le16(y_ReferenceLine_referenceValue).le16(verticalScale(*this));
    record.colour(lineColor);
    record.u8((channel & 0x7F) | (direction == QLatin1String("L-R") ? 0x80 : 0));
    record.u8(x_Spacing).u8(lineWidth);
    record.parameterBlock(": Curve parameterAddr + datas are more than Max value");
}

} // namespace

const WidgetType &curveType()
{
    static const WidgetTypeOf<P> type(
        {.word = "curve",
         .capacity = 12,
         .refusal = "Error edit index:",
         .full = "New Curve id is over the maximum",
         .list = WidgetTraits::Display,
         .tools = {{"curve", "  Ready to make a new Curve", "Curve"}},
         .group = WidgetGroup::Picture,
         .staysOffStrip = true,
         .needs = Controller::RichWidgets,
         .sizeFromPreview = true},
        {fields::parameterAddr(),
         fields::rectangle(),
         {"y_ReferenceLine", at<&P::y_ReferenceLine>, form::decimal},
         {"y_ReferenceLine_referenceValue", at<&P::y_ReferenceLine_referenceValue>, form::decimal,
          Caption("    _referenceValue", "    _referenceValue")},
         {"hiddenNumber", at<&P::hiddenNumber>, form::decimal, noRow},
         {"lineColor", at<&P::lineColor>, form::colour, "曲线颜色", edit::colour("Select Color")},
         {"channel", at<&P::channel>, form::decimal, "曲线通道", edit::channel},
         {"x_Spacing(Pixels)", at<&P::x_Spacing>, form::decimal, "描点间隔(Pixels)"},
         {"lineWidth", at<&P::lineWidth>, form::decimal, "线宽"},
         fields::name(),
         {"direction", at<&P::direction>, form::text, "描点方向", edit::rlLr},
         {"maxData", at<&P::maxData>, highestData, "最大值"},
         {"minData", at<&P::minData>, form::decimal, "最小值"},
         fields::lock()});
    return type;
}
