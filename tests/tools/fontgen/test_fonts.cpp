/*
 * Checks how glyphs are drawn, measured, turned and packed, and compares the font files made from
 * them with sizes and bytes worked out by hand. A plan function lays out a file for a style,
 * drawGlyphs fills it in and made() hands back the bytes. The tests then read these bytes at fixed
 * offsets or look characters up through FontBin. The library test draws each character a second
 * time with GlyphPen, so style, alignment and packing have to agree on both paths.
 */
#include "fonts/fontbin.h"
#include "tools/fontgen/fontplan.h"
#include "tools/fontgen/patterns.h"

#include <QFontDatabase>
#include <QtTest>

namespace {

GlyphStyle styleOf(int width, int height, int pixelFormat = 0)
{
    GlyphStyle style;
    style.font = QFont("Noto Sans CJK SC", 9);
    style.cell = {width, height};
    style.offset = {0, -height / 8 - 2};
    style.pixelFormat = pixelFormat;
    return style;
}

const auto carryOn = [](int) { return true; };

// Works on its own copy of the plan, as drawGlyphs writes into plan.file. When drawing doesn't
// finish, the result is empty and the size checks fail.
QByteArray made(FontPlan plan, const GlyphStyle &style)
{
    return drawGlyphs(plan, style, carryOn) ? plan.file : QByteArray();
}

QImage glyphWithInk(const QList<QPoint> &points, int width = 16, int height = 8)
{
    QImage glyph(width, height, QImage::Format_Grayscale8);
    glyph.fill(0);
    // The ink has value 1, the faintest above 0. scanLine checks no range for x, so the points
    // must lie inside the glyph.
    for (QPoint point : points)
        glyph.scanLine(point.y())[point.x()] = 1;
    return glyph;
}

} // namespace

class TestFontgen : public QObject
{
    Q_OBJECT

private slots:
    void glyphs()
    {
        QCOMPARE(inkWidth(glyphWithInk({})), 1);
        // Ink in columns 3 and 10 spans 10 - 3 + 1 = 8 columns.
        QCOMPARE(inkWidth(glyphWithInk({{10, 0}, {3, 7}})), 8);

        GlyphStyle style = styleOf(24, 24);
        style.offset.setX(5);
        GlyphPen pen(style);
        const QImage centred = pen.drawGlyph("l", GlyphAlign::Centre),
                     left = pen.drawGlyph("l", GlyphAlign::Left);
        const auto firstColumn = [](const QImage &glyph) {
            for (int x = 0; x < glyph.width(); ++x)
                for (int y = 0; y < glyph.height(); ++y)
                    if (qGray(glyph.pixel(x, y)))
                        return x;
            return -1;
        };
        QCOMPARE(firstColumn(left), 0);
        // Left ignores the offset, but Centre adds it: 24 / 2 + 5 = 17, give or take 2, as the
        // letter has some width of its own.
        QVERIFY(qAbs(firstColumn(centred) - (24 / 2 + 5)) <= 2);
        QCOMPARE(inkWidth(left), inkWidth(centred));
        QCOMPARE(inkWidth(pen.drawGlyph(" ", GlyphAlign::Left)), 1);

        style.reverseX = true;
        style.rotation = 1;
        const QImage turned = applyOrientation(glyphWithInk({{0, 0}}, 8, 8), style);
        // A mirror alone would put the ink at (7, 0), so (7, 7) needs the rotation as well.
        QCOMPARE(turned, glyphWithInk({{7, 7}}, 8, 8));
    }

    // Weight and slant don't tell faces such as "Condensed".
    void theNameOfAFaceCounts()
    {
        GlyphStyle style = styleOf(32, 32);
        const auto drawn = [&](const char *face, QFont::Weight weight) {
            style.font = QFont("Liberation Sans", 20, weight);
            style.font.setStyleName(face);
            return GlyphPen(style).drawGlyph("M", GlyphAlign::Left);
        };
        // With equal weights the name alone changes the picture, and with equal names the weight
        // changes nothing.
        QVERIFY(drawn("Bold", QFont::Normal) != drawn("Regular", QFont::Normal));
        QCOMPARE(drawn("Bold", QFont::Normal), drawn("Bold", QFont::Bold));

        for (const char *face : {"Regular", "Bold", "Bold Italic"}) {
            const QFont font = QFontDatabase().font("Liberation Sans", face, 20);
            QCOMPARE(restyled(font, font.bold(), font.italic()), font);
            QCOMPARE(restyled(font, true, true).styleName(), QString("Bold Italic"));
            QCOMPARE(restyled(font, false, false).styleName(), QString("Regular"));
        }
    }

