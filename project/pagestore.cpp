#include "project/pagestore.h"

#include "common/files.h"
#include "common/text.h"

#include <QDir>
#include <QFile>
#include <QRegularExpression>

namespace {

constexpr int copiesPerPage = 50;

} // namespace

PageStore::PageStore(const ProjectFiles &files, quint32 supplierId)
    : backup(files.backupFile())
    , files(files)
    , supplierId(supplierId)
{
}

QString PageStore::workingCopy(int page, int number) const
{
    return files.pageFolder() + pageName(page) + QStringLiteral(".cfb") + QString::number(number);
}

QString PageStore::fileAt(int page, int position) const
{
    return position ? workingCopy(page, position) : files.pageFile(page);
}

int PageStore::latestSnapshotNumber(int page) const
{
    for (int number = copiesPerPage; number > 0; --number)
        if (QFile::exists(workingCopy(page, number)))
            return number;
    return 0;
}

bool PageStore::isMissing(int page) const
{
    return position(page) == 0 && !hasFile(page);
}

bool PageStore::hasFile(int page) const
{
    return !newPages.contains(page) && QFile::exists(files.pageFile(page));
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
    const ProjectText file = loadPosition(page, isLost ? 0 : position(page));
    if (!file.isRead())
        unreadPages += page;
    return file;
}

ProjectText PageStore::loadCommitted(int page)
{
    if (newPages.contains(page))
        return {{}, openError(files.pageFile(page))};
    const ProjectText file = readPageFile(files.pageFile(page), supplierId);
    if (file.isRead())
        unreadPages -= page;
    return file;
}

// The position moves only to a file that could be read.
ProjectText PageStore::loadPosition(int page, int position)
{
    const ProjectText file = read(page, position);
    if (file.isRead()) {
        snapshotCounters[page] = position;
        unreadPages -= page;
    }
    return file;
}

ProjectText PageStore::loadStep(int page, int direction)
{
    const int latest = latestSnapshotNumber(page);
    ProjectText file{{}, openError(fileAt(page, position(page)))};
    int next = position(page);
    for (int tries = 0; tries <= latest && !file.isRead(); ++tries) {
        if (direction < 0)
            next = next > 0 ? next - 1 : latest;
        else
            next = next < latest ? next + 1 : 0;
        if (next > 0 || !newPages.contains(page))
            file = loadPosition(page, next);
    }
    if (file.isRead())
        backup.record(fileAt(page, next));
    return file;
}

QString PageStore::saveSnapshot(int page, const QStringList &lines, bool isStep)
{
    if (unreadPages.contains(page))
        return unreadPageError(page);
    int number = position(page) % copiesPerPage; // copy 1 follows the committed file and copy 50
    if (isStep || number == 0 || !holds(page, lines)) {
        ++number;
        if (!writeFileUnsynced(workingCopy(page, number), projectText(lines, supplierId)))
            return saveError(workingCopy(page, number));
        if (committedCopies.value(page) == number)
            committedCopies.remove(page);
        snapshotCounters[page] = number;
    }
    return backup.record(workingCopy(page, number)) ? QString() : saveError(files.backupFile());
}

QString PageStore::saveChanges(int page, const QStringList &lines)
{
    const bool isSame = unreadPages.contains(page) ? lines.isEmpty() : holds(page, lines);
    return isSame ? QString() : saveSnapshot(page, lines);
}

// Whether the file at the page's position does.
bool PageStore::holds(int page, const QStringList &lines) const
{
    const ProjectText file = read(page, position(page));
    return file.isRead() && file.lines == lines;
}

// Only what may differ is read: undo asks this at every step.
bool PageStore::isCommitted() const
{
    for (auto page = snapshotCounters.begin(); page != snapshotCounters.end(); ++page) {
        const int position = page.value();
        if (position != 0 && position != committedCopies.value(page.key()) &&
            readFile(workingCopy(page.key(), position)) != readFile(files.pageFile(page.key())))
            return false;
    }
    return true;
}

QString PageStore::commit(QStringList &lost)
{
    QStringList errors;
    for (int page : snapshotCounters.keys())
        errors += commit(page, lost);
    errors.removeAll(QString());
    return errors.join(u'\n');
}

QString PageStore::commit(int page, QStringList &lost)
{
    const int number = position(page);
    if (number == 0 || committedCopies.value(page) == number)
        return QString();
    const QString copy = workingCopy(page, number);
    auto state = readFile(copy);
    if (!state || !readPageFile(copy, supplierId).isRead()) {
        lost += openError(copy);
        snapshotCounters[page] = 0;
        if (!newPages.contains(page))
            return QString();
        state = projectText({}, supplierId);
    }
    if (state != readFile(files.pageFile(page)) && !writeFile(files.pageFile(page), *state))
        return saveError(files.pageFile(page));
    newPages -= page;
    committedCopies[page] = position(page);
    return QString();
}

QString PageStore::startPage(int page, const QStringList &lines)
{
    removePage(page);
    newPages += page;
    return saveSnapshot(page, lines);
}

QString PageStore::emptyPage(int page)
{
    unreadPages -= page;
    return saveSnapshot(page, {}, true); // an empty page may have variable lists
}

void PageStore::removePage(int page)
{
    for (int number = 1; number <= copiesPerPage; ++number)
        QFile::remove(workingCopy(page, number));
    snapshotCounters.remove(page);
    committedCopies.remove(page);
    unreadPages -= page;
    newPages -= page;
    backup.forget(pageName(page));
}

void PageStore::removeWorkingCopies()
{
    QDir folder(files.pageFolder());
    for (const QString &name : folder.entryList({QStringLiteral("Page*.cfb*")}, QDir::Files))
        folder.remove(name);
    snapshotCounters.clear();
    committedCopies.clear();
}

QString PageStore::restore(int savedPages)
{
    QStringList errors;
    static const QRegularExpression copyName(QStringLiteral("/Page(\\d{4,})\\.cfb(\\d+)$"));
    for (const QString &path : backup.copies()) {
        const auto copy = copyName.match(path);
        if (copy.hasMatch()) {
            const int page = copy.captured(1).toInt();
            const ProjectText file = loadPosition(page, copy.captured(2).toInt());
            if (page >= savedPages)
                newPages += page;
            if (!file.isRead())
                errors += file.error;
        }
    }
    return errors.join(u'\n');
}
