#include "format/palette.h"
#include "format/pixels.h"

#include <QBuffer>
#include <QtTest>

constexpr PixelMode depth16{false, false}, depth24{true, false}, swapped{false, true};

static QImage pixels(const QVector<QRgb> &colours, int width = 0)
{
    if (width == 0)
        width = colours.size();
    QImage image(width, colours.size() / width, QImage::Format_ARGB32);
    for (int i = 0; i < colours.size(); ++i)
        image.setPixel(i % width, i / width, colours[i]);
    return image;
}

static ImageTableEntry entryOf(const EncodedPicture &picture)
{
    return {0, picture.width, picture.height, quint32(picture.data.size()), picture.format};
}

static QImage decoded(const EncodedPicture &picture, PixelMode mode)
{
    return decodePicture(ImageReader(picture.data), entryOf(picture), mode);
}

// Every pixel differs from its neighbours.
static QImage colourful(int width, int height, bool transparent)
{
    QImage image(width, height, QImage::Format_ARGB32);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            image.setPixel(x, y, qRgba(x * 8, y * 8, (x + y) * 8, transparent ? x * 16 : 255));
    return image;
}

class TestPixels : public QObject
{
    Q_OBJECT

private slots:
    void layouts()
    {
        const QRgb red = 0xFFFF0000, black = 0xFF000000, colour = 0xFF123456;
        const struct
        {
            int format;
            PixelMode mode;
            QVector<QRgb> picture;
            const char *bytes;
            int stored;
        } cases[] = {
            {0, depth16, {red, 0x7FFF0000}, "00f800f8", 0},
            {0, swapped, {red}, "f800", 0},
            {3, swapped, {red}, "00f8", 3},
            {9, swapped, {red}, "00f8", 9},
            {0, depth24, {colour}, "563412", 0},
            {1, depth16, {black, 0x7F123456, 0x80FF0000}, "2108000000f8", 1},
            {1, depth24, {black, 0x7F123456, 0x80123456}, "020202000000563412", 1},
            {1, depth24, {black, colour}, "020202563412", 1}, // opaque, and so must look
            {4, depth24, {black, 0x7F123456}, "020202000000", 1},
            {4, depth16, {black, 0x7F123456}, "21080000", 4},
            {2, depth24, {0x89ABCDEF}, "ce8a", 2},
            {5, depth24, {0x89ABCDEF}, "ce8a", 5},
            {6, depth16, {0x89ABCDEF}, "efcdab89", 6},
            {8, depth16, {0x89FF0000}, "00f88900", 8},
            {8, depth24, {0x89FF0000, red}, "00f88900f8ff", 8},
            {32, depth16, {red, 0xE5FF0000}, "00ff00ef", 2},
            {32, depth24, {red}, "0000ff", 0},
            {3, depth16, {0xFF502858}, "4a51", 3}, // 0x514B would read as the compressed form
            {7, depth16, {red}, "", 255},
        };
        for (const auto &c : cases) {
            const EncodedPicture encoded = encodePicture(pixels(c.picture), c.format, c.mode);
            QCOMPARE(encoded.data.toHex(), QByteArray(c.bytes));
            QCOMPARE(int(encoded.format), c.stored);
        }
        QCOMPARE(encodePicture(colourful(3, 3, false), 8, depth16).data.size(), 28);
        QCOMPARE(encodePicture(colourful(3, 3, false), 0, depth24).data.size(), 27);
        QCOMPARE(int(encodePicture(QImage(), 0, depth16).format), int(NoPicture));
    }

    // What a decoder makes of a picture encodes to the same bytes again.
    void picturesSurvive()
    {
        for (int format : {0, 1, 2, 3, 4, 5, 6, 8, 9}) {
            for (PixelMode mode : {depth16, depth24, swapped}) {
                for (const QImage &picture :
                     {colourful(17, 5, format != 1), QImage(colourful(17, 5, true).scaled(200, 50))}) {
                    const EncodedPicture encoded = encodePicture(picture, format, mode);
                    const QImage result = decoded(encoded, mode);
                    QCOMPARE(result.size(), picture.size());
                    QVERIFY2(encodePicture(result, format, mode).data == encoded.data,
                             qPrintable(QString::number(format)));
                }
            }
        }
        QCOMPARE(decoded(encodePicture(pixels({0xFFFFFFFF, 0}), 4, depth16), depth16).pixel(0, 0),
                 0xFFFFFFFF);
        QCOMPARE(decoded(encodePicture(colourful(9, 9, true), 6, depth16), depth16), colourful(9, 9, true));
    }