    void patterns()
    {
        QImage glyph(32, 32, QImage::Format_Grayscale8);
        glyph.fill(127);
        // What is left of 127 (0x7F) with fewer bits: its top two are 1, which times 0x55 gives
        // 0x55, and its top four are 7, which gives 0x77 or 0x70.
        const QList<int> levels{255, 0x55, 0x77, 127, 0x70};
        for (int format = 0; format <= 4; ++format) {
            const QImage pattern = userPattern(glyph, format, 50);
            QCOMPARE(pattern.size(), QSize(129, 129));
            QCOMPARE(qGray(pattern.pixel(4, 1)), 0x77);
            QCOMPARE(qGray(pattern.pixel(127, 127)), levels[format]);
        }
        QCOMPARE(systemPattern(glyph).size(), QSize(129, 129));
    }

    void asciiFont()
    {
        const GlyphStyle style = styleOf(16, 16);
        const QByteArray font = made(planAscii(style, 16 / 3), style);
        // 104 bytes come before the glyphs, then 95 characters of 16 x 16 bits follow: 104 + 95 x
        // 32 = 3144.
        QCOMPARE(font.size(), 3144);
        // The last byte here, at offset 9, is the width given for the space: 16 / 3 = 5. The
        // widths of the other characters follow in code order.
        QCOMPARE(font.left(10), QByteArray("AS\x10\x10\xFF\xFF\xFF\xFF\0\x05", 10));
        QCOMPARE(font.mid(104, 32), QByteArray(32, '\0'));
        for (char c : {'A', 'W', 'i'}) { // the first column has ink and the width byte tells the last one
            const int index = c - ' ', width = quint8(font[9 + index]);
            QVERIFY(width > 0 && width <= 16);
            int columns = 0;
            for (int y = 0; y < 16; ++y)
                columns |=
                    quint8(font[104 + index * 32 + 2 * y]) << 8 | quint8(font[104 + index * 32 + 2 * y + 1]);
            QVERIFY(columns);
            // The rows are joined with OR, so bit 15 stands for the leftmost column. With a width
            // of 11, the low 16 - 11 = 5 bits must be clear.
            QCOMPARE(columns & ((1 << (16 - width)) - 1), 0);
        }
    }

    void libraries_data()
    {
        QTest::addColumn<int>("set");
        QTest::addColumn<int>("start");
        QTest::addColumn<int>("end");
        QTest::addColumn<int>("size");
        QTest::addColumn<QString>("text");
        // Rows 0xA1 to 0xF7 hold 87 x 94 characters, added to the 95 of ASCII: 104 + (95 + 8178) x
        // 32 = 264840.
        QTest::newRow("GB2312") << 0 << 0xA1A0 << 0xF7FE << 264840 << "啊中文Ab１";
        QTest::newRow("BIG5") << 1 << 0xA140 << 0xF9FF << 458824 << "中文Ab個";
        QTest::newRow("GBK") << 2 << 0x8140 << 0xFEBF << 769224 << "丂啊中文Ab";
        // Each Unicode glyph takes 33 bytes, one of them for its advance: 104 + 95 x 32 + 20902 x
        // 33 = 692910.
        QTest::newRow("Unicode") << 3 << 0x4E00 << 0x9FA5 << 692910 << "一中龥Ab";
        QTest::newRow("one row") << 0 << 0xA1A0 << 0xA1A1 << 104 + (95 + 94) * 32 << "、A";
        QTest::newRow("one code") << 3 << 0x4E2D << 0x4E2D << 104 + 95 * 32 + 33 << "中A";
        // The start lies in the 16th row, yet the size counts the rows from 0xA1 on, so those
        // before the start are in the file too.
        QTest::newRow("later rows") << 0 << 0xB0A1 << 0xB0A1 << 104 + (95 + 16 * 94) * 32 << "啊A";
    }

    // Each character of the text comes out of the file as the glyph that its own drawing gives.
    void libraries()
    {
        QFETCH(int, set);
        QFETCH(int, start);
        QFETCH(int, end);
        QFETCH(QString, text);
        const GlyphStyle style = styleOf(16, 16);
        const QByteArray file = made(planLibrary(characterSets[set], start, end, style, 8), style);
        QTEST(file.size(), "size");

        const FontBin font(file);
        QCOMPARE(int(font.info().startCode), start);
        const QVector<quint16> codes = font.codesOf(text);
        QCOMPARE(codes.size(), text.size());
        GlyphPen pen(style);
        for (int i = 0; i < text.size(); ++i) {
            // Has to match the alignment that the plan chooses: ASCII, the full-width digit and
            // the Unicode set start at the left edge, the rest is centred.
            const bool left = text[i] < QChar(0x80) || text[i] == u'１' || set == 3;
            const QImage drawn = pen.drawGlyph(text.mid(i, 1), left ? GlyphAlign::Left : GlyphAlign::Centre);
            QByteArray packed(32, 0);
            packGlyph(drawn, 0, style.grayLimit, packed.data());
            QVERIFY(packed != QByteArray(32, 0));
            const auto glyph = font.glyph(codes[i]);
            QVERIFY(glyph);
            QCOMPARE(QByteArray(glyph->bits.data(), int(glyph->bits.size())), packed);
            if (set == 3 && text[i] > QChar(0x80))
                QCOMPARE(glyph->advance, inkWidth(drawn) + glyphGap); // or letters would touch
        }
    }

