/*
 * Checks how command files become rows and rows become bytes to send. A file is parsed into rows
 * and written back, a row yields a body or a delay, and sendSteps() and spreadSteps() arrange
 * these into steps. The textOf() helpers turn rows and steps into short strings, so that one
 * comparison covers a whole value.
 */
#include "common/hexlists.h"
#include "debugger/commandfile.h"

#include <QtTest>

namespace {

QString textOf(const CommandRow &row)
{
    return QStringList{row.description, row.isSelected ? "x" : "", row.cmd, row.addr, row.data}.join('|');
}

CommandRow rowOf(const char *cmd, const char *addr, const char *data)
{
    return {"", true, cmd, addr, data, ""};
}

// Steps as "10100000 01,..|500|...": bodies of one block separated by ",".
QString textOf(const QVector<SendStep> &steps)
{
    QStringList texts;
    for (const SendStep &step : steps) {
        QStringList bodies;
        for (const QByteArray &body : step.bodies)
            bodies += body.toHex();
        // The delay is glued to the bodies before it: 1010040005 with 7 ms reads "10100400057ms".
        texts += bodies.join(',') + (step.delayMs ? QString::number(step.delayMs) + "ms" : QString());
    }
    return texts.join('|');
}

} // namespace

class TestCommands : public QObject
{
    Q_OBJECT

private slots:
    void readingFiles_data()
    {
        QTest::addColumn<QByteArray>("line");
        QTest::addColumn<QString>("row");
        QTest::newRow("plain") << QByteArray("Set page,select,10 0084 5A 01 00 01\r")
                               << "Set page|x|10|0084|5A 01 00 01";
        // Without blanks the digits are split by count: two for the command, four for the address,
        // the rest for the data. "Select" with a capital leaves the row unselected.
        QTest::newRow("no blanks") << QByteArray("a,Select,100084000100") << "a||10|0084|00 01 00";
        // Data digits are paired from the right, so the odd one stands alone in front.
        QTest::newRow("two parts") << QByteArray("a,03 0084 12345") << "a||03|0084|1 23 45";
        QTest::newRow("remark") << QByteArray("a,select,10 0084 0001 (set \"page\")") << "a|x|10|0084|00 01";
        QTest::newRow("remark in GBK")
            << QByteArray("\xD6\xD0,select,10 0084 0001 \xD6\xD0/1") << "中|x|10|0084|00 01";
        QTest::newRow("short") << QByteArray("a,select,03 10") << "a|x|03|10|";
        // Percent signs hold the places of an empty command and address, so that 5A is still read
        // as data.
        QTest::newRow("empty cells") << QByteArray("a,select,%% %%%% 5A") << "a|x|||5A";
        QTest::newRow("delay") << QByteArray("Daley(ms),unselect,++  10000") << "Daley(ms)||++||10000";
        QTest::newRow("comment") << QByteArray("//a,select,10 0084") << "";
        QTest::newRow("no command") << QByteArray("a") << "bad";
        QTest::newRow("four parts") << QByteArray("a,b,c,d") << "bad";
    }

    void readingFiles()
    {
        QFETCH(QByteArray, line);
        QFETCH(QString, row);
        const CommandFile file = parseCommandFile(line + "\n\n");
        QCOMPARE(file.hasBadLines ? "bad" : file.rows.isEmpty() ? "" : textOf(file.rows[0]), row);
    }

    void filesLoseNothing()
    {
        // Rows that are easy to misread as text: a comma in the title, a title that starts with //
        // like a comment line, quotes and brackets in the data, and empty cells.
        const QVector<CommandRow> rows = {
            {"Set page, then wait", true, "10", "0084", "5A 01 00 01", ""},
            {"//中文", false, "10", "1000", "00 \"a, (b)\" /say \"c\"", ""},
            {"", false, "", "", "5A", ""},
            {"only a title", true, "", "", "", ""},
            newDelayRow(),
        };
        // The untouched new row is not written, so the delay is the last line.
        const QString text = commandFileText(rows + QVector<CommandRow>{newCommandRow()});
        QVERIFY(text.startsWith("Set page, then wait,select,10 0084 5A 01 00 01\n"));
        QVERIFY(text.endsWith("Daley(ms),unselect,++  1000\n"));
        const CommandFile file = parseCommandFile(text.toUtf8());
        QVERIFY(!file.hasBadLines);
        QCOMPARE(file.rows.size(), rows.size());
        for (int i = 0; i < rows.size(); ++i)
            QCOMPARE(textOf(file.rows[i]), textOf(rows[i]));

        // Short cells come back padded with zeros: 3 as 03 and 84 as 0084.
        const CommandRow shortAddress =
            parseCommandFile(commandFileText({rowOf("3", "84", "00 01")}).toUtf8()).rows[0];
        QCOMPARE(textOf(shortAddress), QString("|x|03|0084|00 01"));
        QCOMPARE(parseCommandFile(commandFileText({rowOf("1", "", "")}).toUtf8()).rows[0].cmd, QString("01"));
    }

    void bodies()
    {
        // Blanks do not separate bytes: the digits of "0 0 01" are joined and give 00 01.
        QCOMPARE(rowOf("10", "1000", "0 0 01").body().toHex(), QByteArray("1010000001"));
        QCOMPARE(rowOf("10", "1000", "00 \"A B\" /remark").body().toHex(), QByteArray("10100000412042"));
        QCOMPARE(rowOf("10", "1000", "0x41").body().toHex(), QByteArray("1010000041")); // a word
        // An odd number of digits, a comma or a stray letter gives no body at all, not a partial
        // one.
        for (const char *refused : {"001", "10, 20", "5Ah A5h"})
            QCOMPARE(rowOf("10", "1000", refused).body(), QByteArray());
        QCOMPARE(newDelayRow().body(), QByteArray());
        QCOMPARE(rowOf("++", "1001", "500 ms").delayMs(), 500); // a delay has no address
    }

    void steps()
    {
        // The writes to 1000 and 1001 follow each other and share one body. The row with the
        // single digit 1 has no body and is left out, and the read stays a body of its own.
        const QVector<CommandRow> rows = {rowOf("10", "1000", "0001"), rowOf("10", "1001", "0002"),
                                          rowOf("10", "1002", "1"),    rowOf("03", "1002", "0001"),
                                          rowOf("10", "1003", "0004"), rowOf("++", "", "50"),
                                          rowOf("++", "", "10"),       rowOf("10", "1004", "0005")};
        const auto block = sendSteps(rows);
        QCOMPARE(textOf(block), QString("10100000010002,0310020001,1010030004|50ms|10ms|1010040005"));
        // Each body becomes a step of its own with a delay of 7 ms, while the pauses of 50 and 10
        // ms stay as they are.
        QCOMPARE(textOf(spreadSteps(block, 7)),
                 QString("101000000100027ms|03100200017ms|10100300047ms|50ms|10ms|10100400057ms"));
    }
};

QTEST_APPLESS_MAIN(TestCommands)
#include "test_commands.moc"
