/*
 * Makes font files in memory, writes them to a temporary folder and checks what the font code
 * draws or reports for them. The bitmap fonts have solid glyphs, so the bounding box of the ink
 * tells widths, spacing and line breaks without comparing pictures. The TrueType tests read
 * Liberation Sans from the system's font folder and need it there. All slots share one folder, so
 * each uses file numbers of its own, and a slot that reuses a name does so to change the file.
 */
#include "common/files.h"
#include "fonts/fonts.h"

#include <QPainter>
#include <QTemporaryDir>
#include <QtTest>
#include <atomic>
#include <cstring>
#include <thread>

namespace {

constexpr int cell = 16;
// 16 pixels make 2 bytes a row, and there are 16 rows: 32 bytes.
constexpr int glyph = 2 * cell; // bytes, at 1 bit a pixel

QByteArray header(const char *tag, int start, int end)
{
    FontBinHeader head;
    std::memcpy(head.tag, tag, 2);
    head.width = head.height = cell;
    head.startCode = quint16(start);
    head.endCode = quint16(end);
    // Widths are indexed from the space on, so 'A' - ' ' is the place of "A". The space, "A" and
    // "B" get widths of their own so that a mix-up shows in the sums.
    std::fill_n(head.asciiWidths, asciiGlyphs, 6);
    head.asciiWidths[0] = 5;
    head.asciiWidths['A' - ' '] = 8;
    head.asciiWidths['B' - ' '] = 9;
    return QByteArray(reinterpret_cast<const char *>(&head), sizeof head);
}

// Every glyph is solid; a range of `records` follows the ASCII glyphs.
QByteArray solidFont(const char *tag, int start, int end, int records, const QByteArray &widthByte = {})
{
    // With a width byte each record of the range is 33 bytes instead of 32; the ASCII glyphs keep
    // their widths in the header.
    return header(tag, start, end) + QByteArray(asciiGlyphs * glyph, '\xFF') +
           (widthByte + QByteArray(glyph, '\xFF')).repeated(records);
}

// Gives the smallest rectangle around all pixels that are not fully transparent, and a null one if
// there are none.
QRect inkOf(const QImage &image)
{
    QRect ink;
    for (int y = 0; y < image.height(); ++y)
        for (int x = 0; x < image.width(); ++x)
            if (image.pixelColor(x, y).alpha())
                ink |= QRect(x, y, 1, 1);
    return ink;
}

QByteArray ttfBytes(const QString &style = "Bold")
{
    return readFile("/usr/share/fonts/truetype/liberation/LiberationSans-" + style + ".ttf").emptyIfUnread();
}

// Draws on a fixed canvas at a fixed size and baseline, so that two results can be compared with
// ==.
QImage drawn(QFont font, const QString &text)
{
    font.setPixelSize(24);
    QImage image(300, 40, QImage::Format_RGB32);
    image.fill(Qt::white);
    QPainter painter(&image);
    painter.setFont(font);
    painter.drawText(10, 30, text);
    return image;
}

} // namespace

class TestFonts : public QObject
{
    Q_OBJECT

private slots:
    void init() { QVERIFY(folder.isValid()); }

