/*
 * Keeps undo steps of pages as numbered working copies beside the page files, and brings them back
 * after an abnormal exit. A position is the number of a copy, and 0 stands for the page's own
 * file. A page is opened, loaded and then saved step by step; a step writes its copy, then the
 * list of steps, then the backup entry that names the copy shown. Committing puts the current step
 * into the page's file, and the backup entry stays until the page counts as saved. Pages that
 * could not be read are remembered, so that saving does not replace them.
 */
#include "project/pagestore.h"

#include "common/checksum.h"
#include "common/files.h"
#include "common/text.h"

#include <QFile>
#include <QRegularExpression>

namespace {

// Of the text: what version control does to line ends changes nothing. 0 for what is damaged, or empty, as a
// file is while it is written.
quint32 checksumOf(const QByteArray &file, quint32 supplierId)
{
    const auto lines = projectLines(file, supplierId);
    return lines && !file.isEmpty() ? crc32(lines->join(u'\n').toUtf8(), 1) : 0;
}

} // namespace

PageStore::PageStore(const ProjectFiles &files, quint32 supplierId)
    : backup(files.backupFile())
    , files(files)
    , workingFiles(files.pageFolder())
    , supplierId(supplierId)
{
}

// Where the history does not know the committed file, that is its oldest step.
QString PageStore::open(int page, const PageBelongings &committed)
{
    const auto left = readHistory(page);
    if (!left)
        return openError(stepsFile(page));
    PageHistory history = *left;
    // From here on the file that lies there counts as the page's own.
    if (history.committedCopy == PageHistory::foreign)
        history.committedCopy = 0;
    if (history.find(history.committedCopy) < 0)
        history.steps.prepend(PageStep());
    history.at = history.find(history.committedCopy);
    histories[page] = history;
    // A page with nothing but its file is not read for a checksum here; its state stays unknown
    // until it is loaded to be changed.
    if (history.committedCopy > 0 || history.steps.size() > 1)
        beginAllWith(page, checksumAt(page, 0));
    setBelongings(page, committed);
    return QString();
}

void PageStore::setBelongings(int page, const PageBelongings &belongings)
{
    PageHistory &history = histories[page];
    history.steps[history.at].belongings = belongings;
}

const PageHistory &PageStore::history(int page) const
{
    // Shared by all pages without a history: one step, the committed file. Asking for a page thus
    // adds no entry.
    static const PageHistory untouched;
    const auto known = histories.find(page);
    return known == histories.end() ? untouched : *known;
}

QString PageStore::workingCopy(int page, int number) const
{
    return files.pageFolder() + pageName(page) + QStringLiteral(".cfb") + QString::number(number);
}

QString PageStore::fileAt(int page, int position) const
{
    return position ? workingCopy(page, position) : files.pageFile(page);
}

QString PageStore::stepsFile(int page) const
{
    return files.pageFolder() + pageName(page) + QStringLiteral(".cfb");
}

// Earlier versions of the designer left no list beside their working copies, and a power failure can damage
// it.
PageHistory PageStore::unlistedHistory(int page) const
{
    PageHistory history;
    // The first gap ends the search: copies 1, 2 and 4 give the steps 0, 1 and 2. What belonged to
    // them is unknown.
    for (int copy = 1; copy <= PageHistory::mostCopies && QFile::exists(workingCopy(page, copy)); ++copy)
        history.steps += PageStep{copy, {}};
    return history;
}

// What an abnormal exit left; nothing when it cannot be read. It may have come between the committed file and
// the note of its copy.
std::optional<PageHistory> PageStore::readHistory(int page) const
{
    const auto file = readFile(stepsFile(page)).emptyIfMissing();
    if (!file)
        return std::nullopt;
    const auto lines = projectLines(*file, supplierId);
    if (!lines || lines->isEmpty())
        return unlistedHistory(page);
    PageHistory history = PageHistory::fromLines(*lines);
    if (history.committedCopy > 0) {
        const QString copy = workingCopy(page, history.committedCopy);
        const auto saved = readFile(files.pageFile(page));
        if (saved && !saved->isEmpty() && fileSizeOf(copy) == 0) // by a power failure; the file was synced
            writeWorkingCopy(copy, *saved);
        // The note counts only while copy and file have the same bytes; otherwise the file is
        // treated as a state of its own.
        if (!isCopyOfFile(page, history.committedCopy))
            history.committedCopy = 0;
    }
    return history;
}

bool PageStore::writeHistory(int page, const PageHistory &history) const
{
    return writeWorkingCopy(stepsFile(page), projectText(history.toLines(), supplierId));
}

