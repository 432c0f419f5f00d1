/*
 * Works out which values an editor can offer and lets the user pick one from a menu. choicesOf()
 * builds the list by the editor's kind, from the editor's own items or from the project's pages,
 * fonts, constant texts and settings; pickChoice() shows such a list and hands back the value, not
 * the text shown. Entries that cannot be used stay in the list but are disabled, with a note where
 * there is a reason to tell.
 */
#include "paratable/choices.h"

#include "common/files.h"
#include "common/text.h"
#include "fonts/fonts.h"
#include "format/constanttexts.h"
#include "paratable/rowtable.h"
#include "project/project.h"

#include <QApplication>
#include <QElapsedTimer>
#include <QMenu>
#include <QMouseEvent>
#include <QPointer>
#include <QProxyStyle>

namespace {

// A menu taller than the screen scrolls instead of growing columns.
class ScrollingMenuStyle : public QProxyStyle
{
public:
    int styleHint(StyleHint hint, const QStyleOption *option, const QWidget *widget,
                  QStyleHintReturn *returnData) const override
    {
        // Only this one hint is answered here; the others are left to the base style.
        return hint == SH_Menu_Scrollable || QProxyStyle::styleHint(hint, option, widget, returnData);
    }
};

// The second click of a double click on what opened a menu would close it.
class DoubleClickGuard : public QObject
{
public:
    explicit DoubleClickGuard(QMenu *menu)
        : QObject(menu)
        , menu(menu)
    {
        menu->installEventFilter(this);
        sinceOpened.start();
    }

    bool eventFilter(QObject *, QEvent *event) override
    {
        const bool isPress =
            event->type() == QEvent::MouseButtonPress || event->type() == QEvent::MouseButtonDblClick;
        // True keeps the event from the menu. With an interval of 400 ms, a press outside the menu
        // after 150 ms is swallowed and one after 500 ms gets through; presses inside always do.
        // The cast is reached only for mouse events, because isPress is tested first.
        return isPress && sinceOpened.elapsed() < QApplication::doubleClickInterval() &&
               !menu->rect().contains(static_cast<QMouseEvent *>(event)->pos());
    }

private:
    QMenu *const menu;
    QElapsedTimer sinceOpened;
};

QVector<Choice> texts(const QStringList &items)
{
    QVector<Choice> choices;
    for (const QString &item : items)
        choices += {item, item, {}};
    return choices;
}

// Placeholders fill a list that would be empty otherwise; none of them can be picked.
QVector<Choice> nothingToOffer(const QStringList &placeholders)
{
    QVector<Choice> choices = texts(placeholders);
    for (Choice &choice : choices)
        choice.isOffered = false;
    return choices;
}

QVector<Choice> positions(const QStringList &items)
{
    QVector<Choice> choices;
    // The value is the item's place, taken from the size before the item is added: "A|B|C" gives
    // 0, 1 and 2.
    for (const QString &item : items)
        choices += {QString::number(choices.size()), item, {}};
    return choices;
}

QVector<Choice> pages(const Project &project)
{
    // The first entry stands for no page: it shows NULL but its value is empty.
    QVector<Choice> choices{{QString(), QStringLiteral("NULL"), {}}};
    for (int page = 0; page < project.pageCount(); ++page)
        choices += {pageName(page), pageName(page), project.pageInfo(page).name};
    return choices;
}

// Else who put them into the project looks for them in vain.
QVector<Choice> misnamedFonts(const Project &project)
{
    QVector<Choice> choices;
    // Compares all font files below the folder with those the project lists; what is left over is
    // shown disabled, with the reason.
    for (const QString &file : listFilesBelow(project.fontFolder(), {"*.ttf"}))
        if (!project.fontFileList().contains(file))
            choices += {file, file, RowTable::tr("needs a name like 05_Font.ttf"), false};
    return choices;
}

QVector<Choice> fonts(const Project &project, bool onlyGbk)
{
    QVector<Choice> choices = texts(project.fontFileList());
    // The misnamed files follow the placeholders, as they may be why the list is empty.
    if (choices.isEmpty())
        return nothingToOffer({QStringLiteral("NoFont1"), QStringLiteral("NoFont2")}) +
               misnamedFonts(project);
    for (Choice &choice : choices) {
        const FontInfo font = fontInfoOf(project.facts().fontFolder(), fontIdOf(choice.value), 0);
        // Without onlyGbk every listed font can be picked; with it the others stay visible, and
        // their note tells why they are disabled.
        choice.isOffered = !onlyGbk || font.encoding == FontEncoding::Gbk;
        if (!choice.isOffered)
            choice.note = RowTable::tr("not a GBK font");
    }
    return choices + misnamedFonts(project);
}

QVector<Choice> constantTexts(const Project &project)
{
    QVector<Choice> choices;
    const auto constants = readConstantTexts(project.constantTextFile());
    // Where reading gives no result, an empty list takes its place, which ends in the placeholders
    // below like a file without texts.
    for (const ConstantText &constant : constants.value_or(ConstantTexts()))
        choices += {constant.number, constant.number, constant.inLanguage(0).text};
    return choices.isEmpty()
               ? nothingToOffer({QStringLiteral("NoConstant_Num1"), QStringLiteral("NoConstant_Num2")})
               : choices;
}

QStringList pictureFormats(const ProjectSettings &settings)
{
    // The controller's family is asked first; pictureFormat only matters for the default one.
    const bool decodesJpeg = settings.controller().family != Controller::Default;
    if (decodesJpeg)
        return {"jpg", "aRGB4444", "aRGB4444_zip", "aRGB8888"};
    if (settings.pictureFormat != 0)
        return {"RGB888", "softpng", "aRGB4444", "RGB565_zip", "softpng_zip", "aRGB8888", "aRGB8565"};
    return {"RGB565", "softpng", "aRGB4444", "RGB565_zip", "softpng_zip", "aRGB4444_zip", "aRGB8565"};
}

QString menuText(const Choice &choice)
{
    constexpr int longestNote = 40;
    QString text = choice.text;
    // simplified() turns tabs and line breaks within the note into spaces, so that the tab added
    // here remains the only one from the note's side. It comes before the cut, so blanks do not
    // use up the 40 characters.
    if (!choice.note.isEmpty())
        text += u'\t' + choice.note.simplified().left(longestNote); // shown at the right edge
    // Qt takes a single & in a menu text as the mark of a shortcut key: "A & B" has to become "A
    // && B" to be shown as it is.
    return text.replace(u'&', QLatin1String("&&"));
}

} // namespace

