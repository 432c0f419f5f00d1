/*
 * Answers what widgets ask about the project's pictures. setIcons() must run whenever the icon
 * files change, because it renews the list and the lookup by number together. Page pictures may be
 * a file or a colour text, and both page methods tell these apart first.
 */
#include "widgets/projectfacts.h"

#include "common/colours.h"
#include "common/pictures.h"

void ProjectFacts::setIcons(const QStringList &files)
{
    iconFileList = files;
    drawnIcons = filesByNumber(files);
}

QImage ProjectFacts::icon(const QString &name) const
{
    return name.isEmpty() ? QImage() : loadImageFile(iconPath(name));
}

Extent ProjectFacts::pagePictureSize(int page) const
{
    const QString picture = pagePictures.value(page);
    if (picture.isEmpty() || isColourText(picture))
        return design;
    const QSize size = imageSizeOf(picturePath(picture));
    return size.isEmpty() ? design : Extent{size.width(), size.height()};
}

QImage ProjectFacts::pagePicture(int page) const
{
    // The size is checked before any image is made, since the fallback below allocates the whole
    // design canvas.
    if (page < 0 || page >= pagePictures.size() || isTooLarge({design.width, design.height}))
        return {};
    const QString &picture = pagePictures[page];
    const bool isColour = isColourText(picture);
    QImage image = isColour ? QImage() : readImageFile(picturePath(picture));
    if (image.isNull()) {
        image = QImage(design.width, design.height, QImage::Format_RGB32);
        image.fill(isColour ? rgbColorTextToColor(picture) : QColor(Qt::black));
    }
    return image;
}