bool PageStore::isMissing(int page) const
{
    return position(page) == 0 && !hasFile(page);
}

bool PageStore::hasFile(int page) const
{
    // For a page begun anew, a file under its number is an earlier page's and does not count.
    return history(page).committedCopy != PageHistory::foreign && !isFileMissing(files.pageFile(page));
}

ProjectText PageStore::read(int page, int position) const
{
    // A page without a file reads as empty and without an error; `isMissing` tells the difference.
    if (position == 0 && !hasFile(page))
        return {};
    const QString path = fileAt(page, position);
    if (position != 0 && fileSizeOf(path) == 0) // left by a power failure: a copy of an empty page has a mark
        return {{}, openError(path)};
    return readPageFile(path, supplierId);
}

quint32 PageStore::checksumAt(int page, int position) const
{
    return checksumOf(readFile(fileAt(page, position)).emptyIfUnread(), supplierId);
}

bool PageStore::isChangedElsewhere(int page) const
{
    const quint32 begunWith = history(page).current().begunWith;
    const quint32 present = begunWith == PageStep::unknownFile ? 0 : checksumAt(page, 0);
    // A file that is missing or damaged has the checksum 0 and is not reported. For a step outside
    // the file, a file that already has the same text is no conflict either. At position 0 that
    // comparison would set the file against itself, so there only the checksum it was begun with
    // decides.
    return present != 0 && present != begunWith &&
           (isInItsFile(page) || present != checksumAt(page, position(page)));
}

void PageStore::beginWithFile(int page)
{
    PageHistory &history = histories[page];
    history.steps[history.at].begunWith = checksumAt(page, 0);
}

// Whichever step is saved next replaces that state of the file.
void PageStore::beginAllWith(int page, quint32 file)
{
    for (PageStep &step : histories[page].steps)
        step.begunWith = file;
}

ProjectText PageStore::loadToChange(int page)
{
    // Taken before the file is read, so a write that comes in between shows up as a change
    // elsewhere. A step in a working copy keeps the checksum it was begun with.
    if (position(page) == 0)
        beginWithFile(page);
    return load(page);
}

ProjectText PageStore::load(int page)
{
    // Where the working copy has disappeared, the page's file is shown instead, although the
    // position stays.
    const bool isLost = isFileMissing(fileAt(page, position(page)));
    const ProjectText file = read(page, isLost ? 0 : position(page));
    if (file.isRead())
        unreadPages -= page;
    else
        unreadPages += page;
    return file;
}

ProjectText PageStore::loadCommitted(int page)
{
    if (history(page).committedCopy == PageHistory::foreign)
        return {{}, openError(files.pageFile(page))};
    // Unlike `read`, this reports a missing file as an error. The position stays too; only the
    // checksum moves on to the file just read.
    const ProjectText file = readPageFile(files.pageFile(page), supplierId);
    if (file.isRead()) {
        unreadPages -= page;
        PageHistory &history = histories[page];
        if (history.committedCopy > 0 && !isCopyOfFile(page, history.committedCopy))
            history.committedCopy = 0; // another program wrote the file
        beginWithFile(page);
    }
    return file;
}

// Byte for byte: reading joins lines, and the file may hold a merge that somebody still has to sort out.
void PageStore::addCommitted(int page, const PageBelongings &belongings)
{
    // Nothing is added when the page already shows this state with the same belongings.
    const bool isShown = position(page) == 0 || isCopyOfFile(page, position(page));
    const QByteArray state = readFile(files.pageFile(page)).emptyIfUnread();
    if (!state.isEmpty() && !(isShown && this->belongings(page) == belongings))
        addStep(page, history(page), state, belongings, true);
}

// The position moves only to a file that could be read.
ProjectText PageStore::loadStep(int page, int direction)
{
    PageHistory &history = histories[page];
    const int count = history.steps.size() - history.abandoned;
    ProjectText file{{}, openError(fileAt(page, position(page)))};
    for (int tries = 1; tries <= count && !file.isRead(); ++tries) {
        const int step = history.at + tries * direction;
        // With four steps, going back from the first leads to the last, and going on from the last
        // stays there. Abandoned steps are left out. A step that cannot be read is passed over for
        // the next one in the same direction.
        const int next = step < count ? (step + count) % count : history.at;
        file = read(page, history.steps[next].copy);
        if (file.isRead())
            history.at = next;
    }
    if (file.isRead()) {
        unreadPages -= page;
        enterBackup(page);
        if (position(page) == 0)
            beginWithFile(page);
    }
    return file;
}

