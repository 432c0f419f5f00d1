// What a widget needs to know of the project it stands in.
#pragma once

#include "common/controllers.h"
#include "common/geometry.h"
#include "common/numbered.h"
#include "widgets/projectfiles.h"

#include <QImage>
#include <QString>
#include <QStringList>

struct ProjectFacts : ProjectFiles
{
    void setIcons(const QStringList &files);
    QStringList iconFileList; // the pictures of "Icon/", sorted by name
    QStringList pagePictures; // for each page its picture's file name, or its colour text

    Extent design{800, 480};  // the design canvas
    Extent lcd{800, 480};     // the panel; width and height as the module counts them
    int icType = 0;           // position in `controllers`
    int rotationIndex = 0;    // 0 to 3 for 0, 90, 180 and 270 degrees
    int colorOutputIndex = 0; // 0 when widget colours are compiled as RGB565, else 24 bits
    int languageCount = 1;
    bool hasPinyinTable = true; // in the image, for Chinese keyboards

    const Controller &controller() const { return controllerAt(icType); }
    QImage icon(const QString &name) const; // null without a name, blank when it cannot be read
    // The file that the module draws, also a renamed one: it knows the number only, and takes the first.
    QString drawnIcon(const QString &name) const { return drawnIcons.value(fileNumberOf(name), name); }

    // The picture's size; the design size where there is none that can be read.
    Extent pagePictureSize(int page) const;
    // Black where the picture cannot be read; null for a page that is not there, and on an absurd screen.
    QImage pagePicture(int page) const;

private:
    FilesByNumber drawnIcons;
};
