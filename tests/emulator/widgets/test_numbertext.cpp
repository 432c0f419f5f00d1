/*
 * Checks how numberText() writes integers as decimal text, with and without leading zeros. Each
 * row of written_data() holds one value with both expected texts, and Qt Test calls written() once
 * for each row.
 */
#include "emulator/widgets/numbertext.h"

#include <QtTest>

class TestNumberText : public QObject
{
    Q_OBJECT

private slots:
    void written_data()
    {
        QTest::addColumn<qint64>("value");
        QTest::addColumn<int>("integerDigits");
        QTest::addColumn<int>("decimalDigits");
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("withLeadingZeros");
        const auto add = [](qint64 value, int integerDigits, int decimalDigits, const char *text,
                            const char *withLeadingZeros) {
            QTest::addRow("%lld, %d.%d", value, integerDigits, decimalDigits)
                << value << integerDigits << decimalDigits << QString(text) << QString(withLeadingZeros);
        };
        add(0, 3, 0, "0", "000");
        add(-7, 3, 0, "-7", "-007");
        // The value counts hundredths here: 5 is 0.05, with a zero kept before the point.
        add(5, 3, 2, "0.05", "000.05");
        // Too many digits lose the leading ones: 12345 in three places is 345. In the next row
        // 10005 leaves 0005, whose zeros go as well unless asked for.
        add(12345, 3, 0, "345", "345");
        add(10005, 4, 0, "5", "0005");
        add(125, 0, 2, "0.25", "0.25");
        add(12, 20, 0, "12", "00000000000000000012");
        add(1234567890123456789, 19, 0, "1234567890123456789", "1234567890123456789");
        add(1234567890123456789, 15, 3, "234567890123456.789", "234567890123456.789");
        // The magnitude of this value does not fit into qint64, so simply negating it would
        // overflow.
        add(std::numeric_limits<qint64>::min(), 19, 0, "-9223372036854775808", "-9223372036854775808");
    }

    void written()
    {
        QFETCH(qint64, value);
        QFETCH(int, integerDigits);
        QFETCH(int, decimalDigits);
        QTEST(QString(numberText(value, true, {integerDigits, decimalDigits})), "text");
        QTEST(QString(numberText(value, true, {integerDigits, decimalDigits, true})), "withLeadingZeros");
    }
};

QTEST_GUILESS_MAIN(TestNumberText)
#include "test_numbertext.moc"
