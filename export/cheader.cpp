#include "export/cheader.h"

#include "common/text.h"

namespace {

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
    return " /* " + withoutSeparators(text).replace("*/", "* /") + " */\n";
}

} // namespace

QString cHeader(const std::vector<PageContents> &pages)
{
    QString header = "/* The pages of the project and their widgets. Each build writes this file anew. */\n"
                     "#ifndef PAGE_WIDGET_H\n#define PAGE_WIDGET_H\n";
    for (int page = 0; page < int(pages.size()); ++page) {
        const QString prefix = constantName(pageName(page));
        header += "\n#define " + prefix + ' ' + QString::number(page) + '\n';
        for (const PageWidget &widget : pages[size_t(page)].widgets) {
            const WidgetPara &para = *widget.para;
            const QString name = "#define " + prefix + '_' + constantName(para.objectName);
            const QVector<ParaVariable> variables = para.ownVariables();
            const QString returnValue = para.valueOf("returnValue");
            if (!variables.isEmpty())
                header += name + "_ADDR " + intToHexText(variables.first().address, 4) + remark(para.name);
            if (!returnValue.isNull())
                header += name + "_VALUE " + returnValue + remark(para.name);
        }
    }
    return header + "\n#endif\n";
}
