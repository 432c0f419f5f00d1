#include "page/writeaddresses.h"

#include "common/text.h"
#include "project/project.h"
#include "widgets/encoderitems.h"
#include "widgets/numbers.h"

#include <algorithm>

namespace {

constexpr int systemRegisters = 0x7000;
constexpr int parameterWords = 32; // more than any widget's parameters take
constexpr int numberWords = 4;     // a number may still get the largest type

int bytesOf(const Para &para)
{
    const QString bytes = para.valueOf("byteLength"), words = para.valueOf("wordLength"),
                  copied = para.valueOf("CtrlLen"), type = para.valueOf("dataType");
    return qMax(2, !words.isNull()    ? 2 * words.toInt()
                   : !copied.isNull() ? 2 * copied.toInt()
                   : !bytes.isNull()  ? bytes.toInt()
                                      : byteLengthOfType(type));
}

using Range = std::pair<int, int>; // the first address, and the first behind it

// Everything that the record's addresses name.
void addRanges(const Para &para, std::vector<Range> &ranges)
{
    for (const Field &field : para.fields()) {
        if (field.editor.kind == Editor::Items)
            if (const EncoderItemPtr item = encoder_ParseItem(para.valueOf(field)))
                addRanges(*item, ranges);
        const QString key = QLatin1String(field.key);
        if (!key.endsWith(QLatin1String("Addr")))
            continue;
        const int address = hexTextToAddress(para.valueOf(field));
        const int words = key == QLatin1String("parameterAddr") ? parameterWords
                                                                : qMax(numberWords, (bytesOf(para) + 1) / 2);
        if (address < systemRegisters)
            ranges.emplace_back(address, address + words);
    }
}

// Where a type has another word for it, its "writeAddr" is written when something ends. A combo button writes
// one for each of its actions.
std::vector<const char *> variableKeysOf(const WidgetPara &para)
{
    for (const char *key :
         {"WriteAddr", "countAddr", "RotationwriteAddr", "presetAddr", "writeAddr", "purposeAddr"})
        if (!para.valueOf(key).isNull())
            return {key};
    return {"clickwriteAddr", "doubleclickwriteAddr", "longpresswriteAddr"};
}

} // namespace

QVector<WidgetVariable> variablesOf(const WidgetPara &para)
{
    QVector<WidgetVariable> variables;
    for (const char *key : variableKeysOf(para))
        if (const int address = hexTextToAddress(para.valueOf(key)); address != WidgetPara::noAddress)
            variables += {quint16(address), bytesOf(para)};
    return variables;
}

int nextFreeWriteAddr(Project &project)
{
    std::vector<Range> used{{systemRegisters, systemRegisters}};
    for (int page = 0; page < project.pageCount(); ++page)
        for (const PageWidget &widget : parsePage(project.loadPage(page).lines).widgets)
            addRanges(*widget.para, used);
    std::sort(used.begin(), used.end());

    int next = 0, room = 0, end = 0;
    for (const auto &[first, behind] : used) {
        if (first - end > room) {
            room = first - end;
            next = end;
        }
        end = qMax(end, behind);
    }
    return next;
}
