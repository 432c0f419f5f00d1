/*
 * Collects what would not be seen or would not work on the screen, as a list of texts. One
 * VisibilityCheck serves the whole project and goes through it page by page: first the faults of
 * the page itself, then for each widget what hides it and what is wrong with its fields and media.
 * After the pages come the variables that two widgets begin differently. The variables are read
 * from the compile context, so the pages must have been compiled before.
 */
#include "flash/unseen.h"

#include "common/colours.h"
#include "common/inorder.h"
#include "common/text.h"
#include "flash/hidden.h"
#include "flash/mediafaults.h"
#include "flash/otherwidgets.h"
#include "format/keycodes.h"
#include "project/languagetexts.h"
#include "project/variablecontrol.h"
#include "widgets/encoderitems.h"

#include <QCoreApplication>

namespace {

QHash<int, QHash<int, int>> batchesStartedBy(const std::vector<PageWidget> &widgets,
                                             const QString &variableControlFile)
{
    // By batch key, then by address. Only batches that a widget of the page starts are kept, and a
    // later write to an address replaces an earlier one. Without a readable file there are none.
    QHash<int, QHash<int, int>> batches;
    for (const VariableBatch &batch :
         readVariableControlFile(variableControlFile).value_or(VariableBatches())) {
        const auto starts = [&](const PageWidget &widget) { return widget.para->startsBatch(batch.key); };
        if (std::any_of(widgets.begin(), widgets.end(), starts))
            for (const VariableWrite &write : batch.writes)
                batches[batch.key][int(write.address)] = int(write.value);
    }
    return batches;
}

QHash<QString, QStringList> translationsOn(int page, const ProjectFacts &project)
{
    QHash<QString, QStringList> texts;
    // With one language there is nothing to translate, so the file is not read. Texts beyond the
    // project's number of languages are cut off.
    if (project.languageCount > 1)
        for (const LanguageRow &row : readLanguageRows(project.languageFile(page)).value_or(LanguageRows()))
            texts[row.name] = row.texts.mid(0, project.languageCount);
    return texts;
}

// Their pictures may well be larger than the panel.
QSet<int> pagesWithinOthers(const std::vector<PageContents> &pages)
{
    QSet<int> shown;
    for (const PageContents &page : pages)
        for (const PageWidget &widget : page.widgets) {
            const WidgetPara &para = *widget.para;
            if (para.type->traits.slidesPage || para.type->traits.opensPopup)
                for (const Field &field : para.fields())
                    if (field.editor.kind == Editor::Page && para.uses(field))
                        shown += firstNumberOf(para.valueOf(field));
        }
    return shown;
}

// Holds what is the same for all pages, worked out once in the constructor. findUnseen hands
// faultsOn on together with a number of threads, so what belongs to one page is kept in local
// variables and not in members.
class VisibilityCheck
{
    Q_DECLARE_TR_FUNCTIONS(Build)

public:
    VisibilityCheck(const std::vector<PageContents> &pages, const PageSets &sets, const CompileContext &built)
        : project(built.project)
        , pages(pages)
        , sets(sets)
        , variables(built.varImage)
        , others(otherWidgetsOf(pages, project))
        , withinOthers(pagesWithinOthers(pages))
        , media(project)
    {
    }

    QStringList faultsOn(int page)
    {
        QStringList faults;
        const QString where = QStringLiteral("Page%1: ").arg(page);
        for (const QString &fault : faultsOfPage(page))
            faults += where + fault;
        const std::vector<PageWidget> &widgets = pages[size_t(page)].widgets;
        // Shared by the page's widgets, except for `untouched`, which the loop below sets anew for
        // each one.
        WidgetFaults here{project,
                          variables,
                          others,
                          page,
                          sets.pageSetPages.contains(page),
                          batchesStartedBy(widgets, project.variableControlFile(page)),
                          translationsOn(page, project)};
        // Runs parallel to `widgets`: entry i tells what hides widget i, and its `para` is null
        // when nothing does.
        const std::vector<Hider> hiding = hidingWidgets(widgets, page, project);
        for (size_t i = 0; i < widgets.size(); ++i) {
            const QString name = where + widgets[i].para->objectName + ": ";
            if (hiding[i].para)
                faults += name + wordsFor(hiding[i].way).arg(hiding[i].para->objectName);
            here.untouched = untouchedBy(*widgets[i].para, widgets);
            for (const QString &fault : faultsOf(*widgets[i].para, here))
                faults += name + fault;
        }
        return faults;
    }

private:
    static QString wordsFor(Hider::Way way)
    {
        // One call of arg fills each %1 of a text, so the name may stand in it twice.
        switch (way) {
        case Hider::CoversWhatSticksOut:
            return tr("it sticks out of %1, which hides it: place it wholly within %1 or beside it");
        case Hider::LosesItsPicture:
            return tr("it sticks out of %1 and leaves a gap in its picture: "
                      "place it wholly within %1 or beside it");
        default:
            return tr("it is never seen: %1 hides it");
        }
    }

