/*
 * Checks how page backgrounds and single picture files are encoded for the different controllers.
 * packPagePictures writes one table entry per page, then the data, so the tests compute each
 * address from the table's size and compare entries and bytes. Pictures named twice share their
 * data, and plain colours need none. Further tests cover turning, padding, what a format loses of
 * a picture, and files that can't be decoded.
 */
#include "flash/encode.h"
#include "flash/pagepictures.h"
#include "mediaproject.h"

#include <QtEndian>
#include <QtTest>

constexpr QRgb red = 0xFFFF0000, clear = 0;

class TestPictures : public QObject
{
    Q_OBJECT

private slots:
    void pages()
    {
        MediaProject project;
        project.settings.project.byteSwap = false;
        project.settings.project.lcdWidth = 800;
        project.settings.project.lcdHeight = 480;
        project.settings.makePicAddrFlag = true;
        project.add("Picture/red.png", plain(4, 2, red));
        project.add("Picture/Clear.png", plain(2, 2, clear));
        // The pages cover a picture, a plain colour, a missing file, a name that differs from its
        // file in case, and a repeated picture.
        const QStringList pages{"red.png", "RGBColor(255,0,0)", "gone.png", "clear.png", "red.png"};
        const PackedImage image =
            project.pack(0x1001, [&](FlashBuild &build) { packPagePictures(build, pages); });

        QVERIFY(image.crcFits);
        QCOMPARE(image.header.pictureAddr, quint32(0x1002));
        QCOMPARE(image.header.pictureCount, quint32(5));
        const auto entries = image.table<ImageTableEntry>(image.header.pictureAddr, 5);
        // The start at 0x1001 is rounded up to an even address, and five entries of 12 bytes put
        // the data at 0x103E.
        const quint32 data = 0x1002 + 5 * 12;
        // A colour takes the screen's size and keeps its value, 0xF800 for red, in the field for
        // the length. The missing page has format 255 and no size. The transparent picture gets
        // another format than the opaque one, and the last entry repeats the first one's address.
        const ImageTableEntry expected[] = {{data, 4, 2, 16, 0},
                                            {data + 16, 800, 480, 0xF800, 16},
                                            {data + 16, 0, 0, 0, 255},
                                            {data + 16, 2, 2, 8, 1},
                                            {data, 4, 2, 16, 0}};
        for (int i = 0; i < 5; ++i)
            QVERIFY2(entries[i] == expected[i], qPrintable(QString::number(i)));
        // Only 16 bytes for the red picture and 8 for the clear one were added.
        QCOMPARE(quint32(image.bytes.size()), data + 24);
        // The repeated picture has no scan line of its own, as it is encoded once.
        QCOMPARE(image.log.lines.mid(10),
                 QStringList({"Page0: red.png", "Scan image:red.png ...", "", "Page1: RGBColor(255,0,0)", "",
                              "Page2: gone.png", "The image does not exist or cannot be opened", "",
                              "Page3: clear.png", "Scan image:clear.png ...", "", "Page4: red.png", "",
                              "Make Picture_all.bin"}));
        QCOMPARE(readTextLines(project.folder.filePath("Info/Image.txt"))->value(1),
                 QString("image1 bin_Addr:0x0000104E W&H:800,480 Len&F:63488,16"));
    }

    // The same image whatever the number of threads.
    void threads()
    {
        MediaProject project;
        QStringList pages;
        for (int i = 0; i < 40; ++i) {
            pages += QStringLiteral("%1.png").arg(i);
            // The widths run from 1 to 50, so the encoders have unequal work. The colours stay
            // below 0x1000000 and leave the alpha at FF.
            project.add("Picture/" + pages.last(), plain(1 + i * 7 % 50, 20, 0xFF000000 | QRgb(i * 999)));
        }
        const auto pack = [&](FlashBuild &build) { packPagePictures(build, pages); };
        project.settings.threads = 1;
        const PackedImage one = project.pack(0, pack);
        project.settings.threads = 8;
        const PackedImage eight = project.pack(0, pack);
        QVERIFY(one.crcFits && one.bytes == eight.bytes);
        // The log has to keep the order of the pages too, whichever thread is done first.
        QCOMPARE(one.log.lines, eight.log.lines);
    }

