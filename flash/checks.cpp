#include "flash/checks.h"

#include "common/files.h"
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "flash/log.h"

#include <QDir>

namespace {

bool hasFittingSize(const WidgetPara &para, QSize material)
{
    const WidgetTraits::Fit fit = para.type->traits.pictureFit;
    return material.height() == para.H && (fit == WidgetTraits::SameHeight || material.width() == para.W);
}

class MaterialCheck
{
public:
    explicit MaterialCheck(const ProjectFacts &project)
        : project(project)
    {
    }

    bool fits(const WidgetPara &para) { return hasFittingPictures(para) && hasFittingPage(para); }

private:
    bool hasFittingPictures(const WidgetPara &para)
    {
        const WidgetType &type = *para.type;
        if (type.traits.pictureFit == WidgetTraits::AnySize)
            return true;
        for (const Field &field : type.fields) {
            const bool hasSize = isFile(field.editor) && field.editor.kind != Editor::File;
            const QString material = hasSize ? para.valueOf(field) : QString();
            if (!material.isEmpty() &&
                !hasFittingSize(para, sizeOf(project.mediaFolder(field.editor) + material)))
                return false;
        }
        return true;
    }

    // A page slides through its window along one axis and fills it along the other.
    bool hasFittingPage(const WidgetPara &para)
    {
        const WidgetType &type = *para.type;
        const QString page = para.valueOf("pageGoto");
        if (!type.traits.slidesPage || page.isEmpty())
            return true;
        const QString picture = project.pagePictures.value(firstNumberOf(page));
        const QSize size = picture.isEmpty() ? QSize(0, 0) : sizeOf(project.picturePath(picture));
        const bool isVertical = slideDirectionToIndex(para.valueOf("direction")) == 0;
        return isVertical ? size.width() == para.W : size.height() == para.H;
    }

    QSize sizeOf(const QString &path)
    {
        const auto known = sizes.constFind(path);
        return known != sizes.constEnd() ? *known : *sizes.insert(path, materialSizeOf(path));
    }

    const ProjectFacts &project;
    QHash<QString, QSize> sizes; // many widgets share a picture
};

} // namespace

QSize materialSizeOf(const QString &path)
{
    const QDir folder(findFile(path));
    if (!folder.exists())
        return imageSizeOf(path);
    for (const QString &name :
         folder.entryList({"*.png", "*.jpg", "*.jpeg", "*.bmp", "*.gif"}, QDir::Files, QDir::Name))
        if (const QSize size = imageSizeOf(folder.filePath(name)); !size.isEmpty())
            return size;
    return {0, 0};
}

QString checkPageLines(const std::vector<PageContents> &pages)
{
    QString faults;
    const int count = int(pages.size());
    for (int page = 0; page < count; ++page) {
        const PagePara &para = pages[size_t(page)].para;
        for (const QString &neighbour : {para.leftPage, para.rightPage, para.topPage, para.bottomPage})
            if (!isValidPageRef(neighbour, count)) {
                faults += pageName(page) + ' ';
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
            if (!check.fits(*widget.para))
                faults += pageName(page) + ':' + widget.para->objectName + ";\n";
    return faults.isEmpty() ? faults
                            : faults + Build::tr("The size of the material does not match the actual size.");
}
