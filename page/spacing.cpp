/*
 * Sorts the widgets of a band along one axis and moves those between the first and the last, which
 * stay where they are. All moves together become one step of the history.
 */
#include "page/spacing.h"

#include "page/band.h"
#include "page/openpage.h"

#include <algorithm>

void spaceWidgets(OpenPage &page, const QRect &band, Qt::Orientation direction)
{
    const auto edge = direction == Qt::Horizontal ? &WidgetPara::X : &WidgetPara::Y;
    std::vector<int> row = cornersInBand(page, band);
    if (row.size() < 3)
        return;
    std::stable_sort(row.begin(), row.end(),
                     [&](int a, int b) { return page.widget(a).*edge < page.widget(b).*edge; });
    const int first = page.widget(row.front()).*edge;
    // Whole pixels: four edges from 10 to 111 give a step of 33, so 10, 43, 76 and 111, and the
    // last gap takes the rest. A locked widget stays put but still counts.
    const int step = (page.widget(row.back()).*edge - first) / int(row.size() - 1);
    for (size_t i = 1; i + 1 < row.size(); ++i)
        if (!page.widget(row[i]).isLocked())
            page.changeWidget(row[i],
                              [&](WidgetPara &widget) { widget.*edge = qint16(first + step * int(i)); });
    page.saveStep();
}