// Has to name the same kinds as choicesOf(); a new kind belongs in both.
bool hasChoices(const Editor &editor)
{
    switch (editor.kind) {
    case Editor::Choice:
    case Editor::Channel:
    case Editor::Page:
    case Editor::Font:
    case Editor::ConstantText:
    case Editor::PictureFormat:
        return true;
    default:
        return false;
    }
}

QVector<Choice> choicesOf(const Editor &editor, const Project &project)
{
    const QString items = QString::fromLatin1(editor.items);
    switch (editor.kind) {
    case Editor::Choice:
        return texts(items.split(u'|'));
    case Editor::Channel:
        return positions(items.split(u'|'));
    case Editor::Page:
        return pages(project);
    case Editor::Font:
        // The items of a font editor are no list but a condition: "GBK" limits what can be picked.
        return fonts(project, items == QLatin1String("GBK"));
    case Editor::ConstantText:
        return constantTexts(project);
    case Editor::PictureFormat:
        return texts(pictureFormats(project.settings()));
    default:
        return {};
    }
}

std::optional<QString> pickChoice(const QVector<Choice> &choices, const QString &present, QPoint where,
                                  QWidget *parent)
{
    const QPointer<QMenu> menu = new QMenu(parent); // whose window may be closed from outside meanwhile
    auto *style = new ScrollingMenuStyle;
    // setStyle() does not take ownership, so the menu becomes the style's parent and deletes it.
    style->setParent(menu);
    menu->setStyle(style);
    for (const Choice &choice : choices) {
        QAction *action = menu->addAction(menuText(choice));
        action->setData(choice.value);
        action->setEnabled(choice.isOffered);
        // Marks the present value and puts the highlight on it when the menu opens.
        if (choice.value.compare(present, Qt::CaseInsensitive) == 0) { // a new keyboard is "normal"
            action->setCheckable(true);
            action->setChecked(true);
            menu->setActiveAction(action);
        }
    }
    // Belongs right before exec(), since its clock starts in the constructor. The menu is its
    // parent and deletes it.
    new DoubleClickGuard(menu);
    const QAction *picked = menu->exec(where);
    // Copied before the menu is deleted, because the action goes with it. No value means that
    // nothing was picked, which differs from an empty one, such as that of the page entry NULL.
    const auto value = picked ? std::optional(picked->data().toString()) : std::nullopt;
    // Does nothing if the parent has already deleted the menu, as the QPointer is null then.
    delete menu;
    return value;
}
