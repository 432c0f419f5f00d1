#include "common/files.h"

#include "common/codepages.h"
#include "common/filecache.h"
#include "common/text.h"

#include <QCollator>
#include <QCoreApplication>
#include <QDir>
#include <QDirIterator>
#include <QFileInfo>
#include <QStandardPaths>
#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <fcntl.h>
#include <linux/magic.h>
#include <sys/stat.h>
#include <sys/vfs.h>
#include <unistd.h>

namespace {

constexpr auto byName = QDir::Name | QDir::IgnoreCase;

const QString wavMark = QStringLiteral("Wav");

// Files in a folder and below it whose relative path holds `word` after its first character.
QStringList listBelow(const QString &folder, const QStringList &patterns, const QString &word)
{
    QStringList found;
    for (const QString &name : listFilesBelow(folder, patterns))
        if (name.indexOf(word) > 0)
            found += name;
    found.sort(Qt::CaseInsensitive);
    return found;
}

// Asking for it sets it, which must happen before there are threads.
const mode_t withheldByUser = [] {
    const mode_t withheld = ::umask(0);
    ::umask(withheld);
    return withheld;
}();

// What is replaced stays as private as it was.
mode_t permissionsOf(const QByteArray &path)
{
    struct stat old;
    const bool isFile = ::lstat(path.constData(), &old) == 0 && S_ISREG(old.st_mode);
    return isFile ? old.st_mode & 0777 : 0666 & ~withheldByUser;
}

bool reachesDisk(int file)
{
    return ::fsync(file) == 0 || errno == EINVAL; // some file systems have nothing to wait for
}

auto fileSystemOf(const QString &path)
{
    struct statfs disk;
    return ::statfs(QFile::encodeName(path).constData(), &disk) == 0 ? disk.f_type : 0;
}

// Else what was replaced or removed may be back after a power failure, or on a stick that was pulled out soon
// after. Not every folder can be waited for, and by now the change is made. FAT keeps what happens in a new
// folder with the one above.
void syncFolder(const QString &path)
{
    QDir folder(path);
    do
        syncFile(folder.path());
    while (fileSystemOf(folder.path()) == MSDOS_SUPER_MAGIC && folder.cdUp());
}

// Whether a file gets its new name only after the bytes that are on their way to the disk.
bool keepsOrder(const QString &path)
{
    const auto disk = fileSystemOf(QFileInfo(path).path());
    return disk == EXT4_SUPER_MAGIC || disk == XFS_SUPER_MAGIC;
}

using Names = QHash<QString, QString>; // by their folded case; of several the first counts

// Kept, as a large project may miss thousands of files in one folder.
Names namesIn(const QString &folder)
{
    static FileCache<Names> cache(4);
    const auto list = [](const QString &path) {
        Names names;
        for (const QString &name : QDir(path).entryList(QDir::Files, byName))
            if (const QString folded = name.toCaseFolded(); !names.contains(folded))
                names[folded] = name;
        return names;
    };
    const auto bytesOf = [&](const Names &names) {
        using namespace std::chrono_literals;
        const auto age = std::filesystem::file_time_type::clock::now() - changeTimeOf(folder);
        const bool mayChangeUnseen = std::chrono::abs(age) < 2s; // sticks and shares count in such steps
        return mayChangeUnseen ? 0 : 100 * (names.size() + 1);
    };
    return cache.get(folder, list, bytesOf);
}

} // namespace

bool isFileMissing(const QString &path)
{
    struct stat found;
    return ::stat(QFile::encodeName(path).constData(), &found) != 0 && (errno == ENOENT || errno == ENOTDIR);
}

FileRead<QByteArray> readFile(const QString &path)
{
    QFile file(path);
    if (!QFileInfo(file).isFile() || !file.open(QIODevice::ReadOnly))
        return {std::nullopt, isFileMissing(path)};
    const QByteArray bytes = file.readAll();
    const bool isWhole = bytes.size() >= file.size(); // beyond 2 GB nothing is read, without an error
    if (!isWhole || file.error() != QFileDevice::NoError)
        return {std::nullopt, false};
    return {bytes, false};
}

