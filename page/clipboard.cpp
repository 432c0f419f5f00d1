/*
 * Copies widgets as lines of text and makes new widgets of them on paste. copy() keeps the lines
 * in memory and writes them to a file under the project's path, with the page's language texts in
 * a second file. paste() takes the file's lines if another project wrote them, checks that all
 * widgets fit, gives them free names, copies their texts and only then adds them to the page.
 */
#include "page/clipboard.h"

#include "common/files.h"
#include "page/openpage.h"
#include "widgets/types.h"

#include <QDir>
#include <QHash>

namespace {

// The folder of the project they come from, then the copied lines.
QString clipboardFile()
{
    return applicationFolder() + QStringLiteral("operation/copy.txt");
}

// What the widgets of the page they come from say in every language.
QString clipboardTexts()
{
    return applicationFolder() + QStringLiteral("operation/copy.csv");
}

bool keepLanguageTexts(const QString &path)
{
    // The old file goes first: a page without a language file would otherwise leave the texts of
    // an earlier copy to be pasted. Such a page is no error.
    QFile::remove(clipboardTexts());
    return !QFile::exists(path) || copyFile(path, clipboardTexts());
}

// Drops the widgets that the page has no slot for.
LanguageCopies nameCopies(std::vector<WidgetPtr> &widgets, OpenPage &page, QStringList &errors)
{
    LanguageCopies names;
    // The copies aren't on the page yet, so freeSlot() can't see the slots given out in this loop.
    // With slot 0 taken, the first copy of a type gets 1 and the search for the next one starts at
    // 2.
    QHash<const WidgetType *, int> nextSlots;
    FreeAddresses addresses = page.freeAddresses();
    for (WidgetPtr &widget : widgets) {
        const WidgetType &type = *widget->type;
        const int slot = page.freeSlot(type, nextSlots.value(&type));
        if (slot < 0) {
            errors += type.fullText();
            // The empty pointer stays until the loop is over, since erasing it here would upset
            // the iteration.
            widget.reset();
            continue;
        }
        nextSlots[&type] = slot + 1;
        const QString source = widget->objectName;
        widget->rename(slot);
        names.append({source, widget->objectName});
        if (page.pasteAutoAddress)
            widget->takeAddresses(addresses);
    }
    page.nextWriteAddr = addresses.next;
    std::erase(widgets, nullptr);
    return names;
}

} // namespace

QString WidgetClipboard::copy(const OpenPage &page)
{
    clear();
    for (int position : page.selection())
        copiedLines += page.widgetLine(position);

    const Project &project = page.project();
    QDir().mkpath(QFileInfo(clipboardFile()).path());
    const QString text = (QStringList(project.projectPath) + copiedLines).join(u'\n') + u'\n';
    if (!writeText(clipboardFile(), text, ByteOrderMark::No))
        return saveError(clipboardFile());
    return keepLanguageTexts(project.languageFile(page.currentPage())) ? QString()
                                                                       : saveError(clipboardTexts());
}

void WidgetClipboard::readFile(const QString &projectPath)
{
    const QStringList lines = readTextLines(clipboardFile()).emptyIfUnread();
    // A file from this project, or one that could not be read, leaves the lines in memory as they
    // are.
    if (!lines.isEmpty() && lines.first() != projectPath)
        copiedLines = lines.mid(1);
}

std::vector<WidgetPtr> WidgetClipboard::readWidgets(QStringList &errors) const
{
    std::vector<WidgetPtr> widgets;
    for (const QString &line : copiedLines)
        if (const WidgetType *type = typeOf(line))
            widgets.push_back(type->fromCfg(line));
        else if (!line.isEmpty())
            errors += tr("Can't paste ") + line;
    return widgets;
}

QString WidgetClipboard::paste(OpenPage &page)
{
    readFile(page.project().projectPath);
    QStringList errors;
    std::vector<WidgetPtr> widgets = readWidgets(errors);
    // One widget that sticks out stops the whole paste, before any slot or address is given out.
    // On a page 800 wide, X 700 and W 120 reach 820.
    for (const WidgetPtr &widget : widgets)
        if (widget->X + widget->W > page.size().width || widget->Y + widget->H > page.size().height)
            return tr("Widget is outside of the editing area");

    const LanguageCopies names = nameCopies(widgets, page, errors);
    if (!widgets.empty()) {
        errors += page.project().copyTexts(clipboardTexts(), page.currentPage(), names);
        page.addWidgets(std::move(widgets));
    }
    // Success is an empty text, and several widgets of a full type give the same message; the user
    // sees neither blanks nor repeats.
    errors.removeAll(QString());
    errors.removeDuplicates();
    return errors.join(u'\n');
}
