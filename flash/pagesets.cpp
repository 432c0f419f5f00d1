#include "flash/pagesets.h"

#include "common/text.h"

PageSets buildPageSets(const std::vector<PageContents> &pages, BuildLog &log)
{
    PageSets sets;
    for (int page = 0; page < int(pages.size()); ++page) {
        for (const PageWidget &widget : pages[size_t(page)].widgets) {
            const WidgetType &type = *widget.para->type;
            const QString name = widget.para->valueOf("pageGoto");
            if (!type.traits.slidesPage || name.isEmpty())
                continue;
            const int sliding = firstNumberOf(name);
            const char *problem = nullptr;
            if (sliding < 0 || sliding >= int(pages.size()))
                problem = "does not exist";
            else if (sliding == page)
                problem = "cannot slide within itself";
            else if (sets.pageSetPages.contains(page))
                problem = "cannot slide within a page that slides itself";
            else if (sets.pageSetMap.contains(sliding))
                problem = "cannot slide here: another page slides within it";
            if (problem) {
                log.error(QStringLiteral("Page%1: %2: %3 %4")
                              .arg(page)
                              .arg(widget.para->objectName, name, QLatin1String(problem)));
                continue;
            }
            sets.pageSetMap[page] += sliding;
            sets.pageSetPages += sliding;
        }
    }
    return sets;
}
