// The module's date and time in digit pictures.
#include "emulator/widgets/iconrow.h"
#include "emulator/widgets/kinds.h"

namespace {

struct Fields
{
    quint16 x = 0, y = 0, firstIcon = 0, lastIcon = 0;
    quint8 displayFormat = 0;

    void layout(auto &&fields) { fields(x, y, firstIcon, lastIcon, displayFormat); }
};

constexpr int weekFormat = 7, weekdayIcons = 14;

// "Y", "M" and "D" are the marks behind year, month and day.
const char *const formats[] = {
    "yyyy'Y'MM'M'dd hh:mm:ss",
    "yyyy'Y'MM'M'dd",
    "yyyy'Y'MM",
    "MM'M'dd",
    "hh:mm:ss",
    "hh:mm",
    "mm:ss",
    "",
    "yyyy'Y'MM'M'dd'D' hh:mm:ss",
    "yyyy'Y'MM'M'dd'D'",
    "yyyy'Y'MM'M'",
    "MM'M'dd'D'",
};

class Rtc : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    void second() override { redraw(); }

private:
    QRegion draw(const Canvas &canvas) override
    {
        if (f.displayFormat >= std::size(formats))
            return {};
        if (f.displayFormat == weekFormat) {
            const int weekday = board.clock.date().dayOfWeek() % 7;
            return IconRow(board, f.firstIcon + weekdayIcons + weekday, "0").draw(canvas, {f.x, f.y});
        }
        const QByteArray text = board.clock.toString(QLatin1String(formats[f.displayFormat])).toLatin1();
        return IconRow(board, f.firstIcon, text).draw(canvas, {f.x, f.y});
    }
};

} // namespace

const WidgetKind rtcKind{WidgetKind::Display, 6, makeWidget<Rtc>};
