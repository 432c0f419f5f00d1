/*
 * Checks the new names that pictures get, the log and counts that go with them, and how a folder
 * is listed. Each row of names_data goes through numberPictures with a fresh folder that holds a
 * single file, so the listing afterwards proves that the old name is gone.
 */
#include "common/files.h"
#include "tools/numbering/numbering.h"

#include <QDir>
#include <QTemporaryDir>
#include <QtTest>

// addColumn and QFETCH need a type that Qt's meta types know.
Q_DECLARE_METATYPE(Numbering)

class TestNumbering : public QObject
{
    Q_OBJECT

private slots:
    void names_data()
    {
        QTest::addColumn<QString>("name");
        QTest::addColumn<int>("start");
        QTest::addColumn<Numbering>("numbering");
        QTest::addColumn<QString>("newName");

        const Numbering both, numbers{.replaceCommas = false}, commas{.number = false};
        QTest::newRow("plain") << "b.png" << 1 << numbers << "0001_b.png";
        // A name is left alone if it starts with the very number it would get, written with at
        // least four digits. Otherwise the number goes in front, even of another number.
        QTest::newRow("numbered already") << "0001_b.png" << 1 << numbers << "0001_b.png";
        QTest::newRow("another number") << "0005_x.png" << 1 << numbers << "0001_0005_x.png";
        QTest::newRow("five digits") << "12345abc.png" << 12345 << numbers << "12345abc.png";
        QTest::newRow("three digits") << "123.png" << 123 << numbers << "0123_123.png";
        QTest::newRow("one letter in front") << "f0001.png" << 1 << numbers << "0001_f0001.png";
        QTest::newRow("a zero too many") << "00012.png" << 12 << numbers << "0012_00012.png";
        QTest::newRow("long number") << "a.png" << 99999 << numbers << "99999_a.png";
        QTest::newRow("commas") << "a,b，c.png" << 7 << commas << "a_b_c.png";
        QTest::newRow("commas and number") << "a,b，c.png" << 7 << both << "0007_a_b_c.png";
        QTest::newRow("nothing to do") << "a.png" << 7 << commas << "a.png";
    }

    void names()
    {
        QFETCH(QString, name);
        QFETCH(int, start);
        QFETCH(Numbering, numbering);
        QFETCH(QString, newName);
        numbering.start = start;
        QTemporaryDir folder;
        writeFile(folder.filePath(name), "x");
        const NumberingResult result = numberPictures(folder.path() + '/', {name}, numbering, [](int) {});
        QCOMPARE(listPicturesIn(folder.path()), QStringList(newName));
        QCOMPARE(result.renamed, name == newName ? 0 : 1);
        QCOMPARE(result.log, QStringList(name == newName ? name + "..." : name + " -> " + newName));
    }

    void missingAndTakenNames()
    {
        QTemporaryDir folder;
        // Each file holds its own name, which shows later that a_b.png wasn't overwritten.
        for (const char *name : {"a,b.png", "a_b.png", "c.png"})
            writeFile(folder.filePath(name), name);
        const Numbering commas{.number = false};
        const NumberingResult result =
            numberPictures(folder.path() + '/', {"gone.png", "a,b.png", "c.png"}, commas, [](int) {});
        QCOMPARE(result.log,
                 QStringList({"gone.png is nonexistent", "a,b.png can't be renamed to a_b.png", "c.png..."}));
        QCOMPARE(result.renamed, 0);
        // The missing file and the taken name count; c.png needs no change and is in neither
        // number.
        QCOMPARE(result.refused, 2);
        QCOMPARE(*readFile(folder.filePath("a_b.png")), QByteArray("a_b.png"));
    }

    void listing()
    {
        QTemporaryDir folder;
        QDir(folder.path()).mkdir("old.png");
        for (const char *name : {"10.png", "2.PNG", "1.jpeg", "a.txt", "old.png/b.bmp"})
            writeFile(folder.filePath(name), "x");
        // 2 comes before 10, as numbers in names sort by value, and the ending may be in capitals.
        // A folder with a picture's ending is listed itself, but not what is in it.
        QCOMPARE(listPicturesIn(folder.path()), QStringList({"1.jpeg", "2.PNG", "10.png", "old.png"}));
    }
};

QTEST_GUILESS_MAIN(TestNumbering)
#include "test_numbering.moc"
