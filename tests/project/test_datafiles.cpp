/*
 * Writes and reads the data files of a project and compares the exact bytes on disk with the
 * parsed values. The readers tell a missing file, which gives an empty result, from one that
 * cannot be read, which gives none. The last tests lay MaterialAreas one behind the other and
 * check where they start and end. Each test gets a fresh path from init(), where nothing exists
 * yet.
 */
#include "common/files.h"
#include "project/commandlist.h"
#include "project/languagetexts.h"
#include "project/materialareas.h"
#include "project/variablecontrol.h"
#include "project/variableinit.h"
#include "widgets/compile.h"

#include <QTemporaryDir>
#include <QtTest>

// The UTF-8 byte order mark. Language texts, variable batches and material areas are written with
// it; language names, initial values and command lists are not.
const QByteArray mark = "\xEF\xBB\xBF";

class TestDataFiles : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        folder = std::make_unique<QTemporaryDir>();
        path = folder->filePath("file");
    }

    void aDamagedFileIsNotTakenForAnEmptyOne()
    {
        QVERIFY(readLanguageRows(path) && readVariableControlFile(path) && readVariableInitFile(path) &&
                readCommandListFile(path) && readMaterialAreas(path));
        QDir().mkdir(path); // exists and cannot be read
        QVERIFY(!readLanguageRows(path) && !readVariableControlFile(path) && !readVariableInitFile(path) &&
                !readCommandListFile(path) && !readMaterialAreas(path));
        // The first path is a folder now. Command lists are not asked here, as they use semicolons
        // themselves, nor are material areas, whose lines have colons.
        path += "2"; // as a spreadsheet may save them
        QVERIFY(writeFile(path, "label_1;0x0001;4;*Hex:41\r\n"));
        QVERIFY(!readLanguageRows(path) && !readVariableControlFile(path) && !readVariableInitFile(path));
    }

    void languageTexts()
    {
        const QByteArray kept = "label_10,0x0001,4,*Hex:41,,*Hex:\r\n";
        // other,1 is too short and dropped, so rows[2] is label_10. Its empty cell is no text, a
        // null string, while a bare *Hex: is a text that is empty.
        QVERIFY(writeFile(path, "other,1\nlabel_1,0x0002,2,plain\nlabel_1,,,*Hex:42\n" + kept));
        LanguageRows rows = *readLanguageRows(path);
        QCOMPARE(rows.size(), 3);
        QVERIFY(rows[2].texts[1].isNull() && !rows[2].texts[2].isNull());

        // textroll_1 gets the text of the first label_1 row, but not its 0x0002 and 2. An empty
        // source name removes the rows of the target, here both of label_1, while label_10 stays.
        QVERIFY(copyLanguageTexts(rows, rows, {{"label_1", "textroll_1"}, {"", "label_1"}}));
        QVERIFY(writeLanguageRows(path, rows));
        QCOMPARE(*readFile(path), mark + kept + "textroll_1,,,*Hex:706C61696E\r\n");
        // label_1 has no rows left, so this removes textroll_1 and reports a change. The second
        // call finds nothing to change.
        QVERIFY(copyLanguageTexts(rows, rows, {{"label_1", "textroll_1"}})); // a copy without texts
        QVERIFY(!copyLanguageTexts(rows, rows, {{"label_1", "textroll_1"}}));
        QVERIFY(writeLanguageRows(path, rows));
        QCOMPARE(*readFile(path), mark + kept);
    }

    void languageNames()
    {
        // Missing names are made up, counting from 0, whether there is no file or too few names in
        // it.
        QCOMPARE(*readLanguageNames(path, 2), QStringList({"defaultLanguage", "Language1"}));
        QVERIFY(writeLanguageNames(path, {"A", "B"}));
        QCOMPARE(*readFile(path), QByteArray("*Hex:41,*Hex:42"));
        QCOMPARE(*readLanguageNames(path, 3), QStringList({"A", "B", "Language2"}));
    }

    void variableBatches()
    {
        const QByteArray file = mark + "1,8,0x0010,0x00FF,0x1002,0x12345\r\n2,0,\r\n";
        // The empty pair is dropped. The second number in a line is 4 for each pair, so two pairs
        // give 8.
        QVERIFY(writeVariableControlFile(path, {{1, {{0x10, 0xFF}, {}, {0x1002, 0x12345}}}, {2, {}}}));
        QCOMPARE(*readFile(path), file);
        QCOMPARE(*readVariableControlFile(path),
                 VariableBatches({{1, {{0x10, 0xFF}, {0x1002, 0x12345}}}, {2, {}}}));
        // A length of 0 gives an empty batch although a pair follows, and 0x3 has no partner and
        // is left out.
        QVERIFY(writeFile(path, "3,0,0xFFFF,0xFFFF\n\n4,4,0x1,0x2,0x3\n"));
        QCOMPARE(*readVariableControlFile(path), VariableBatches({{3, {}}, {4, {{1, 2}}}}));
    }

    void initialData()
    {
        // Hex digits go in pairs, and one left over, as in 123, voids the whole input. An open
        // quote runs to the end, and a slash ends the data. The expected literal is split behind
        // \x12 because the a would count as a further hex digit.
        const struct
        {
            const char *text;
            QByteArray bytes;
        } cases[] = {{"12 34", "\x12\x34"},
                     {"1234", "\x12\x34"},
                     {"123", ""},
                     {"/12", ""},
                     {"12 3 \"a\"", ""},
                     {"12 \"a é\" 0A / 5", "\x12"
                                           "a é\x0A"},
                     {"12\"ab\"", "ab"},
                     {"\"ab 12", "ab 12"},
                     {"", ""}};
        for (const auto &c : cases)
            QCOMPARE(parseVariableInitData(c.text), c.bytes);
    }

    void initialVariables()
    {
        QVERIFY(
            writeVariableInitFile(path, {{"0x0010", "01 02 03"}, {"0x0011", "\"a,b\nc\""}, {"0x0012", ""}}));
        QCOMPARE(*readFile(path), QByteArray("0x0010,01 02 03\r\n0x0011,\"a,bc\"\r\n0x0012,\r\n"));

        // An address counts two bytes, so 0x0010 is byte 0x20 and 0x0011 is byte 0x22. There the
        // 03 of the first entry is overwritten by the a of the second.
        VariableImage image(0x40);
        QCOMPARE(applyVariableInits(*readVariableInitFile(path), image), QStringList());
        QCOMPARE(image.data().mid(0x20, 6), QByteArray("\x01\x02"
                                                       "a,bc",
                                                       6));
        // Each bad entry gives one complaint and byte 0 stays zero. At 0x001F two bytes are too
        // many, but one fits.
        const VariableInits bad{{"none", "01"}, {"0x12345", "01"}, {"0x0000", "1"}, {"0x001F", "01 02"}};
        QCOMPARE(applyVariableInits(bad, image).size(), bad.size());
        QCOMPARE(image.data().left(2), QByteArray(2, '\0'));
        QCOMPARE(applyVariableInits({{"0x001F", "07"}}, image), QStringList());
    }

    void commandList()
    {
        const QByteArray line = "0xA5,0x01,0x03,0x0010,0x0002,0x1000,0x0064,0x03,0x00,0x0000,0x00;0;pump\n";
        QVERIFY(writeFile(path, "[COMMANDS]\n" + line)); // no command
        ModbusCommands commands = *readCommandListFile(path);
        QVERIFY(commands[0].isSelected);
        QCOMPARE(commands[0].valueOf(ModbusCommand::WriteAddr), 0x1000);

        commands += commands[0];
        // A cleared Item is filled in again on writing, while a cleared Repeat keeps the second
        // command out of the file. The 1 means not selected, and the semicolon in the description
        // becomes a comma, as it would split the line.
        commands[0].cells[ModbusCommand::Item].clear();
        commands[0].isSelected = false;
        commands[0].description = "a;b";
        commands[1].cells[ModbusCommand::Repeat].clear(); // incomplete
        QVERIFY(writeCommandListFile(path, commands));
        QCOMPARE(*readFile(path), QByteArray(line).replace(";0;pump", ";1;a,b"));

        // Typed without "0x", a quantity is decimal and an address is not.
        const ModbusCommand typed = parseCommandListLine("0xA5,10,0x03,10,10,10,1000,10,0x00,10,0x00;0;");
        QCOMPARE(commandListLine(typed),
                 QString("0xA5,0x10,0x03,0x10,0x0A,0x10,0x3E8,0x0A,0x00,0x10,0x00;0;"));
        // Without 0x both are decimal: 256 is too large for Repeat, and 1F is no number.
        QVERIFY(!ModbusCommand::entered(ModbusCommand::Repeat, "256"));
        QVERIFY(!ModbusCommand::entered(ModbusCommand::Quantity, "1F"));

        QVERIFY(parseCommandListLine("0xA5;text").isSelected);
        QCOMPARE(parseCommandListLine("").valueOf(ModbusCommand::Reserve), 0);
    }

    void materialAreasFile()
    {
        MaterialAreas areas;
        // 0x20000 is written as decimal 131072. Values that were not set stay empty behind the
        // colon, also after reading and writing again.
        areas.place(MaterialAreas::Font, 0x20000, 7, 128);
        areas.areas[MaterialAreas::Icon].count = 3;
        QVERIFY(writeMaterialAreas(path, areas));
        const QByteArray file = *readFile(path);
        QVERIFY(file.startsWith(
            mark + "[INFO]\r\nisChecked:false\r\nFont_StartAddr:131072\r\nMultiLanguage_StartAddr:\r\n"));
        QVERIFY(file.endsWith("Text_ReserveLength:1024\r\nFont_Num:\r\nWAV_Num:\r\nGIF_Num:\r\nImage_Num:"
                              "\r\nIcon_Num:3\r\n[INFO]"));
        QCOMPARE(file.count('\n'), 35);

        areas = *readMaterialAreas(path);
        QVERIFY(writeMaterialAreas(path, areas));
        QCOMPARE(*readFile(path), file);

        QVERIFY(writeFile(path, "Font_EndAddr:9000000000000\n"));
        QVERIFY(!readMaterialAreas(path)->areas[MaterialAreas::Font].end);
    }

    void reservesMoveTheAreasBehind()
    {
        MaterialAreas areas;
        const struct
        {
            int typed, blockKb, reserve;
        } cases[] = {{1, 128, 128}, {130, 128, 256}, {1024, 128, 1024}, {-200, 128, -128}, {300, 256, 512}};
        // Reserves are rounded up to whole blocks: 130 needs two of 128, and -200 goes up to -128.
        for (const auto &c : cases) {
            areas.setReserve(MaterialAreas::Text, c.typed, c.blockKb);
            QCOMPARE(areas.areas[MaterialAreas::Text].reserve, qint64(c.reserve));
        }
        // 1000 bytes fill one block of 131072 and the reserve adds another, so the next area
        // starts at 262144. Its own reserve of 1024 KB comes before Wav.
        areas.areas[MaterialAreas::Font].currentSize = 1000;
        areas.setReserve(MaterialAreas::Font, 128, 128);
        QCOMPARE(areas.areas[MaterialAreas::MultiLanguage].start, qint64(262144));
        QCOMPARE(areas.areas[MaterialAreas::Wav].start, qint64(262144 + 1048576));
    }

    void fixedAreasStayWhileTheirMaterialFits()
    {
        const qint64 block = 128 * 1024;
        MaterialAreas areas;
        // While areas are not fixed, the next one starts right behind the material, without
        // rounding or reserve.
        QCOMPARE(areas.place(MaterialAreas::Font, block, 5, 128), block + 5);

        areas.areFixed = true;
        const auto build = [&](qint64 fontSize) {
            const qint64 next = areas.place(MaterialAreas::Font, block, fontSize, 128);
            const qint64 end = areas.place(MaterialAreas::MultiLanguage, next, 5, 128);
            return writeMaterialAreas(path, areas) ? end : 0;
        };
        const qint64 end = build(5);
        // In blocks, Font starts at 1, takes 1 and reserves 8, so MultiLanguage starts at 10 and
        // ends at 10 + 1 + 8 = 19. One byte above 9 blocks takes 10, which moves that start to 19
        // and the end to 28.
        QCOMPARE(end, 19 * block);
        QCOMPARE(build(9 * block), end); // just fits into the reserve
        QCOMPARE(build(9 * block + 1), 28 * block);
        areas.setReserve(MaterialAreas::Font, 128, 128);
        // With one block of reserve MultiLanguage starts at 1 + 1 + 1 = 3 and ends at 3 + 1 + 8 =
        // 12.
        QCOMPARE(build(5), 12 * block);
    }

private:
    std::unique_ptr<QTemporaryDir> folder;
    QString path;
};

QTEST_APPLESS_MAIN(TestDataFiles)
#include "test_datafiles.moc"