    QStringList faultsOfPage(int page)
    {
        QStringList faults;
        // A colour text names no file, so there is neither a picture nor a size to check.
        if (const QString picture = project.pagePictures.value(page); !isColourText(picture))
            faults << media.faultOfPagePicture(picture) << faultOfPageSize(page);
        if (others.keyboardPages.contains(page) && !others.keyCodes.value(page).contains(KeyCode::Enter))
            faults += tr("a keyboard without an OK key enters nothing: add a key with the keyCode 0x00F1");
        if (others.keyboardPages.value(page))
            faults += faultsOfKeys(others.keyCodes.value(page));
        // The checks of the picture add an empty text when they find nothing; these are taken out
        // again here.
        faults.removeAll(QString());
        return faults;
    }

    // A key types its low byte, and its high byte with Shift on. Zero ends the text, a byte from 0x80 on is
    // half a Chinese character.
    static QStringList faultsOfKeys(const QSet<int> &codes)
    {
        // Without a Shift key the high byte is never typed, so only the low one is looked at.
        const bool hasShift = codes.contains(KeyCode::CapsLock);
        // The largest code is taken because a QSet has no fixed order: the same keys thus give the
        // same message each time. 0 means that none was found.
        int withoutShift = 0, half = 0; // one of them stands for all
        for (int code : codes) {
            if ((code >= KeyCode::Cancel && code <= KeyCode::Clear) || code == KeyCode::PreviousPage ||
                code == KeyCode::NextPage)
                continue;
            // With Shift, 0x4161 passes both tests, 0xB0A1 ends in the first branch and 0x0061,
            // which has no high byte, in the second.
            if (code & (hasShift ? 0x8080 : 0x80))
                half = qMax(half, code);
            else if (hasShift && code < 0x80)
                withoutShift = qMax(withoutShift, code);
        }
        QStringList faults;
        // For 0x0061 the proposal has the capital letter 0x41 in the high byte: 0x4161.
        if (withoutShift)
            faults += tr("with Shift on, keys like %1 type nothing and hide what is typed after them: "
                         "give them keyCodes like %2")
                          .arg(intToHexText(withoutShift, 4),
                               intToHexText(QChar(withoutShift).toUpper().unicode() << 8 | withoutShift, 4));
        if (half)
            faults += tr("keys like %1 spoil the text: they can type only characters up to 0x7F")
                          .arg(intToHexText(half, 4));
        return faults;
    }

    // `where` says what holds for all widgets of the page.
    QStringList faultsOf(const WidgetPara &para, const WidgetFaults &where)
    {
        // A copy, so that the faults of one widget do not go on to the next.
        WidgetFaults faults = where;
        const WidgetTraits &traits = para.type->traits;
        if (!project.controller().has(traits.needs))
            faults.add(tr("this controller does not know it"));
        if (faults.isOnStrip && traits.staysOffStrip)
            faults.add(tr("it is never shown on a page that slides within another"));
        faults.checkRegisters(para);
        para.tellFaults(faults);
        // A widget that does not use its first picture gets an empty IconUse, so its icon settings
        // are not taken for a series.
        const IconUse series = showsSeries(para) ? para.iconUse() : IconUse();
        for (const Field &field : para.fields())
            if (field.editor.kind != Editor::None && para.uses(field))
                faults.add(faultOf(para, field, series));
        for (const QString &fault : media.faultsOfSeries(series))
            faults.add(fault);
        return faults.texts;
    }

