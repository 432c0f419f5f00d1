/*
 * Goes through the widgets that slide a page in and records which page slides within which. A pair
 * that breaks a rule is logged and left out, so the sets are never nested more than one deep.
 */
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
            // The last two tests keep the sets flat whichever page comes first: once page 1 takes
            // in page 2, page 2 can no longer take in page 3, and page 3 can no longer take in
            // page 1.
            QString problem;
            if (sliding < 0 || sliding >= int(pages.size()))
                problem = Build::tr("%1 does not exist");
            else if (sliding == page)
                problem = Build::tr("%1 cannot slide within itself");
            else if (sets.pageSetPages.contains(page))
                problem = Build::tr("%1 cannot slide within a page that slides itself");
            else if (sets.pageSetMap.contains(sliding))
                problem = Build::tr("%1 cannot slide here: another page slides within it");
            if (!problem.isEmpty()) {
                log.error(QStringLiteral("Page%1: %2: ").arg(page).arg(widget.para->objectName) +
                          problem.arg(name));
                continue;
            }
            // Two menus of a page may name the same one, which is then listed twice.
            sets.pageSetMap[page] += sliding;
            sets.pageSetPages += sliding;
        }
    }
    return sets;
}
