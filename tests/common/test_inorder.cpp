/*
 * Runs makeInOrder with several numbers of threads and checks that the results are taken in the
 * order of their index and that few of them pile up.
 */
#include "common/inorder.h"

#include <QtTest>

class TestInOrder : public QObject
{
    Q_OBJECT

private slots:
    void resultsArriveInOrder()
    {
        for (int threads : {0, 1, 3, 8}) {
            // Atomic because several threads may count it; `taken` and `mostWaiting` are plain, so
            // the second function must not run twice at once.
            std::atomic<int> made = 0;
            int mostWaiting = 0;
            QVector<int> taken;
            makeInOrder(
                200, threads,
                [&](int i) {
                    // Every seventh result is slow, so that later ones are ready before it and
                    // would overtake it if the order were not kept.
                    if (i % 7 == 0)
                        std::this_thread::sleep_for(std::chrono::microseconds(200));
                    ++made;
                    return i * i;
                },
                [&](int i, int square) {
                    QCOMPARE(square, i * i);
                    taken += i;
                    // Counts results made but not yet taken, the present one being taken already.
                    // With 3 threads at most 6 may wait; with 0 none may, so making and taking
                    // must alternate.
                    mostWaiting = qMax(mostWaiting, made - taken.size());
                });
            QCOMPARE(taken.size(), 200);
            QVERIFY(std::is_sorted(taken.begin(), taken.end()));
            QVERIFY(mostWaiting <= 2 * threads);
        }
        makeInOrder(
            0, 4, [](int i) { return i; }, [](int, int) { QFAIL("nothing was made"); });
    }
};

QTEST_APPLESS_MAIN(TestInOrder)
#include "test_inorder.moc"
