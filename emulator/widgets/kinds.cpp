#include "emulator/widgets/kinds.h"

const WidgetKinds &allWidgetKinds()
{
#define MELDRIN_LIST_KIND(name) name##Kind,
    static const WidgetKinds kinds{MELDRIN_WIDGET_KINDS(MELDRIN_LIST_KIND)};
#undef MELDRIN_LIST_KIND
    return kinds;
}
