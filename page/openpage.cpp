/*
 * Holds the page being edited and turns each act on it into a saved step. Each widget is kept as
 * an object and as its line of text; the lines are what is compared and saved. shownLines is the
 * page as last loaded or saved and tells whether something has changed, while stepLines is what
 * gets written and can hold lines that couldn't be shown. Changes go through changeWidget() and
 * then saveStep(); switching pages and undo first call keepChanges() and stop if it fails.
 */
#include "page/openpage.h"

#include "common/text.h"
#include "page/pagecontents.h"

#include <QSet>
#include <algorithm>

OpenPage::OpenPage(Project &project, QObject *parent)
    : QObject(parent)
    , owner(project)
{
}

void OpenPage::switchToPage(int page)
{
    if (page < 0 || page >= owner.pageCount())
        return;
    // If the changes can't be written, the old page stays open and nothing is lost.
    if (const QString error = keepChanges(); !error.isEmpty())
        return report(error);
    const bool isFirst = currentPage() < 0;
    para.pageId = page;
    load(owner.loadPageToChange(page));
    followPageFile();
    // Just for the first page opened: from then on, nextWriteAddr carries on from the last address
    // given out, across pages.
    if (isFirst) {
        FreeAddresses free = freeAddresses(&VariableRange::room);
        free.startInLargestGap();
        nextWriteAddr = free.next;
    }
    if (owner.history().isMissing(page))
        emit logged(missingPageNote(page));
    owner.writeLastPage(page);
}

void OpenPage::reload()
{
    // Without keepChanges(), so what is unsaved on the page is dropped.
    load(owner.loadPageToChange(currentPage()));
}

void OpenPage::followFiles()
{
    owner.refresh();
    if (currentPage() < 0)
        return;
    followPageFile();
    followMedia();
}

// Unsaved changes stay. What was saved here stays within reach of undo.
void OpenPage::followPageFile()
{
    const PageStore &history = owner.history();
    const bool isSaved =
        pageLines() == shownLines && lastError.isEmpty() && history.isInItsFile(currentPage());
    // keepChanges() stands last so that it writes only when there is a newer file to load.
    if (isSaved && history.isChangedElsewhere(currentPage()) && keepChanges().isEmpty()) // else it was told
        loadCommitted();
}

// Each widget becomes as if the page were opened anew.
void OpenPage::followMedia()
{
    // Reads the page's own lines again with the present facts about its media, and compares the
    // results as text to find out whether anything is different.
    PageContents page = parseShownPage(pageLines(), currentPage(), facts());
    if (int(page.widgets.size()) != count()) // a damaged line became another widget's
        return;
    bool isSame = facts().pagePictureSize(currentPage()) == size();
    for (int i = 0; i < count(); ++i)
        isSame &= page.widgets[size_t(i)].para->toCfg() == widget(i).toCfg();
    if (isSame)
        return;
    takeInfo(para);
    // The objects are replaced but the lines are not, so the page doesn't count as changed; the
    // selection stays too.
    for (int i = 0; i < count(); ++i)
        widgets[size_t(i)].para = std::move(page.widgets[size_t(i)].para);
    emit opened();
}

QString OpenPage::deleteLastPage()
{
    const int before = owner.pageCount();
    const QString error = owner.deleteLastPage();
    switchToPage(owner.pageCount() - 1);
    // Set after the switch, because load() clears it. It stays false if no page has gone.
    isAfterDeletion = owner.pageCount() < before;
    return error;
}

void OpenPage::load(const ProjectText &file)
{
    isAfterDeletion = false;
    lastError.clear();
    if (!file.isRead())
        report(file.error + u'\n' + unreadPageError(currentPage()));
    loadLines(file.lines);
    // The lines as read, next to the lines as shown: they differ where the file holds something
    // that couldn't be parsed. While the page is unchanged, the former are written back and such
    // lines survive.
    stepLines = file.lines;
    shownLines = pageLines();
    // This page may change from now on, so the ranges remembered for it would be wrong once
    // another page is open.
    rangesOfOthers.remove(currentPage());
    emit opened();
}

void OpenPage::loadLines(const QStringList &lines)
{
    const PageInfo info = owner.pageInfo(currentPage());
    PageContents page = parseShownPage(lines, currentPage(), facts());
    paraLine = page.paraLine;
    para = page.para;
    // What the project keeps about the page replaces what its line says.
    takeInfo(info);
    widgets.clear();
    for (PageWidget &widget : page.widgets)
        widgets.push_back({std::move(widget.para), widget.line});
    for (const QString &problem : qAsConst(page.problems))
        emit logged(problem);
}

void OpenPage::takeInfo(const PageInfo &info)
{
    // Assigns just the PageInfo part of para and leaves its other members. The size isn't taken
    // from the line but from the page's picture.
    static_cast<PageInfo &>(para) = info;
    const Extent size = facts().pagePictureSize(currentPage());
    para.W = size.width;
    para.H = size.height;
}

