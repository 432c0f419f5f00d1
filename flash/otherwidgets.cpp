/*
 * Collects what one widget's remarks need to know of the others, keyed mostly by variable address
 * or page. The packed icons come from a first pass over all widgets; a second pass adds shown
 * numbers, typed texts, keyboards and key codes. Digits written by widgets and by the pages'
 * variable control files meet in one map, where the highest counts.
 */
#include "flash/otherwidgets.h"

#include "common/numbered.h"
#include "common/text.h"
#include "flash/iconusage.h"
#include "project/variablecontrol.h"

namespace {

QString nameOf(int page, const WidgetPara &para)
{
    return QStringLiteral("Page%1 %2").arg(page).arg(para.objectName);
}

QSet<int> packedIconsOf(const std::vector<PageContents> &pages, const ProjectFacts &project)
{
    QVector<IconReference> references;
    for (const PageContents &page : pages)
        for (const PageWidget &widget : page.widgets)
            references += IconReference{{}, widget.para->iconUse()};
    // Takes the messages of markUsedIcons() and is dropped, so that they do not appear a second
    // time.
    BuildLog unheard;
    const QVector<int> formats =
        markUsedIcons(references, maxNumberInNameList(project.iconFileList), unheard);
    QSet<int> packed;
    // A format below 0 means that the icon is not packed, and so does a number beyond the list.
    for (const QString &name : project.iconFileList)
        if (const int number = fileNumberOf(name); formats.value(number, -1) >= 0)
            packed += number;
    return packed;
}

void addChange(OtherWidgets &others, int address, int digit)
{
    // The address is entered even for digit 0, so it is known as changed. Digits 2 and then 1
    // leave 2.
    int &highest = others.changedVariables[address];
    highest = qMax(highest, digit);
}

void addWidget(OtherWidgets &others, int page, const WidgetPara &para)
{
    if (const auto layout = para.numberLayout())
        others.shownNumbers[layout->address] +=
            {nameOf(page, para), page, {para.X, para.Y, para.W, para.H}, *layout};
    if (const int digit = para.highestDigitWritten(); digit >= 0)
        for (const ParaVariable &variable : para.variables())
            addChange(others, variable.address, digit);
    const auto encoding = para.typedEncoding();
    if (encoding != FontEncoding::None)
        for (const ParaVariable &variable : para.ownVariables())
            others.typedTexts[variable.address] = {nameOf(page, para), encoding};
    // One widget that types text is enough to mark the keyboard's page, whatever the order; others
    // still enter the page.
    if (const QString keyboard = para.keyboardPage(); !keyboard.isEmpty())
        others.keyboardPages[firstNumberOf(keyboard)] |= encoding != FontEncoding::None;
    if (const int code = para.keyboardKey())
        others.keyCodes[page] += code;
}

} // namespace

OtherWidgets otherWidgetsOf(const std::vector<PageContents> &pages, const ProjectFacts &project)
{
    OtherWidgets others;
    others.packedIcons = packedIconsOf(pages, project);
    for (int page = 0; page < int(pages.size()); ++page) {
        for (const PageWidget &widget : pages[size_t(page)].widgets)
            addWidget(others, page, *widget.para);
        // A file that can't be read counts as one without writes.
        const auto batches = readVariableControlFile(project.variableControlFile(page));
        for (const VariableBatch &batch : batches.value_or(VariableBatches()))
            for (const VariableWrite &write : batch.writes)
                addChange(others, int(write.address), highestDigit(write.value, write.value));
    }
    return others;
}
