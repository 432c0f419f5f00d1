/*
 * Builds the text of a C header from the pages: for each page its number, then the page's own
 * reported values, then the addresses and reported values of its widgets. Names grow by prefix:
 * cHeader() makes the page and widget prefixes with constantName(), and the helpers add the last
 * part. Lines from define() end through remark(), which supplies both the comment and the line
 * break.
 */
#include "export/cheader.h"

#include "common/text.h"

namespace {

// Works on its own copy, one UTF-16 unit at a time: "gauge-1" becomes "GAUGE_1".
QString constantName(QString name)
{
    for (QChar &letter : name)
        if (letter.unicode() > 127 || !letter.isLetterOrNumber())
            letter = '_';
    return name.toUpper();
}

// A name that the user typed must not end the comment it stands in.
QString remark(const QString &text)
{
    const QString shown = withoutSeparators(text).replace("*/", "* /").replace("/*", "/ *");
    return shown.isEmpty() ? QStringLiteral("\n") : " /* " + shown + " */\n";
}

QString define(const QString &name, const QString &value, const QString &about)
{
    return "#define " + name + ' ' + value + remark(about);
}

QString reportedValues(const Para &para, const QString &prefix, const QString &about)
{
    QString lines;
    for (const auto &[key, value] : para.reportedValues())
        lines += define(prefix + '_' + (key == "returnValue" ? "VALUE" : constantName(key)), value, about);
    return lines;
}

QString addresses(const WidgetPara &para, const QString &prefix)
{
    // value(0) gives a default entry when the widget has no variables of its own.
    const QString main = para.ownVariables().value(0).key;
    QString lines;
    for (const ParaVariable &variable : para.variables())
        lines += define(prefix + '_' + (variable.key == main ? "ADDR" : constantName(variable.key)),
                        intToHexText(variable.address, 4), para.name);
    return lines;
}

} // namespace

QString cHeader(const std::vector<PageContents> &pages)
{
    QString header = "/* The pages of the project and their widgets. Each build writes this file anew. */\n"
                     "#ifndef PAGE_WIDGET_H\n#define PAGE_WIDGET_H\n";
    for (int page = 0; page < int(pages.size()); ++page) {
        const QString prefix = constantName(pageName(page));
        header += "\n#define " + prefix + ' ' + QString::number(page) + '\n';
        const PagePara &pagePara = pages[size_t(page)].para;
        header += reportedValues(pagePara, prefix, pagePara.name);
        for (const PageWidget &widget : pages[size_t(page)].widgets) {
            const QString name = prefix + '_' + constantName(widget.para->objectName);
            header += addresses(*widget.para, name) + reportedValues(*widget.para, name, widget.para->name);
        }
    }
    return header + "\n#endif\n";
}
