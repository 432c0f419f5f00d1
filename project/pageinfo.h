// What the project's list says of each page, one text line a page.
#pragma once

#include "widgets/projectfiles.h"

struct PageInfo
{
    int pageId = -1;
    QString pageImage; // file of "Picture/"; empty for a page of plain colour
    QString pageColor = QStringLiteral("RGBColor(0,0,0)");
    QString name;

    const QString &background() const { return pageImage.isEmpty() ? pageColor : pageImage; }
};

PageInfo parsePageInfoEntry(const QString &entry); // what is missing reads as the struct's defaults
QString pageInfoEntry(const PageInfo &info);
