#include "common/files.h"
#include "fonts/fontbin.h"
#include "format/constanttexts.h"
#include "format/devicetext.h"

#include <QTemporaryDir>
#include <QtTest>

class TestConstantTexts : public QObject
{
    Q_OBJECT

private slots:
    void fileFormat()
    {
        QTemporaryDir folder;
        const QString path = folder.filePath("Constant_text.csv");
        const ConstantText::Version missing{{}, {}, {}};
        QVERIFY(
            writeConstantTexts(path, {{"1", {{"A", "0x00FF00", "3"}, missing, {"B", "0x1", "2"}, missing}},
                                      {"4", {{"é", "", ""}, {}}}}));
        QCOMPARE(*readFile(path), QByteArray("\xEF\xBB\xBF"
                                             "1,*Hex:41,0x00FF00,3,,,,*Hex:42,0x1,2\r\n"
                                             "4,*Hex:C3A9,,0,*Hex:,0X000000,0\r\n"));
        const ConstantTexts texts = *readConstantTexts(path);
        QCOMPARE(texts.size(), 2);
        QCOMPARE(texts[0].inLanguage(1).text, QString("A"));
        QCOMPARE(texts[1].versions[0].text, QString("é"));
        QVERIFY(writeFile(path, "1;*Hex:41;0x00FF00;3\n"));
        QVERIFY(!readConstantTexts(path));
        QVERIFY(readConstantTexts(folder.filePath("none"))->isEmpty());
    }

    void missingCellsComeFromTheFirstLanguage()
    {
        QTemporaryDir folder;
        const QString path = folder.filePath("t.csv");
        QVERIFY(writeFile(path, "1,plain,0x000001,7,*Hex:41\n2,*Hex:42,0x2,5,*Hex:,,6\n"));
        const ConstantTexts texts = *readConstantTexts(path);
        QCOMPARE(texts[0].inLanguage(1).text, QString("A"));
        QCOMPARE(texts[0].inLanguage(1).colour, QString("0x000001"));
        QCOMPARE(texts[0].inLanguage(2).text, QString("plain"));
        QCOMPARE(texts[1].inLanguage(1).text + texts[1].inLanguage(1).colour, QString());
        QCOMPARE(texts[1].inLanguage(1).fontId, QString("6"));
    }

    void findsByTheNumbersText()
    {
        const ConstantTexts texts{{"9", {}}, {"04", {}}, {"4", {{"old"}}}, {"4", {{"new"}}}};
        QCOMPARE(findConstantText(texts, "4")->versions[0].text, QString("new"));
        QCOMPARE(findConstantText(texts, "5")->number, QString("9"));
        QVERIFY(!findConstantText({}, "4"));
    }

    void encoding()
    {
        const struct
        {
            const char *text;
            int fontEncoding;
            const char *bytes;
        } cases[] = {
            {"AB", FontEncoding::Unicode, "00F800 02 0400 00410042"},
            {"AB", FontEncoding::TrueType, "00F800 02 0200 4142"},
            {"AB", FontEncoding::Gbk, "00F800 02 0200 4142"},
            {"中文", FontEncoding::Gb2312, "00F800 02 0400 D6D0CEC4"},
            {"中", FontEncoding::Big5, "00F800 02 0200 A4A4"},
            {"", FontEncoding::Gbk, "00F800 02 0000"},
        };
        for (const auto &c : cases)
            QCOMPARE(label_EncodeConstantText({c.text, "0xFF0000", "2"}, c.fontEncoding, 0),
                     QByteArray::fromHex(c.bytes));
        QCOMPARE(label_EncodeConstantText({"", "0xFF0000", "2"}, 0, 1),
                 QByteArray::fromHex("0000FF 02 0000"));
    }

    void textsAreCutBetweenCharacters()
    {
        QCOMPARE(encodeDeviceText("a中文", FontEncoding::Gbk, 4), QByteArray("a\xD6\xD0"));
        QCOMPARE(encodeDeviceText("a中文", FontEncoding::TrueType, 6), QByteArray("a中"));
        QCOMPARE(encodeDeviceText("a😀", FontEncoding::Unicode, 4), QByteArray("\0a", 2));
        QCOMPARE(encodeDeviceText(QString::fromLatin1("ab\0c", 4), FontEncoding::Gbk), QByteArray("ab"));
    }
};

QTEST_APPLESS_MAIN(TestConstantTexts)
#include "test_constanttexts.moc"
