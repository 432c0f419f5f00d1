/*
 * Finds variables that begin inside another one. Each page's variables are first gathered by
 * address, with like uses merged, and then every use is compared with those that start after it
 * and before its end. The map's order allows the search to stop there and sorts the reports by
 * address.
 */
#include "flash/overlaps.h"

#include "common/text.h"
#include "flash/log.h"
#include "format/registers.h"

#include <algorithm>
#include <map>

namespace {

struct Use
{
    int page;
    const WidgetPara *para;
    ParaVariable variable;

    // The first address after the variable: 2 words at 0x1000 end at 0x1002.
    int end() const { return variable.address + variable.words(); }
    QString widget() const { return QStringLiteral("Page%1 %2").arg(page).arg(para->objectName); }
};

using Uses = std::map<int, std::vector<Use>>; // by their addresses

// Of widgets that share a variable alike, one stands for all.
void add(Uses &uses, const Use &use)
{
    // Addresses from this register on are not compared.
    if (use.variable.address >= Register::Page)
        return;
    std::vector<Use> &there = uses[use.variable.address];
    // The type, the end and `isOwn` are all that runsOver() asks of a use, so one that is alike in
    // these would only repeat a report.
    const bool isKnown = std::any_of(there.begin(), there.end(), [&](const Use &known) {
        return known.para->type == use.para->type && known.end() == use.end() &&
               known.variable.isOwn == use.variable.isOwn;
    });
    if (!isKnown)
        there.push_back(use);
}

Uses usesOf(const std::vector<PageContents> &pages)
{
    Uses uses;
    for (int page = 0; page < int(pages.size()); ++page)
        for (const PageWidget &widget : pages[size_t(page)].widgets) {
            const WidgetPara &para = *widget.para;
            for (const ParaVariable &variable : para.variables())
                if (variable.isUsed && (variable.isOwn || variable.words() == 1)) // not what a button copies
                    add(uses, {page, &para, variable});
            add(uses, {page, &para, {"parameterAddr", para.parameterAddr, 2}}); // where texts must not reach
        }
    return uses;
}

// Lamps and bars may look at one word of a number. Two numbers have no reason to, and a text changes all
// that lies in it.
bool runsOver(const Use &use, const Use &next)
{
    constexpr int longestNumber = 4;
    // With 2 words at 0x1000, another type's single word at 0x1001 is fine, but 2 words there end
    // at 0x1003 and are reported. Anything longer than 4 words is reported for whatever begins
    // inside it.
    return use.variable.words() > longestNumber || next.end() > use.end() ||
           (next.variable.isOwn && next.para->type == use.para->type);
}

const Use *firstBelow(const Use &use, const Uses &uses)
{
    // Uses at the same address are passed over, as sharing a variable from its start is no
    // overlap. The first hit is enough: each use gets one report at most.
    for (auto next = uses.upper_bound(use.variable.address); next != uses.end() && next->first < use.end();
         ++next)
        for (const Use &other : next->second)
            if (runsOver(use, other))
                return &other;
    return nullptr;
}

} // namespace

QStringList findOverlaps(const std::vector<PageContents> &pages)
{
    const Uses uses = usesOf(pages);
    QStringList overlaps;
    for (const auto &[address, all] : uses)
        for (const Use &use : all)
            if (const Use *other = firstBelow(use, uses))
                overlaps += QStringLiteral("Page%1: %2: ").arg(use.page).arg(use.para->objectName) +
                            Build::tr("its variable %1 is %2 words long and runs over what %3 has at %4")
                                .arg(intToHexText(address, 4))
                                .arg(use.variable.words())
                                .arg(other->widget(), intToHexText(other->variable.address, 4));
    return overlaps;
}
