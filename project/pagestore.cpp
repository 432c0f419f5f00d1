#include "project/pagestore.h"

#include "common/files.h"
#include "common/text.h"

#include <QDir>
#include <QFile>
#include <QRegularExpression>

namespace {

constexpr int copiesPerPage = 50;

int find(const PageSteps &steps, int copy)
{
    for (int at = 0; at < steps.size(); ++at)
        if (steps[at].copy == copy)
            return at;
    return -1;
}

// The step behind the one at `at`: a later one that was undone, else the oldest where no number is free.
int takeNext(PageSteps &steps, int &at)
{
    if (++at < steps.size())
        return steps[at].copy;
    const int copy = steps.isEmpty() ? 1 : steps.last().copy % copiesPerPage + 1;
    if (const int oldest = find(steps, copy); oldest >= 0) {
        steps.remove(oldest);
        --at;
    }
    steps += PageStep{copy, {}};
    return copy;
}

QStringList stepLines(const PageSteps &steps)
{
    QStringList lines;
    for (const PageStep &step : steps)
        lines += QStringLiteral("%1,%2,%3,%4")
                     .arg(step.copy)
                     .arg(step.belongings.texts)
                     .arg(step.belongings.variableLists)
                     .arg(step.belongings.info);
    return lines;
}

} // namespace

PageStore::PageStore(const ProjectFiles &files, quint32 supplierId)
    : backup(files.backupFile())
    , files(files)
    , supplierId(supplierId)
{
}

void PageStore::open(int page, const PageBelongings &committed)
{
    histories[page] = {PageSteps{{0, committed}} + readSteps(page)};
}

