/*
 * Checks how the variable list turns typed text into bytes, decides whether they may be written at
 * an address, and shows them again as text. The same types also steer the hexadecimal input and
 * come out of the designer's CSV lists. None of this needs a window, so the tests run without a
 * GUI application.
 */
#include "common/files.h"
#include "emulator/shell/variablelist.h"

#include <QTemporaryDir>
#include <QtTest>

namespace {

VariableType number(ValueType type)
{
    return {false, type};
}

// The kind of number stays at its default here, as the encoding is what tells texts apart.
VariableType text(VariableEncoding encoding)
{
    return {true, {}, encoding};
}

} // namespace

// QTest keeps the table's cells as QVariant, which needs the type declared before addColumn uses
// it.
Q_DECLARE_METATYPE(VariableType)

class TestVariables : public QObject
{
    Q_OBJECT

private slots:
    void writtenAndReadBack_data()
    {
        QTest::addColumn<VariableType>("type");
        QTest::addColumn<int>("address");
        QTest::addColumn<QString>("typed");
        QTest::addColumn<QByteArray>("stored"); // in hexadecimal; empty when it is not written
        QTest::addColumn<QString>("shown");
        const auto add = [](const char *name, const VariableType &type, int address, const char *typed,
                            const char *stored, const char *shown) {
            QTest::newRow(name) << type << address << QString(typed) << QByteArray(stored) << QString(shown);
        };
        // A char fills the low byte of a word: 300 is 0x12C, of which 2C, or 44, is left. Likewise
        // 70000 is 0x11170 and keeps 0x1170, or 4464.
        add("char", number(ValueType::Char), 0x1000, "300", "002c", "44");
        add("negative", number(ValueType::Short), 0x1000, "-1", "ffff", "65535");
        add("too large", number(ValueType::Short), 0x1000, "70000", "1170", "4464");
        // An int takes two words. At 0x5FFE it fills the last two before 0x6000; one address later
        // its second word would lie outside, so nothing is written.
        add("int at the end", number(ValueType::Int), 0x5FFE, "1", "00000001", "1");
        add("int behind the end", number(ValueType::Int), 0x5FFF, "1", "", "0");
        add("between the windows", number(ValueType::Short), 0x6000, "1", "", "0");
        add("register", number(ValueType::Ushort), 0x7001, "33", "0021", "33");
        add("registers are words", number(ValueType::Uint), 0x7001, "33", "", "0");
        add("curve", number(ValueType::Short), 0xC001, "150", "0096", "0"); // the host reads none
        add("curves take words", number(ValueType::Int), 0xC001, "150", "", "0");
        add("longlong", number(ValueType::Longlong), 0x1000, "-1", "ffffffffffffffff", "-1");
        // Texts are stored with a closing zero, which takes two bytes in Unicode.
        add("UTF-8", text(VariableEncoding::Utf8), 0x1000, "AB", "414200", "AB");
        add("Unicode", text(VariableEncoding::Unicode), 0x1000, "AB", "004100420000", "AB");
        add("GBK", text(VariableEncoding::Gbk), 0x1000, "中", "d6d000", "中");
        // A character the encoding lacks is stored as a question mark, 3f.
        add("BIG5 lacks one", text(VariableEncoding::Big5), 0x1000, "中们", "a4a43f00", "中?");
        add("no whole number", number(ValueType::Short), 0x1000, "22.5", "", "0");
        // Only one word is left at 0x5FFF, and AB with its zero needs three bytes.
        add("text too long", text(VariableEncoding::Gbk), 0x5FFF, "AB", "", "");
    }

    void writtenAndReadBack()
    {
        QFETCH(VariableType, type);
        QFETCH(int, address);
        QFETCH(QString, typed);
        QFETCH(QByteArray, stored);
        const QByteArray bytes = variableBytes(typed, type);
        // An empty stored column stands both for input that gives no bytes and for an address that
        // takes none; isWritable() must refuse either.
        QCOMPARE(isWritable(address, bytes, type), !stored.isEmpty());
        VarMemory memory;
        if (!stored.isEmpty()) {
            QCOMPARE(bytes.toHex(), stored);
            memory.setBytes(address, bytes);
        }
        // Without a write the memory is still blank, so numbers read as 0 and texts as empty.
        QTEST(readVariableText(memory, address, type), "shown");
    }

    void hexadecimalInput()
    {
        // Zero bytes between the letters are left out of a text.
        QCOMPARE(valueOfHex("41 00 42", text(VariableEncoding::Gbk)), QString("AB"));
        QCOMPARE(valueOfHex("7FFF", number(ValueType::Short)), QString("32767"));
        QCOMPARE(valueOfHex("0041", number(ValueType::Char)), QString("65"));
        QCOMPARE(valueOfHex("123456789", number(ValueType::Longlong)), QString("4886718345"));
        // Empty input and a character that is no hexadecimal digit both give an empty string
        // rather than 0.
        QCOMPARE(valueOfHex("", number(ValueType::Short)), QString());
        QCOMPARE(valueOfHex("12,5", number(ValueType::Short)), QString());
    }

    void listsOfTheDesigner()
    {
        const QTemporaryDir folder;
        const QString display = folder.filePath("DisplayWidget.csv"),
                      touch = folder.filePath("TouchWidget.csv");
        writeFile(touch, "PageID,WidgetName,Name    ,WriteAddr,Length,\n"
                         "2,slider_0,Speed,0x0010,1,\n"
                         "2,button_0,Go, ,0,\n"
                         "5,rtouch_0,Angle,0x0011,1,\n");
        // With one of the two lists missing there are no rows at all.
        QVERIFY(loadWidgetCsv(display, touch).isEmpty());
        // Title has a parameter address and so gets a second row, while 0xFFFF gives none. Short
        // breaks off after that address and is left out. Lamp has no address to write but keeps
        // its parameter row, and the timer yields three rows.
        writeFile(display, "PageID,WidgetName,Name    ,WriteAddr,Length,ParameterAddr,Length\n"
                           "1,label_0,Title,0x0020,8,0x3000,,9\n"
                           "1,label_1,Short,0x0020,8,0x3000\n"
                           "3,number_0,Bit,0x0030,1,0xFFFF,,41\n"
                           "3,number_1,Far,0x0031,1,0xFFFF,,83\n"
                           "3,icon_0,Lamp, ,0,0x3100,\n"
                           "4,uitimer_0,Wait,0x0040,1,0x3200,,0x0041,,0x0042\n");
        QStringList names;
        const QVector<AddressRow> rows = loadWidgetCsv(display, touch);
        for (const AddressRow &row : rows)
            names += row.page + ' ' + row.description + ' ' + row.address;
        // The rows of both lists are merged in the order of their pages, whichever file they come
        // from.
        QCOMPARE(names,
                 QStringList({"1 Title 0x0020", "1 Title_VectorAddr 0x3000", "2 Speed 0x0010", "3 Bit 0x0030",
                              "3 Far 0x0031", "3 Lamp_VectorAddr 0x3100", "4 Wait_CalcAddr 0x0040",
                              "4 Wait_PresetAddr 0x0041", "4 Wait_CtrlAddr 0x0042", "5 Angle 0x0011"}));
        // The last cell of a display line decides the type: here 9 gives Unicode, 41 a short and
        // 83 a longlong.
        QCOMPARE(rows[0].type.encoding, VariableEncoding::Unicode);
        QCOMPARE(rows[3].type.number, ValueType::Short);
        QCOMPARE(rows[4].type.number, ValueType::Longlong);
    }
};

QTEST_GUILESS_MAIN(TestVariables)
#include "test_variables.moc"
