/*
 * Sorts the lines of a page by their key into the page's own record, its widgets and a list of
 * problems, and goes on reading after a problem. parseShownPage() builds on parsePage() and then
 * adapts the widget records to the project's present fonts and pictures.
 */
#include "page/pagecontents.h"

#include "common/text.h"
#include "widgets/types.h"

#include <QCoreApplication>
#include <QSet>

PageContents parsePage(const QStringList &lines)
{
    PageContents page;
    QSet<QString> names;
    for (const QString &line : lines) {
        const QString key = lineKeyOf(line);
        const WidgetType *type = typeOf(line);
        // Tested before the kind of line, so the first line with a key wins. Unknown lines leave
        // their key behind too: a second one counts as repeated.
        if (names.contains(key)) {
            page.problems += QCoreApplication::translate("Build", "Repeated widget name:") + line;
        } else if (key == pageLineKey) {
            page.para = parsePageLine(line);
            page.paraLine = line;
        } else if (type) {
            page.widgets.push_back({type->fromCfg(line), line});
            const int slot = page.widgets.back().para->index();
            // The widget is kept all the same; with a capacity of 8, slot 8 is already reported.
            if (slot < 0 || slot >= type->traits.capacity)
                page.problems +=
                    QCoreApplication::translate("Build", type->traits.refusal) + QString::number(slot);
        } else {
            page.problems += QCoreApplication::translate("Build", "Invalid widget name:") + line;
        }
        names += key;
    }
    return page;
}

PageContents parseShownPage(const QStringList &lines, int page, const ProjectFacts &project)
{
    PageContents contents = parsePage(lines);
    const Extent size = project.pagePictureSize(page);
    for (const PageWidget &widget : contents.widgets) {
        widget.para->takeFontInfo(project);
        widget.para->takePictureSize(project);
        widget.para->fitText(size, project);
    }
    return contents;
}
