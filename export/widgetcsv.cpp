/*
 * Builds the CSV text of one widget list, with a row per own variable. Widgets of another list are
 * skipped, so each list needs a call of its own. A display row goes on with the parameter address,
 * the length stored there and the cells of detailsOf(), and may thus be longer than its heading.
 */
#include "export/widgetcsv.h"

#include "common/names.h"
#include "common/text.h"
#include "fonts/fontbin.h"

namespace {

// What tells the emulator how to show the value, and the further variables of a timer.
QStringList detailsOf(const WidgetPara &para)
{
    const auto valueOf = [&](const char *key) { return para.valueOf(key); };
    // The first match wins, and testing for null lets an empty value count as present. A widget
    // with countAddr gives four cells and isn't asked for its dataType.
    if (!valueOf("countAddr").isNull())
        return {valueOf("presetAddr"), "2", valueOf("controlAddr"), "2"};
    if (!valueOf("dataType").isNull())
        return {intToHexText(dataTypeToCode(valueOf("dataType")), 2)};
    if (const QString encoding = valueOf("encoding"); !encoding.isNull()) {
        const bool hasFont = encoding.toInt() != FontEncoding::None; // without one its text is GBK
        return {hasFont ? encoding : QString::number(FontEncoding::Gbk)};
    }
    return {};
}

QStringList parametersOf(const WidgetPara &para, const VariableImage &varImage)
{
    // noAddress isn't looked up in the image; its length is 0.
    const int length =
        para.parameterAddr == WidgetPara::noAddress ? 0 : varImage.storedAt(para.parameterAddr);
    return {intToHexText(para.parameterAddr, 4), QString::number(length)};
}

} // namespace

QString widgetCsv(const std::vector<PageContents> &pages, WidgetTraits::List list,
                  const VariableImage &varImage)
{
    const bool isDisplay = list == WidgetTraits::Display;
    QString csv = isDisplay ? "PageID,WidgetName,Name    ,WriteAddr,Length,ParameterAddr,Length\n"
                            : "PageID,WidgetName,Name    ,WriteAddr,Length,\n";
    for (size_t page = 0; page < pages.size(); ++page)
        for (const PageWidget &widget : pages[page].widgets) {
            const WidgetPara &para = *widget.para;
            if (para.type->traits.list != list)
                continue;
            const QString name =
                QString::number(page) + ',' + para.objectName + ',' + withoutSeparators(para.name) + ',';
            const QStringList rest =
                isDisplay ? parametersOf(para, varImage) + detailsOf(para) : QStringList(QString());
            const QVector<ParaVariable> variables = para.ownVariables();
            // A first variable without bytes still gives the widget one row, with a blank address
            // and length 0.
            if (!variables.value(0).bytes)
                csv += name + " ,0," + rest.join(',') + '\n';
            else
                for (const ParaVariable &variable : variables)
                    csv += name + intToHexText(variable.address, 4) + ',' + QString::number(variable.bytes) +
                           ',' + rest.join(',') + '\n';
        }
    return csv;
}
