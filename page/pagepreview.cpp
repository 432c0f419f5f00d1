#include "page/pagepreview.h"

#include "project/project.h"
#include "widgets/types.h"

#include <QPainter>

QImage renderPagePreview(Project &project, int page)
{
    QImage picture = project.facts().pagePicture(page).convertToFormat(QImage::Format_RGB32);
    if (picture.isNull())
        return picture;
    QPainter painter(&picture);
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
