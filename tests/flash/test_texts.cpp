/*
 * Packs small CSV and text files through MediaProject and compares the resulting image byte by
 * byte. The first argument of pack() is the offset at which the packed part begins; 5 makes
 * addresses uneven, so that an offset forgotten in a table would show. Each slot covers one
 * packing function: constant texts, texts by language and lists of variables. Numbers in the image
 * are little-endian, so the hex strings have to be read in that order.
 */
#include "flash/texts.h"
#include "flash/variablelists.h"
#include "fonts/fontbin.h"
#include "mediaproject.h"

#include <QtTest>

class TestTexts : public QObject
{
    Q_OBJECT

private slots:
    void constantTexts()
    {
        MediaProject project;
        project.settings.project.languageCount = 2;
        project.settings.project.colorOutputIndex = 0;
        // The rows are out of order, number 3 is absent, and rows 4 and 2 have a text for one
        // language only.
        project.add("Constant_text.csv", "4,*Hex:44,0x0000FF,0\n"
                                         "1,*Hex:41,0xFF0000,3,*Hex:4142,0x00FF00,5\n"
                                         "2,*Hex:,0x0,0\n");
        const PackedImage image = project.pack(5, packConstantTexts);
        QVERIFY(image.crcFits);
        QCOMPARE(image.header.constTextAddr, quint32(5));
        QCOMPARE(image.header.constTextCount, quint32(4));
        QVector<qint64> addresses;
        // The table has 4 numbers x 2 languages = 8 words, so the first record stands at 5 + 32 =
        // 37. It runs through all numbers of the first language, then through those of the second.
        // The absent number 3 gives -1 in both halves.
        for (int i = 0; i < 8; ++i)
            addresses += qint32(ImageReader(image.bytes).le32(5 + 4 * i));
        QCOMPARE(addresses, (QVector<qint64>{37, 44, -1, 50, 57, 65, -1, 71}));
        // A record is 6 bytes and the text: 0xFF0000 becomes the 16-bit colour F800, then come 3,
        // a zero, the length 1 and "A". That is 7 bytes, so the next record is at 44. Rows with
        // one text repeat it for the second language.
        QCOMPARE(image.bytes.mid(37).toHex(), QByteArray("00f80003010041"
                                                         "000000000000"
                                                         "1f000000010044"
                                                         "e007000502004142"
                                                         "000000000000"
                                                         "1f000000010044"));
        const PackedImage none = MediaProject().pack(5, packConstantTexts);
        QCOMPARE(none.bytes.size(), 5);
        QCOMPARE(none.header.constTextCount, quint32(0));
    }

    void languageTexts()
    {
        MediaProject project;
        project.settings.project.languageCount = 2;
        project.add("MultiLanguage/Page0000.csv",
                    "label_1,0,0,*Hex:4142,*Hex:43\nlabel_12,0,0,*Hex:44,*Hex:45\n"
                    "textroll_1,0,0,,*Hex:41\nlabel_2,0,0,*Hex:,*Hex:\n");
        const auto pack = [](const LanguageWidget &widget) {
            // The capture copies the widget, so the returned function does not hang on the
            // reference passed in.
            return [=](FlashBuild &build) {
                packLanguageTexts(build, {LanguagePage{widget}, LanguagePage{widget}});
            };
        };
        // A record is the address, a length and the text with two zero bytes, which the length
        // includes: "AB" in two-byte characters gives 4 + 2 = 6. With a limit of 1 only the zero
        // bytes remain, with a limit of 0 not even those. A widget without a row in the file,
        // label_3, gets no record.
        const struct
        {
            LanguageWidget widget;
            const char *first, *second;
        } cases[] = {
            {{"label_1", 0x1234, 8, 3}, "34120600004100420000", "3412040000430000"},
            {{"label_1", 0x1234, 8, 1}, "3412040041420000", "34120300430000"},
            {{"label_1", 0x1234, 1, 1}, "341202000000", "341202000000"},
            {{"label_1", 0x1234, 0, 1}, "34120000", "34120000"},
            {{"label_2", 0x1234, 8, 1}, "341202000000", "341202000000"},
            {{"textroll_1", 0x1234, 8, 10},
             "34120300410000",
             "34120300410000"}, // an empty cell holds no place, and the first text stands for those that lack
            {{"label_3", 0x1234, 8, 1}, "", ""},
        };
        for (const auto &c : cases) {
            const PackedImage image = project.pack(5, pack(c.widget));
            QVERIFY(image.crcFits);
            const auto table = image.table<LanguageTableEntry>(5, 2);
            QCOMPARE(table[0].address, quint32(21));
            QCOMPARE(image.bytes.mid(21, int(table[0].length)).toHex(), QByteArray(c.first));
            QCOMPARE(image.bytes.mid(int(table[1].address)).toHex(), QByteArray(c.second));
            QCOMPARE(image.header.languageLen, quint32(image.bytes.size() - 5));
        }

        // A long text is cut between characters, never inside one.
        project.add("MultiLanguage/Page0000.csv",
                    "label_1,0,0,*Hex:" + QByteArray("A中中").toHex().toUpper());
        // The limit of 3 bytes holds "A" and one two-byte character; the length is then 3 + 2 = 5.
        // In UTF-8 the same character takes 3 bytes, so the next case needs a limit of 4.
        QCOMPARE(project.pack(0, pack({"label_1", 0, 3, 1})).bytes.mid(16, 9).toHex(),
                 QByteArray("0000050041d6d00000"));
        QCOMPARE(project.pack(0, pack({"label_1", 0, 4, FontEncoding::TrueType})).bytes.mid(16, 10).toHex(),
                 QByteArray("0000060041e4b8ad0000"));

        // With a single language nothing is packed, not even a table.
        project.settings.project.languageCount = 1;
        const PackedImage single = project.pack(5, pack({"label_1", 0, 8, 1}));
        QCOMPARE(single.bytes.size(), 5);
        QCOMPARE(single.header.languageLen, quint32(0));
    }

    void variableLists()
    {
        MediaProject project;
        project.add("Variablecontrol/Page0001.txt", "5,8,0x1000,0x0001,0x1002,0x00FF\n7,0,0x1,0x2\n");
        // 64 pairs of 4 bytes make the stated 256, which is one more than a byte can hold.
        project.add("Variablecontrol/Page0002.txt",
                    "1,256" + QByteArray(",0x1000,0x0001").repeated(64) + "\n300,4,0x1,0x2\n");
        const PackedImage image = project.pack(5, [](FlashBuild &build) { packVariableLists(build, 3); });
        QVERIFY(image.crcFits);
        QCOMPARE(image.header.varCtrlAddr, quint32(5));
        // Three table entries of 8 bytes put the first record at 5 + 24 = 29 (1d). Page 0 has no
        // file and gets length 0. Page 1's record takes 3 + 8 = 11 bytes, so page 2's begins at 40
        // (28). The number 300 stands whole in the table (2c01), while its record begins with 2c
        // 00.
        QCOMPARE(image.bytes.mid(5).toHex(), QByteArray("1d00000000000000"
                                                        "1d0000000b000500"
                                                        "2800000007002c01"
                                                        "0500080010010002 10ff00"
                                                        "2c000401000200")
                                                 .replace(" ", ""));
        // One error each for the lines with the counts 0 and 256; neither line reaches the image.
        QCOMPARE(image.log.errors.size(), 2);
    }
};

QTEST_GUILESS_MAIN(TestTexts)
#include "test_texts.moc"