void OpenPage::setPagePara(const PagePara &changed)
{
    para = changed;
    if (para.name.isEmpty())
        para.name = pageName(currentPage());
    paraLine = pageLineText(para);
    report(owner.setPageInfo(para));
    takeInfo(para);
    emit pageParaChanged();
    saveStep();
}

int OpenPage::find(const QString &objectName) const
{
    const auto found = std::find_if(widgets.begin(), widgets.end(), [&](const Widget &widget) {
        return widget.para->objectName == objectName;
    });
    return found == widgets.end() ? -1 : int(found - widgets.begin());
}

int OpenPage::freeSlot(const WidgetType &type, int from) const
{
    // With 0, 1 and 3 taken, a search from 0 gives 2 and one from 3 gives 4. If that is not below
    // the type's capacity, the answer is -1.
    QSet<int> taken;
    for (const Widget &widget : widgets)
        if (widget.para->type == &type)
            taken += widget.para->index();
    for (int slot = from; slot < type.traits.capacity; ++slot)
        if (!taken.contains(slot))
            return slot;
    return -1;
}

// Uses the stored lines, so a change made to a widget without renewing its line would be neither
// noticed nor saved.
QStringList OpenPage::pageLines() const
{
    QStringList lines{paraLine};
    if (paraLine.isEmpty())
        lines.clear();
    for (const Widget &widget : widgets)
        lines += widget.line;
    return lines;
}

std::vector<int> OpenPage::selection() const
{
    std::vector<int> positions;
    for (int i = 0; i < count(); ++i)
        if (isSelected(i))
            positions.push_back(i);
    return positions;
}

int OpenPage::currentWidget() const
{
    const std::vector<int> positions = selection();
    // None selected and several selected both give -1.
    return positions.size() == 1 ? positions.front() : -1;
}

void OpenPage::select(const std::vector<int> &positions)
{
    for (Widget &widget : widgets)
        widget.isSelected = false;
    for (int position : positions)
        widgets[size_t(position)].isSelected = true;
    if (positions.size() == 1)
        remember(widget(positions.front()));
    emit selectionChanged();
}

// Doesn't save: a caller can change many widgets, or one many times, and make one step of it with
// saveStep().
void OpenPage::changeWidget(int position, const Change &change)
{
    Widget &widget = widgets[size_t(position)];
    change(*widget.para);
    widget.line = widget.para->toCfg();
    remember(*widget.para);
    emit widgetChanged(position);
}

void OpenPage::previewWidget(int position, const Change &change)
{
    // Works on a copy, so neither the page nor its lines change and there is nothing to take back.
    const WidgetPtr preview = widget(position).type->copy(widget(position));
    change(*preview);
    emit widgetPreviewed(position, *preview);
}

void OpenPage::enterValues(int position, const Cells &texts)
{
    changeWidget(position, [&](WidgetPara &para) { para.applyTable(texts, size(), facts()); });
    saveStep();
}

// Starts at nextWriteAddr and marks what all pages use; the member pointer chooses which length of
// a range counts.
FreeAddresses OpenPage::freeAddresses(int VariableRange::*length)
{
    FreeAddresses free(nextWriteAddr);
    const auto use = [&](const VariableRanges &ranges) {
        for (const VariableRange &range : ranges)
            free.use(range.address, range.*length);
    };
    for (int page = 0; page < owner.pageCount(); ++page) {
        if (page == currentPage())
            continue;
        // Other pages are read once and then remembered, while the open page is gathered anew from
        // its widgets at each call.
        if (!rangesOfOthers.contains(page))
            rangesOfOthers[page] = rangesOfPage(owner, page);
        use(rangesOfOthers[page]);
    }
    VariableRanges own;
    for (const Widget &widget : widgets)
        addRanges(*widget.para, own);
    use(own);
    return free;
}

int OpenPage::createWidget(const WidgetType &type, const QRect &place, int tool)
{
    const int slot = freeSlot(type);
    if (slot < 0)
        return -1;
    std::vector<WidgetPtr> created;
    FreeAddresses addresses = freeAddresses();
    // The last widget of the type that was selected, changed or added is passed along; it is null
    // if there was none.
    created.push_back(type.create(slot, place, {facts(), addresses, tool, latest[&type].get()}));
    nextWriteAddr = addresses.next;
    created.front()->settle(size(), facts());
    const QString texts =
        owner.languageFile(currentPage()); // may hold those of an earlier widget of its name
    report(owner.copyTexts(texts, currentPage(), {{QString(), created.front()->objectName}}));
    addWidgets(std::move(created));
    // addWidgets() appends, so the new widget is the last one.
    return count() - 1;
}

void OpenPage::addWidgets(std::vector<WidgetPtr> added)
{
    for (Widget &widget : widgets)
        widget.isSelected = false;
    for (WidgetPtr &para : added) {
        remember(*para);
        // The line has to be made before the pointer is moved away.
        const QString line = para->toCfg();
        widgets.push_back({std::move(para), line, true});
    }
    emit widgetsChanged();
    emit selectionChanged();
    saveStep();
}

