#include "page/pagepreview.h"

#include "project/project.h"
#include "widgets/types.h"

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
    for (const QString &line : project.store.load(page).lines) {
        const WidgetType *type = typeOf(line);
        if (!type)
            continue;
        const WidgetPtr widget = type->fromCfg(line);
        painter.drawImage(widget->X, widget->Y, widget->preview(project.facts()));
        const SidePicture side = widget->sidePicture(project.facts());
        painter.drawImage(side.place, side.image);
    }
    return picture;
}
