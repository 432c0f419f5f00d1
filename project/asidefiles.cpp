#include "project/asidefiles.h"

#include "common/files.h"

#include <QDir>

namespace {

const QString ending = QStringLiteral(".cfb");

void replaceFile(const QString &from, const QString &to)
{
    QFile::remove(to);
    QFile::rename(from, to);
}

// An empty file stands for none.
void comeBack(const QString &aside, const QString &path)
{
    replaceFile(aside, path);
    if (fileSizeOf(path) == 0)
        QFile::remove(path);
}

} // namespace

AsideFiles::AsideFiles(const QStringList &folders)
    : folders(folders)
{
}

QString AsideFiles::asideOf(const QString &path, const State &state, int version)
{
    return path + ending + (version == state.saved ? QString() : QString::number(version));
}

void AsideFiles::stepAside(const QString &path, const State &state)
{
    const QString aside = asideOf(path, state, state.present);
    replaceFile(path, aside);
    if (!QFile::exists(aside))
        QFile(aside).open(QIODevice::WriteOnly);
}

void AsideFiles::beginAnew(const QString &path)
{
    State &state = states[path];
    stepAside(path, state);
    state.present = ++state.latest;
}

bool AsideFiles::beginCopy(const QString &path)
{
    State &state = states[path];
    const QString aside = asideOf(path, state, state.present);
    if (!(QFile::exists(path) ? copyFile(path, aside) : writeFileUnsynced(aside, {})))
        return false;
    state.present = ++state.latest;
    return true;
}

void AsideFiles::bringBack(const QString &path, int version)
{
    State &state = states[path];
    if (version == state.present)
        return;
    stepAside(path, state);
    comeBack(asideOf(path, state, version), path);
    state.present = version;
}

bool AsideFiles::areSaved() const
{
    return std::all_of(states.begin(), states.end(),
                       [](const State &state) { return state.present == state.saved; });
}

void AsideFiles::commit(const QString &path)
{
    State &state = states[path];
    if (state.saved == state.present)
        return;
    const QString aside = asideOf(path, state, state.saved);
    const int former = std::exchange(state.saved, state.present);
    replaceFile(aside, asideOf(path, state, former));
}

void AsideFiles::commitAll()
{
    for (const QString &path : states.keys())
        commit(path);
}

QStringList AsideFiles::savedAside() const
{
    QStringList paths;
    for (const QString &folder : folders)
        for (const QString &name : QDir(folder).entryList({u'*' + ending}, QDir::Files))
            paths += folder + name.chopped(ending.size());
    return paths;
}

void AsideFiles::restore()
{
    for (const QString &path : savedAside())
        states[path] = {1, 0, 1};
}

void AsideFiles::revert()
{
    for (const QString &path : savedAside())
        comeBack(path + ending, path);
    states.clear();
}

void AsideFiles::clear()
{
    for (const QString &folder : folders)
        for (const QString &name : QDir(folder).entryList({u'*' + ending + u'*'}, QDir::Files))
            QFile::remove(folder + name);
    states.clear();
}
