/*
 * Lists the widgets that use constant texts, and renews the copies of those texts in their lines.
 * The open page is read and changed through OpenPage, the others through the project's stored
 * lines, and on both ways settle() does the renewing.
 */
#include "page/statictexts.h"

#include "page/openpage.h"
#include "page/pagecontents.h"
#include "widgets/types.h"

namespace {

int constantTextOf(const WidgetPara &widget) // 0 for none
{
    // toInt() gives 0 for text that is no number, too.
    return widget.valueOf("Constant_Num").toInt();
}

QString settledLine(const WidgetPara &widget, Extent page, const ProjectFacts &facts)
{
    // Settles a copy, so that a caller can compare the result before the widget itself changes.
    const WidgetPtr settled = widget.type->copy(widget);
    settled->settle(page, facts);
    return settled->toCfg();
}

// Returns an error text, empty when all went well.
QString updateClosedPage(Project &project, int page)
{
    const ProjectText file = project.loadPageToChange(page);
    if (!file.isRead())
        return file.error;
    const ProjectFacts facts = project.facts();
    // Lines without a constant text go back exactly as they were read.
    QStringList lines = file.lines;
    for (QString &line : lines)
        if (const WidgetType *type = typeOf(line))
            if (const WidgetPtr widget = type->fromCfg(line); constantTextOf(*widget))
                line = settledLine(*widget, facts.pagePictureSize(page), facts);
    return project.saveStep(page, lines);
}

} // namespace

std::vector<ConstantTextUse> constantTextUses(OpenPage &page)
{
    std::vector<ConstantTextUse> uses;
    Project &project = page.project();
    for (int number = 0; number < project.pageCount(); ++number) {
        const bool isOpen = number == page.currentPage();
        // The open page may hold changes that are not in its file yet.
        const QStringList lines = isOpen ? page.pageLines() : project.loadPage(number).lines;
        for (const PageWidget &widget : parsePage(lines).widgets)
            if (const int text = constantTextOf(*widget.para))
                uses.push_back({text, QStringLiteral("Page%1: %2").arg(number).arg(widget.para->objectName)});
    }
    return uses;
}

void updateStaticTexts(OpenPage &page)
{
    for (int i = 0; i < page.count(); ++i) {
        const WidgetPara &widget = page.widget(i);
        // Widgets that are up to date are passed over, since changeWidget() would give up their
        // line as read.
        if (constantTextOf(widget) && settledLine(widget, page.size(), page.facts()) != widget.toCfg())
            page.changeWidget(i, [&](WidgetPara &para) { para.settle(page.size(), page.facts()); });
    }
    page.saveStep();
    // An error on one page is told, and the remaining pages still get their turn.
    for (int other = 0; other < page.project().pageCount(); ++other)
        if (other != page.currentPage())
            if (const QString error = updateClosedPage(page.project(), other); !error.isEmpty())
                emit page.failed(error);
}
