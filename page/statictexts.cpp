#include "page/statictexts.h"

#include "page/openpage.h"

void updateStaticTexts(OpenPage &page)
{
    for (int i = 0; i < page.count(); ++i) {
        const WidgetPara &widget = page.widget(i);
        const WidgetType &type = *widget.type;
        if (type.valueOf(widget, "Constant_Num").toInt() == 0)
            continue;
        const WidgetPtr updated = type.copy(widget);
        type.settle(*updated, page.size(), page.facts());
        if (type.toCfg(*updated) != type.toCfg(widget))
            page.changeWidget(i, [&](WidgetPara &para) { type.settle(para, page.size(), page.facts()); });
    }
    page.saveStep();
}
