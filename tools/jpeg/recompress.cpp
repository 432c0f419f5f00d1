#include "tools/jpeg/recompress.h"

#include "common/files.h"
#include "format/bytes.h"

#include <QBuffer>
#include <QDir>
#include <QImageReader>
#include <QSemaphore>
#include <QSet>
#include <QThreadPool>
#include <QVector>

namespace {

QString canonicalFolderOf(const QString &file)
{
    return QFileInfo(file).dir().canonicalPath();
}

// Behind the headers, whose small preview pictures have ends of their own.
int startOfPixels(const ImageReader &jpeg)
{
    qint64 at = 2;
    while (jpeg.u8(at) == 0xFF && jpeg.u8(at + 1) != 0xDA)
        at += jpeg.u8(at + 1) == 0xFF ? 1 : 2 + (jpeg.u8(at + 2) << 8 | jpeg.u8(at + 3));
    return int(at);
}

// Such a file would be read as a picture with grey where its rest was.
bool isCutOff(const QByteArray &file)
{
    return file.startsWith("\xFF\xD8") && file.indexOf("\xFF\xD9", startOfPixels(ImageReader(file))) < 0;
}

bool recompressFile(const Recompression &file, int quality)
{
    QByteArray source = readFile(file.source).value_or(QByteArray());
    if (isCutOff(source))
        return false;
    QBuffer from(&source);
    QImageReader reader(&from);
    reader.setAutoTransform(true); // a photo's orientation is a mark in its file, and the new file has none
    const QImage picture = reader.read();
    QBuffer to;
    return to.open(QIODevice::WriteOnly) && picture.save(&to, "JPG", quality) &&
           writeFile(file.target, to.data());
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
    for (const QString &source : sources) {
        const QString name = QDir(target).filePath(QFileInfo(source).baseName());
        QString path = name + ".jpg";
        const bool isItself = path == QFileInfo(source).canonicalFilePath();
        for (int number = 1; taken.contains(path) && !isItself; ++number)
            path = QString("%1-%2.jpg").arg(name).arg(number);
        taken += path;
        plan += {source, path};
    }
    return plan;
}

QStringList recompress(const QList<Recompression> &plan, int quality,
                       const std::function<void(int done)> &progress)
{
    QVector<char> succeeded(plan.size());
    char *results = succeeded.data();
    QSemaphore finished;
    QThreadPool pool;
    for (int i = 0; i < plan.size(); ++i)
        pool.start([&, i] {
            results[i] = recompressFile(plan[i], quality);
            finished.release();
        });
    for (int done = 1; done <= plan.size(); ++done) {
        finished.acquire();
        progress(done);
    }

    QStringList failed;
    for (int i = 0; i < plan.size(); ++i)
        if (!succeeded[i])
            failed += plan[i].source;
    return failed;
}