qint64 fileSizeOf(const QString &path)
{
    return QFileInfo(path).size();
}

bool syncFile(const QString &path)
{
    const int file = ::open(QFile::encodeName(path).constData(), O_RDONLY | O_NONBLOCK | O_CLOEXEC);
    if (file < 0)
        return false;
    const bool isOnDisk = reachesDisk(file) || errno == EACCES; // some shares let only writers wait
    ::close(file);
    return isOnDisk;
}

bool writeFile(const QString &path, const QByteArray &bytes)
{
    const QFileInfo old(path);
    if (old.exists() && !(old.isFile() && old.isWritable()))
        return false;
    UnsyncedFile file(path);
    if (!(file.open() && file.write(bytes) == bytes.size() && file.flush() && reachesDisk(file.handle()) &&
          file.commit()))
        return false;
    ::fsync(file.handle()); // knows its new name now: on some disks the folder's would else lead to nothing
    syncFolder(old.path());
    return true;
}

bool removeFile(const QString &path)
{
    if (!QFile::remove(path))
        return false;
    syncFolder(QFileInfo(path).path());
    return true;
}

UnsyncedFile::UnsyncedFile(const QString &path)
    : QTemporaryFile(path)
    , path(path)
{
}

void UnsyncedFile::expect(qint64 size)
{
    ::fallocate(handle(), FALLOC_FL_KEEP_SIZE, 0, size); // not every file system can
    expects = true;
}

bool UnsyncedFile::commit()
{
    if (error() != NoError || !flush() || (expects && !resize(size())))
        return false;
    const QByteArray target = encodeName(path);
    ::fchmod(handle(), permissionsOf(target)); // not every file system can
    if (std::rename(encodeName(fileName()).constData(), target.constData()) != 0)
        return false;
    setAutoRemove(false);
    return true;
}

bool writeFileUnsynced(const QString &path, const QByteArray &bytes)
{
    UnsyncedFile file(path);
    return file.open() && file.write(bytes) == bytes.size() && file.commit();
}

bool writeWorkingCopy(const QString &path, const QByteArray &bytes)
{
    UnsyncedFile file(path);
    if (!(file.open() && file.write(bytes) == bytes.size() && file.flush()))
        return false;
    if (keepsOrder(path)) // else it would be in vain, and hold up the user while the disk is busy
        ::sync_file_range(file.handle(), 0, 0, SYNC_FILE_RANGE_WRITE);
    return file.commit();
}

bool writeLastingCopy(const QString &path, const QByteArray &bytes)
{
    return (keepsOrder(path) ? writeWorkingCopy : writeFile)(path, bytes);
}

bool renameLastingCopy(const QString &from, const QString &to)
{
    if (std::rename(QFile::encodeName(from).constData(), QFile::encodeName(to).constData()) != 0)
        return false;
    if (!keepsOrder(to)) {
        syncFile(to); // else its new name leads to nothing for a while
        syncFile(QFileInfo(to).path());
    }
    return true;
}

bool copyFile(const QString &from, const QString &to)
{
    constexpr qint64 partSize = 1 << 20;
    QFile source(from);
    UnsyncedFile copy(to);
    if (!QFileInfo(source).isFile() || !source.open(QIODevice::ReadOnly) || !copy.open())
        return false;
    for (QByteArray part = source.read(partSize); !part.isEmpty(); part = source.read(partSize))
        if (copy.write(part) != part.size())
            return false;
    return source.error() == QFileDevice::NoError && copy.commit();
}

QStringList textLines(const QByteArray &bytes)
{
    QString text = decodeText(bytes);
    text.remove(u'\r');
    if (text.endsWith(u'\n'))
        text.chop(1);
    return text.isEmpty() ? QStringList() : text.split(u'\n');
}

