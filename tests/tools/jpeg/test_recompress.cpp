/*
 * Checks which target name each JPEG source gets and what recompress then writes. The tests lay
 * out files in a temporary folder, list them and expect names that depend on the order of that
 * list. Planning and writing are separate steps: targets() looks at the plan and leaves the
 * pictures alone, while other tests pass the plan on to recompress.
 */
#include "common/files.h"
#include "tools/jpeg/recompress.h"

#include <QDir>
#include <QImage>
#include <QTemporaryDir>
#include <QtTest>

class TestRecompress : public QObject
{
    Q_OBJECT

private:
    // A folder with JPEG files of different widths, to tell them apart.
    struct Photos
    {
        explicit Photos(const QStringList &names)
        {
            // The folders must exist before the loop, as QImage::save creates none. The first
            // picture is 10 pixels wide, the next 11 and so on.
            QDir(path()).mkdir("sub");
            QDir(path()).mkdir("out");
            for (int i = 0; i < names.size(); ++i)
                QImage(10 + i, 8, QImage::Format_RGB32).save(at(names[i]), "JPG");
        }
        QString path() const { return folder.path(); }
        QString at(const QString &name) const { return folder.filePath(name); }
        int widthOf(const QString &name) const { return QImage(at(name)).width(); }

        QTemporaryDir folder;
    };

    static QStringList targets(const QStringList &sources, const QString &folder)
    {
        QStringList names;
        for (const Recompression &file : planRecompression(sources, folder))
            names += QDir(folder).relativeFilePath(file.target);
        return names;
    }

private slots:
    void namesOfTargets()
    {
        const Photos photos({"a.jpg", "a.old.jpg", "photo.2020.JPG", "x.jpeg", "sub/a.jpeg"});
        const QStringList sources = listJpegFilesBelow(photos.path());
        QCOMPARE(sources.size(), 5);
        // The name is cut at its first dot, so a.jpg, a.old.jpg and sub/a.jpeg compete for a.jpg
        // and get numbers in the order of the list.
        QCOMPARE(targets(sources, photos.at("out")),
                 QStringList({"a.jpg", "a-1.jpg", "photo.jpg", "a-2.jpg", "x.jpg"}));
        // In the pictures' own folder a.old.jpg keeps its name, as a.jpg is taken, but
        // photo.2020.JPG becomes photo.jpg, which is free.
        QCOMPARE(targets(sources, photos.path() + "/"),
                 QStringList({"a.jpg", "a.old.jpg", "photo.jpg", "a-1.jpg", "x.jpg"}));
        // The path is cleaned before comparing, and a file in a subfolder counts as outside.
        QCOMPARE(filesOutside(photos.path() + "/sub/../", sources), QStringList(photos.at("sub/a.jpeg")));
        QCOMPARE(filesOutside(photos.at("out"), sources), sources);
    }

    void aFileThatHasTheNameKeepsIt()
    {
        const Photos photos(
            {"photo.2020.jpg", "photo.jpeg", "photo.jpg", "sub/photo-1.jpg", "sub/photo.jpg"});
        const QStringList sources = listJpegFilesBelow(photos.path());
        QCOMPARE(QFileInfo(sources.first()).fileName(), QString("photo.2020.jpg"));
        // photo.jpg and photo-1.jpg go to the files that bear these names already, though others
        // come earlier in the list. The rest take the next free numbers, 2 to 4.
        QCOMPARE(targets(sources, photos.at("out")),
                 QStringList({"photo-2.jpg", "photo-3.jpg", "photo.jpg", "photo-1.jpg", "photo-4.jpg"}));
    }

    void aSecondRunAddsNothing()
    {
        const Photos photos({"IMG.JPG", "b.jpeg", "c.2020.jpg", "c.jpg"});
        for (int run = 0; run < 2; ++run) {
            recompress(planRecompression(listJpegFilesBelow(photos.path()), photos.path()), 50,
                       [](int) { return true; });
            // The first run makes b.jpg from b.jpeg. In the second b.jpg is a source itself, so
            // b.jpeg keeps its own name and no b-1.jpg appears.
            QCOMPARE(listFilesBelow(photos.path(), {"*"}),
                     QStringList({"b.jpeg", "b.jpg", "c.2020.jpg", "c.jpg", "IMG.JPG"}));
        }
    }

    void namesThatDifferOnlyInCase() // are one file on many sticks
    {
        const Photos photos({"a.jpeg", "a.JPG", "sub/A.jpg"});
        QCOMPARE(targets(listJpegFilesBelow(photos.path()), photos.path()),
                 QStringList({"a.jpeg", "a.JPG", "A-1.jpg"}));
    }

    void writing()
    {
        const Photos photos({"a.jpg", "sub/a.jpg", "cut.jpg"});
        const QByteArray cut = readFile(photos.at("cut.jpg"))->chopped(20);
        writeFile(photos.at("cut.jpg"), cut);
        writeFile(photos.at("junk.jpg"), "no picture");
        QVector<int> steps;
        const auto progress = [&](int done) {
            steps += done;
            return true;
        };
        const QStringList failed =
            recompress(planRecompression(listJpegFilesBelow(photos.path()), photos.path()), 50, progress);
        QCOMPARE(failed, QStringList({photos.at("cut.jpg"), photos.at("junk.jpg")}));
        // The plan writes into the source folder, so a failed file must keep its old bytes.
        QCOMPARE(*readFile(photos.at("cut.jpg")), cut);
        QCOMPARE(steps, QVector<int>({1, 2, 3, 4}));
        QCOMPARE(photos.widthOf("a.jpg"), 10);
        // The second picture is 11 pixels wide: a-1.jpg was made from sub/a.jpg.
        QCOMPARE(photos.widthOf("a-1.jpg"), 11);
        QCOMPARE(photos.widthOf("sub/a.jpg"), 11);
    }

    void quality()
    {
        QTemporaryDir folder;
        QImage noise(64, 64, QImage::Format_RGB32);
        // The product wraps at 32 bits and scatters the colours; a plain picture would hardly
        // change its size with the quality.
        for (int i = 0; i < 64 * 64; ++i)
            noise.setPixel(i % 64, i / 64, uint(i) * 2654435761u);
        noise.save(folder.filePath("a.jpg"), "JPG", 100);
        const auto sizeAt = [&](int quality) {
            recompress({{folder.filePath("a.jpg"), folder.filePath("b.jpg")}}, quality,
                       [](int) { return true; });
            return fileSizeOf(folder.filePath("b.jpg"));
        };
        QVERIFY(sizeAt(10) < sizeAt(-1) && sizeAt(-1) < sizeAt(100));
    }
};

QTEST_GUILESS_MAIN(TestRecompress)
#include "test_recompress.moc"
