/*
 * Makes widgets either from a drawn rectangle or from a line of text. Both ways set the type and
 * the object name before the widget fills itself, because start() and read() may use them.
 */
#include "widgets/type.h"

#include "common/text.h"

bool WidgetType::isTypeOf(const QString &lineOrName) const
{
    const int length = int(strlen(traits.word));
    // The "_" must follow at once: "icon_3" is an icon, "iconic_3" is not.
    return lineOrName.startsWith(QLatin1String(traits.word)) && lineOrName.midRef(length).startsWith(u'_');
}

QString WidgetType::fullText() const
{
    return WidgetTool::tr(traits.full);
}

WidgetPtr WidgetType::create(int slot, const QRect &place, const Creation &creation) const
{
    WidgetPtr para = make();
    para->type = this;
    para->rename(slot);
    para->name = para->objectName;
    para->X = qint16(qMax(0, place.x()));
    para->Y = qint16(qMax(0, place.y()));
    para->W = qint16(place.width());
    para->H = qint16(place.height());
    para->start(creation);
    para->takeFonts(creation.project);
    return para;
}

WidgetPtr WidgetType::fromCfg(const QString &line) const
{
    WidgetPtr para = make();
    para->type = this;
    para->objectName = lineNameOf(line);
    para->read(line);
    para->correctName();
    return para;
}

QPoint WidgetType::writtenCorner(const QString &line) const
{
    const QStringList values = fields.split(line);
    // Unreadable text counts as 0, and the bounds keep the sign of a corner left of or above the
    // page.
    const auto coordinate = [](const QString &text) { return qBound(-0xFFFF, text.toInt(), 0xFFFF); };
    QPoint corner;
    for (size_t i = 0; i < fields.size(); ++i) {
        if (qstrcmp(fields[i].key, "X") == 0)
            corner.setX(coordinate(values[int(i)]));
        if (qstrcmp(fields[i].key, "Y") == 0)
            corner.setY(coordinate(values[int(i)]));
    }
    return corner;
}
