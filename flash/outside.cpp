/*
 * Lists the widgets that reach beyond their page or were written with a negative corner.
 */
#include "flash/outside.h"

#include <QRect>

namespace {

QSize sizeOfPage(int page, const PageSets &sets, const ProjectFacts &project)
{
    const QSize design(project.design.width, project.design.height);
    const Extent picture = project.pagePictureSize(page);
    // The larger of each side counts: a design of 800 by 480 and a picture of 1000 by 300 give
    // 1000 by 480.
    return sets.pageSetPages.contains(page) ? design.expandedTo({picture.width, picture.height}) : design;
}

} // namespace

QVector<OutsideWidget> widgetsOutside(const std::vector<PageContents> &pages, const PageSets &sets,
                                      const ProjectFacts &project)
{
    QVector<OutsideWidget> outside;
    for (int page = 0; page < int(pages.size()); ++page) {
        const QRect area({0, 0}, sizeOfPage(page, sets, project));
        for (const PageWidget &widget : pages[size_t(page)].widgets) {
            const WidgetPara &para = *widget.para;
            // Qt also says no for a rectangle with neither width nor height, so such a widget is
            // listed too.
            const bool isWithin = area.contains(QRect(para.X, para.Y, para.W, para.H));
            const bool mayHaveSign = widget.line.contains(u'-'); // few have: reading a line again takes long
            if (para.type->traits.mayLieOutside || (isWithin && !mayHaveSign))
                continue;
            // The record has lost the sign, so a widget can seem to lie within the page; only its
            // line still tells.
            const QPoint written = para.type->writtenCorner(widget.line);
            if (!isWithin || written.x() < 0 || written.y() < 0)
                outside += {page, para.objectName, written};
        }
    }
    return outside;
}
