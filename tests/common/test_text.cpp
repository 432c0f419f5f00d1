/*
 * Checks the small helpers for numbers, names, colours, check sums, code pages, files and
 * settings, mostly by fixed pairs of input and result. The tests of files work in temporary
 * folders of their own. They look at what is left on disk after a failure as well as at the
 * returned value: FullDisk makes writes fail, and links and a pipe stand where plain files are
 * expected. Each FullDisk sits in its own block, because the limit holds for the whole process
 * until it is destroyed.
 */
#include "common/checksum.h"
#include "common/codepages.h"
#include "common/colours.h"
#include "common/files.h"
#include "common/geometry.h"
#include "common/inifile.h"
#include "common/names.h"
#include "common/pictures.h"
#include "common/text.h"
#include "tests/common/fulldisk.h"

#include <QTemporaryDir>
#include <QtTest>
#include <filesystem>
#include <sys/stat.h>

class TestText : public QObject
{
    Q_OBJECT

private slots:
    void numbers()
    {
        QCOMPARE(intToHexText(0, 4), QString("0x0000"));
        // The width is a minimum: -1 needs eight digits and gets them.
        QCOMPARE(intToHexText(-1, 4), QString("0xFFFFFFFF"));
        QCOMPARE(intToDecTextPadded(12345, 4), QString("12345"));
        // Reading begins after "0x", skips what is no hex digit and stops at the slash: 12 and 34
        // make 0x1234. Without "0x" the result is 0, but 0xFFFF for an address.
        QCOMPARE(hexTextToInt("a0x12zz34/56"), 0x1234);
        QCOMPARE(hexTextToInt("1234"), 0);
        QCOMPARE(hexTextToAddress("1234"), 0xFFFF);
        QCOMPARE(hexTextToAddress("0x"), 0);
        QCOMPARE(typedAddress(" 1f "), QString("0x001F"));
        // A prefix 0x overrules the base that is passed.
        QCOMPARE(typedNumber("0X10", 10), 16);
        QCOMPARE(typedNumber("65535", 10), 0xFFFF);
        // Signs, inner blanks, a bare prefix and all above 65535 give no value, which differs from
        // the value 0.
        for (const char *text : {"", "0x", "-1", "+1", "zz", "65536", "99999999999", "1 2"})
            QVERIFY2(!typedNumber(text, 10), text);
        // All digits are joined, whatever stands between them; without a digit the result is -1.
        QCOMPARE(firstNumberOf("a1b2"), 12);
        QCOMPARE(firstNumberOf("NULL"), -1);
        // The last digits are kept, and the sign is not counted among them.
        QCOMPARE(clipNumberDigits("-12345", 3), QString("-345"));
        QCOMPARE(clipNumberDigits("-12", 5), QString("-12"));
        QCOMPARE(clipNumberDigits("12", 0), QString());
    }

    void fileNames()
    {
        // A file number is exactly four digits at the start, a font number exactly two.
        // "0012_on.png" is thus file 12 and no font, "12_on.png" the reverse, and five digits are
        // neither. -1 means that there is no number.
        const struct
        {
            const char *name;
            int file, font;
        } cases[] = {{"0012_on.png", 12, -1}, {"12_on.png", -1, 12}, {"03_Font.bin", -1, 3},
                     {"on.png", -1, -1},      {"", -1, -1},          {"00121.png", -1, -1},
                     {"0012", 12, -1}};
        for (const auto &c : cases) {
            QCOMPARE(fileNumberOf(c.name), c.file);
            QCOMPARE(fontIdOf(c.name), c.font);
        }
        // Pages count from 0, so of four pages 3 is the last. An empty reference is valid even
        // without pages.
        QVERIFY(isValidPageRef("Page0003", 4) && isValidPageRef("", 0));
        // "Page-999" has the right length and would pass as a number, so the digits themselves
        // must be checked.
        QVERIFY(!isValidPageRef("Page0004", 4) && !isValidPageRef("Page00x3", 4) &&
                !isValidPageRef("Page3", 4) && !isValidPageRef("Page-999", 4));
    }

