/*
 * Paints a page into an image of the size of its picture, widget by widget in the sequence that
 * drawingOrder() gives. A Ground holds what lies beneath, so that a widget can clear its place
 * first.
 */
#include "page/pagepreview.h"

#include "page/drawing.h"
#include "page/pagecontents.h"
#include "project/project.h"

#include <QPainter>

QImage renderPagePreview(Project &project, int page)
{
    const QImage background = project.facts().pagePicture(page);
    if (background.isNull())
        return background;
    QImage picture(background.size(), QImage::Format_RGB32);
    QPainter painter(&picture);
    Ground ground(Qt::black, background);
    ground.restore(painter, picture.rect());
    const PageContents contents = parseShownPage(project.loadPage(page).lines, page, project.facts());
    std::vector<const WidgetPara *> widgets;
    for (const PageWidget &widget : contents.widgets)
        widgets.push_back(widget.para.get());
    // drawn.position counts in the list handed over, so both have to keep the same order.
    for (const DrawnWidget &drawn : drawingOrder(widgets)) {
        const WidgetPara &widget = *widgets[size_t(drawn.position)];
        const QPoint corner(widget.X, widget.Y);
        const QImage preview = widget.preview(project.facts());
        // Has to come before the widget's own picture, which it would wipe out otherwise.
        if (!drawn.showsOthers)
            ground.restore(painter, widget.cover(preview, project.facts()).translated(corner));
        painter.drawImage(corner, preview);
        // From here on, later widgets that clear their place bring this picture back too.
        if (drawn.isGround)
            ground.add(corner, preview);
        const SidePicture side = widget.sidePicture(project.facts());
        painter.drawImage(side.place, side.image);
    }
    return picture;
}
