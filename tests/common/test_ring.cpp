/*
 * Checks which part of a ring picture is left after ringUpTo and where pointOnRing puts an angle.
 * The former test relies on the latter: it takes eight points around the ring and notes which of
 * them are still opaque. Angles begin straight down and go clockwise.
 */
#include "common/ring.h"

#include <QtTest>

class TestRing : public QObject
{
    Q_OBJECT

private slots:
    void upTo_data()
    {
        QTest::addColumn<int>("degrees");
        QTest::addColumn<QString>("left"); // of eight points, from just after straight down on
        QTest::newRow("nothing") << 0 << "........";
        QTest::newRow("below") << -30 << "........";
        QTest::newRow("an eighth") << 45 << "#.......";
        QTest::newRow("a quarter") << 90 << "##......";
        QTest::newRow("half") << 180 << "####....";
        QTest::newRow("three quarters and a bit") << 315 << "#######.";
        QTest::newRow("all") << 360 << "########";
        QTest::newRow("more than all") << 720 << "########";
    }

    void upTo()
    {
        QFETCH(int, degrees);
        QImage ring(120, 80, QImage::Format_RGB32);
        ring.fill(Qt::red);
        const QImage swept = ringUpTo(ring, degrees);
        QCOMPARE(swept.size(), ring.size());
        QString left;
        // The angles 22, 67 and so on to 337 lie in the middle of each eighth, well away from the
        // edges of the sweep. At 315 degrees the point at 292 is left and the one at 337 is gone.
        for (int angle = 22; angle < 360; angle += 45)
            left += qAlpha(swept.pixel(pointOnRing({60, 40}, 30, angle))) ? u'#' : u'.';
        QTEST(left, "left");
    }

    void points()
    {
        const QPoint centre(100, 100);
        QCOMPARE(pointOnRing(centre, 50, 0), QPoint(100, 150));
        QCOMPARE(pointOnRing(centre, 50, 90), QPoint(50, 100));
        // The exact height is 100 - 43.3 = 56.7; the distance is cut to 43, which gives 57.
        QCOMPARE(pointOnRing(centre, 50, 210), QPoint(125, 57)); // cut toward the centre
    }
};

QTEST_GUILESS_MAIN(TestRing)
#include "test_ring.moc"