    void escaping()
    {
        // The digits are the UTF-8 bytes, é being C3 A9. Text without the prefix passes through
        // unchanged.
        QCOMPARE(escapeHexText("Aé"), QString("*Hex:41C3A9"));
        QCOMPARE(unescapeHexText("*Hex:41C3A9"), QString("Aé"));
        QCOMPARE(unescapeHexText("plain"), QString("plain"));
        QCOMPARE(withoutSeparators("a,b;c\r\nd"), QString("abcd"));
    }

    void coloursAndCodes()
    {
        QCOMPARE(rgb888ToRgb565(0xFF0000), quint16(0xF800));
        // The colour may stand anywhere in the text, and 300 is limited to 255. Text without one
        // gives black.
        QCOMPARE(rgbColorTextToColor("x RGBColor(1,2,300)"), QColor(1, 2, 255));
        QCOMPARE(rgbColorTextToColor("red"), QColor(Qt::black));
        // Case counts: "Uchar" gives 1, as do the empty name, "bit16" and "bit01".
        const QList<QPair<QString, int>> types{{"uchar", 0}, {"uchar_H8", 4},  {"bit15", 79}, {"bit16", 1},
                                               {"bit01", 1}, {"char_H8", 132}, {"", 1},       {"Uchar", 1}};
        for (const auto &type : types)
            QCOMPARE(dataTypeToCode(type.first), type.second);
    }

    void geometry()
    {
        const Rect16 rect{10, 20, 30, 40};
        // The size is that of the screen on which the result lies. One turn gives x = 800 - 20 -
        // 40 = 740 and y = 10 with the sides swapped, two give 800 - 10 - 30 = 760 and 480 - 20 -
        // 40 = 420, and three give x = 20 and y = 480 - 10 - 30 = 440.
        QCOMPARE(rotateRect(rect, {800, 480}, 1), (Rect16{740, 10, 40, 30}));
        QCOMPARE(rotateRect(rect, {800, 480}, 2), (Rect16{760, 420, 30, 40}));
        QCOMPARE(rotateRect(rect, {800, 480}, 3), (Rect16{20, 440, 40, 30}));
        QCOMPARE(sinDeg(-30), -0.5f);
        QCOMPARE(cosDeg(240), -0.5f);
    }

    void checksums()
    {
        QCOMPARE(crc16Modbus("123456789"), quint16(0x4B37));
        // The common CRC-32, as in zlib, gives 0xCBF43926 for these digits, so it cannot replace
        // this one.
        QCOMPARE(crc32("123456789"), quint32(0x2DFD2D88));
        // A sum can be carried on by passing it along, or two separate sums joined if the length
        // of the second part is known, here the 4 bytes of "6789".
        QCOMPARE(crc32("6789", crc32("12345")), crc32("123456789"));
        QCOMPARE(joinCrc32(crc32("12345"), crc32("6789"), 4), crc32("123456789"));
    }

    void codePages()
    {
        // The literal is split because the "a" would otherwise be read as another hex digit of
        // \xD0.
        QCOMPARE(toGbk("中a€é"), QByteArray("\xD6\xD0"
                                            "a\x80\xA8\xA6"));
        QCOMPARE(toGbk("ẞ"), QByteArray("?"));
        QCOMPARE(gbkToBig5("\xD6\xD0"), QByteArray("\xA4\xA4"));
        QCOMPARE(decodeText("\xEF\xBB\xBF"
                            "中"),
                 QString("中"));
        // D6 D0 has no byte order mark and is not valid UTF-8, so it is read as GBK.
        QCOMPARE(decodeText("\xD6\xD0"), QString("中"));
        QCOMPARE(decodeText("\xFF\xFE\x2D\x4E"), QString("中")); // "Unicode" of a text editor
    }

