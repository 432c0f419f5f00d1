#include "widgets/faults.h"

#include "common/text.h"
#include "widgets/projectfacts.h"
#include "widgets/widgetpara.h"

#include <QRect>

void WidgetFaults::add(const QString &fault)
{
    if (!fault.isEmpty() && !texts.contains(fault))
        texts += fault;
}

void WidgetFaults::needPicture(const QString &name)
{
    if (name.isEmpty())
        add(tr("no picture is chosen"));
}

void WidgetFaults::needPage(const QString &page)
{
    if (page.isEmpty())
        add(tr("no page is chosen"));
}

void WidgetFaults::needVariable(quint16 address)
{
    if (address == WidgetPara::noAddress)
        add(tr("what is entered goes nowhere: no writeAddr is chosen"));
}

void WidgetFaults::checkReport(bool reportsToHost)
{
    if (reportsToHost && isOnStrip)
        add(tr("it reports nothing to the host from a page that slides within another"));
}

void WidgetFaults::checkPopup(QPoint corner, const QString &page)
{
    needPage(page);
    const Extent size = project.pagePictureSize(firstNumberOf(page));
    const QRect panel(0, 0, project.design.width, project.design.height);
    if (!page.isEmpty() && !panel.intersects({corner, QSize(size.width, size.height)}))
        add(tr("%1 opens outside the panel").arg(page));
}
