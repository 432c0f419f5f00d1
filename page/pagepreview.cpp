#include "page/pagepreview.h"

#include "page/containers.h"
#include "page/pagecontents.h"
#include "project/project.h"

#include <QPainter>

QImage renderPagePreview(Project &project, int page)
{
    const QImage background = project.facts().pagePicture(page);
    if (background.isNull())
        return background;
    QImage picture(background.size(), QImage::Format_RGB32);
    picture.fill(Qt::black); // seen where the background is transparent
    QPainter painter(&picture);
    painter.drawImage(0, 0, background);
    const PageContents contents = parseShownPage(project.loadPage(page).lines, page, project.facts());
    std::vector<const WidgetPara *> widgets;
    for (const PageWidget &widget : contents.widgets)
        widgets.push_back(widget.para.get());
    for (int position : drawingOrder(widgets)) {
        WidgetPara &widget = *contents.widgets[size_t(position)].para;
        painter.drawImage(widget.X, widget.Y, widget.preview(project.facts()));
        const SidePicture side = widget.sidePicture(project.facts());
        painter.drawImage(side.place, side.image);
    }
    return picture;
}