    void pixelFormats()
    {
        // The first bytes of the second row: its first pixel is fully on, which is 1, 2, 4, 8 or
        // 16 set bits for the formats 0 to 4.
        const QList<QByteArray> packed{"\x80", "\xC0", "\xF0", "\xFF", "\xFF\xFF"};
        QImage gray(9, 2, QImage::Format_Grayscale8);
        gray.fill(0);
        gray.scanLine(1)[0] = 255;
        gray.scanLine(1)[8] = 128;
        for (int format = 0; format <= 4; ++format) {
            // Rows are rounded up to whole bytes: 9 pixels at 2 bits are 18 bits and take 3 bytes.
            const int row = glyphBytesOf(9, 1, format);
            QCOMPARE(row, QList<int>({2, 3, 5, 9, 18})[format]);
            // Filled with 'x' to show that packGlyph() also writes the zeros of the dark first
            // row.
            QByteArray bytes(2 * row, 'x');
            packGlyph(gray, format, 50, bytes.data());
            QCOMPARE(bytes.left(row), QByteArray(row, '\0'));
            QVERIFY(bytes.mid(row).startsWith(packed[format]));

            FontBinInfo info;
            info.width = 9;
            info.height = 2;
            info.pixelFormat = quint8(format);
            info.glyphBytes = bytes.size();
            info.colour = 0x102030;
            const QImage image = renderFontBinGlyph({bytes.constData(), size_t(bytes.size())}, info);
            QCOMPARE(image.pixel(0, 1), 0xFF102030);
            QCOMPARE(inkOf(image), QRect(0, 1, 9, 1));
            // 1 bit can only give full alpha. 2 bits have the steps 0, 85, 170 and 255, so 128
            // comes back as 170, which is 42 off and just within the bound.
            QVERIFY(qAbs(qAlpha(image.pixel(8, 1)) - (format ? 128 : 255)) < 43);
        }
        QByteArray atLimit(4, 'x');
        // In format 0 a pixel is set only if it is above the limit: 50 against 50 stays clear, 50
        // against 49 is set. The 9 set bits of a row are FF 80.
        gray.fill(50);
        packGlyph(gray, 0, 50, atLimit.data());
        QCOMPARE(atLimit, QByteArray(4, '\0'));
        packGlyph(gray, 0, 49, atLimit.data());
        QCOMPARE(atLimit, QByteArray("\xFF\x80\xFF\x80"));
    }

    void places()
    {
        using namespace FontEncoding;
        // GB2312 has 94 places in a row, so 0xA2A1 is place 94. GBK has 190, with 0x7F left out:
        // 0x817E is 62 and 0x8180 is 63. In Big5 0x40 to 0x7F give 64 places and 0xA0 to 0xFF
        // another 96, so the next row begins at 160.
        const struct
        {
            Code encoding;
            int code, slot;
        } cases[] = {{Gb2312, 0xA1A1, 0},  {Gb2312, 0xA2A1, 94}, {Gb2312, 0xB0A0, -1},
                     {Gb2312, 0x8140, -1}, {Gbk, 0x8140, 0},     {Gbk, 0x817E, 62},
                     {Gbk, 0x817F, -1},    {Gbk, 0x8180, 63},    {Gbk, 0xFEFE, 126 * 190 - 1},
                     {Big5, 0xA140, 0},    {Big5, 0xA1A0, 64},   {Big5, 0xA180, -1},
                     {Big5, 0xA240, 160}};
        for (const auto &c : cases)
            QCOMPARE(fontSlotOf(c.encoding, quint16(c.code)), c.slot);
    }

    void widthsAndLines()
    {
        const QString font = file("01_Font.bin", solidFont("GK", 0x8140, 0xFEBF, 126 * 190));
        // An ASCII character advances by its width + 2 + the spacing: "A" by 8 + 2 + 1 = 11 and
        // "B" by 9 + 2 + 1 = 12, together 23. The ink ends at 11 + 9 = 20.
        QCOMPARE(label_RenderText(100, 0, "AB", font, 0, 1).size(), QSize(23, 16));
        QCOMPARE(inkOf(label_RenderText(100, 0, "AB", font, 0, 1)), QRect(0, 0, 20, 16));
        QCOMPARE(label_RenderText(100, 0, "中文", font, 0).size(), QSize(32, 16));
        // An empty text still gives an image of one cell.
        QCOMPARE(label_RenderText(100, 0, "", font, 0).size(), QSize(16, 16));

        // 15 characters of 16 + 1 pixels: 5 on a line, the last line aligned.
        const QImage three = label_RenderText(100, 2, QString(15, u'中'), font, 0xFF0000, 1, 4);
        QCOMPARE(three.size(), QSize(100, 3 * 16 + 2 * 4));
        QCOMPARE(label_TextHeight(100, QString(15, u'中'), font, 1, 4), three.height());
        // Lines begin every 16 + 4 = 20 pixels. The ink is 4 x 17 + 16 = 84 wide. On the last line
        // the trailing spacing counts too, so it begins at 100 - 85 = 15.
        QCOMPARE(inkOf(three.copy(0, 0, 100, 20)), QRect(0, 0, 84, 16));
        QCOMPARE(inkOf(three.copy(0, 40, 100, 16)), QRect(15, 0, 84, 16));
        QCOMPARE(three.pixel(0, 0), 0xFFFF0000);

        // A space advances but never begins a line.
        QCOMPARE(inkOf(label_RenderText(24, 0, "AB  A", font, 0)), QRect(0, 0, 19, 32));
    }

