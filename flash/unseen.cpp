#include "flash/unseen.h"

#include "common/colours.h"
#include "common/files.h"
#include "common/names.h"
#include "common/pictures.h"
#include "common/wholepictures.h"
#include "flash/hidden.h"
#include "flash/icons.h"
#include "flash/numbered.h"
#include "fonts/fonts.h"
#include "format/constanttexts.h"
#include "project/languagetexts.h"
#include "project/variablecontrol.h"
#include "widgets/encoderitems.h"

#include <QCoreApplication>
#include <QDir>
#include <QRect>

namespace {

// Answers what keeps a medium from being seen or heard; nothing when all is well.
class MediaCheck
{
    Q_DECLARE_TR_FUNCTIONS(Build)

public:
    explicit MediaCheck(const ProjectFacts &project)
        : project(project)
        , icons(filesByNumber(project.iconFileList))
        , animations(filesByNumber(listFolderEntries(project.animationFolder())))
        , sounds(filesByNumber(listWavBins(project.soundFolder())))
        , fonts(filesByNumber(listFontFiles(project.fontFolder()), fontIdOf))
        , constantTexts(readConstantTexts(project.constantTextFile()).value_or(ConstantTexts()))
    {
        for (int language = 1; language < project.languageCount; ++language) {
            const QString folder = languageFolder(project.iconFolder(), language) + '/';
            for (const QString &name : listPictureFilesWithPng(project.iconFolder() + folder))
                translatedIcons[fileNumberOf(name)] += folder + name;
        }
    }

    QString faultOfPagePicture(const QString &name) { return faultOfPicture(project.picturePath(name)); }
    // In every language.
    QString faultOfIcon(const QString &name)
    {
        QString fault = faultOfNumbered(icons, project.iconFolder(), name);
        for (const QString &translated : translatedIcons.value(fileNumberOf(name)))
            if (fault.isEmpty())
                fault = faultOfPicture(project.iconPath(translated));
        return fault;
    }

    // The first and the last picture of a series are named by the widget itself. Between them only an icon's
    // frames may be missing: a value without a picture hides it.
    QString faultOfSeries(const IconUse &use)
    {
        constexpr int digits = 10; // behind them stand marks that few formats show
        const bool isPairs = use.kind == IconUse::States;
        const int needed = isPairs ? use.last : use.kind == IconUse::Frames ? -1 : use.first + digits - 1;
        for (int icon = use.first + 1; use.first >= 0 && icon < use.last + isPairs; ++icon) {
            const QString file = icons.value(icon);
            const QString fault = !file.isEmpty() ? faultOfPicture(project.iconPath(file))
                                  : icon <= needed
                                      ? tr("the picture %1 is missing").arg(icon, 4, 10, QLatin1Char('0'))
                                      : QString();
            if (!fault.isEmpty())
                return fault;
        }
        return {};
    }

    // The image takes the file of the same number. Where the picture gives its widget's size, that file may
    // have another, and the canvas shows none.
    QString faultOfSizingIcon(const QString &name)
    {
        const QString fault = faultOfIcon(name);
        return fault.isEmpty() && !name.isEmpty() ? faultOfPicture(project.iconPath(name)) : fault;
    }

    QString faultOfAnimation(const QString &name)
    {
        return faultOfNumbered(animations, project.animationFolder(), name);
    }

    QString faultOfSound(const QString &name) const
    {
        return name.isEmpty() || sounds.contains(fileNumberOf(name))
                   ? QString()
                   : faultOfName(project.soundFolder(), name);
    }

    QString faultOfFont(int font, const QString &name)
    {
        const QString path = project.fontFolder() + fonts.value(font);
        if (!fonts.contains(font))
            return name.isEmpty() ? tr("no font is chosen")
                   : font < 0     ? faultOfName(project.fontFolder(), name)
                                  : tr("the font %1 is missing").arg(font, 2, 10, QLatin1Char('0'));
        return remember(path, [&] { return isWholeFont(path) ? QString() : damaged(path); });
    }