FileRead<QStringList> readTextLines(const QString &path)
{
    const auto bytes = readFile(path);
    return {bytes ? std::optional(textLines(*bytes)) : std::nullopt, bytes.isMissing()};
}

bool writeText(const QString &path, const QString &text, ByteOrderMark mark, LineEnd end)
{
    QString ended = text;
    if (end == LineEnd::CrLf)
        ended.remove(u'\r').replace(u'\n', QLatin1String("\r\n"));
    return writeFile(path, (mark == ByteOrderMark::Yes ? QByteArray("\xEF\xBB\xBF") : QByteArray()) +
                               ended.toUtf8());
}

QStringList listFolderEntries(const QString &folder)
{
    return QDir(folder).entryList(QDir::AllEntries | QDir::NoDotAndDotDot, byName);
}

QStringList listPictureFilesWithPng(const QString &folder)
{
    return QDir(folder).entryList({"*.jpeg", "*.jpg", "*.bmp", "*.png"}, QDir::Files | QDir::NoSymLinks,
                                  byName);
}

QStringList listFontFiles(const QString &folder)
{
    QStringList fonts;
    for (const QString &name : listBelow(folder, {"*.bin", "*.ttf"}, QStringLiteral("Font")))
        if (fontIdOf(name) >= 0)
            fonts += name;
    return fonts;
}

QStringList listWavBins(const QString &folder)
{
    return listBelow(folder, {"*.bin"}, wavMark);
}

bool isWavBin(const QString &name)
{
    return name.endsWith(QLatin1String(".bin"), Qt::CaseInsensitive) && name.indexOf(wavMark) > 0;
}

bool isWavFile(const QString &path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) && file.read(4) == "RIFF";
}

QStringList listFilesBelow(const QString &folder, const QStringList &patterns)
{
    QStringList found;
    const QDir top(QDir(folder).absolutePath()); // paths relative to a relative one would hold it twice
    QDirIterator walk(top.path(), patterns, QDir::Files | QDir::NoSymLinks, QDirIterator::Subdirectories);
    while (walk.hasNext())
        found += top.relativeFilePath(walk.next());
    sortNaturally(found);
    return found;
}

void sortNaturally(QStringList &names)
{
    QCollator order{QLocale(QLocale::English)}; // the C locale knows no numeric mode
    order.setNumericMode(true);
    order.setCaseSensitivity(Qt::CaseInsensitive);
    names.sort(); // names that differ only in case always come in the same order
    std::stable_sort(names.begin(), names.end(), order);
}

bool isLinkedFolder(const QString &path)
{
    return QFileInfo(QDir(path).absolutePath()).isSymLink(); // with a "/" at its end it would be followed
}

QString findFile(const QString &path)
{
    const QFileInfo file(path);
    if (file.exists())
        return path;
    const QString name = namesIn(file.path()).value(file.fileName().toCaseFolded());
    return name.isEmpty() ? path : file.dir().filePath(name);
}

QString applicationFolder()
{
    const QString own = QCoreApplication::applicationDirPath();
    if (QFileInfo(own).isWritable())
        return own + u'/';
    const QString users =
        QStandardPaths::writableLocation(QStandardPaths::GenericConfigLocation) + QStringLiteral("/vaskor");
    QDir().mkpath(users);
    return users + u'/';
}

QString rememberedPath(const QString &fileName)
{
    return readTextLines(applicationFolder() + fileName).emptyIfUnread().value(0);
}

bool rememberPath(const QString &fileName, const QString &path)
{
    const QString file = applicationFolder() + fileName;
    const bool isWritten = writeText(file, path, ByteOrderMark::Yes);
    if (!isWritten)
        QFile::remove(file); // which works on a full disk too
    return isWritten;
}

QString folderOfLastProject(const QString &name)
{
    const QString project = folderOfPath(rememberedPath(QStringLiteral("uiprj_path.ini")));
    return QDir::isAbsolutePath(project) && QFileInfo(project + name).isWritable() ? project + name
                                                                                   : QString();
}
