/*
 * Answers two questions about the pages and returns the faults as text: whether their neighbours
 * are valid references, and whether materials have the size that their widgets need.
 * checkMaterialSizes() passes the widgets to one MaterialCheck, which looks at a widget's own
 * pictures first and then at the page that it slides. Sizes are remembered there across all pages.
 */
#include "flash/checks.h"

#include "common/colours.h"
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "flash/log.h"

namespace {

class MaterialCheck
{
public:
    explicit MaterialCheck(const ProjectFacts &project)
        : project(project)
    {
    }

    QString faultOf(const WidgetPara &para)
    {
        // A widget gets one fault at most: the page is looked at only when no picture is at fault.
        const QString fault = faultOfPictures(para);
        return fault.isEmpty() ? faultOfPage(para) : fault;
    }

private:
    // What is missing has no size, and is told of as missing.
    QString faultOfPictures(const WidgetPara &para)
    {
        const WidgetTraits::Fit fit = para.type->traits.pictureFit;
        if (fit == WidgetTraits::AnySize)
            return {};
        for (const Field &field : para.type->fields) {
            const bool hasSize = isFile(field.editor) && field.editor.kind != Editor::File;
            const QString material = hasSize ? para.valueOf(field) : QString();
            const QSize size =
                material.isEmpty() ? QSize() : sizeOf(project.mediaFolder(field.editor) + material);
            // An empty size passes, as for an empty field or one whose files have no size. With H
            // = 40, SameHeight accepts 100 x 40 and refuses 40 x 100; otherwise the width must
            // equal W too.
            if (size.isEmpty() ||
                (size.height() == para.H && (fit == WidgetTraits::SameHeight || size.width() == para.W)))
                continue;
            return fit == WidgetTraits::SameHeight
                       ? Build::tr("%1 must be %2 pixels high").arg(material).arg(para.H)
                       : Build::tr("%1 must have %2 x %3 pixels").arg(material).arg(para.W).arg(para.H);
        }
        return {};
    }

    // A page slides through its window along one axis and fills it along the other. A plain colour cannot.
    QString faultOfPage(const WidgetPara &para)
    {
        const QString page = para.valueOf("pageGoto");
        // value() gives an empty text for a number outside the list, so a reference to no page
        // ends below without a fault.
        const QString picture = project.pagePictures.value(firstNumberOf(page));
        if (!para.type->traits.slidesPage || page.isEmpty() || picture.isEmpty())
            return {};
        // A colour counts as 0 x 0 and so fails against any window that has a size, while a
        // picture of unknown size passes. Both sizes are empty, hence the second isColourText().
        const QSize size = isColourText(picture) ? QSize(0, 0) : sizeOf(project.picturePath(picture));
        if (size.isEmpty() && !isColourText(picture))
            return {};
        if (slideDirectionToIndex(para.valueOf("direction")) == 0)
            return size.width() == para.W
                       ? QString()
                       : Build::tr("%1 needs a picture %2 pixels wide").arg(page).arg(para.W);
        return size.height() == para.H ? QString()
                                       : Build::tr("%1 needs a picture %2 pixels high").arg(page).arg(para.H);
    }

    QSize sizeOf(const QString &path)
    {
        // An empty size is kept as well, so a path without one is looked up once.
        const auto known = sizes.constFind(path);
        return known != sizes.constEnd() ? *known : *sizes.insert(path, materialSizeOf(path));
    }

    const ProjectFacts &project;
    QHash<QString, QSize> sizes; // many widgets share a picture
};

} // namespace

QString checkPageLines(const std::vector<PageContents> &pages)
{
    QString faults;
    const int count = int(pages.size());
    for (int page = 0; page < count; ++page) {
        const PagePara &para = pages[size_t(page)].para;
        for (const QString &neighbour : {para.leftPage, para.rightPage, para.topPage, para.bottomPage})
            if (!isValidPageRef(neighbour, count)) {
                faults += pageName(page) + ' ';
                // One wrong neighbour is enough; the page is named once.
                break;
            }
    }
    return faults.isEmpty() ? faults : faults + Build::tr("page parameters are incorrect.");
}

QString checkMaterialSizes(const std::vector<PageContents> &pages, const ProjectFacts &project)
{
    MaterialCheck check(project);
    QString faults;
    for (int page = 0; page < int(pages.size()); ++page)
        for (const PageWidget &widget : pages[size_t(page)].widgets)
            if (const QString fault = check.faultOf(*widget.para); !fault.isEmpty())
                faults += QStringLiteral("Page%1: %2: %3\n").arg(page).arg(widget.para->objectName, fault);
    return faults.isEmpty() ? faults
                            : faults + Build::tr("The size of the material does not match the actual size.");
}
