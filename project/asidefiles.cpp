#include "project/asidefiles.h"

#include "common/files.h"

#include <QDir>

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
    return QFile::exists(path) ? copyFile(path, copy) : writeFileUnsynced(copy, {});
}

// It must outlive even a power failure: else an empty file would stand for the saved one.
bool keepSaved(const QString &path)
{
    const auto saved = QFile::exists(path) ? readFile(path) : std::optional(QByteArray());
    return saved && writeFile(savedOf(path), *saved);
}

bool putBack(const QString &copy, const QString &path)
{
    return (fileSizeOf(copy) ? copyFile(copy, path) : !QFile::exists(path) || QFile::remove(path)) &&
           QFile::remove(copy);
}

} // namespace

int AsideFiles::version(const QString &path)
{
    int version = 0;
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
    if (readFile(path).value_or(QByteArray()) == readFile(savedOf(path)))
        commit(path);
    return true;
}

bool AsideFiles::bringBackSaved(const QString &path)
{
    return !QFile::exists(savedOf(path)) || (stepAside(path) && putBack(savedOf(path), path));
}

void AsideFiles::commit(const QString &path)
{
    QFile::remove(savedOf(path));
}

QStringList AsideFiles::unsaved() const
{
    QStringList paths;
    for (const QString &folder : folders)
        for (const QString &name : QDir(folder).entryList({u'*' + ending}, QDir::Files))
            paths += folder + name.chopped(ending.size());
    return paths;
}

void AsideFiles::commit() const
{
    for (const QString &path : unsaved())
        commit(path);
}

void AsideFiles::clear() const
{
    for (const QString &folder : folders)
        for (const QString &name : QDir(folder).entryList({u'*' + ending + u'*'}, QDir::Files))
            QFile::remove(folder + name);
}
