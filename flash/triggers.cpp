/*
 * For each page that is compiled by itself, gathers the trigger values of its widgets and of those
 * on pages that slide within it, and tells of a widget whose value is already taken.
 */
#include "flash/triggers.h"

#include "common/text.h"

QStringList findSharedTriggers(const std::vector<PageContents> &pages, const PageSets &sets)
{
    QStringList shared;
    for (int page = 0; page < int(pages.size()); ++page) {
        if (sets.pageSetPages.contains(page))
            continue;
        // New for each page, as equal values on pages that are shown apart do not clash.
        QHash<quint16, QString> pressed; // the first widget for each value
        const auto check = [&](int part, const WidgetPara &para) {
            const auto trigger = para.triggerValue();
            if (!trigger)
                return;
            const QString number = QStringLiteral("Page%1").arg(part), name = number + ' ' + para.objectName;
            // Looking up a new value inserts an empty text, which marks it as free. A name is
            // never empty, as it begins with "Page".
            QString &first = pressed[*trigger];
            if (first.isEmpty())
                first = name;
            else if (first != name) // and not a page that slides here twice
                shared += number + ": " + para.objectName + ": " +
                          Build::tr("the host cannot press it and %1 apart: both have the trigger value %2")
                              .arg(first, intToHexText(*trigger, 4));
        };
        for (int part : QVector<int>{page} + sets.pageSetMap.value(page))
            for (const PageWidget &widget : pages[size_t(part)].widgets)
                check(part, *widget.para);
    }
    shared.removeDuplicates(); // of a page that slides within several
    return shared;
}
