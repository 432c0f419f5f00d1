#include "tools/jpeg/recompress.h"

#include "common/files.h"
#include "common/inorder.h"
#include "common/pictures.h"
#include "common/wholepictures.h"

#include <QBuffer>
#include <QDir>
#include <QImageReader>
#include <QSet>
#include <QThread>
#include <algorithm>
#include <atomic>

namespace {

QString canonicalFolderOf(const QString &file)
{
    return QFileInfo(file).dir().canonicalPath();
}

bool recompressFile(const Recompression &file, int quality)
{
    QByteArray source = readFile(file.source).emptyIfUnread();
    const QSize size = imageSizeOfData(source);
    if (size.isEmpty() || (source.startsWith("\xFF\xD8") && !isWholeJpeg(source)))
        return false;
    const auto turn = turnForPicture(size);
    QBuffer from(&source);
    QImageReader reader(&from);
    reader.setAutoTransform(true); // a photo's orientation is a mark in its file, and the new file has none
    const QImage picture = reader.read();
    QBuffer to;
    return to.open(QIODevice::WriteOnly) && picture.save(&to, "JPG", quality) &&
           writeFile(file.target, to.data());
}

// How far a file's name is from the one it will get: "a.jpg" 0, "a.jpeg" 1, "a.2020.jpg" 2.
int renamingOf(const QString &file)
{
    const QFileInfo info(file);
    return (info.fileName() != info.baseName() + ".jpg") + (info.completeBaseName() != info.baseName());
}

// A file that already has the name keeps it, wherever it stands in the list.
std::vector<Recompression *> leastRenamedFirst(QList<Recompression> &plan)
{
    std::vector<Recompression *> files;
    for (Recompression &file : plan)
        files.push_back(&file);
    std::stable_sort(files.begin(), files.end(),
                     [](auto *a, auto *b) { return renamingOf(a->source) < renamingOf(b->source); });
    return files;
}

} // namespace

QStringList listJpegFilesBelow(const QString &folder)
{
    QStringList paths;
    for (const QString &name : listFilesBelow(folder, {"*.jpeg", "*.jpg"}))
        paths += QDir(folder).filePath(name);
    return paths;
}

bool holdsOneOf(const QString &folder, const QStringList &files)
{
    const QString canonical = QDir(folder).canonicalPath();
    for (const QString &file : files)
        if (canonicalFolderOf(file) == canonical)
            return true;
    return false;
}

QList<Recompression> planRecompression(const QStringList &sources, const QString &folder)
{
    const QString target = QDir(folder).canonicalPath();
    QSet<QString> taken;
    for (const QString &source : sources)
        taken += QFileInfo(source).canonicalFilePath();

    QList<Recompression> plan;
    for (const QString &source : sources)
        plan += {source, {}};
    const auto nameOf = [&](const Recompression &file) {
        return QDir(target).filePath(QFileInfo(file.source).baseName());
    };
    const auto give = [&](Recompression &file, const QString &path) {
        file.target = path;
        taken += path;
    };
    for (Recompression *file : leastRenamedFirst(plan)) {
        const QString path = nameOf(*file) + ".jpg";
        if (!taken.contains(path) || path == QFileInfo(file->source).canonicalFilePath())
            give(*file, path);
    }
    for (Recompression &file : plan)
        for (int number = 1; file.target.isEmpty(); ++number) {
            const QString path = QString("%1-%2.jpg").arg(nameOf(file)).arg(number);
            if (!taken.contains(path))
                give(file, path);
        }
    return plan;
}

QStringList recompress(const QList<Recompression> &plan, int quality,
                       const std::function<bool(int done)> &progress)
{
    QStringList failed;
    std::atomic<bool> goesOn = true;
    makeInOrder(
        plan.size(), QThread::idealThreadCount(),
        [&](int i) { return goesOn && recompressFile(plan[i], quality); },
        [&](int i, bool succeeded) {
            if (!succeeded)
                failed += plan[i].source;
            goesOn = goesOn && progress(i + 1);
        });
    return failed;
}
