/*
 * Checks how pictures are read, measured, judged and composed, with files made on the spot in one
 * temporary folder. `bmp` builds bitmaps byte by byte for cases that no ordinary writer yields,
 * while `filled` and `saved` let Qt write proper files. `written` puts down any bytes, mostly
 * broken or cut ones. The folder is shared by the tests and some names are used again, so each
 * test writes the files it needs before it reads them.
 */
#include "common/bmp.h"
#include "common/filecache.h"
#include "common/files.h"
#include "common/pictures.h"
#include "common/slidemenu.h"
#include "common/wholepictures.h"

#include <QDataStream>
#include <QTemporaryDir>
#include <QtTest>

namespace {

// Builds the 54 bytes of header and appends `pixels` as they are, so the caller pads each row to
// four bytes. The first ten bytes, where "BM" belongs, stay zero. A negative height means that the
// top row comes first.
QByteArray bmp(int width, int height, int bits, const QByteArray &pixels, int compression = 0)
{
    QByteArray file;
    QDataStream out(&file, QIODevice::WriteOnly);
    // QDataStream writes the high byte first unless told otherwise, but a bitmap has the low byte
    // first.
    out.setByteOrder(QDataStream::LittleEndian);
    out << quint64(0) << quint16(0) << quint32(54) << quint32(40) << width << height;
    out << quint16(1) << quint16(bits) << compression << quint64(0) << quint64(0) << quint32(0);
    return file + pixels;
}

QImage filled(int width, int height, QColor colour)
{
    QImage image(width, height, QImage::Format_RGB32);
    image.fill(colour);
    return image;
}

} // namespace

class TestPictures : public QObject
{
    Q_OBJECT

private:
    QTemporaryDir folder;

    // The suffix of `name` decides the format in which Qt writes; a file of that name is replaced.
    QString saved(const QString &name, const QImage &image) const
    {
        image.save(folder.filePath(name));
        return folder.filePath(name);
    }

    QString written(const QString &name, const QByteArray &bytes) const
    {
        writeFile(folder.filePath(name), bytes);
        return folder.filePath(name);
    }

private slots:
    void bitmaps_data()
    {
        QTest::addColumn<QByteArray>("file");
        QTest::addColumn<int>("result");
        QTest::addColumn<QVector<uint>>("pixels"); // row by row from the top

        // Two rows of two pixels, each pixel as blue, green, red, and each row filled from 6 to 8
        // bytes. The bottom row comes first: red and green below, blue and white above.
        const QByteArray rows("\0\0\xFF\0\xFF\0  \xFF\0\0\xFF\xFF\xFF  ", 16);
        using Colours = QVector<uint>;
        QTest::newRow("24 bits") << bmp(2, 2, 24, rows) << 0
                                 << Colours{0x0000FF, 0xFFFFFF, 0xFF0000, 0x00FF00};
        QTest::newRow("top down") << bmp(2, -2, 24, rows) << 0
                                  << Colours{0xFF0000, 0x00FF00, 0x0000FF, 0xFFFFFF};
        // 13 bytes hold the first row and five bytes of the second, so its last pixel lacks a
        // byte. It becomes 0, and the picture still counts as read.
        QTest::newRow("cut off") << bmp(2, 2, 24, rows.left(13)) << 0
                                 << Colours{0x0000FF, 0, 0xFF0000, 0x00FF00};
        QTest::newRow("32 bits") << bmp(1, 1, 32, QByteArray("\1\2\3\0", 4)) << 0 << Colours{0x030201};
        // The words 0xF800 and 0x07E0. As 5-5-5 the first has red 30, and 30 * 8 is 0xF0; the
        // second has red 1 and green 31, thus 0x08F800. As 5-6-5 green has six bits, and 63 * 4 is
        // 0xFC. The low bits stay zero and are not filled up.
        const QByteArray words("\x00\xF8\xE0\x07", 4);
        QTest::newRow("5-5-5") << bmp(2, 1, 16, words) << 0 << Colours{0xF00000, 0x08F800};
        QTest::newRow("5-6-5") << bmp(2, 1, 16, words, 3) << 0 << Colours{0xF80000, 0x00FC00};
        QTest::newRow("8 bits") << bmp(4, 1, 8, "abcd") << int(BmpResult::NotRead) << Colours{};
        QTest::newRow("half a header") << bmp(1, 1, 24, "").left(53) << int(BmpResult::NotRead) << Colours{};
        // Width times height times four goes far beyond 32 bits, so the size has to be refused
        // before anything is reserved for it.
        QTest::newRow("monstrous") << bmp(0x7FFFFFFF, 0x7FFFFFFF, 32, "abcd") << int(BmpResult::NotRead)
                                   << Colours{};
        // The smallest int has no positive counterpart, so turning the sign of this height would
        // overflow.
        QTest::newRow("smallest height")
            << bmp(1, int(0x80000000), 32, "abcd") << int(BmpResult::NotRead) << Colours{};
    }

