// The module's date and time in digit pictures.
#include "common/text.h"
#include "emulator/widgets/iconrow.h"
#include "emulator/widgets/kinds.h"
#include "format/digitpictures.h"

namespace {

struct Fields
{
    quint16 x = 0, y = 0, firstIcon = 0, lastIcon = 0;
    quint8 displayFormat = 0;

    void layout(auto &&fields) { fields(x, y, firstIcon, lastIcon, displayFormat); }
};

class Rtc : public WidgetOf<Fields>
{
public:
    using WidgetOf::WidgetOf;

    // No variable is watched here: the redraw in each second is what moves the clock on.
    void second() override { redraw(); }

private:
    QRegion draw(const Canvas &canvas) override
    {
        // The format is a raw byte from the record, so it must be checked before it indexes
        // clockFormats below. A number past the table draws nothing.
        if (f.displayFormat >= std::size(clockFormats))
            return {};
        if (f.displayFormat == weekdayFormat) {
            // Qt counts Monday as 1 to Sunday as 7. The remainder makes Sunday 0 and Saturday 6,
            // so Wednesday takes the third picture after Sunday's.
            const int weekday = board.clock.date().dayOfWeek() % 7;
            return IconRow(board, f.firstIcon + sundayPicture + weekday, "0").draw(canvas, {f.x, f.y});
        }
        const QString text = timeText(board.clock, clockFormats[f.displayFormat]);
        return IconRow(board, f.firstIcon, text.toLatin1()).draw(canvas, {f.x, f.y});
    }
};

} // namespace

const WidgetKind rtcKind{WidgetKind::Display, 6, makeWidget<Rtc>};
