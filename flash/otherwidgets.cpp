#include "flash/otherwidgets.h"

#include "flash/iconusage.h"
#include "flash/numbered.h"

TypedTexts typedTextsOf(const std::vector<PageContents> &pages)
{
    TypedTexts texts;
    for (size_t page = 0; page < pages.size(); ++page)
        for (const PageWidget &widget : pages[page].widgets)
            if (const auto encoding = widget.para->typedEncoding(); encoding != FontEncoding::None)
                for (const ParaVariable &variable : widget.para->ownVariables())
                    texts[variable.address] = {
                        QStringLiteral("Page%1 %2").arg(page).arg(widget.para->objectName), encoding};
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
