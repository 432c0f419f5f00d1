#include "common/qrcode.h"

#include <QtTest>

class TestQrCode : public QObject
{
    Q_OBJECT

private slots:
    void margins_data()
    {
        QTest::addColumn<int>("side");
        QTest::addColumn<int>("margin");
        QTest::newRow("50 pixels") << 50 << 3;
        QTest::newRow("100 pixels") << 100 << 5;
        QTest::newRow("150 pixels") << 150 << 10;
    }

    // The corner pattern begins with a dark module on every code.
    void margins()
    {
        QFETCH(int, side);
        QFETCH(int, margin);
        const QImage code = drawQrCode("SAMPLE-TEXT-01", side);
        QCOMPARE(code.size(), QSize(side, side));
        QCOMPARE(code.pixelColor(margin - 1, margin), QColor(Qt::white));
        QCOMPARE(code.pixelColor(margin, margin), QColor(Qt::black));
        QCOMPARE(code.pixelColor(side - margin - 1, margin), QColor(Qt::black));
        QCOMPARE(code.pixelColor(side - margin, margin), QColor(Qt::white));
    }

    // Modules 0 to 5 beside the corner pattern name the level and the mask: level H, mask 2.
    void levelAndMask()
    {
        const QImage code = drawQrCode(QString(), 20 + 21); // one pixel a module
        QString format;
        for (int x = 0; x < 5; ++x)
            format += code.pixelColor(10 + x, 10 + 8) == QColor(Qt::black) ? u'1' : u'0';
        QCOMPARE(format, QString("00111")); // 10 010 xor 10101
    }

    void length()
    {
        QVERIFY(!drawQrCode(QString(1273, u'a'), 500).isNull());
        QVERIFY(drawQrCode(QString(1274, u'a'), 500).isNull());
        QVERIFY(drawQrCode("text", 0).isNull());
    }
};

QTEST_GUILESS_MAIN(TestQrCode)
#include "test_qrcode.moc"
