/*
 * Keeps earlier contents of data files beside them, so that changes can be undone or discarded.
 * stepAside() copies what is in place, first as the saved version if there is none yet, then under
 * its number; after that the caller may write the file. bringBack() steps aside in the same way
 * before it moves older copies into place. The existence of the ".cfb" copy is what marks a file
 * as unsaved, and commit() ends that state by removing it.
 */
#include "project/asidefiles.h"

#include "common/files.h"

#include <QFile>
#include <algorithm>

namespace {

const QString ending = QStringLiteral(".cfb");

QString savedOf(const QString &path)
{
    return path + ending;
}

QString asideOf(const QString &path, int version)
{
    return version == FileVersion::saved ? savedOf(path) : savedOf(path) + QString::number(version);
}

// An empty file stands for none: one that a power failure empties would delete what it stands for.
bool keep(const QString &path, const QString &copy, decltype(writeFile) *writer)
{
    // A missing file is kept as an empty copy; one that cannot be read makes the step fail.
    const auto present = readFile(path).emptyIfMissing();
    return present && (present->isEmpty() ? writeFileUnsynced : writer)(copy, *present);
}

bool replace(const QString &path, const QString &copy)
{
    // An empty copy means there was no file, so the one in place is removed along with it.
    if (fileSizeOf(copy) > 0) // takes no room on the disk
        return renameLastingCopy(copy, path);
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
    // The version in place is the first number without a copy: with "cfb0" and "cfb1" there, it is
    // 2. The count goes on from the remembered number.
    while (QFile::exists(asideOf(path, version)))
        ++version;
    return version;
}

bool AsideFiles::stepAside(const QString &path)
{
    // An existing saved copy is left alone, since by now the file in place may hold unsaved
    // changes.
    return (QFile::exists(savedOf(path)) || keep(path, savedOf(path), writeFile)) &&
           keep(path, asideOf(path, version(path)), writeLastingCopy);
}

bool AsideFiles::remove(const QString &path)
{
    return stepAside(path) && (!QFile::exists(path) || QFile::remove(path));
}

// Only stepping aside needs room on the disk: all do so before the first is replaced.
QString AsideFiles::bringBack(QVector<FileVersion> files)
{
    const auto isInPlace = [this](const FileVersion &file) { return !isAside(file); };
    files.erase(std::remove_if(files.begin(), files.end(), isInPlace), files.end());
    QStringList made;
    for (const FileVersion &file : qAsConst(files)) {
        // Noted before stepAside(), after which the copies exist and version() counts one further.
        // Copies that were there earlier are not noted and so outlive a failure.
        for (const QString &copy : {savedOf(file.path), asideOf(file.path, version(file.path))})
            if (!QFile::exists(copy))
                made += copy;
        if (stepAside(file.path))
            continue;
        // Nothing has been replaced yet, so removing the new copies restores the former state.
        for (const QString &copy : qAsConst(made))
            QFile::remove(copy);
        return file.path;
    }
    for (const FileVersion &file : qAsConst(files))
        if (!putBack(file))
            return file.path;
    return QString();
}

bool AsideFiles::putBack(const FileVersion &file)
{
    if (!replace(file.path, asideOf(file.path, file.version)))
        return false;
    // The copy was moved, which frees its number. With "cfb0" to "cfb3" aside, bringing back 1
    // makes 1 the version in place; without this line the count would go on to 4.
    if (file.version != FileVersion::saved)
        versions[file.path] = file.version;
    return settle(file.path);
}

bool AsideFiles::settle(const QString &path)
{
    // Once the contents match again, the saved copy is no longer needed. If either cannot be read,
    // it stays.
    const auto present = readFile(path).emptyIfMissing(), saved = readFile(savedOf(path)).emptyIfMissing();
    return !present || present != saved || commit(path);
}

bool AsideFiles::commit(const QString &path)
{
    if (!isUnsaved(path))
        return true;
    // The file must have reached the disk before its saved copy goes, or a power failure could
    // cost both.
    const bool isOnDisk = isFileMissing(path) || syncFile(path); // it may be a copy that nobody waited for
    return isOnDisk && removeFile(savedOf(path));
}

bool AsideFiles::isUnsaved(const QString &path) const
{
    return std::any_of(folders.begin(), folders.end(),
                       [&](const WorkingFiles &folder) { return folder.contains(savedOf(path)); });
}

bool AsideFiles::isAside(const FileVersion &file) const
{
    return file.version == FileVersion::saved ? isUnsaved(file.path)
                                              : QFile::exists(asideOf(file.path, file.version));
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
    // The second wildcard takes in the numbered versions too, which the pattern in unsaved()
    // leaves out.
    for (const WorkingFiles &folder : folders)
        folder.remove(u'*' + ending + u'*');
    versions.clear();
}
