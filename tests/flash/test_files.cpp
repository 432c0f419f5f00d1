/*
 * Packs sounds and fonts from a throwaway project folder and compares the tables, data and log
 * lines that come out. Each table holds an address and a length per number, gaps included, and the
 * data follows right behind it, so expected addresses are the start plus 8 bytes per entry. The
 * number that pack gets stands for bytes already in the image, which shifts each address.
 */
#include "flash/fonts.h"
#include "flash/sounds.h"
#include "mediaproject.h"

#include <QtTest>

using Entries = QVector<QPair<quint32, quint32>>; // address, length

static Entries entriesOf(const PackedImage &image, quint32 address, quint32 count)
{
    Entries entries;
    // Pairs can be compared and printed by QCOMPARE, so a whole table is checked in one line.
    for (const BlockTableEntry &entry : image.table<BlockTableEntry>(address, count))
        entries += {entry.address, entry.length};
    return entries;
}

class TestFiles : public QObject
{
    Q_OBJECT

private slots:
    void sounds()
    {
        MediaProject project;
        project.settings.makePicAddrFlag = true;
        project.add("WavBin/0001_Wav_a.bin", "abc");
        project.add("WavBin/0003_Wav.x.bin", "defg");
        project.add("WavBin/0003_Wav_later.bin", "no");
        project.add("WavBin/zz_Wav.bin", "no number"); // sorts last, and hides no sound
        const PackedImage image = project.pack(5, packSounds);
        QVERIFY(image.crcFits);
        QCOMPARE(image.header.wavAddr, quint32(5));
        // Numbers 0 to 3 make four entries of 8 bytes, so the data begins at 5 + 32 = 37. The gaps
        // 0 and 2 have length 0 and the address where the next sound begins.
        QCOMPARE(entriesOf(image, 5, image.header.wavCount), (Entries{{37, 0}, {37, 3}, {40, 0}, {40, 4}}));
        // Of the two files with number 3 the first in sorted order is packed, so "no" must not
        // turn up here.
        QCOMPARE(image.bytes.mid(37), QByteArray("abcdefg"));
        QCOMPARE(image.log.lines, QStringList({"", "wav_count:4", "Scan wav: 0001_Wav_a.bin ...",
                                               "Scan wav: 0003_Wav.bin ...", "Make Wav_all.bin"}));
        QCOMPARE(readTextLines(project.folder.filePath("Info/Wav.txt"))->value(3),
                 QString("Wav3 bin_Addr:0x00000028 Len:4"));

        // Without sounds not even an empty table is written, and the 5 bytes stay as they were.
        const PackedImage none = MediaProject().pack(5, packSounds);
        QCOMPARE(none.bytes.size(), 5);
        QCOMPARE(none.header.wavCount, quint32(0));
    }

    void fonts()
    {
        MediaProject project;
        project.add("FontBin/00_Font.bin", QByteArray("GB") + QByteArray(200, 'a'));
        project.add("FontBin/05_Font.ttf", QByteArray(300, 'b'));
        project.add("FontBin/70_Font.bin", "c");
        project.add("FontBin/Font_all.bin", "left by an old build");
        const PackedImage image = project.pack(5, [](FlashBuild &build) {
            packFonts(build, {{"Page2: label_3:", 5},
                              {"Page2: label_3:", 3},
                              {"Page2: label_3:", 71},
                              {{}, 72},
                              {"", -1}});
        });
        QVERIFY(image.crcFits);
        // The highest number is 70, so the table has 71 entries, whether or not a font is used.
        QCOMPARE(image.header.fontCount, quint32(71));
        const quint32 data = 5 + 71 * 8;
        const Entries entries = entriesOf(image, image.header.fontAddr, 71);
        QCOMPARE(entries.mid(4, 3), (Entries{{data, 0}, {data, 300}, {data + 300, 0}}));
        // Fonts 0 and 70 have files but no use, so font 5 is all the data there is.
        QCOMPARE(image.bytes.mid(int(data)), QByteArray(300, 'b'));
        QVERIFY(image.log.lines.contains("Page2: label_3:71_Fontxxx isn't in the FontBin folder"));
        // Font 3 has no file either, but it lies within the table and gets no such line; 71 is the
        // first number beyond it.
        QCOMPARE(image.log.lines.filter("isn't").size(), 1);

        // A fresh log keeps the lines from packing out of the exact lists below.
        BuildLog log;
        project.add("FontBin/01_Font.bin", "short");
        checkFonts(project.settings, log);
        QCOMPARE(log.lines, QStringList({"01_Font.bin is invalid", "70_Font.bin id is over 64"}));
        QCOMPARE(log.warnings, QStringList("Too much fontxx.bin in the FontBin folder"));
    }
};

QTEST_GUILESS_MAIN(TestFiles)
#include "test_files.moc"
