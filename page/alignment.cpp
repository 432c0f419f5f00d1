/*
 * Moves or resizes the unlocked widgets in a band to match a reference rectangle. alignWidgets()
 * brings the reference's corner onto the page, lets align() set the chosen edge or size widget by
 * widget, and saves once at the end, so the whole act is one step.
 */
#include "page/alignment.h"

#include "page/band.h"
#include "page/openpage.h"

namespace {

void align(WidgetPara &widget, Alignment alignment, const QRect &reference)
{
    switch (alignment) {
    case Alignment::Left:
        widget.X = qint16(reference.x());
        break;
    case Alignment::Right:
        // A widget too wide to end at the reference's right edge starts at 0: 10 + 50 - 80 would
        // be -20.
        widget.X = qint16(qMax(0, reference.x() + reference.width() - widget.W));
        break;
    case Alignment::Top:
        widget.Y = qint16(reference.y());
        break;
    case Alignment::Bottom:
        widget.Y = qint16(qMax(0, reference.y() + reference.height() - widget.H));
        break;
    case Alignment::Width:
        widget.W = qint16(reference.width());
        break;
    case Alignment::Height:
        widget.H = qint16(reference.height());
        break;
    case Alignment::Shape:
        widget.W = qint16(reference.width());
        widget.H = qint16(reference.height());
        break;
    }
}

int onPage(int start, int length)
{
    return start < 0 || start > length ? 0 : start;
}

} // namespace

void alignWidgets(OpenPage &page, const QRect &band, Alignment alignment, QRect reference)
{
    // Each coordinate is put right by itself: an x of -5 becomes 0, while y and the size stay.
    reference.moveTo(onPage(reference.x(), page.size().width), onPage(reference.y(), page.size().height));
    for (int position : cornersInBand(page, band))
        if (!page.widget(position).isLocked())
            page.changeWidget(position, [&](WidgetPara &widget) {
                align(widget, alignment, reference);
                widget.takePreviewSize(page.size(), page.facts());
            });
    page.saveStep();
}
