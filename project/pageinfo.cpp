/*
 * Converts between a page's entry in the project's list and its fields: background, name and
 * colour, separated by semicolons behind the page's key. The background is either a picture or a
 * colour, and only its text tells which.
 */
#include "project/pageinfo.h"

#include "common/colours.h"
#include "common/text.h"

#include <QStringList>

namespace {

QString pictureOrColour(const QString &field)
{
    return isColourText(field) ? field.mid(field.indexOf(QLatin1String("RGB"))) : field;
}

} // namespace

PageInfo parsePageInfoEntry(const QString &entry)
{
    const QString key = lineKeyOf(entry);
    const QStringList fields = entry.mid(key.size()).split(u';');
    const QString background = pictureOrColour(fields.value(0));

    PageInfo info;
    info.pageId = firstNumberOf(key);
    if (!isColourText(background))
        info.pageImage = background;
    // A page without a name is called after its background.
    info.name = fields.value(1).isEmpty() ? background : fields.value(1);
    if (!fields.value(2).isEmpty())
        info.pageColor = pictureOrColour(fields.value(2));
    return info;
}

QString pageInfoEntry(const PageInfo &info)
{
    QString entry = pageName(info.pageId) + u':';
    for (QString field : {info.background(), info.name, info.pageColor}) {
        // A semicolon would shift the fields behind it, and a line break would split the entry.
        // The loop works on copies, so `info` keeps its text.
        for (QChar separator : {u';', u'\r', u'\n'})
            field.remove(separator);
        entry += field + u';';
    }
    return entry;
}
