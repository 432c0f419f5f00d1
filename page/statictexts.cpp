#include "page/statictexts.h"

#include "page/openpage.h"

void updateStaticTexts(OpenPage &page)
{
    for (int i = 0; i < page.count(); ++i) {
        const WidgetPara &widget = page.widget(i);
        if (widget.valueOf("Constant_Num").toInt() == 0)
            continue;
        const WidgetPtr updated = widget.type->copy(widget);
        updated->settle(page.size(), page.facts());
        if (updated->toCfg() != widget.toCfg())
            page.changeWidget(i, [&](WidgetPara &para) { para.settle(page.size(), page.facts()); });
    }
    page.saveStep();
}