void OpenPage::removeSelectedWidgets()
{
    if (selection().empty())
        return;
    std::erase_if(widgets, [](const Widget &widget) { return widget.isSelected; });
    emit widgetsChanged();
    emit selectionChanged();
    saveStep();
}

void OpenPage::lockSelectedWidgets(bool locked)
{
    const std::vector<int> positions = selection();
    for (int position : positions)
        changeWidget(position, [locked](WidgetPara &widget) { widget.lock = locked ? 2 : 1; });
    if (!positions.empty())
        saveStep();
}

void OpenPage::reorderWidgets(const QStringList &objectNames)
{
    const auto place = [&](const Widget &widget) {
        const int position = objectNames.indexOf(widget.para->objectName);
        // Widgets that aren't named go behind all that are, and the stable sort keeps them in the
        // order they had.
        return position < 0 ? objectNames.size() : position;
    };
    std::stable_sort(widgets.begin(), widgets.end(),
                     [&](const Widget &a, const Widget &b) { return place(a) < place(b); });
    emit widgetsChanged();
    saveStep();
}

void OpenPage::saveStep()
{
    isAfterDeletion = false;
    if (owner.history().isUnread(currentPage()))
        return refuseChange();
    // Lines that couldn't be shown are still in stepLines and last until the first real change,
    // which replaces them with what the page shows.
    if (pageLines() != shownLines)
        stepLines = shownLines = pageLines();
    reportOnce(owner.saveStep(currentPage(), stepLines));
}

// What is drawn on a page that could not be read would be lost: it goes at once, when whoever drew it is
// done.
void OpenPage::refuseChange()
{
    emit logged(unreadPageError(currentPage()));
    const auto showEmpty = [this] {
        // By the time the queued call runs, another page may be open, and that one must not be
        // emptied.
        if (!owner.history().isUnread(currentPage()))
            return;
        loadLines({});
        emit opened();
    };
    QMetaObject::invokeMethod(this, showEmpty, Qt::QueuedConnection);
}

// Version control may have changed the file of a page that is only looked at, and it may hold lines that
// cannot be shown: both stay.
QString OpenPage::keepChanges()
{
    const int page = currentPage();
    const PageStore &history = owner.history();
    // A page that was just deleted must not be written again, and one that couldn't be read must
    // not be overwritten with an empty one.
    if (page < 0 || page >= owner.pageCount() || history.isUnread(page))
        return QString();
    const bool isUnchanged = pageLines() == shownLines;
    // An unchanged page is still written if the last attempt failed, if the history isn't at
    // position 0 or if its file is missing.
    if (isUnchanged && lastError.isEmpty() && history.position(page) == 0 && !history.isMissing(page))
        return QString();
    return owner.saveStep(page, isUnchanged ? stepLines : pageLines());
}

// Acts write their own steps: all else that is unsaved is half a drag, which would become two steps.
void OpenPage::autoSave()
{
    if (lastError.isEmpty())
        owner.keepUnkept();
    else
        reportOnce(keepChanges());
}

// Whoever undoes a deletion does not mean the page that is open since.
void OpenPage::loadPreviousStep()
{
    // exchange() clears the flag while reading it, so the message comes once and the next undo
    // works on the open page.
    if (std::exchange(isAfterDeletion, false))
        return report(tr("Undo cannot bring back the deleted page. Undo again to change the page that is "
                         "open now"));
    loadStep(&Project::loadPreviousStep);
}

void OpenPage::loadNextStep()
{
    loadStep(&Project::loadNextStep);
}

void OpenPage::loadCommitted()
{
    if (loadStep(&Project::loadCommitted))
        saveStep();
}

// What could not be written has no step that would bring it back, and a step that cannot be read leaves the
// page as it is. What was selected stays selected where it still exists.
bool OpenPage::loadStep(Step step)
{
    QString error = keepChanges();
    // If the changes couldn't be kept, the step isn't taken at all: the error makes an unread
    // result, and the page stays.
    const ProjectText file = error.isEmpty() ? (owner.*step)(currentPage(), error) : ProjectText{{}, error};
    if (!file.isRead()) {
        report(file.error);
        return false;
    }
    report(error);
    // Names are noted before load() replaces the widgets, as positions can differ from step to
    // step.
    QStringList selected;
    for (int chosen : selection())
        selected += widget(chosen).objectName;
    load(file);
    std::vector<int> found;
    for (const QString &name : qAsConst(selected))
        if (const int position = find(name); position >= 0)
            found.push_back(position);
    if (!found.empty())
        select(found);
    return true;
}

void OpenPage::remember(const WidgetPara &widget)
{
    // A copy, so it outlasts the widget's removal and a change of page.
    latest[widget.type] = widget.type->copy(widget);
}

void OpenPage::reportOnce(const QString &error)
{
    // The same error is told once while it lasts. A success stores an empty text, after which the
    // error would be told again.
    if (error != std::exchange(lastError, error))
        report(error);
}

void OpenPage::report(const QString &error)
{
    if (!error.isEmpty())
        emit failed(error);
}
