/*
 * Checks that callToFront() restores the minimized window of a program that has called
 * comeWhenCalled(), more than once, and leaves hidden windows hidden.
 */
#include "look/front.h"

#include <QWidget>
#include <QtTest>

class TestFront : public QObject
{
    Q_OBJECT

private slots:
    void comesWhenCalled()
    {
        const QString program = "Called" + QString::number(QCoreApplication::applicationPid());
        QWidget window, hidden;
        window.showMinimized();
        callToFront(program); // before it runs: nobody is asked
        comeWhenCalled(program);
        // Gives a stray call time to arrive before its absence is checked.
        QTest::qWait(100);
        QVERIFY(window.isMinimized());
        for (int call = 0; call < 2; ++call) {
            window.showMinimized();
            callToFront(program);
            QTRY_VERIFY(!window.isMinimized());
            QVERIFY(!hidden.isVisible());
        }
    }
};

QTEST_MAIN(TestFront)
#include "test_front.moc"
