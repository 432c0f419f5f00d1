#include "flash/mediause.h"

#include "common/names.h"
#include "common/text.h"
#include "format/constanttexts.h"

namespace {

class Collector
{
public:
    explicit Collector(const ProjectFiles &files)
        : constantTexts(readConstantTexts(files.constantTextFile()).value_or(ConstantTexts()))
    {
    }

    void add(const PageContents &page)
    {
        const int number = use.languagePages.size();
        use.languagePages += LanguagePage();
        for (const PageWidget &widget : page.widgets) {
            where = QStringLiteral("Page%1: %2:").arg(number).arg(widget.para->objectName);
            add(*widget.para);
        }
    }

    MediaUse use;

private:
    void add(const WidgetPara &para)
    {
        const WidgetType &type = *para.type;
        const auto valueOf = [&](const char *key) { return para.valueOf(key); };
        use.icons += IconReference{where, para.iconUse()};
        if (const auto needle = para.animation())
            use.needles += *needle;
        if (!valueOf("gifName").isNull())
            use.animations +=
                AnimationReference{where, valueOf("gifName"), pictureFormatToCode(valueOf("dataFormat"))};
        for (const Field &field : type.fields)
            if (field.editor.kind == Editor::Font)
                use.fonts += FontReference{where, para.fontOf(field)};
        if (valueOf("staticText") == QLatin1String("1"))
            addConstantText(valueOf("Constant_Num").toInt());
        if (valueOf("multi-language") == QLatin1String("1"))
            use.languagePages.last() +=
                LanguageWidget{para.objectName, quint16(hexTextToInt(valueOf("writeAddr"))),
                               quint16(valueOf("wordLength").toInt()), valueOf("encoding").toInt()};
    }

    // In every language: the module chooses one of them.
    void addConstantText(int number)
    {
        for (const ConstantText &text : constantTexts)
            if (text.number.toInt() == number)
                for (const ConstantText::Version &version : text.versions)
                    if (!version.fontId.isNull())
                        use.fonts += FontReference{{}, version.fontId.toInt()};
    }

    const ConstantTexts constantTexts;
    QString where;
};

} // namespace

MediaUse collectMediaUse(const std::vector<PageContents> &pages, const ProjectFiles &files)
{
    Collector collector(files);
    for (const PageContents &page : pages)
        collector.add(page);
    return collector.use;
}