    void wholeFiles()
    {
        QBuffer file;
        QVERIFY(colourful(9, 9, true).save(&file, "PNG"));
        const QImage result = decoded({9, 9, FileFormat, file.data()}, depth16);
        QCOMPARE(result.convertToFormat(QImage::Format_ARGB32), colourful(9, 9, true));
    }

    void colourPages()
    {
        const ImageTableEntry red{0, 3, 2, 0xF800, ColourFormat}, blue{0, 3, 2, 0x0000FF, ColourFormat};
        QCOMPARE(decodePicture(ImageReader(), red, depth16).pixel(2, 1), 0xFFFF0000);
        QCOMPARE(decodePicture(ImageReader(), blue, depth24).pixel(2, 1), 0xFF0000FF);
    }

    void compression()
    {
        const auto colours = [](int count, auto &&colourOf) {
            QByteArray bytes;
            for (int i = 0; i < count; ++i) {
                const int colour = colourOf(i);
                bytes += char(colour);
                bytes += char(colour >> 8);
            }
            return bytes;
        };
        const QByteArray single = compressPixels(colours(700, [](int) { return 0x1234; }), 70, 10, 3);
        QCOMPARE(single.left(18).toHex(), QByteArray("4b5146000a000103"
                                                     "16020000"
                                                     "060000"
                                                     "01"
                                                     "3412"));
        QCOMPARE(single.mid(12 + 516).toHex(), QByteArray("ff00ff00bb00"));

        // Two colours in turn: one index a pixel; an odd length gets a byte more than its header says.
        const QByteArray turns = compressPixels(colours(2001, [](int i) { return i % 2; }), 2001, 1, 4);
        QCOMPARE(turns.size(), 12 + 516 + 2002);
        QCOMPARE(turns.mid(8, 8).toHex(), QByteArray("e1090000"
                                                     "d107"
                                                     "0000"));

        // The 256th colour begins a new segment and ends the palette of the old one.
        const QByteArray many = compressPixels(colours(600, [](int i) { return 1 + i / 2; }), 600, 1, 5);
        QCOMPARE(int(many.at(6)), 2);
        QCOMPARE(many.mid(12 + 4 + 2 * 254, 4).toHex(), QByteArray("ff000001"));
        QCOMPARE(expandPixels(many, 600, 1), colours(600, [](int i) { return 1 + i / 2; }));

        const QByteArray distinct = colours(0x10000, [](int i) { return i; });
        QCOMPARE(compressPixels(distinct, 256, 256, 3), QByteArray()); // more than 255 segments
        QCOMPARE(compressPixels(QByteArray(), 0, 0, 3), QByteArray());
    }

    // Whatever a damaged image holds, reading it ends with a picture or none.
    void damage()
    {
        EncodedPicture good = encodePicture(colourful(16, 8, false).scaled(160, 80), 3, depth16);
        QVERIFY(isCompressedForm(good.data));
        for (int i = 0; i < good.data.size(); i += i < 20 ? 1 : 97) {
            for (int change : {1, 0x80, 0xFF}) {
                EncodedPicture bad = good;
                bad.data[i] = char(bad.data[i] ^ change);
                decoded(bad, depth16);
            }
            EncodedPicture cut = good;
            cut.data.truncate(i);
            QVERIFY(decoded(cut, depth16).isNull());
        }
        ImageTableEntry entry = entryOf(good);
        entry.address = 10;
        QVERIFY(decodePicture(ImageReader(good.data), entry, depth16).isNull());
        entry = {0, 65535, 65535, quint32(good.data.size()), 6};
        QVERIFY(decodePicture(ImageReader(good.data), entry, depth16).isNull());
    }
};

QTEST_GUILESS_MAIN(TestPixels)
#include "test_pixels.moc"