    QString faultOfConstantText(int number)
    {
        if (number == 0)
            return tr("no constant text is chosen");
        const ConstantText *text = findConstantText(constantTexts, QString::number(number));
        if (!text || text->number.toInt() != number)
            return tr("the constant text %1 is missing").arg(number);
        for (const ConstantText::Version &version : text->versions.mid(0, project.languageCount))
            if (!version.fontId.isNull()) // else it is the first one's
                if (const QString fault = faultOfFont(version.fontId.toInt(), version.fontId);
                    !fault.isEmpty())
                    return fault;
        return {};
    }

private:
    // The image holds one file for each number, whatever follows it in the name.
    QString faultOfNumbered(const FilesByNumber &files, const QString &folder, const QString &name)
    {
        if (name.isEmpty())
            return {};
        const QString file = files.value(fileNumberOf(name));
        return file.isEmpty() ? faultOfName(folder, name) : faultOfPicture(folder + file);
    }

    // Of a file that the image leaves out.
    static QString faultOfName(const QString &folder, const QString &name)
    {
        return QFileInfo(findFile(folder + name)).isFile()
                   ? tr("%1 is left out of the image because of its name").arg(name)
                   : missing(name);
    }

    QString faultOfPicture(const QString &path)
    {
        return remember(path, [&] {
            const QFileInfo file(findFile(path));
            if (!file.exists())
                return missing(path);
            return file.isDir() || isWholePicture(file.filePath()) ? QString() : damaged(path);
        });
    }

    template <class Find> QString remember(const QString &path, Find find)
    {
        const auto known = faults.constFind(path);
        return known != faults.constEnd() ? *known : *faults.insert(path, find());
    }

    static QString missing(const QString &path) { return tr("%1 is missing").arg(fileNameOfPath(path)); }
    static QString damaged(const QString &path) { return tr("%1 is damaged").arg(fileNameOfPath(path)); }

    const ProjectFacts &project;
    const FilesByNumber icons, animations, sounds, fonts;
    const ConstantTexts constantTexts;
    QHash<int, QStringList> translatedIcons; // by number, below the folder of icons
    QHash<QString, QString> faults;          // many widgets share a file
};

class VisibilityCheck
{
    Q_DECLARE_TR_FUNCTIONS(Build)

public:
    VisibilityCheck(const ProjectFacts &project, const PageSets &sets)
        : media(project)
        , project(project)
        , sets(sets)
    {
    }

    // `where` says what holds for all widgets of the page.
    QStringList faultsOf(const WidgetPara &para, const WidgetFaults &where)
    {
        WidgetFaults faults = where;
        const WidgetTraits &traits = para.type->traits;
        if (project.icType < traits.firstController)
            faults.add(tr("this controller does not know it"));
        if (faults.isOnStrip && traits.staysOffStrip)
            faults.add(tr("it is never shown on a page that slides within another"));
        para.tellFaults(faults);
        for (const Field &field : para.fields())
            if (field.editor.kind != Editor::None && para.uses(field))
                faults.add(faultOf(para, field));
        if (const IconUse use = para.iconUse(); use.hasRange && showsSeries(para))
            faults.add(media.faultOfSeries(use));
        return faults.texts;
    }

    MediaCheck media;

private:
    static bool showsSeries(const WidgetPara &para)
    {
        const Fields &fields = para.fields();
        return std::all_of(fields.begin(), fields.end(), [&](const Field &field) {
            return field.editor.kind != Editor::FirstPicture || para.uses(field);
        });
    }

    QString faultOf(const WidgetPara &para, const Field &field)
    {
        const QString value = para.valueOf(field);
        switch (field.editor.kind) {
        case Editor::Picture:
        case Editor::FirstPicture:
        case Editor::LastPicture:
            return para.type->traits.pictureFit == WidgetTraits::AnySize ? media.faultOfIcon(value)
                                                                         : media.faultOfSizingIcon(value);
        case Editor::Animation:
            return media.faultOfAnimation(value);
        case Editor::Font:
            return media.faultOfFont(para.fontOf(field), value);
        case Editor::ConstantText:
            return media.faultOfConstantText(value.toInt());
        case Editor::File: // videos are no part of the image
            return QString(field.editor.items).startsWith(QLatin1String("WavBin|"))
                       ? media.faultOfSound(value)
                       : QString();
        case Editor::Page:
            return faultOfPage(firstNumberOf(value), para.type->traits.slidesPage);
        case Editor::Items:
            return faultOfItem(value);
        default:
            return {};
        }
    }