    void files()
    {
        QTemporaryDir folder;
        const QString path = folder.filePath("b.txt");
        QVERIFY(writeText(path, "a\nb\n", ByteOrderMark::Yes, LineEnd::CrLf));
        QCOMPARE(*readFile(path), QByteArray("\xEF\xBB\xBF"
                                             "a\r\nb\r\n"));
        // The mark and the carriage returns are gone again, and the last line end yields no empty
        // third line.
        QCOMPARE(*readTextLines(path), QStringList({"a", "b"}));
        QVERIFY(!readFile(folder.filePath("none")) && !writeFile(folder.filePath("no/such"), "x"));
        QCOMPARE(findFile(folder.filePath("B.TXT")), path);

        QFile large(folder.filePath("large")); // takes no room on the disk
        // 3 GB are more than a QByteArray of Qt 5 can hold, so reading has to fail. The file is
        // removed at once because the files are counted below.
        QVERIFY(large.open(QIODevice::WriteOnly) && large.resize(qint64(3) << 30));
        QVERIFY(!readFile(large.fileName()) && large.remove());

        UnsyncedFile file(path);
        QVERIFY(file.open());
        // The announced size is larger than what follows; after the commit the file must hold just
        // the four bytes written.
        file.expect(1 << 20);
        QVERIFY(file.write("less") == 4 && file.commit());
        QCOMPARE(*readFile(path), QByteArray("less"));
        QVERIFY(!writeFileUnsynced(folder.filePath("no/such"), "x"));
        QVERIFY(!copyFile(folder.filePath("none"), path) && !copyFile(folder.path(), path));
        {
            // With room for no byte at all every write fails, and the old content of `path` must
            // survive it.
            const FullDisk full;
            QVERIFY(!writeFile(path, "new") && !writeFileUnsynced(path, "new"));
            QVERIFY(!copyFile(path, folder.filePath("copy")));
        }
        QCOMPARE(*readFile(path), QByteArray("less"));
        QCOMPARE(QDir(folder.path()).entryList(QDir::Files).size(), 1); // nothing left behind

        const QByteArray parts = QByteArray((1 << 20) + 1, 'x'); // more than is copied at once
        QVERIFY(writeFile(path, parts) && copyFile(path, folder.filePath("copy")));
        QCOMPARE(*readFile(folder.filePath("copy")), parts);
        {
            // The limit is one byte below the size of the file, so copying fails only near its
            // end. The part already written must be removed.
            const FullDisk almost(1 << 20);
            QVERIFY(!copyFile(path, folder.filePath("cut")) && !QFile::exists(folder.filePath("cut")));
        }

        QDir(folder.path()).mkdir("sub");
        // Written out of order to show that the lists are sorted. listFontFiles skips
        // "01_font.bin" for its small f and does not look into "sub".
        for (const char *name : {"02_Font.bin", "01_font.bin", "sub/03_Font.ttf", "00_Font.ttf"})
            QVERIFY(writeFile(folder.filePath(name), "x"));
        QCOMPARE(listFontFiles(folder.path() + "/"), QStringList({"00_Font.ttf", "02_Font.bin"}));
        // The folder is given relative to the working directory, yet the names come back relative
        // to the folder itself.
        QCOMPARE(listFilesBelow(QDir().relativeFilePath(folder.path()), {"*.ttf"}),
                 QStringList({"00_Font.ttf", "sub/03_Font.ttf"}));
    }

    void namesInAnotherCase()
    {
        QTemporaryDir folder;
        // Without a match findFile returns the path as it was asked for, so "BAR.PNG" coming back
        // means that no such file exists.
        const auto find = [&](const char *name) {
            return QFileInfo(findFile(folder.filePath(name))).fileName();
        };
        const auto date = [&](int secondsAgo) { // what has just changed is looked at each time
            std::filesystem::last_write_time(folder.path().toStdString(),
                                             std::filesystem::file_time_type::clock::now() -
                                                 std::chrono::seconds(secondsAgo));
        };
        // A folder changed just now, an hour ago and an hour ahead of the clock. Each time a new,
        // a renamed and a removed file must be noticed at once, whatever was remembered from the
        // lookup before.
        for (int age : {0, 3600, -3600}) {
            QVERIFY(writeFile(folder.filePath("Icon.png"), "x"));
            date(age);
            QCOMPARE(find("ICON.PNG"), QString("Icon.png"));
            QCOMPARE(find("BAR.PNG"), QString("BAR.PNG"));
            QVERIFY(writeFile(folder.filePath("bar.png"), "x"));
            QCOMPARE(find("BAR.PNG"), QString("bar.png"));
            QVERIFY(QFile::rename(folder.filePath("bar.png"), folder.filePath("Bar.png")));
            QCOMPARE(find("BAR.PNG"), QString("Bar.png"));
            QVERIFY(QFile::remove(folder.filePath("Bar.png")));
            QCOMPARE(find("BAR.PNG"), QString("BAR.PNG"));
        }
    }

