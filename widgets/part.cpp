#include "widgets/part.h"

#include "common/names.h"
#include "common/text.h"
#include "fonts/fonts.h"
#include "widgets/projectfacts.h"

WidgetPart alignedPart(const QImage &backdrop, const QImage &picture, const QString &alignment)
{
    WidgetPart part{backdrop, {}, picture};
    part.size = {10, 10};
    part.anchor.setX(picture.width() * leftMiddleRightToIndex(alignment) / 2);
    return part;
}

WidgetPart popupPart(const ProjectFacts &project, const QString &popup, const QString &page)
{
    return {{}, page, project.pagePicture(firstNumberOf(popup)), {100, 100}};
}

WidgetPart popupTextPart(const ProjectFacts &project, const QString &popup, const QString &font, int height)
{
    const FontInfo info = fontInfoOf(project.fontFolder(), fontIdOf(font), height);
    return {project.pagePicture(firstNumberOf(popup)), {}, {}, {80, info.height}};
}
