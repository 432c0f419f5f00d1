/*
 * Puts a renamed copy of a widget on the same page, with the language texts of the original under
 * the new name. If the texts can't be copied, the clone is added all the same and the error
 * returned.
 */
#include "page/clone.h"

#include "page/openpage.h"

namespace {

// A widget that reaches beyond the page gives a clone that ends at its border.
qint16 clonedPlace(int start, int length, int room)
{
    // In a room of 800, a widget at 100 gives a clone at 110; one at 780 with a length of 50 gives
    // one at 750.
    return qint16(start + length > room ? qMax(0, room - length) : start + 10);
}

} // namespace

QString cloneWidget(OpenPage &page, int position)
{
    const WidgetPara &widget = page.widget(position);
    const int slot = page.freeSlot(*widget.type);
    if (slot < 0)
        return widget.type->fullText();
    WidgetPtr clone = widget.type->copy(widget);
    clone->rename(slot);
    clone->X = clonedPlace(widget.X, widget.W, page.size().width);
    clone->Y = clonedPlace(widget.Y, widget.H, page.size().height);

    const QString texts = page.project().languageFile(page.currentPage());
    const QString error =
        page.project().copyTexts(texts, page.currentPage(), {{widget.objectName, clone->objectName}});
    std::vector<WidgetPtr> added;
    added.push_back(std::move(clone));
    page.addWidgets(std::move(added));
    return error;
}
