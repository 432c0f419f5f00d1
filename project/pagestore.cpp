#include "project/pagestore.h"

#include "common/files.h"
#include "common/text.h"

#include <QFile>
#include <QRegularExpression>

namespace {

constexpr int copiesPerPage = 50;

} // namespace

PageStore::PageStore(const ProjectFiles &files, quint32 supplierId)
    : backup(files.projectPath + QStringLiteral("backup.txt"))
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
    const ProjectText file = readPageFile(fileAt(page, position), supplierId);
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

QString PageStore::saveSnapshot(int page, const QStringList &lines)
{
    if (unreadPages.contains(page))
        return tr("%1 could not be read, so it is not saved").arg(pageName(page));
    int number = position(page) % copiesPerPage; // copy 1 follows the committed file and copy 50
    if (number == 0 || !holds(page, lines)) {
        ++number;
        if (!writeFileUnsynced(workingCopy(page, number), projectText(lines, supplierId)))
            return saveError(workingCopy(page, number));
        snapshotCounters[page] = number;
    }
    return backup.record(workingCopy(page, number)) ? QString() : saveError(QStringLiteral("backup.txt"));
}

QString PageStore::saveChanges(int page, const QStringList &lines)
{
    const bool isSame = unreadPages.contains(page) ? lines.isEmpty() : holds(page, lines);
    return isSame ? QString() : saveSnapshot(page, lines);
}

// Whether the file at the page's position does.
bool PageStore::holds(int page, const QStringList &lines) const
{
    const ProjectText file = readPageFile(fileAt(page, position(page)), supplierId);
    return file.isRead() && file.lines == lines;
}

bool PageStore::isCommitted() const
{
    for (auto page = snapshotCounters.begin(); page != snapshotCounters.end(); ++page)
        if (readFile(fileAt(page.key(), page.value())) != readFile(files.pageFile(page.key())))
            return false;
    return true;
}

QString PageStore::commit()
{
    QStringList errors;
    for (auto page = snapshotCounters.begin(); page != snapshotCounters.end(); ++page)
        if (page.value() > 0)
            errors += commitPage(page.key(), workingCopy(page.key(), page.value()));
    errors.removeAll(QString());
    return errors.join(u'\n');
}

QString PageStore::commitPage(int page, const QString &copy)
{
    const auto state = readFile(copy);
    if (!state || !readPageFile(copy, supplierId).isRead())
        return openError(copy);
    if (state != readFile(files.pageFile(page)) && !writeFile(files.pageFile(page), *state))
        return saveError(files.pageFile(page));
    newPages -= page;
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
    return saveSnapshot(page, {});
}

void PageStore::removePage(int page)
{
    for (int number = 1; number <= copiesPerPage; ++number)
        QFile::remove(workingCopy(page, number));
    snapshotCounters.remove(page);
    unreadPages -= page;
    newPages -= page;
    backup.forget(pageName(page));
}

QString PageStore::restore()
{
    QStringList errors;
    static const QRegularExpression copyName(QStringLiteral("/Page(\\d{4,})\\.cfb(\\d+)$"));
    for (const QString &path : backup.copies()) {
        const auto copy = copyName.match(path);
        if (copy.hasMatch()) {
            const ProjectText file = loadPosition(copy.captured(1).toInt(), copy.captured(2).toInt());
            if (!file.isRead())
                errors += file.error;
        }
    }
    return errors.join(u'\n');
}
