/*
 * Walks the widgets of all pages once and gathers the icons, fonts, animations, needles and
 * language texts that they refer to. The constant texts are read first, because a widget names
 * such a text by number only and the fonts stand in that table. Each page then opens its own entry
 * for languages, which its widgets fill, and `where` is set before each widget so that the
 * references can tell where they come from.
 */
#include "flash/mediause.h"

#include "common/text.h"
#include "format/constanttexts.h"

namespace {

class Collector
{
public:
    Collector(const ConstantTexts &constantTexts, int languageCount)
        : constantTexts(constantTexts)
        , languageCount(languageCount)
    {
    }

    void add(const PageContents &page)
    {
        // The size before the entry is added is this page's number, so pages must come in order,
        // and each gets an entry even if it stays empty.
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
        use.icons += IconReference{where, para.iconUse()};
        if (const auto needle = para.animation())
            use.needles += *needle;
        for (const Field &field : para.fields()) {
            const Editor::Kind kind = field.editor.kind;
            if (kind == Editor::Font)
                use.fonts += FontReference{where, para.fontOf(field)};
            if (kind == Editor::Animation)
                use.animations += AnimationReference{where, para.valueOf(field), para.iconUse().format};
            if (kind == Editor::ConstantText && para.uses(field))
                addConstantText(para.valueOf(field).toInt());
            if (para.editor(field).kind == Editor::Languages)
                addLanguages(para);
        }
    }

    void addLanguages(const WidgetPara &para)
    {
        // Needs the entry that add() has just opened for the page. The room is counted in words:
        // 20 bytes become 10.
        for (const ParaVariable &text : para.ownVariables())
            use.languagePages.last() += LanguageWidget{para.objectName, text.address, quint16(text.bytes / 2),
                                                       para.valueOf("encoding").toInt()};
    }

    // In every language: the module chooses one of them.
    void addConstantText(int number)
    {
        // Versions beyond the project's languages are passed over: with 2 languages, the third
        // version's font is not asked for.
        for (const ConstantText &text : constantTexts)
            if (text.number.toInt() == number)
                for (const ConstantText::Version &version : text.versions.mid(0, languageCount))
                    if (!version.fontId.isNull())
                        use.fonts += FontReference{{}, version.fontId.toInt()};
    }

    const ConstantTexts constantTexts;
    const int languageCount;
    QString where;
};

} // namespace

MediaUse collectMediaUse(FlashBuild &build, const std::vector<PageContents> &pages)
{
    const QString path = build.settings.constantTextFile();
    const auto constantTexts = readConstantTexts(path);
    // The walk goes on with no constant texts, so all other media are still collected.
    if (!constantTexts)
        failBuild(build, Build::tr("Can't read %1").arg(path));
    Collector collector(constantTexts.value_or(ConstantTexts()), build.settings.project.languageCount);
    for (const PageContents &page : pages)
        collector.add(page);
    return collector.use;
}