    void encodings()
    {
        const QString range = file("02_Font.bin", solidFont("UN", 0x4E00, 0x4E01, 2));
        // The character that the range lacks takes no room; otherwise the ink would be 48 wide.
        QCOMPARE(inkOf(label_RenderText(200, 0, "一\u4E02丁", range, 0)),
                 QRect(0, 0, 32, 16)); // U+4E02 is missing
        // The width byte 10 replaces the cell's 16, hence 2 x 10.
        const QString widths = file("03_Font.bin", solidFont("un", 0x4E00, 0x4E01, 2, "\x0A"));
        QCOMPARE(label_RenderText(200, 0, "一丁", widths, 0).size(), QSize(20, 16));

        // A custom font keeps only the short header, without the ASCII widths. Then come the codes
        // of its two characters, 0x0041 and 0x4E2D in little-endian order, and their glyphs in the
        // same order. The length 4 is stated because the codes contain a zero byte.
        QByteArray custom = header("SS", 2, 'U' | 'N' << 8).left(customHeaderBytes);
        custom += QByteArray("A\0\x2D\x4E", 4) + ("\x08" + QByteArray(glyph, '\xFF')).repeated(2);
        QCOMPARE(label_RenderText(200, 0, "中 A", file("04_Font.bin", custom), 0).size(), QSize(20, 16));
        QCOMPARE(fontInfoOf(folder.path(), 4, 0).encoding, quint8(FontEncoding::Custom));
        // The space is not reported although the font has no glyph for it.
        QCOMPARE(characterLackedBy(folder.filePath("04_Font.bin"), "中 A?"), QString("?"));
        QCOMPARE(characterLackedBy(folder.filePath("04_Font.bin"), "A 中"), QString());
        QCOMPARE(label_RenderText(200, 0, "A", file("05_Font.bin", header("??", 0, 0) + "x"), 0).size(),
                 QSize(16, 16));
    }

    void damagedFilesDrawBlanks()
    {
        for (const char *tag : {"GB", "GK", "BG", "UN", "un", "AS", "SS", "GT", "TF"}) {
            const QByteArray whole = solidFont(tag, 0, 0xFFFF, 1);
            // The header is 9 bytes and 95 widths, 104 in all. The sizes cut within the first
            // part, right after it, within the widths, around the header's end, within the glyphs
            // and one byte before the end.
            for (int size : {0, 5, 9, 20, 104, 105, 140, whole.size() - 1}) {
                const QImage image = label_RenderText(60, 1, "A 中文é\u0001\uFFFD",
                                                      file("06_Font.bin", whole.left(size)), 0, 255, 255);
                // Up to 8 bytes the result must be null. For longer pieces the test is only that
                // drawing returns.
                QVERIFY(size > 8 || image.isNull());
            }
        }
        QVERIFY(label_RenderText(60, 0, "A", folder.filePath("missing"), 0).isNull());
    }

    void changedFileIsReadAgain()
    {
        const QString font = file("07_Font.bin", solidFont("AS", 0xFFFF, 0xFFFF, 0));
        QCOMPARE(inkOf(renderFontBinText("A", font, 0)), QRect(0, 0, 8, 16));
        // The same path now holds no whole glyph. If the earlier contents were kept, "A" would
        // still leave ink.
        file("07_Font.bin", header("AS", 0xFFFF, 0xFFFF) + "x");
        QVERIFY(inkOf(renderFontBinText("A", font, 0)).isNull());
    }

