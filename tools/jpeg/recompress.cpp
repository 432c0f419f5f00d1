/*
 * Finds JPEG files, decides what each new file will be called, and writes them anew on several
 * threads. Planning comes first and writes nothing, so the caller can look at the target names
 * before recompress() carries out the plan. Folders are compared by their canonical paths, and
 * names in lower case.
 */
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
    // Data with the JPEG start mark must also be whole; another format under a ".jpg" name is left
    // to the reader.
    if (size.isEmpty() || (source.startsWith("\xFF\xD8") && !isWholeJpeg(source)))
        return false;
    const auto turn = turnForPicture(size);
    QBuffer from(&source);
    QImageReader reader(&from);
    reader.setAutoTransform(true); // a photo's orientation is a mark in its file, and the new file has none
    const QImage picture = reader.read();
    QBuffer to;
    // The picture is encoded in memory first, so a failed read or encoding leaves the target
    // untouched, which may be the source itself.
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
    // These point into the plan, so it must not grow or shrink while they are in use.
    std::vector<Recompression *> files;
    for (Recompression &file : plan)
        files.push_back(&file);
    // The sort is stable, so among equals the order of the list decides who gets the name.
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

QStringList filesOutside(const QString &folder, const QStringList &files)
{
    const QString canonical = QDir(folder).canonicalPath();
    QStringList outside;
    for (const QString &file : files)
        if (canonicalFolderOf(file) != canonical)
            outside += file;
    return outside;
}

QList<Recompression> planRecompression(const QStringList &sources, const QString &folder)
{
    const QString target = QDir(folder).canonicalPath();
    QSet<QString> taken; // in lower case, as not every file system tells "a.JPG" from "a.jpg"
    // Names of sources in the target folder are reserved first, so that no file from elsewhere
    // replaces one of them.
    for (const QString &source : sources)
        if (canonicalFolderOf(source) == target)
            taken += QFileInfo(source).fileName().toLower();

    QList<Recompression> plan;
    for (const QString &source : sources)
        plan += {source, {}};
    const auto give = [&](Recompression &file, const QString &name) {
        file.target = QDir(target).filePath(name);
        taken += name.toLower();
    };
    // With "a.jpeg" alone in the target folder, "a.jpg" is free and becomes its name; beside an
    // "a.jpg" it stays "a.jpeg".
    for (Recompression *file : leastRenamedFirst(plan)) {
        const QFileInfo source(file->source);
        const QString name = source.baseName() + ".jpg";
        if (!taken.contains(name.toLower()))
            give(*file, name);
        else if (canonicalFolderOf(file->source) == target)
            give(*file, source.fileName()); // "a.JPG", "a.jpeg" or "a.old.jpg"
    }
    // Numbers come last, when every source has had its try at a plain name: "x/a.jpg", "y/a.jpg"
    // and "z/a-1.jpg" become "a.jpg", "a-2.jpg" and "a-1.jpg".
    for (Recompression &file : plan)
        for (int number = 1; file.target.isEmpty(); ++number) {
            const QString name = QString("%1-%2.jpg").arg(QFileInfo(file.source).baseName()).arg(number);
            if (!taken.contains(name.toLower()))
                give(file, name);
        }
    return plan;
}

QStringList recompress(const QList<Recompression> &plan, int quality,
                       const std::function<bool(int done)> &progress)
{
    QStringList failed;
    // Read by the workers and written in the caller's thread, hence atomic.
    std::atomic<bool> goesOn = true;
    makeInOrder(
        plan.size(), QThread::idealThreadCount(),
        [&](int i) { return goesOn && recompressFile(plan[i], quality); },
        [&](int i, bool succeeded) {
            if (!succeeded)
                failed += plan[i].source;
            // Once false it stays false and progress is not called again; files not yet begun then
            // count as failed.
            goesOn = goesOn && progress(i + 1);
        });
    return failed;
}
