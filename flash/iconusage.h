// Which icons the pages use, and the pixel format that each is packed in.
#pragma once

#include "flash/log.h"
#include "widgets/type.h"

struct IconReference
{
    QString where; // "Page3: icon_2:"
    IconUse use;
};

// Format codes by icon number, -1 for icons that no widget uses. The first widget decides; what is missing or
// contradicts is logged.
QVector<int> markUsedIcons(const QVector<IconReference> &references, int iconIdCount, BuildLog &log);
