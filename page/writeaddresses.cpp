#include "page/writeaddresses.h"

#include "common/text.h"
#include "project/project.h"

namespace {

constexpr int systemRegisters = 0x7000;
constexpr int parameterWords = 32; // more than any widget's parameters take
constexpr int numberWords = 4;     // a number may still get the largest type

int bytesOf(const WidgetPara &para)
{
    const QString bytes = para.valueOf("byteLength");
    const QString words = para.valueOf("wordLength");
    return qMax(2, words.isNull() ? bytes.toInt() : 2 * words.toInt());
}

// Behind everything that the widget's addresses name.
int endOf(const WidgetPara &para)
{
    int end = 0;
    for (const Field &field : para.type->fields) {
        const QString key = QLatin1String(field.key);
        if (!key.endsWith(QLatin1String("Addr")))
            continue;
        const int address = hexTextToAddress(para.valueOf(field.key));
        const int words = key == QLatin1String("parameterAddr") ? parameterWords
                                                                : qMax(numberWords, (bytesOf(para) + 1) / 2);
        if (address < systemRegisters)
            end = qMax(end, address + words);
    }
    return end;
}

} // namespace

WidgetVariable variableOf(const WidgetPara &para)
{
    // Where a type has another word for it, its "writeAddr" is written when something ends.
    for (const char *key : {"WriteAddr", "countAddr", "RotationwriteAddr", "presetAddr", "writeAddr"}) {
        const QString address = para.valueOf(key);
        if (!address.isNull())
            return {quint16(hexTextToAddress(address)), bytesOf(para)};
    }
    return {};
}

int nextFreeWriteAddr(Project &project)
{
    int next = 0;
    for (int page = 0; page < project.pageCount(); ++page)
        for (const PageWidget &widget : parsePage(project.store.load(page).lines).widgets)
            next = qMax(next, endOf(*widget.para));
    return next;
}
