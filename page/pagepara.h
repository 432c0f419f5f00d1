// A page's own record: where a swipe leads, the sliding area, and what lies behind its widgets.
#pragma once

#include "project/pageinfo.h"
#include "widgets/para.h"

#include <QByteArray>

struct PagePara : Para, PageInfo
{
    int W = 0, H = 0; // of the page's picture, else of the design canvas

    QString leftPage, rightPage, topPage, bottomPage; // "Page0003" or none
    quint16 leftPage_returnValue = 0, rightPage_returnValue = 0;
    quint16 topPage_returnValue = 0, bottomPage_returnValue = 0;
    bool slideEffect = false;
    int slideAreaTop = 0, slideAreaBottom = 0;
    bool reportToHost = false;

    const Fields &fields() const override;
    Editor editor(const Field &field) const override;
    bool reports(const Field &field) const override;
};

inline const QString pageLineKey = QStringLiteral("Page:");

QString pageLineText(const PagePara &page);
// Picture, colour and name as they were when the line was written: for the page as it is, the project's list
// has the authority.
PagePara parsePageLine(const QString &line);

// The page's swipes as the module reads them; nothing for a page without neighbours.
QByteArray compilePageRecord(const PagePara &page, int rotationIndex);