    static bool showsSeries(const WidgetPara &para)
    {
        const Fields &fields = para.fields();
        // Also true for a widget without such a field.
        return std::all_of(fields.begin(), fields.end(), [&](const Field &field) {
            return field.editor.kind != Editor::FirstPicture || para.uses(field);
        });
    }

    QString faultOf(const WidgetPara &para, const Field &field, const IconUse &series)
    {
        // The kind of editor chooses the check, not the type of widget, so a new widget with known
        // kinds needs no change here. An empty text means no fault.
        const QString value = para.valueOf(field);
        switch (field.editor.kind) {
        case Editor::Picture:
        case Editor::FirstPicture:
        case Editor::LastPicture:
            if (media.isMissingIn(series, value)) // and told with the others
                return {};
            return media.faultOfIcon(value);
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
            return para.type->traits.slidesPage ? QString() // told where the sets are built
                                                : faultOfPage(firstNumberOf(value));
        case Editor::Items:
            return faultOfItem(value);
        default:
            return {};
        }
    }

    QString faultOfPage(int page) const
    {
        // Pages count from 0: with 5 pages, 5 is the first number that does not exist.
        if (page >= project.pagePictures.size())
            return tr("%1 does not exist").arg(pageName(page));
        // PageCompiler::eachPart passes over such a page, so it has no lists of its own.
        return sets.pageSetPages.contains(page)
                   ? tr("%1 is empty when it is opened, as it slides within another page").arg(pageName(page))
                   : QString();
    }

    QString faultOfPageSize(int page) const
    {
        const Extent size = project.pagePictureSize(page), panel = project.design;
        // A picture of exactly the panel's size passes; on a panel of 800 x 480, one of 801 x 480
        // is cut off.
        return withinOthers.contains(page) || (size.width <= panel.width && size.height <= panel.height)
                   ? QString()
                   : tr("%1 is cut off: the panel has only %2 x %3 pixels")
                         .arg(project.pagePictures[page])
                         .arg(panel.width)
                         .arg(panel.height);
    }

    QString faultOfItem(const QString &text) const
    {
        const EncoderItemPtr item = encoder_ParseItem(text);
        // A text that is no item gives a null pointer and no fault. Otherwise only the first
        // faulty page is told.
        if (item)
            for (const Field &field : item->fields())
                if (field.editor.kind == Editor::Page && item->uses(field))
                    if (const QString fault = faultOfPage(firstNumberOf(item->valueOf(field)));
                        !fault.isEmpty())
                        return fault;
        return {};
    }

    // Members are built in the order in which they stand here. `others` and `media` are made from
    // `project`, which must stay in front of them.
    const ProjectFacts &project;
    const std::vector<PageContents> &pages;
    const PageSets &sets;
    const VariableImage &variables;
    const OtherWidgets others;
    const QSet<int> withinOthers;
    MediaFaults media;
};

QString lossOf(const VariableImage::Beginning &lost, const VariableImage::Beginning &other)
{
    // Turns the pair round so that `lost` is the one that is read. The swapped pair no longer
    // meets the condition, so this happens at most once.
    if (other.read && !lost.read) // the parameters can lie elsewhere
        return lossOf(other, lost);
    // Writers have names like "Page1: Name"; without its colon the other one reads as "Page1 Name"
    // within the sentence.
    const QString where = lost.widget + ": ", otherWidget = QString(other.widget).remove(':');
    if (!lost.read)
        return where + Build::tr("its first value is lost: %1 begins the same variable with another one")
                           .arg(otherWidget);
    // Two values make a word, rounded up: 5 values take 3 words.
    return where +
           Build::tr("its parameters take %1 words from parameterAddr %2 on and overlap what %3 has at %4")
               .arg((lost.values.size() + 1) / 2)
               .arg(intToHexText(lost.address(), 4), otherWidget, intToHexText(other.address(), 4));
}

} // namespace

QStringList findUnseen(const std::vector<PageContents> &pages, const PageSets &sets,
                       const CompileContext &built, int threads)
{
    VisibilityCheck check(pages, sets, built);
    QStringList faults;
    // Each page returns a list of its own, and only the second function adds to `faults`.
    makeInOrder(
        int(pages.size()), threads, [&](int page) { return check.faultsOn(page); },
        [&](int, const QStringList &found) { faults += found; });
    for (const auto &[lost, other] : built.varImage.losses())
        faults += lossOf(lost, other);
    return faults;
}