const PageStore::History &PageStore::history(int page) const
{
    static const History untouched;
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

// Those of an abnormal exit, but for the file that was committed then.
PageSteps PageStore::readSteps(int page) const
{
    PageSteps steps;
    if (!QFile::exists(stepsFile(page)))
        return steps;
    for (const QString &line : readProjectText(stepsFile(page), supplierId).lines) {
        const auto number = [&](int field) { return line.section(u',', field, field).toInt(); };
        const int copy = number(0);
        if (copy > 0 && copy <= copiesPerPage && find(steps, copy) < 0)
            steps += PageStep{copy, {line.section(u',', 3), number(1), number(2)}};
    }
    return steps;
}

bool PageStore::isMissing(int page) const
{
    return position(page) == 0 && !hasFile(page);
}

bool PageStore::hasFile(int page) const
{
    return !history(page).isNew && QFile::exists(files.pageFile(page));
}

ProjectText PageStore::read(int page, int position) const
{
    if (position == 0 && !hasFile(page))
        return {};
    return readPageFile(fileAt(page, position), supplierId);
}

ProjectText PageStore::load(int page)
{
    const bool isLost = !QFile::exists(fileAt(page, position(page)));
    const ProjectText file = read(page, isLost ? 0 : position(page));
    histories[page].isUnread = !file.isRead();
    return file;
}

ProjectText PageStore::loadCommitted(int page)
{
    if (history(page).isNew)
        return {{}, openError(files.pageFile(page))};
    const ProjectText file = readPageFile(files.pageFile(page), supplierId);
    if (file.isRead())
        histories[page].isUnread = false;
    return file;
}

// The position moves only to a file that could be read.
ProjectText PageStore::loadStep(int page, int direction)
{
    History &history = histories[page];
    const int count = history.steps.size();
    ProjectText file{{}, openError(fileAt(page, position(page)))};
    for (int tries = 1; tries <= count && !file.isRead(); ++tries) {
        const int next = (history.at + tries * direction + count) % count;
        file = read(page, history.steps[next].copy);
        if (file.isRead())
            history.at = next;
    }
    if (file.isRead()) {
        history.isUnread = false;
        backup.record(fileAt(page, position(page)));
    }
    return file;
}

QString PageStore::saveStep(int page, const QStringList &lines, const PageBelongings &belongings)
{
    if (isUnread(page))
        return lines.isEmpty() ? QString() : unreadPageError(page);
    const ProjectText file = read(page, position(page));
    const bool isSame = file.isRead() && file.lines == lines && this->belongings(page) == belongings;
    return isSame ? enterBackup(page) : addStep(page, history(page), lines, belongings);
}

QString PageStore::addStep(int page, History history, const QStringList &lines,
                           const PageBelongings &belongings)
{
    const int copy = takeNext(history.steps, history.at);
    history.steps[history.at].belongings = belongings;
    if (history.committedCopy == copy)
        history.committedCopy = 0;
    history.isUnread = false;
    if (!writeStep(page, copy, projectText(lines, supplierId), history.steps))
        return saveError(workingCopy(page, copy));
    histories[page] = history;
    return enterBackup(page);
}

bool PageStore::writeStep(int page, int copy, const QByteArray &state, const PageSteps &steps) const
{
    return writeFileUnsynced(workingCopy(page, copy), state) &&
           writeFileUnsynced(stepsFile(page), projectText(stepLines(steps), supplierId));
}

// What an abnormal exit would lose. An entry that could not be written is tried again with the next step or
// auto-save.
QString PageStore::enterBackup(int page)
{
    const bool isCommitted = position(page) == 0 || position(page) == history(page).committedCopy;
    if (isCommitted && backup.copyOf(pageName(page)).isEmpty())
        return QString();
    return backup.record(fileAt(page, position(page))) ? QString() : saveError(files.backupFile());
}

// Only what may differ is read: undo asks this at every step.
bool PageStore::isCommitted() const
{
    for (auto page = histories.begin(); page != histories.end(); ++page) {
        const int position = page->current().copy;
        if (position != 0 && position != page->committedCopy &&
            readFile(workingCopy(page.key(), position)) != readFile(files.pageFile(page.key())))
            return false;
    }
    return true;
}

QString PageStore::commit(QStringList &lost)
{
    QStringList errors;
    for (int page : histories.keys())
        errors += commit(page, lost);
    errors.removeAll(QString());
    return errors.join(u'\n');
}

QString PageStore::commit(int page, QStringList &lost)
{
    History &history = histories[page];
    const int number = position(page);
    if (number == 0 || number == history.committedCopy)
        return QString();
    const QString path = files.pageFile(page), copy = workingCopy(page, number);
    auto state = readFile(copy);
    if (!state || !readPageFile(copy, supplierId).isRead()) {
        lost += openError(copy);
        if (history.steps.first().copy != 0)
            history.steps.prepend(PageStep());
        history.at = 0;
        if (!history.isNew)
            return QString();
        state = projectText({}, supplierId);
    }
    if (state != readFile(path) && !((history.isNew || keepCommitted(page)) && writeFile(path, *state)))
        return saveError(path);
    history.isNew = false;
    history.committedCopy = position(page);
    return QString();
}

// The step of the committed file gets a working copy. Where all 50 are in use, it is older than they are.
bool PageStore::keepCommitted(int page)
{
    History &history = histories[page];
    if (history.steps.first().copy != 0)
        return true;
    int number = copiesPerPage;
    while (find(history.steps, number) >= 0)
        --number;
    if (number == 0) {
        history.steps.removeFirst();
        --history.at;
        return true;
    }
    PageSteps steps = history.steps;
    steps.first().copy = number;
    const auto state = readFile(files.pageFile(page));
    if (!writeStep(page, number, state.value_or(projectText({}, supplierId)), steps))
        return false;
    history.steps = steps;
    return true;
}

QString PageStore::startPage(int page, const QStringList &lines, const PageBelongings &belongings)
{
    removePage(page);
    return addStep(page, {{}, -1, 0, true}, lines, belongings);
}

QString PageStore::emptyPage(int page, const PageBelongings &belongings)
{
    return addStep(page, history(page), {}, belongings);
}

void PageStore::removePage(int page)
{
    for (int number = 1; number <= copiesPerPage; ++number)
        QFile::remove(workingCopy(page, number));
    QFile::remove(stepsFile(page));
    histories.remove(page);
    backup.forget(pageName(page));
}

void PageStore::removeWorkingCopies()
{
    QDir folder(files.pageFolder());
    for (const QString &name : folder.entryList({QStringLiteral("Page*.cfb*")}, QDir::Files))
        folder.remove(name);
    histories.clear();
}

QString PageStore::restore(int savedPages)
{
    QStringList errors;
    static const QRegularExpression copyName(QStringLiteral("/Page(\\d{4,})\\.cfb(\\d+)$"));
    for (const QString &path : backup.copies()) {
        const auto copy = copyName.match(path);
        if (!copy.hasMatch())
            continue;
        const int page = copy.captured(1).toInt(), number = copy.captured(2).toInt();
        History &history = histories[page];
        if (page >= savedPages)
            history = {readSteps(page), 0, 0, true};
        if (find(history.steps, number) < 0)
            history.steps += PageStep{number, {}};
        if (const ProjectText file = read(page, number); file.isRead())
            history.at = find(history.steps, number);
        else
            errors += file.error;
    }
    return errors.join(u'\n');
}
