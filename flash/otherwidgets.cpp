#include "flash/otherwidgets.h"

#include "common/text.h"
#include "flash/iconusage.h"
#include "flash/numbered.h"
#include "project/variablecontrol.h"
#include "widgets/digitstrip.h"

namespace {

QString nameOf(size_t page, const WidgetPara &para)
{
    return QStringLiteral("Page%1 %2").arg(page).arg(para.objectName);
}

TypedTexts typedTextsOf(const std::vector<PageContents> &pages)
{
    TypedTexts texts;
    for (size_t page = 0; page < pages.size(); ++page)
        for (const PageWidget &widget : pages[page].widgets)
            if (const auto encoding = widget.para->typedEncoding(); encoding != FontEncoding::None)
                for (const ParaVariable &variable : widget.para->ownVariables())
                    texts[variable.address] = {nameOf(page, *widget.para), encoding};
    return texts;
}

QSet<int> packedIconsOf(const std::vector<PageContents> &pages, const ProjectFacts &project)
{
    QVector<IconReference> references;
    for (const PageContents &page : pages)
        for (const PageWidget &widget : page.widgets)
            references += IconReference{{}, widget.para->iconUse()};
    BuildLog unheard;
    const QVector<int> formats =
        markUsedIcons(references, maxNumberInNameList(project.iconFileList), unheard);
    QSet<int> packed;
    for (const QString &name : project.iconFileList)
        if (const int number = fileNumberOf(name); formats.value(number, -1) >= 0)
            packed += number;
    return packed;
}

// Texts and pictures only show theirs.
bool changesVariables(const WidgetPara &para)
{
    const WidgetGroup group = para.type->traits.group;
    return group != WidgetGroup::Text && group != WidgetGroup::Picture;
}

void addChange(OtherWidgets &others, int address, int digit)
{
    int &highest = others.changedVariables[address];
    highest = qMax(highest, digit);
}

int highestDigitFrom(const WidgetPara &para)
{
    const std::pair<const char *, const char *> ranges[]{
        {"minValue", "maxValue"}, {"VarStartID", "VarStopID"}, {"input_Min", "input_Max"}};
    for (const auto &[least, most] : ranges)
        if (!para.valueOf(most).isEmpty() && para.valueOf("inputLimit") != QLatin1String("false"))
            return highestDigit(para.valueOf(least).toLongLong(), para.valueOf(most).toLongLong());
    return 9;
}

void addWidget(OtherWidgets &others, int page, const WidgetPara &para)
{
    if (const auto layout = para.numberLayout())
        others.shownNumbers[layout->address] +=
            {nameOf(size_t(page), para), page, {para.X, para.Y, para.W, para.H}, *layout};
    if (changesVariables(para))
        for (const ParaVariable &variable : para.variables())
            addChange(others, variable.address, highestDigitFrom(para));
    if (const QString keyboard = para.valueOf("pageID"); !keyboard.isEmpty())
        others.keyboardPages[firstNumberOf(keyboard)] |= para.typedEncoding() != FontEncoding::None;
    if (const int code = hexTextToInt(para.valueOf("keyCode")))
        others.keyCodes[page] += code;
}

} // namespace

OtherWidgets otherWidgetsOf(const std::vector<PageContents> &pages, const ProjectFacts &project)
{
    OtherWidgets others;
    others.typedTexts = typedTextsOf(pages);
    others.packedIcons = packedIconsOf(pages, project);
    for (int page = 0; page < int(pages.size()); ++page) {
        for (const PageWidget &widget : pages[size_t(page)].widgets)
            addWidget(others, page, *widget.para);
        const auto batches = readVariableControlFile(project.variableControlFile(page));
        for (const VariableBatch &batch : batches.value_or(VariableBatches()))
            for (const VariableWrite &write : batch.writes)
                addChange(others, int(write.address), highestDigit(write.value, write.value));
    }
    return others;
}