    void bitmaps()
    {
        QFETCH(QByteArray, file);
        QFETCH(int, result);
        QFETCH(QVector<uint>, pixels);
        QImage picture;
        // 0 stands for success. A refused file must leave `picture` empty, as no pixels are then
        // expected.
        QCOMPARE(int(loadBmpImage(written("a.bmp", file), picture)), result);
        QVector<uint> found;
        for (int y = 0; y < picture.height(); ++y)
            for (int x = 0; x < picture.width(); ++x)
                found += picture.pixel(x, y) & 0xFFFFFF;
        QCOMPARE(found, pixels);
    }

    void plainBitmaps()
    {
        QImage picture(7, 3, QImage::Format_RGB32);
        // Every pixel has a colour of its own, so swapped rows, columns or channels show up. The
        // largest part is 20 * 0x0C = 240, so no channel runs over into the next.
        for (int i = 0; i < 21; ++i)
            picture.setPixel(i % 7, i / 7, 0xFF000000 | QRgb(i * 0x0A0B0C));
        const QByteArray file = *readFile(saved("plain.bmp", picture));
        QCOMPARE(readPlainBmp(file), picture);
        // One byte short of the full size is enough to be refused, and so is a bitmap with a
        // palette.
        QVERIFY(readPlainBmp(file.left(file.size() - 1)).isNull());
        QVERIFY(readPlainBmp(*readFile(saved("grey.bmp", picture.convertToFormat(QImage::Format_Indexed8))))
                    .isNull());
    }

    void bitmapPaths()
    {
        QImage picture;
        QCOMPARE(loadBmpImage(folder.filePath("none.bmp"), picture), BmpResult::CannotOpen);
        // None of these three names is a file in the working directory, yet the answer is not
        // CannotOpen: the name is judged before the file is opened. The suffix must be in small
        // letters, stand last and have something before it.
        QCOMPARE(loadBmpImage("a.BMP", picture), BmpResult::NotRead);
        QCOMPARE(loadBmpImage(".bmp", picture), BmpResult::NotRead);
        QCOMPARE(loadBmpImage("a.bmp.png", picture), BmpResult::NotRead);
    }

    void loading()
    {
        const QString path = saved("Red.png", filled(3, 2, Qt::red));
        // The name is given in another case than on disk and must still be found.
        QCOMPARE(loadImageFile(folder.filePath("rED.PNG")).pixelColor(2, 1), QColor(Qt::red));
        saved("Red.png", filled(5, 4, Qt::blue));
        QCOMPARE(loadImageFile(path).size(), QSize(5, 4)); // not what was read before

        // Without "BM" only the suite's own reader takes it.
        QCOMPARE(loadImageFile(written("own.bmp", bmp(1, 1, 24, "abc "))).size(), QSize(1, 1));

        const QImage blank = loadImageFile(written("broken.png", "no picture"));
        // What cannot be read becomes a transparent picture of 20 x 20 here, whereas readImageFile
        // returns a null one. Callers that must tell a failure need the latter.
        QCOMPARE(blank.size(), QSize(20, 20));
        QCOMPARE(blank.pixelColor(19, 19).alpha(), 0);
        QVERIFY(readImageFile(folder.filePath("none.png")).isNull());
    }