    QString faultOfPage(int page, bool slidesPage) const
    {
        if (page >= project.pagePictures.size())
            return tr("%1 does not exist").arg(pageName(page));
        return !slidesPage && sets.pageSetPages.contains(page)
                   ? tr("%1 is empty when it is opened, as it slides within another page").arg(pageName(page))
                   : QString();
    }

    QString faultOfItem(const QString &text) const
    {
        const EncoderItemPtr item = encoder_ParseItem(text);
        if (item)
            for (const Field &field : item->fields())
                if (field.editor.kind == Editor::Page)
                    if (const QString fault = faultOfPage(firstNumberOf(item->valueOf(field)), false);
                        !fault.isEmpty())
                        return fault;
        return {};
    }

    const ProjectFacts &project;
    const PageSets &sets;
};

QSet<int> batchesOf(const QString &variableControlFile)
{
    QSet<int> keys;
    for (const VariableBatch &batch :
         readVariableControlFile(variableControlFile).value_or(VariableBatches()))
        if (!batch.writes.isEmpty())
            keys += batch.key;
    return keys;
}

QHash<QString, QStringList> translationsOn(int page, const ProjectFacts &project)
{
    QHash<QString, QStringList> texts;
    if (project.languageCount > 1)
        for (const LanguageRow &row : readLanguageRows(project.languageFile(page)).value_or(LanguageRows()))
            texts[row.name] = row.texts.mid(0, project.languageCount);
    return texts;
}

QSize sizeOfPage(int page, const PageSets &sets, const ProjectFacts &project)
{
    const QSize design(project.design.width, project.design.height);
    const Extent picture = project.pagePictureSize(page);
    return sets.pageSetPages.contains(page) ? design.expandedTo({picture.width, picture.height}) : design;
}

} // namespace

QVector<OutsideWidget> widgetsOutside(const std::vector<PageContents> &pages, const PageSets &sets,
                                      const ProjectFacts &project)
{
    QVector<OutsideWidget> outside;
    for (int page = 0; page < int(pages.size()); ++page) {
        const QRect area({0, 0}, sizeOfPage(page, sets, project));
        for (const PageWidget &widget : pages[size_t(page)].widgets) {
            const WidgetPara &para = *widget.para;
            const QPoint written = para.type->writtenCorner(widget.line);
            const bool isWithin =
                written.x() >= 0 && written.y() >= 0 &&
                area.contains(QRect(para.X, para.Y, para.W, para.H)); // a text may have moved
            if (!para.type->traits.mayLieOutside && !isWithin)
                outside += {page, para.objectName, written};
        }
    }
    return outside;
}

void checkVisibility(const std::vector<PageContents> &pages, const PageSets &sets,
                     const ProjectFacts &project, BuildLog &log)
{
    VisibilityCheck check(project, sets);
    for (int page = 0; page < int(pages.size()); ++page) {
        const QString where = QStringLiteral("Page%1: ").arg(page);
        const QString picture = project.pagePictures.value(page);
        if (!isColourText(picture))
            if (const QString fault = check.media.faultOfPagePicture(picture); !fault.isEmpty())
                log.error(where + fault);
        const WidgetFaults here{project, sets.pageSetPages.contains(page),
                                batchesOf(project.variableControlFile(page)), translationsOn(page, project)};
        const std::vector<PageWidget> &widgets = pages[size_t(page)].widgets;
        const std::vector<const WidgetPara *> hiding = hidingWidgets(widgets, project);
        for (size_t i = 0; i < widgets.size(); ++i) {
            const QString name = where + widgets[i].para->objectName + ": ";
            if (hiding[i])
                log.error(name + Build::tr("it is never seen: %1 hides it").arg(hiding[i]->objectName));
            for (const QString &fault : check.faultsOf(*widgets[i].para, here))
                log.error(name + fault);
        }
    }
}