void PageStore::returnTo(int page, int position)
{
    PageHistory &history = histories[page];
    // The copy must still be among the steps, as `find` answers -1 for any other, which is no
    // index.
    history.at = history.find(position);
    load(page); // else one that cannot be read would count as read
    enterBackup(page);
}

QString PageStore::saveStep(int page, const QStringList &lines, const PageBelongings &belongings)
{
    // What the user sees of an unread page is not its content, so it is not written. Without lines
    // there is nothing to lose and no message.
    if (isUnread(page))
        return lines.isEmpty() ? QString() : unreadPageError(page);
    const ProjectText file = read(page, position(page));
    // An unchanged page gets no new step, but its backup entry is still brought up to date, since
    // an earlier attempt may have failed.
    const bool isSame = file.isRead() && file.lines == lines && this->belongings(page) == belongings;
    return isSame ? enterBackup(page)
                  : addStep(page, history(page), projectText(lines, supplierId), belongings);
}

// Works on its own copy of the history, which replaces the page's only once both files are
// written. After a failure the position in memory is the old one.
QString PageStore::addStep(int page, PageHistory history, const QByteArray &state,
                           const PageBelongings &belongings, bool isCommitted)
{
    history.add(belongings);
    if (isCommitted)
        history.committedCopy = history.current().copy;
    const QString copy = workingCopy(page, history.current().copy);
    // The copy goes first: an exit before the list is written leaves a copy that the list does not
    // know, which `restore` can cope with.
    if (!writeWorkingCopy(copy, state) || !writeHistory(page, history))
        return saveError(copy);
    unreadPages -= page;
    histories[page] = history;
    return enterBackup(page);
}

// What an abnormal exit would lose. An entry that could not be written is tried again with the next step or
// auto-save.
QString PageStore::enterBackup(int page)
{
    const bool isCommitted = position(page) == 0 || position(page) == history(page).committedCopy;
    const bool isSaved = isCommitted && !aheadOfList.contains(page);
    // A committed page still needs its entry while the project's list is behind. A saved one needs
    // nothing unless an old entry exists, which is then pointed at the page's own file.
    if (isSaved && backup.copyOf(pageName(page)).isEmpty())
        return QString();
    const QString shown = fileAt(page, isSaved ? 0 : position(page));
    return backup.record(shown) ? QString() : saveError(files.backupFile());
}

// Somebody may have removed the file since.
bool PageStore::isInItsFile(int page) const
{
    return position(page) == 0 || (position(page) == history(page).committedCopy && hasFile(page));
}

bool PageStore::isCopyOfFile(int page, int copy) const
{
    return readFile(workingCopy(page, copy)) == readFile(files.pageFile(page));
}

// Only what may differ is read: undo asks this at every step.
bool PageStore::isCommitted() const
{
    for (auto page = histories.begin(); page != histories.end(); ++page)
        if (!isInItsFile(page.key()) && !isCopyOfFile(page.key(), page->current().copy))
            return false;
    return true;
}

QString PageStore::commit(QStringList &lost)
{
    QStringList errors;
    // The keys are a copy, so committing may change the histories. A page that fails does not stop
    // the others.
    for (int page : histories.keys())
        errors += commit(page, lost);
    errors.removeAll(QString());
    return errors.join(u'\n');
}

QString PageStore::commit(int page, QStringList &lost)
{
    PageHistory &history = histories[page];
    if (isInItsFile(page))
        return QString();
    const QString path = files.pageFile(page), copy = workingCopy(page, position(page));
    const auto shown = readFile(copy);
    // A copy that exists but cannot be read now may be readable later, so the commit fails. One
    // that is missing, empty or damaged is given up below and reported in `lost`.
    if (!shown && !shown.isMissing())
        return openError(copy);
    QByteArray state = shown.emptyIfUnread();
    if (state.isEmpty() || !projectLines(state, supplierId)) {
        lost += openError(copy);
        // Falls back to the committed file as the first step. If the page has a file, that stays
        // as it is; otherwise an empty page is written.
        if (history.steps.first().copy != 0)
            history.steps.prepend(PageStep());
        history.at = 0;
        if (hasFile(page))
            return QString();
        state = projectText({}, supplierId);
    }
    // The old content must be kept before the file is overwritten. A file that already has these
    // bytes is not written again.
    if (!keepCommitted(page) || (readFile(path) != state && !writeFile(path, state)))
        return saveError(path);
    beginAllWith(page, checksumOf(state, supplierId));
    // Asked anew, because `keepCommitted` may have given the current step a number.
    history.committedCopy = position(page);
    writeHistory(page, history);
    // Until `countAsSaved`, the backup entry is kept even though the page's file is written.
    aheadOfList += page;
    return QString();
}

