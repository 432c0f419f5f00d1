/*
 * Expands the list of widget types twice, into declarations and into a table, which typeOf()
 * searches in list order for the first match.
 */
#include "widgets/types.h"

#define DECLARE(word) const WidgetType &word##Type();
VASKOR_WIDGET_TYPES(DECLARE)
#undef DECLARE

const QVector<const WidgetType *> &allWidgetTypes()
{
#define LIST(word) &word##Type(),
    static const QVector<const WidgetType *> types{VASKOR_WIDGET_TYPES(LIST)};
#undef LIST
    return types;
}

const WidgetType *typeOf(const QString &lineOrName)
{
    for (const WidgetType *type : allWidgetTypes())
        if (type->isTypeOf(lineOrName))
            return type;
    return nullptr;
}
