/*
 * Packs small animations into an image in memory and checks the tables, pixels, addresses and
 * messages that result. A test fills a MediaProject with GIF files or folders of frames, has
 * packAnimations() write them, and reads the tables back. The gif table comes first and leads to
 * the frame entries, which in turn lead to the pixels. Many expected addresses are therefore sums
 * of the sizes of what lies before them.
 */
#include "flash/animations.h"
#include "flash/frames.h"
#include "mediaproject.h"

#include <QtTest>

static AnimationReference reference(const QString &name, int format = 0)
{
    return {"Page3: gif_1:", name, format};
}

// One red and one blue pixel.
static const QByteArray gif = QByteArray::fromHex("474946383961"
                                                  "0100010080000"
                                                  "0ff00000000ff"
                                                  "2c00000000010001000002024401"
                                                  "00"
                                                  "2c00000000010001000002024c01"
                                                  "00"
                                                  "3b");

class TestAnimations : public QObject
{
    Q_OBJECT

private slots:
    void tables()
    {
        MediaProject project;
        project.settings.project.byteSwap = false;
        project.settings.makePicAddrFlag = true;
        project.add("Gif/0000_a.gif", gif);
        project.add("Gif/0002_b.gif", gif);
        project.add("Gif/0003_unused.gif", gif);
        project.add("Gif/0004_c.gif", "damaged");
        project.add("Gif/readme.txt", "sorts last, and hides no animation");
        // The odd start 0x1001 makes the packer move on to the even address 0x1002.
        const PackedImage image = project.pack(0x1001, [](FlashBuild &build) {
            packAnimations(build,
                           {reference("0000_a.gif", 6), reference("0000_a.gif"), reference("0002_b.gif", 7),
                            reference("0004_c.gif"), reference("0009_x.gif")});
        });
        QVERIFY(image.crcFits);
        QCOMPARE(image.header.gifAddr, quint32(0x1002));
        // The highest number in the folder is 4, which makes five entries from 0 on. The reference
        // to 0009 has no file and does not lengthen the table.
        QCOMPARE(image.header.gifCount, quint32(5));
        const auto table = image.table<GifTableEntry>(0x1002, 5);
        // Five table entries of 8 bytes precede the data: 0x1002 + 40 is 4138, the address that
        // Info/Gif.txt names below.
        const quint32 data = 0x1002 + 5 * 8;
        QCOMPARE(table[0].address, data);
        QCOMPARE(table[0].frameCount, quint32(2));
        const auto frames = image.table<GifFrameEntry>(data, 2);
        // Two frame entries of 16 bytes come before the first pixel, hence 32. A frame is one
        // pixel of two bytes, so the second lies at 34 and the data ends at 36.
        QVERIFY(frames[0].picture() == (ImageTableEntry{data + 32, 1, 1, 2, 0}));
        QVERIFY(frames[1].picture() == (ImageTableEntry{data + 34, 1, 1, 2, 0}));
        // Red is 0xF800 and blue 0x001F in RGB565; without the byte swap the low byte comes first.
        QCOMPARE(image.bytes.mid(int(data) + 32).toHex(), QByteArray("00f81f00"));
        // Numbers without frames keep their entries, so that the index in the table stays the
        // number of the animation. Among them are 1, which has no file, and 3, which nothing
        // refers to. Their address is the end of the data.
        for (int i = 1; i < 5; ++i) {
            QCOMPARE(table[i].address, data + 36);
            QCOMPARE(table[i].frameCount, quint32(0));
        }
        QCOMPARE(image.log.lines.mid(2),
                 QStringList({"Page3: gif_1:0009_Gifxxx isn't in the Gif folder", "Scan gif: 0000_a.gif ...",
                              "Scan gif: 0002_b.gif ...", "Scan gif: 0004_c.gif ...", "Gif number:5",
                              "Make Gif_all.bin"}));
        QCOMPARE(image.log.errors.size(), 2);
        QCOMPARE(listFolderEntries(project.folder.filePath("Gif")).size(), 5); // nothing left behind
        QCOMPARE(readTextLines(project.folder.filePath("Info/Gif.txt"))->value(0),
                 QString("Gif0 bin_Addr:4138 frame_num:2"));
    }

    void frameAddresses()
    {
        MediaProject project;
        for (const char *name : {"Gif/0000_x/1.png", "Gif/0000_x/2.png", "Gif/0000_x/3.png"})
            project.add(name, plain(10, 10, 0xFFFF0000));
        const auto pack = [](FlashBuild &build) { packAnimations(build, {reference("0000_x")}); };
        const struct
        {
            // Without a split, the table entry takes 8 bytes and three frame entries take 48, so
            // pixels begin at 56. A frame of 10 * 10 pixels with 2 bytes each takes 200, which
            // gives 256, 456 and 656. A split inside a block moves that whole block to the split:
            // the frame table from 8 to 40, or the second frame from 256 to 300, and all behind it
            // follows.
            int split, table, first, second, third, end;
        } cases[] = {
            {0, 8, 56, 256, 456, 656},
            {40, 40, 88, 288, 488, 688}, // inside the frame table
            {300, 8, 56, 300, 500, 700}, // inside the second frame
            {456, 8, 56, 256, 456, 656}, // between two frames
        };
        for (const auto &c : cases) {
            const PackedImage image = project.pack(0, pack, c.split);
            QVERIFY(image.crcFits);
            QCOMPARE(int(image.table<GifTableEntry>(0, 1)[0].address), c.table);
            const auto frames = image.table<GifFrameEntry>(quint32(c.table), 3);
            QCOMPARE(int(frames[0].address), c.first);
            QCOMPARE(int(frames[1].address), c.second);
            QCOMPARE(int(frames[2].address), c.third);
            // The gap before a moved block is part of the image, so the size grows with it: 688 is
            // 656 + 32.
            QCOMPARE(image.bytes.size(), c.end);
        }
    }