void PageStore::countAsSaved(int page)
{
    aheadOfList -= page;
    backup.forget(pageName(page));
}

void PageStore::countAsSaved()
{
    aheadOfList.clear();
    backup.clear();
}

// Undo still reaches what is replaced, as a working copy. Where all 50 are in use, it is older than they are.
bool PageStore::keepCommitted(int page)
{
    PageHistory changed = history(page);
    // Without a first step that stands for the file itself, or with an earlier page's file, there
    // is nothing to keep.
    if (changed.steps.first().copy != 0 || changed.committedCopy == PageHistory::foreign)
        return true;
    const int copy = changed.freeCopy();
    if (copy == 0) {
        changed.steps.removeFirst();
        --changed.at;
    } else {
        // The file's step turns into a numbered one in the same place: the steps 0, 1, 2 become
        // 50, 1, 2.
        changed.steps.first().copy = copy;
        const auto state = readFile(files.pageFile(page)).emptyIfMissing();
        // A missing or empty file is kept as the text of an empty page, since a copy of size 0
        // would read as damaged.
        if (!state || !writeWorkingCopy(workingCopy(page, copy),
                                        state->isEmpty() ? projectText({}, supplierId) : *state))
            return false;
    }
    histories[page] = changed;
    return writeHistory(page, changed);
}

QString PageStore::startPage(int page, const QStringList &lines, const PageBelongings &belongings)
{
    // Removes what an earlier page of this number left, but not its file. The history then begins
    // without a step, so the first one gets copy 1.
    removePage(page);
    return addStep(page, {.steps = {}, .at = -1, .committedCopy = PageHistory::foreign},
                   projectText(lines, supplierId), belongings);
}

QString PageStore::emptyPage(int page, const PageBelongings &belongings)
{
    // Adds a step like any other, so undo can return to the content. In contrast to `saveStep` it
    // also works on a page that could not be read.
    return addStep(page, history(page), projectText({}, supplierId), belongings);
}

void PageStore::removePage(int page)
{
    for (int number = 1; number <= PageHistory::mostCopies; ++number)
        QFile::remove(workingCopy(page, number));
    QFile::remove(stepsFile(page));
    histories.remove(page);
    unreadPages -= page;
    countAsSaved(page);
}

void PageStore::removeWorkingCopies()
{
    // The pattern covers the numbered copies as well as the lists of steps.
    workingFiles.remove(QStringLiteral("*.cfb*"));
    histories.clear();
}

// Has to follow `open`, which would put the position back on the committed file. An error ends the
// loop, and pages restored before it stay restored.
QString PageStore::restore(int pageCount, QStringList &lost)
{
    static const QRegularExpression copyName(QStringLiteral("/Page(\\d{4,})\\.cfb(\\d+)$"));
    for (const QString &path : backup.copies()) {
        const auto name = copyName.match(path);
        const int page = name.captured(1).toInt(), copy = name.captured(2).toInt();
        // Entries that do not name a working copy, or name a page beyond the project's last, are
        // passed over.
        if (!name.hasMatch() || page >= pageCount)
            continue;
        const auto history = readHistory(page);
        const auto state = readFile(workingCopy(page, copy));
        if (!history || !(state || state.isMissing()))
            return openError(history ? workingCopy(page, copy) : stepsFile(page));
        int whole = copy, step = history->find(copy);
        if (step < 0) // the list is older
            step = history->steps.size();
        // If the list has the steps 0, 1, 2 and the entry names an unreadable copy 3, the search
        // begins behind the list and tries 2, then 1. At 0 it ends, and the page's file stands.
        while (whole != 0 && !read(page, whole).isRead()) // the one before it, down to the page's file
            whole = --step < 0 ? 0 : history->steps[step].copy;
        if (whole != copy)
            lost += openError(workingCopy(page, copy));
        // An older copy that is also the committed one needs no step, as the file holds the same.
        // The copy named by the entry is taken even then, because the project's list may be
        // behind.
        if (whole != 0 && (whole == copy || whole != history->committedCopy))
            goTo(page, whole, *history);
    }
    return QString();
}

void PageStore::goTo(int page, int copy, PageHistory history)
{
    // A copy that the list does not know becomes the newest step, with unknown belongings.
    if (history.find(copy) < 0)
        history.steps += PageStep{copy, {}};
    history.at = history.find(copy);
    histories[page] = history;
    beginAllWith(page, checksumAt(page, 0));
    aheadOfList += page;
}
