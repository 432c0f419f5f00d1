#include "project/asidefiles.h"

#include "common/files.h"

#include <QFile>
#include <algorithm>
#include <cstdio>

namespace {

const QString ending = QStringLiteral(".cfb");

QString savedOf(const QString &path)
{
    return path + ending;
}

QString asideOf(const QString &path, int version)
{
    return savedOf(path) + QString::number(version);
}

// An empty file stands for none.
bool keep(const QString &path, const QString &copy)
{
    return isFileMissing(path) ? writeFileUnsynced(copy, {}) : copyFile(path, copy);
}

// It must outlive even a power failure: else an empty file would stand for the saved one.
bool keepSaved(const QString &path)
{
    const auto saved = readFile(path).emptyIfMissing();
    return saved && writeFile(savedOf(path), *saved);
}

bool putBack(const QString &copy, const QString &path)
{
    if (fileSizeOf(copy) > 0) // takes no room on the disk
        return std::rename(QFile::encodeName(copy).constData(), QFile::encodeName(path).constData()) == 0;
    return (isFileMissing(path) || QFile::remove(path)) && QFile::remove(copy);
}

} // namespace

AsideFiles::AsideFiles(const QStringList &folders)
    : folders(folders.begin(), folders.end())
{
}

int AsideFiles::version(const QString &path) const
{
    int &version = versions[path];
    while (QFile::exists(asideOf(path, version)))
        ++version;
    return version;
}

bool AsideFiles::stepAside(const QString &path)
{
    return (QFile::exists(savedOf(path)) || keepSaved(path)) && keep(path, asideOf(path, version(path)));
}

bool AsideFiles::remove(const QString &path)
{
    return stepAside(path) && (!QFile::exists(path) || QFile::remove(path));
}

bool AsideFiles::bringBack(const QString &path, int version)
{
    const QString aside = asideOf(path, version);
    if (!QFile::exists(aside)) // it is in place
        return true;
    if (!stepAside(path) || !putBack(aside, path))
        return false;
    versions[path] = version;
    return settle(path);
}

bool AsideFiles::settle(const QString &path)
{
    const auto present = readFile(path).emptyIfMissing(), saved = readFile(savedOf(path)).emptyIfMissing();
    return !present || present != saved || commit(path);
}

bool AsideFiles::bringBackSaved(const QString &path)
{
    return !isUnsaved(path) || (stepAside(path) && putBack(savedOf(path), path));
}

bool AsideFiles::commit(const QString &path)
{
    return !isUnsaved(path) || QFile::remove(savedOf(path));
}

bool AsideFiles::isUnsaved(const QString &path) const
{
    return std::any_of(folders.begin(), folders.end(),
                       [&](const WorkingFiles &folder) { return folder.contains(savedOf(path)); });
}

QStringList AsideFiles::unsaved() const
{
    QStringList paths;
    for (const WorkingFiles &folder : folders)
        for (const QString &saved : folder.list(u'*' + ending))
            paths += saved.chopped(ending.size());
    return paths;
}

void AsideFiles::clear()
{
    for (const WorkingFiles &folder : folders)
        folder.remove(u'*' + ending + u'*');
    versions.clear();
}