    void drawingsAreRefused()
    {
        // The suffix says PNG but the content is SVG. Size, reading and the check for wholeness
        // must all turn it down.
        const QString path =
            written("a.png", "<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'/>");
        QCOMPARE(imageSizeOf(path), QSize(0, 0));
        QVERIFY(readImageFile(path).isNull() && !isWholePicture(path));
    }

    void transparentColourOf16Bits()
    {
        // 2 x 2 pixels, those on the diagonal being transparent
        const QByteArray file = QByteArray::fromBase64(
            "iVBORw0KGgoAAAANSUhEUgAAAAIAAAACEAIAAACtREYwAAAABnRSTlP//wAA///+IHkuAAAAHElEQVR4nGP4/5+B4f9/"
            "EPnvP4OQkIlJWBhECACz5Q0smrM7uQAAAABJRU5ErkJggg==");
        const QImage picture = readImageFile(written("deep.png", file));
        // 0 means that the colour is cleared as well, not just the alpha.
        QCOMPARE(picture.pixel(0, 0), 0U);
        QCOMPARE(picture.pixel(1, 0), qRgb(255, 0, 254));
        QCOMPARE(picture.pixel(0, 1), qRgb(0x12, 0x34, 0x56));
        QCOMPARE(picture.pixel(1, 1), 0U);
    }

    void tooManyPixels()
    {
        // 67,125,249 pixels, slightly more than 8192 x 8192. With one bit a pixel the image takes
        // only about 8 MB here, so it is the number of pixels that must lead to the refusal.
        QImage image(8193, 8193, QImage::Format_Mono);
        image.fill(0);
        QVERIFY(readImageFile(saved("huge.png", image)).isNull());
    }

    void sizesAndTypes()
    {
        const QImage image = filled(7, 5, Qt::green);
        const struct
        {
            const char *name;
            ImageType type;
        } cases[] = {{"a.png", ImageType::Png},
                     {"a.jpg", ImageType::Jpeg},
                     {"a.bmp", ImageType::Bmp},
                     {"a.ico", ImageType::Ico}};
        for (const auto &c : cases) {
            // The type is told from the bytes alone, without the name. JPEG may change colours,
            // which does not matter as only type and size are compared.
            QCOMPARE(imageTypeOfData(*readFile(saved(c.name, image))), c.type);
            QCOMPARE(imageSizeOf(folder.filePath(c.name)), QSize(7, 5));
        }
        QCOMPARE(imageSizeOf(folder.filePath("none.png")), QSize(0, 0));
        // Several formats begin with RIFF and a length; the four letters after these decide.
        QCOMPARE(imageTypeOfData("RIFF1234WEBP"), ImageType::Webp);
        QCOMPARE(imageTypeOfData("RIFF1234WAVE"), ImageType::Unknown);
        QCOMPARE(imageTypeOfData("GIF89a"), ImageType::Unknown); // too short to be one
    }

    // Readers show such a file as if all were well.
    void wholeFiles()
    {
        const QImage image = filled(300, 200, Qt::green);
        for (const char *name : {"a.png", "a.jpg", "a.bmp"})
            saved(name, image);
        written("a.gif", QByteArray::fromBase64("R0lGODlhAQABAIAAAP///wAAACwAAAAAAQABAAACAkQB"
                                                "ADs="));
        QVERIFY(!isWholePicture(folder.filePath("none.png")));
        QVERIFY(!isWholePicture(written("empty.png", "")));
        for (const char *name : {"a.png", "a.jpg", "a.bmp", "a.gif"}) {
            const QByteArray file = *readFile(folder.filePath(name));
            // Bytes after the end do no harm, but four missing ones must be noticed. "longer" and
            // "cut" have no suffix, so the kind of file has to come from its content.
            QVERIFY2(isWholePicture(folder.filePath(name)), name);
            QVERIFY2(isWholePicture(written("longer", file + "more")), name);
            QVERIFY2(!isWholePicture(written("cut", file.chopped(4))), name);
        }
        QByteArray png = *readFile(folder.filePath("a.png"));
        // The data begins four bytes after the start of "IDAT", so this turns one bit of its third
        // byte. Length and layout stay right, and only the content can give the damage away.
        png[png.indexOf("IDAT") + 6] = png[png.indexOf("IDAT") + 6] ^ 1;
        QVERIFY(!isWholePicture(written("changed", png)));
    }