    void controllers()
    {
        MediaProject project;
        project.add("Picture/a.png", plain(40, 30, red));
        const auto pack = [](FlashBuild &build) {
            packPagePictures(build, {"a.png", "RGBColor(0,0,0)", "a.png"});
        };

        project.settings.project.icType = 8;
        project.settings.project.rotationIndex = 1;
        project.settings.sizeMultiple = 0; // a settings file without the key
        const PackedImage jpeg = project.pack(0x1000, pack);
        const auto entry = jpeg.table<ImageTableEntry>(jpeg.header.pictureAddr, 3);
        // Three entries take 0x24 bytes, so a table at 0x1000 would put the data at 0x1024. Twelve
        // bytes before the table move the data to 0x1030.
        QCOMPARE(jpeg.header.pictureAddr, quint32(0x100C)); // so that the data begins at a multiple of 16
        QCOMPARE(entry[0].address, quint32(0x1030));
        QCOMPARE(QSize(entry[0].width, entry[0].height), QSize(30, 40));
        QCOMPARE(int(entry[0].format), int(JpegFormat));
        // A multiple of 0 must not end in a division by zero; the length still comes out as a
        // multiple of 64.
        QVERIFY(entry[0].length > 0 && entry[0].length % 64 == 0);
        const QByteArray file = jpeg.bytes.mid(int(entry[0].address), int(entry[0].length));
        // In a JFIF header these four bytes are the horizontal and vertical density, here 96 each.
        QCOMPARE(file.mid(14, 4).toHex(), QByteArray("00600060"));
        // The end marker is still last at the full length, so the padding lies before it, and the
        // file must remain readable.
        QVERIFY(file.endsWith("\xFF\xD9") && QImage::fromData(file).size() == QSize(30, 40));

        project.settings.project.jpg24kPadding = 1;
        // From 0 the table begins at 12, as 12 + 36 = 48 is a multiple of 16. The padding fills
        // the picture up to 24 KiB.
        QCOMPARE(project.pack(0, pack).table<ImageTableEntry>(12, 1)[0].length, quint32(0x6000));

        project.settings.project.icType = 9;
        project.settings.project.rotationIndex = 0;
        const PackedImage whole = project.pack(0, pack);
        const auto png = whole.table<ImageTableEntry>(whole.header.pictureAddr, 1)[0];
        QCOMPARE(int(png.format), int(FileFormat));
        // This controller gets the file byte for byte, without encoding it again; only the image
        // as a whole is filled up to a multiple of 4.
        QCOMPARE(whole.bytes.mid(int(png.address), int(png.length)),
                 *readFile(project.folder.filePath("Picture/a.png")));
        QCOMPARE(whole.bytes.size() % 4, 0);
    }

    void aFileHoldsNothingButPixels() // else each build of a turned one-bit picture differs
    {
        QImage picture(10, 2, QImage::Format_Mono);
        picture.fill(0);
        const QByteArray file = makeImageFile(picture, "PNG");
        // Ten one-bit pixels use the first byte and the top two bits of the second. 0x3F sets just
        // the six bits that no pixel uses.
        picture.bits()[1] = 0x3F; // behind the first line
        QCOMPARE(makeImageFile(picture, "PNG"), file);
    }