    void information()
    {
        file("08_Font.bin", solidFont("GB", 0xA1A0, 0xF7FE, 0));
        file("09_Font.ttf", "no font");
        const FontInfo bitmap = fontInfoOf(folder.path(), 8, 50);
        QCOMPARE(bitmap.width, quint16(16));
        QCOMPARE(bitmap.endCode, quint16(0xF7FE));
        QCOMPARE(bitmap.fileSize, quint32(104 + 95 * glyph));
        // The TrueType file is recognised by its name, as its contents are no font, and takes the
        // height passed in. A missing number gets the encoding None and a width of 32.
        const FontInfo ttf = fontInfoOf(folder.path(), 9, 50), missing = fontInfoOf(folder.path(), 63, 50);
        QVERIFY(ttf.width == 0 && ttf.height == 50 && ttf.encoding == FontEncoding::TrueType);
        QVERIFY(missing.width == 32 && missing.height == 50 && missing.encoding == FontEncoding::None);
        QVERIFY(renderTtfTextBlock(50, 20, 0, "A", folder.filePath("09_Font.ttf"), 0).isNull());

        QTemporaryDir other;
        QVERIFY(listFonts(other.path()).isEmpty());
        for (const char *name : {"01_Font.bin", "03_Font.ttf", "70_Font.bin"})
            QVERIFY(writeFile(other.filePath(name), solidFont("UN", 0, 0, 0)));
        const QVector<FontInfo> fonts = listFonts(other.path());
        // The list is indexed by font number and ends with the highest one, 3, so it has 4
        // entries. Number 70 is ignored and number 2 is an empty entry.
        QCOMPARE(fonts.size(), 4);
        QVERIFY(fonts[1].width == 16 && fonts[1].encoding == FontEncoding::Unicode);
        QVERIFY(fonts[2].width == 0 && fonts[2].encoding == FontEncoding::None);
        QVERIFY(fonts[3].height == 0 && fonts[3].encoding == FontEncoding::TrueType);
    }

    void trueType()
    {
        const QString path = file("10_Font.ttf", ttfBytes());
        const TtfFont font(path);
        QVERIFY(!font.isNull());

        // The trailing line break must not count as a second line, or the letters would be less
        // than 18 pixels high.
        const QImage fitted = renderTtfFitText(200, 30, "Ag\r\n", font, 0x00FF00, 2);
        QCOMPARE(fitted.size(), QSize(200, 30));
        QVERIFY(inkOf(fitted).left() > 150 && inkOf(fitted).height() > 18);
        // A text that is too long for the width widens the image instead of shrinking.
        QVERIFY(renderTtfFitText(5, 30, "A long text", font, 0, 0).width() > 100);

        const QImage one = renderTtfTextBlock(200, 20, 0, "MMMM", font, 0);
        // Two letters fit into 40 pixels, four do not, so there are two lines with the line
        // spacing of 5 between them.
        const QImage wrapped = renderTtfTextBlock(40, 20, 1, "MMMM", font, 0, 0, 5, 0x0000FF);
        QCOMPARE(wrapped.height(), 2 * one.height() + 5);
        QCOMPARE(ttfTextBlockHeight(40, 20, "MMMM", font, 0, 5), wrapped.height());
        QCOMPARE(wrapped.pixel(0, 0), 0xFF0000FF);

        // A character width of 0 keeps the font's own proportions; 40 at a height of 20 doubles
        // the width. Rounding of outlines explains the margin.
        const int plain = inkOf(renderTtfTextLine(300, 30, 0, 20, 0, "MMMM", font, 0)).width();
        const int stretched = inkOf(renderTtfTextLine(300, 30, 40, 20, 0, "MMMM", font, 0)).width();
        QVERIFY(qAbs(stretched - 2 * plain) < 4);
        QCOMPARE(renderFontBinText("12", path, 0).height(), 32);
        QCOMPARE(characterLackedBy(path, "25 °C 中"), QString("中")); // other fonts of the system have it
    }