    void codeRanges()
    {
        const CharacterSet &gb = characterSets[0];
        QCOMPARE(codeRangeFault(gb, 0xA1A0, 0xA1A0), QString());
        QCOMPARE(codeRangeFault(gb, 0x01A0, 0xA1A0), QString("Font Start Code is less 0xA1A0"));
        QCOMPARE(codeRangeFault(gb, 0xA1A0, 0xF7FF), QString("Font End Code is over 0xF7FE"));
        // 65536 glyphs of 255 x 255 make over 4 thousand million pixels; the planner answers with
        // an empty file instead.
        QVERIFY(planLibrary(characterSets[3], 0, 0xFFFF, styleOf(255, 255, 4), 8).file.isEmpty());
    }

    void stringFont()
    {
        const GlyphStyle style = styleOf(16, 16);
        const QByteArray file = made(planString("ab ca", style, 16 / 3), style);
        // Five characters, but a comes twice: 9 bytes of head, then 4 times 2 bytes of code, 1 of
        // advance and 32 of bits.
        QCOMPARE(file.size(), 9 + 4 * 35);
        QCOMPARE(file.left(17), QByteArray("SS\x10\x10\x04\0UN\0a\0b\0 \0c\0", 17));
        const FontBin font(file);
        QVERIFY(font.glyph('c') && !font.glyph('d'));
        QVERIFY(font.glyph('c')->advance > 2 + 2);
        QCOMPARE(font.glyph(' ')->advance, 16 / 3); // as in an ASCII font
        QCOMPARE(planString("aAa", style, 5).glyphs.size(), size_t(2));
    }

    void widthsOfFullWidthForms()
    {
        const GlyphStyle style = styleOf(16, 16);
        FontPlan gbk = planLibrary(characterSets[2], 0xA340, 0xA340, style, 8);
        QVERIFY(drawGlyphs(gbk, style, carryOn));
        const QString list = fullWidthFormWidths(gbk);
        QCOMPARE(list.count(u','), 96);
        QCOMPARE(list.count("\r\n"), 6);
        QCOMPARE(fullWidthFormWidths(planLibrary(characterSets[2], 0x8140, 0x8140, style, 8)),
                 QString("{0,\r\n};"));
    }

    void stopping()
    {
        const GlyphStyle style = styleOf(64, 64, 3);
        FontPlan plan = planLibrary(characterSets[3], 0x4E00, 0x9FA5, style, 8);
        int calls = 0;
        // The second call returns false. Exactly two calls show that drawing doesn't go on after
        // that.
        QVERIFY(!drawGlyphs(plan, style, [&](int) { return ++calls < 2; }));
        QCOMPARE(calls, 2);
    }

    void descriptors()
    {
        GlyphStyle style = styleOf(24, 24);
        style.offset = {0, -7};
        const QByteArray chip = fontDescriptor(FontEncoding::ChipFont, 0x4E00, 0x9FA5, style);
        QCOMPARE(chip.size(), 108);
        QCOMPARE(chip.left(9), QByteArray("GT\x18\x18\x00\x4E\xA5\x9F\x00", 9));
        QCOMPARE(chip.mid(9, 13), QByteArray("GT5SLAD3BFA\0\xFF", 13));
        QCOMPARE(chip.mid(26, 6), QByteArray("\x80\x09\x00\xF9\xFF\xFF", 6));

        for (int length : {75, 80}) {
            style.font.setFamily(QString(length, u'x'));
            const QByteArray system = fontDescriptor(FontEncoding::SystemFont, 0, 0, style);
            QCOMPARE(system.mid(9, 17), QByteArray("KQ7700 TTF Font\0\xFF", 17));
            // The name starts at byte 32, so 75 letters put its zero at 32 + 75 = 107. With 80
            // letters the zero comes at 87, after a text of 55 bytes.
            QCOMPARE(system.indexOf('\0', 32), length == 75 ? 107 : 87);
        }
    }
};

QTEST_MAIN(TestFontgen)
#include "test_fonts.moc"