    void transparentFrameBehindAnOpaqueOne()
    {
        MediaProject project;
        project.add("Gif/0000_x/1.png", plain(10, 10, 0xFFFF0000));
        project.add("Gif/0000_x/2.png", plain(10, 10, 0x00FF0000));
        // Only the second frame is transparent, so the error for format 32 shows that the frames
        // behind the first are examined too. For RGB565 no such error may come first; with no
        // error at all, value(0) is empty and does not match.
        for (int format : {32, int(Rgb565Format)}) {
            const auto pack = [&](FlashBuild &build) {
                packAnimations(build, {reference("0000_x", format)});
            };
            QCOMPARE(project.pack(0, pack).log.errors.value(0).startsWith("Gif/0000_x loses its"),
                     format == 32);
        }
    }

    // The way out that the build names is one.
    void transparentAnimations()
    {
        MediaProject project;
        project.add("Gif/0000_a.gif", QByteArray::fromHex("474946383961"
                                                          "01000100800000"
                                                          "ff00000000ff"
                                                          "21f9040100000000"
                                                          "2c00000000010001000002024401"
                                                          "00"
                                                          "3b"));
        project.add("Gif/0001_b/1.png", plain(1, 1, 0));
        const struct
        {
            int icType;
            const char *name;
            int format;
            // The end of the expected error, or null if there must be none. The cases come in
            // pairs for icType 9 and 8: the GIF fails with format 32, then the way out named by
            // its error is tried and must pass.
            const char *wayOut;
        } cases[] = {{9, "0000_a.gif", 32, "but a folder of PNG pictures has"},
                     {9, "0001_b", 32, nullptr},
                     {8, "0000_a.gif", 32, "but the dataFormat aRGB4444 has"},
                     {8, "0000_a.gif", Argb4444Format, nullptr},
                     {7, "0000_a.gif", 32, nullptr}};
        for (const auto &c : cases) {
            project.settings.project.icType = c.icType;
            const QStringList errors =
                project
                    .pack(0, [&](FlashBuild &build) { packAnimations(build, {reference(c.name, c.format)}); })
                    .log.errors;
            QCOMPARE(errors.size(), c.wayOut ? 1 : 0);
            // Without errors, value(0) is a null string, which ends with the null text of that
            // case, so one check serves both kinds.
            QVERIFY(errors.value(0).endsWith(QLatin1String(c.wayOut)));
        }
        project.settings.project.icType = 0;
        const auto pack = [](FlashBuild &build) { packAnimations(build, {reference("0000_a.gif")}); };
        QCOMPARE(project.pack(0, pack).bytes.right(2), QByteArray(2, '\0')); // not the red below it
    }

    void stillPictureNamedGif()
    {
        MediaProject project;
        const QString path = project.folder.filePath("0000_a.gif");
        // The content is an ICO picture in spite of the name. The reader must give its one frame
        // and then the end, rather than the same picture again and again.
        QVERIFY(plain(16, 16, 0xFFFF0000).save(path, "ICO"));
        FrameReader reader(path);
        QVERIFY(!reader.next().isEnd());
        QVERIFY(reader.next().isEnd());
    }

    void otherControllers()
    {
        MediaProject project;
        project.add("Gif/0000_x/1.jpg", plain(10, 20, 0xFFFF0000));
        project.add("Gif/0000_x/2.png", plain(10, 20, 0xFFFF0000));
        // The quarter turn makes 20x10 out of the 10x20 sources. The first case still has 10x20 in
        // its frame entry, yet decodePicture() must give 20x10 in all three.
        project.settings.project.rotationIndex = 1;
        const struct
        {
            int icType, format, first, second, alignment;
            QSize size;
        } cases[] = {{8, 32, 7, 7, 16, {10, 20}}, {8, 6, 6, 6, 16, {20, 10}}, {9, 0, 7, 10, 4, {20, 10}}};
        for (const auto &c : cases) {
            project.settings.project.icType = c.icType;
            const PackedImage image = project.pack(
                0, [&](FlashBuild &build) { packAnimations(build, {reference("0000_x", c.format)}); });
            QVERIFY(image.crcFits);
            // The only gif entry takes the first 8 bytes, so the frame entries start at 8.
            const auto frames = image.table<GifFrameEntry>(8, 2);
            QCOMPARE(int(frames[0].format), c.first);
            QCOMPARE(int(frames[1].format), c.second);
            QCOMPARE(QSize(frames[1].width, frames[1].height), c.size);
            // The length is measured from behind the gif entry, while the address of the second
            // frame counts from the start of the image. Format 6 is exempt from the address check.
            QCOMPARE((image.bytes.size() - 8) % c.alignment, 0);
            if (c.format != 6)
                QCOMPARE(int(frames[1].address) % c.alignment, 0);
            const auto picture = frames[1].picture();
            QCOMPARE(decodePicture(ImageReader(image.bytes), picture, {}).size(), QSize(20, 10));
        }
    }
};

QTEST_GUILESS_MAIN(TestAnimations)
#include "test_animations.moc"
