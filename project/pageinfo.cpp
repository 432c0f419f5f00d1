#include "project/pageinfo.h"

#include "common/text.h"

#include <QStringList>

namespace {

bool isColour(const QString &text)
{
    return text.contains(QLatin1String("RGBColor"));
}

QString pictureOrColour(const QString &field)
{
    return isColour(field) ? field.mid(field.indexOf(QLatin1String("RGB"))) : field;
}

} // namespace

PageInfo parsePageInfoEntry(const QString &entry)
{
    const QString key = lineKeyOf(entry);
    const QStringList fields = entry.mid(key.size()).split(u';');
    const QString background = pictureOrColour(fields.value(0));

    PageInfo info;
    info.pageId = firstNumberOf(key);
    if (!isColour(background))
        info.pageImage = background;
    info.name = fields.value(1).isEmpty() ? background : fields.value(1);
    if (!fields.value(2).isEmpty())
        info.pageColor = pictureOrColour(fields.value(2));
    return info;
}

QString pageInfoEntry(const PageInfo &info)
{
    QString entry = pageName(info.pageId) + u':';
    for (QString field : {info.background(), info.name, info.pageColor}) {
        for (QChar separator : {u';', u'\r', u'\n'})
            field.remove(separator);
        entry += field + u';';
    }
    return entry;
}

QString pageName(int page)
{
    return QStringLiteral("Page") + intToDecTextPadded(page, 4);
}
