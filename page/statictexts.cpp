#include "page/statictexts.h"

#include "page/openpage.h"
#include "widgets/types.h"

namespace {

bool isConstant(const WidgetPara &widget)
{
    return widget.valueOf("Constant_Num").toInt() != 0;
}

QString settledLine(const WidgetPara &widget, Extent page, const ProjectFacts &facts)
{
    const WidgetPtr settled = widget.type->copy(widget);
    settled->settle(page, facts);
    return settled->toCfg();
}

QString updateClosedPage(Project &project, int page)
{
    const ProjectText file = project.loadPage(page);
    if (!file.isRead())
        return file.error;
    const ProjectFacts facts = project.facts();
    QStringList lines = file.lines;
    for (QString &line : lines)
        if (const WidgetType *type = typeOf(line))
            if (const WidgetPtr widget = type->fromCfg(line); isConstant(*widget))
                line = settledLine(*widget, facts.pagePictureSize(page), facts);
    return project.saveStep(page, lines);
}

} // namespace

void updateStaticTexts(OpenPage &page)
{
    for (int i = 0; i < page.count(); ++i) {
        const WidgetPara &widget = page.widget(i);
        if (isConstant(widget) && settledLine(widget, page.size(), page.facts()) != widget.toCfg())
            page.changeWidget(i, [&](WidgetPara &para) { para.settle(page.size(), page.facts()); });
    }
    page.saveStep();
    for (int other = 0; other < page.project().pageCount(); ++other)
        if (other != page.currentPage())
            if (const QString error = updateClosedPage(page.project(), other); !error.isEmpty())
                emit page.failed(error);
}
