#include "common/hexlists.h"
#include "format/commandframe.h"

#include <QtTest>

namespace {

QByteArray hex(const QByteArray &text)
{
    return QByteArray::fromHex(text);
}

QString frameOf(const QByteArray &text, const FrameOptions &options = {})
{
    return bytesToHexText(buildFrame(hex(text), options));
}

} // namespace

class TestCommandFrame : public QObject
{
    Q_OBJECT

private slots:
    void building()
    {
        QCOMPARE(frameOf("1070000001"), QString("5A A5 07 10 70 00 00 01 3E C3"));
        QCOMPARE(frameOf("03700001"), QString("5A A5 06 03 70 00 01 C0 7B"));
        QCOMPARE(frameOf("1070000001", {hex("5AA5"), true, false}), QString("5A A5 05 10 70 00 00 01"));
        QCOMPARE(frameOf("1010000001", {{}, false, true}), QString("10 10 00 00 01 20 C3"));

        const QByteArray zeros(2 * 255, '0'); // 258 bytes of body
        QVERIFY(frameOf("101000" + zeros).startsWith("5A A5 00 01 04 10"));
        QVERIFY(frameOf("031000" + zeros).startsWith("5A A5 04 03"));
    }

    void startBytes()
    {
        for (const char *good : {"0x5A,0xA5", "0X5A0xA5", "005A,00A5"})
            QCOMPARE(startBytesOf(good).value_or(""), hex("5AA5"));
        for (const char *bad : {"", "5AA5", "0x5A, 0xA5"})
            QVERIFY(!startBytesOf(bad));
    }

    void mergingWrites()
    {
        const struct
        {
            const char *first, *next, *merged;
        } cases[] = {
            {"10100000010002", "1010020003", "101000000100020003"},
            {"1010000001", "1010020003", ""},       // not the next address
            {"1010000001", "03100101", ""},         // a read
            {"0310000001", "1010010003", ""},       // after a read
            {"10100000010002FF", "1010020003", ""}, // half a word
            {"10FFFF0001", "1000000003", ""},       // addresses do not wrap
        };
        for (const auto &c : cases) {
            QByteArray body = hex(c.first);
            QCOMPARE(appendWrite(body, hex(c.next)), *c.merged != 0);
            QCOMPARE(body, hex(*c.merged ? c.merged : c.first));
        }
        QByteArray full = hex("100000") + QByteArray(65526, '\1');
        QVERIFY(!appendWrite(full, hex("107FFB0001")));
        full.chop(2);
        QVERIFY(appendWrite(full, hex("107FFA0001")));
    }

    void fields()
    {
        const struct
        {
            const char *frame;
            bool crc;
            const char *header, *length, *function, *address, *data, *check;
        } cases[] = {
            {"5AA50683000F010001", true, "5AA5", "06", "83", "000F", "01", "0001"},
            {"5AA50683000F010001", false, "5AA5", "06", "83", "000F", "010001", ""},
            {"5AA50403700001", false, "5AA5", "04", "03", "7000", "01", ""},
            {"5AA503824F4B", false, "5AA5", "03", "82", "", "4F4B", ""},
            {"5AA500012C10100000010002", true, "5AA500", "012C", "10", "1000", "0001", "0002"},
            {"5AA50110", true, "5AA5", "01", "10", "", "", ""},
        };
        for (const auto &c : cases) {
            const FrameFields fields = splitFrame(hex(c.frame), {hex("5AA5"), true, c.crc});
            QCOMPARE(fields.header, hex(c.header));
            QCOMPARE(fields.length, hex(c.length));
            QCOMPARE(fields.function, hex(c.function));
            QCOMPARE(fields.address, hex(c.address));
            QCOMPARE(fields.data, hex(c.data));
            QCOMPARE(fields.crc, hex(c.check));
        }
    }

    // Chunks are separated by "|"; pieces are frames in "[]" or other bytes.
    void splitting_data()
    {
        QTest::addColumn<QString>("chunks");
        QTest::addColumn<QString>("pieces");
        QTest::newRow("in pieces") << "5A|A5|06 83 00 0F 01|00|01"
                                   << "[5AA50683000F010001]";
        QTest::newRow("two at once") << "5AA503824F4B 5AA5018A"
                                     << "[5AA503824F4B][5AA5018A]";
        QTest::newRow("after noise") << "0011 5AA503824F4B"
                                     << "0011[5AA503824F4B]";
        QTest::newRow("noise only") << "0011|22"
                                    << "0011 22";
        QTest::newRow("zero padding") << "5AA5035AA54B 00000000"
                                      << "[5AA5035AA54B]00000000";
        QTest::newRow("half the next start") << "5AA503824F4B 5A|A5018A"
                                             << "[5AA503824F4B][5AA5018A]";
        QTest::newRow("cut short") << "5AA506 8300|5AA503824F4B"
                                   << "[5AA5068300][5AA503824F4B]";
        QTest::newRow("start bytes as data") << "5AA503 5AA501 5AA5018A"
                                             << "[5AA5035AA501][5AA5018A]";
        QTest::newRow("too short a length") << "5AA500 824F4B"
                                            << "[5AA500]824F4B";
        QTest::newRow("unfinished") << "5AA5038A"
                                    << "";
        QTest::newRow("cut short by silence") << "5AA5038A|-|00|5A|-"
                                              << "[5AA5038A]005A";
    }

    void splitting()
    {
        QFETCH(QString, chunks);
        QFETCH(QString, pieces);
        FrameSplitter splitter;
        QString found;
        for (const QString &chunk : chunks.split('|')) // "-" is silence
            for (const auto &piece : chunk == "-" ? splitter.finish(hex("5AA5"))
                                                  : splitter.add(hex(chunk.toLatin1()), hex("5AA5")))
                found += QString(piece.isFrame ? "[%1]" : "%1").arg(QString(piece.bytes.toHex().toUpper()));
        QCOMPARE(found, pieces.remove(' '));
    }
};

QTEST_APPLESS_MAIN(TestCommandFrame)
#include "test_commandframe.moc"