    void settingsFiles()
    {
        QTemporaryDir folder;
        const QString path = folder.filePath("a.ini");
        // Commas, quotes, backslashes and a leading "@" have a meaning in ini files, and "Top"
        // belongs to no group. The byte 0C is followed by the digit "1", which must not be taken
        // as part of its escape.
        const QMap<QString, QVariant> values{{"set/Number", 5},
                                             {"set/Path", "/tmp/a, \"b\\c\"/项目 1.uiprj"},
                                             {"set/Paths", QStringList{"/tmp/a,b", "/tmp/项目"}},
                                             {"set/Bytes", QByteArray("\0a\xFF\x0C"
                                                                      "1",
                                                                      5)},
                                             {"Top", "@x"}};
        {
            // The file is written at the latest when the object is destroyed, so the block must
            // end before it is read.
            QSettings written(path, wholeIniFormat());
            for (auto value = values.begin(); value != values.end(); ++value)
                written.setValue(value.key(), *value);
        }
        const QByteArray file = *readFile(path);
        QSettings read(path, QSettings::IniFormat); // as all programs can
        read.setIniCodec("UTF-8");
        // Numbers come back from the file as text, so both sides are compared as lists of strings;
        // the bytes follow separately.
        for (auto value = values.begin(); value != values.end(); ++value)
            QCOMPARE(read.value(value.key()).toStringList(), value->toStringList());
        QCOMPARE(read.value("set/Bytes"), values["set/Bytes"]);
        {
            // 2000 characters do not fit into 1000 bytes. The file must then be as before, not cut
            // off.
            const FullDisk almost(1000); // there is room for the lock
            QSettings(path, wholeIniFormat()).setValue("set/Path", QString(2000, 'x'));
        }
        QCOMPARE(*readFile(path), file);

        const QString edited = folder.filePath("edited.ini");
        // A line without "=" is no proper entry. Changing one value must still not lose the
        // others.
        QVERIFY(writeFile(edited, "no value\n" + file));
        QSettings(edited, wholeIniFormat()).setValue("set/Number", 6);
        QVERIFY(readFile(edited)->contains("项目 1.uiprj"));
    }

    // What a project from somebody else may hold.
    void linksAndPipes()
    {
        QTemporaryDir folder;
        const QString users = folder.filePath("private"), link = folder.filePath("link");
        // Only the owner may read it, which the last check of the loop looks at again.
        QVERIFY(writeFile(users, "mine") &&
                QFile::setPermissions(users, QFile::ReadOwner | QFile::WriteOwner));
        for (auto write : {&writeFile, &writeFileUnsynced}) {
            // In the second round a plain file stands here, left by the first write.
            QFile::remove(link);
            // Writing to the link must put a file in its place; followed, it would overwrite
            // "private".
            QVERIFY(QFile::link(users, link) && write(link, "new"));
            QCOMPARE(*readFile(link), QByteArray("new"));
            QCOMPARE(*readFile(users), QByteArray("mine"));
            // Writing to the file itself must not open it to other users, even if a new file takes
            // its place.
            QVERIFY(write(users, "mine") && !(QFile::permissions(users) & QFile::ReadOther));
        }
        const QString pipe = folder.filePath("pipe.png");
        QCOMPARE(::mkfifo(QFile::encodeName(pipe).constData(), 0600), 0);
        // Opening a pipe for reading normally waits for a writer, and there is none. All three
        // must refuse it without waiting, or the test would hang.
        QVERIFY(!readFile(pipe) && !copyFile(pipe, link) && imageSizeOf(pipe).isEmpty());
    }
};

QTEST_APPLESS_MAIN(TestText)
#include "test_text.moc"