    void filesOfOneFamilyAreToldApart()
    {
        QFont installed("Liberation Sans");
        const QImage regular = drawn(installed, "Tag 17");
        installed.setBold(true);
        const QImage bold = drawn(installed, "Tag 17");
        // Without a visible difference between the two styles the comparisons below would prove
        // nothing.
        QVERIFY(regular != bold);
        const QString path = file("12_Font.ttf", ttfBytes("Regular")),
                      other = file("13_Font.ttf", ttfBytes());
        // Both files carry the same family name, so the name alone cannot decide which one is
        // drawn. The last step replaces the regular file by the bold one under the same path.
        QCOMPARE(drawn(TtfFont(path).sized(24), "Tag 17"), regular);
        QCOMPARE(drawn(TtfFont(other).sized(24), "Tag 17"), bold);
        file("12_Font.ttf", ttfBytes());
        QCOMPARE(drawn(TtfFont(path).sized(24), "Tag 17"), bold);
    }

    // A window may need a substitute for a character at any moment.
    void fontsAreAddedWhileTheWindowDraws()
    {
        constexpr int count = 4;
        // Declared before the threads, so it outlives them: the vector joins them when it is
        // destroyed.
        std::atomic_int left = count;
        std::vector<std::jthread> threads;
        for (int thread = 0; thread < count; ++thread)
            threads.emplace_back([&left, thread] {
                for (int i = 0; i < 50; ++i) {
                    // The length of the added zeros, 4 to 800 bytes, differs for every thread and
                    // round, so no two fonts have the same bytes.
                    const QByteArray version(4 * (50 * thread + i + 1), 0);
                    drawn(TtfFont::fromBytes(ttfBytes() + version).sized(24), "17");
                }
                --left;
            });
        for (int i = 0; left > 0; ++i) {
            QFont font("Liberation Sans");
            // Spacing and stretch change from round to round, so that each asks for a different
            // font, and the Thai and Chinese characters need a substitute. There is no comparison:
            // the test passes if it comes to its end.
            font.setLetterSpacing(QFont::AbsoluteSpacing, i);
            font.setStretch(50 + i % 100);
            drawn(font, "\u0E01 \u4E2D");
            // Lets events posted to the main thread be handled while the other threads still work.
            QCoreApplication::processEvents();
        }
    }

    void aWaitingMainThreadHoldsNoFontUp()
    {
        QElapsedTimer timer;
        timer.start();
        std::thread thread([] {
            // The added bytes are ones, unlike the zeros of the slot above, so these fonts are new
            // as well.
            for (int i = 1; i <= 5; ++i)
                TtfFont::fromBytes(ttfBytes() + QByteArray(4 * i, 1));
        });
        waitInMainThread([&] { thread.join(); });
        QVERIFY(timer.elapsed() < 2000);
    }

    void namedSystemFont()
    {
        FontChipDescriptor chip;
        // Fields that are not set below stay 0xFF, not zero.
        std::memset(static_cast<void *>(&chip), 0xFF, sizeof chip);
        std::memcpy(chip.tag, "TF", 2);
        chip.width = chip.height = 24;
        chip.pixelFormat = 0;
        chip.style = AlwaysSetStyle;
        chip.pointSize = 12;
        chip.offsetX = 0;
        chip.offsetY = -4;
        std::strcpy(chip.family, "Liberation Sans");
        const QString path = file("11_Font.bin", {reinterpret_cast<const char *>(&chip), sizeof chip});
        // The file holds only the description and the family's name; the glyphs come from the
        // system's font. The bounds leave room for differences in rasterising.
        const QRect ink = inkOf(label_RenderText(100, 0, "II", path, 0));
        QVERIFY(ink.width() > 4 && ink.width() < 16 && ink.height() > 9 && ink.height() < 14);
    }

private:
    QString file(const QString &name, const QByteArray &bytes)
    {
        const QString path = folder.filePath(name);
        // QVERIFY cannot be used in a function that returns a value, so a failed write ends the
        // whole run.
        if (!writeFile(path, bytes))
            qFatal("cannot write %s", qPrintable(path));
        return path;
    }

    QTemporaryDir folder;
};

// Drawing text needs a QGuiApplication at least, which this macro provides.
QTEST_MAIN(TestFonts)
#include "test_fonts.moc"
