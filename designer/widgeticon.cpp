/*
 * Finds a tool's icon by its frame name, with a general symbol as fallback.
 */
#include "designer/widgeticon.h"

#include <QFile>

QIcon widgetIcon(const WidgetType &type, int tool)
{
    Q_INIT_RESOURCE(designer);
    const QString file = QStringLiteral(":/widgets/%1.svg").arg(type.traits.tools[tool].frame);
    return QIcon(QFile::exists(file) ? file : QStringLiteral(":/widgets/widget.svg"));
}