    void whatTheModuleChanges()
    {
        MediaProject project;
        // Half transparent black, which this format can't keep.
        project.add("Picture/shadow.png", plain(4, 2, 0x80000000));
        const auto pack = [](FlashBuild &build) { packPagePictures(build, {"shadow.png"}); };
        const BuildLog log = project.pack(0, pack).log;
        QCOMPARE(log.lines.filter("Picture/shadow.png gets hard edges").size(), 1);
        QVERIFY(log.errors.isEmpty()); // it looks fine
        project.settings.project.icType = 8;
        QVERIFY(project.pack(0, pack).log.lines.filter("hard edges").isEmpty());

        // Neither colours below the transparency nor those that a palette lacks.
        QImage palette(8, 8, QImage::Format_Indexed8);
        palette.setColorTable({0xFF000000});
        // The table has one colour, so index 200 points past its end.
        palette.fill(200);
        for (const QImage &picture : {plain(8, 8, 0x00FF0000), palette}) {
            const QImage jpeg = QImage::fromData(makeImageFile(picture, "JPG"));
            QCOMPARE(jpeg.pixel(4, 4), 0xFF000000);
        }
        // The JPEG has no transparency, so it is compared with the clear picture as it looks on
        // black.
        QVERIFY(isOnBlack({8, 8, JpegFormat, makeImageFile(plain(8, 8, clear), "JPG")}, plain(8, 8, clear)));
    }

    // A picture that seems whole, so that no check has told of it.
    void unreadPicturesEndTheBuild()
    {
        MediaProject project;
        project.add("Picture/a.png", plain(4, 2, red));
        QByteArray png = *readFile(project.folder.filePath("Picture/a.png"));
        // In a PNG a chunk's length stands in the four bytes before its name, with the high byte
        // first.
        const int chunk = png.indexOf("IDAT");
        const int length = qFromBigEndian<int>(png.constData() + chunk - 4);
        // The length stays the same, so the chunks behind this one keep their place.
        png.replace(chunk + 4, length, QByteArray(length, 'x'));
        // The chunk's own checksum covers its name and data. With a correct one the damage shows
        // only when the pixels are unpacked.
        qToBigEndian(~crc32(png.mid(chunk, 4 + length), ~0U), png.data() + chunk + 4 + length);
        project.add("Picture/a.png", png);
        QString failure;
        project.pack(0, [&](FlashBuild &build) {
            packPagePictures(build, {"a.png"});
            // The failure is kept in the build, which is at hand only inside this function.
            failure = build.failure;
        });
        QCOMPARE(failure, QString("Can't read Picture/a.png"));
    }

    void pictureFiles()
    {
        MediaProject project;
        project.settings.project.byteSwap = false;
        QImage wide = plain(3, 1, 0xFF000000);
        wide.setPixel(0, 0, red);
        project.add("a.png", wide);
        // The file is a.png, so the name is matched whatever its case.
        const PictureFile file = readPictureFile(project.folder.filePath("A.png"));
        // Red is the left one of three pixels and comes as 00f8, low byte first. A quarter turn
        // puts it on top, a half turn at the right and three quarters at the bottom, so it is
        // first or last in the data.
        const struct
        {
            int rotation;
            QSize size;
            const char *pixels;
        } cases[] = {{0, {3, 1}, "00f800000000"},
                     {1, {1, 3}, "00f800000000"},
                     {2, {3, 1}, "0000000000f8"},
                     {3, {1, 3}, "0000000000f8"}};
        for (const auto &c : cases) {
            project.settings.project.rotationIndex = c.rotation;
            const EncodedPicture encoded = encodePictureFile(file, 0, project.settings);
            QCOMPARE(QSize(encoded.width, encoded.height), c.size);
            QCOMPARE(encoded.data.toHex(), QByteArray(c.pixels));
            const EncodedPicture jpeg = encodePictureFile(file, JpegFormat, project.settings);
            QCOMPARE(QSize(jpeg.width, jpeg.height), c.size);
            // For this format the file's bytes are taken over unturned, while the size is given as
            // turned. The data may only grow at its end, to an even length.
            QCOMPARE(jpeg.data.left(file.bytes.size()), file.bytes);
            QCOMPARE(jpeg.data.size() % 2, 0);
        }
        // A missing file is no error here but gives a picture without content.
        QCOMPARE(int(encodePictureFile(readPictureFile("none.png"), 0, project.settings).format),
                 int(NoPicture));
    }
};

QTEST_GUILESS_MAIN(TestPictures)
#include "test_pictures.moc"