    void theCache()
    {
        const QString file = written("large", "x");
        FileCache<int> cache(1);
        int made = 0;
        // The second call must return the stored number without making it again, though its cost
        // of 5 << 20 exceeds what the cache may hold.
        for (int i = 0; i < 2; ++i)
            cache.get(
                file, [&](const QString &) { return ++made; }, [](int) { return 5 << 20; });
        QCOMPARE(made, 1); // also what is larger than the cache
        // The cost is 0 and the file is written anew before each call: both calls make the value,
        // which takes `made` from 1 to 3.
        for (int i = 0; i < 2; ++i)
            cache.get(
                written("failed", "x"), [&](const QString &) { return ++made; }, [](int) { return 0; });
        QCOMPARE(made, 3);
    }

    void frames()
    {
        const QImage preview = filled(30, 20, Qt::blue);
        QCOMPARE(previewWithFrame(preview, 0).pixelColor(0, 0), QColor(Qt::blue));
        QCOMPARE(previewWithFrame(preview, 1).pixelColor(0, 0), QColor(255, 180, 0));
        // The last pixel is (29, 19), so this one lies one further in and the frame must be at
        // least two pixels wide. The middle keeps its colour.
        QCOMPARE(previewWithFrame(preview, 2).pixelColor(28, 18), QColor(0, 180, 0));
        QCOMPARE(previewWithFrame(preview, 2).pixelColor(15, 10), QColor(Qt::blue));
    }

    void slideMenus()
    {
        QImage values = filled(60, 10, Qt::blue); // three items of 20 pixels
        // The painter is a temporary and ends with this statement, so `values` is finished before
        // it is put into the menu.
        QPainter(&values).fillRect(20, 0, 20, 10, Qt::red);
        // 20 pixels before and 20 after leave a window from 20 to 40, just one item wide.
        // Unscrolled it holds the first item, with the third to its left and the second to its
        // right, as the items go round in a circle.
        SlideMenuPicture menu{.size = {60, 40},
                              .before = 20,
                              .after = 20,
                              .isHorizontal = true,
                              .values = values,
                              .chosen = filled(60, 8, Qt::green)};
        QImage preview = composeSlideMenuPreview(menu);
        QCOMPARE(preview.size(), QSize(60, 10));
        QCOMPARE(preview.pixelColor(10, 5), QColor(Qt::blue)); // the last item before the first one
        QCOMPARE(preview.pixelColor(30, 5), QColor(Qt::green));
        QCOMPARE(preview.pixelColor(30, 9).alpha(), 0); // the window shows nothing but its strip
        QCOMPARE(preview.pixelColor(50, 5), QColor(Qt::red));
        // One item further: the second is now in the window and the third, a blue one, to its
        // right.
        menu.scroll = 20;
        QCOMPARE(composeSlideMenuPreview(menu).pixelColor(50, 5), QColor(Qt::blue));

        // 70 and 20 exceed the width of 60. A picture must come out all the same; only without
        // values is there none.
        menu.before = 70; // no window is left
        QVERIFY(!composeSlideMenuPreview(menu).isNull());
        menu.values = {};
        QVERIFY(composeSlideMenuPreview(menu).isNull());
    }
};

QTEST_GUILESS_MAIN(TestPictures)
#include "test_pictures.moc"
