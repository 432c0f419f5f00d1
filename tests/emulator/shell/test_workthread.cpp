/*
 * Runs a module in its own thread while the thread that should show its pictures sleeps. One
 * connection counts the cycles in the module's thread, the other waits for this thread's event
 * loop, as a window would.
 */
#include "common/files.h"
#include "emulator/shell/workthread.h"
#include "tests/emulator/widgets/scriptproject.h"
#include "tests/emulator/widgets/testbuild.h"

#include <QTemporaryDir>
#include <QtTest>

class TestWorkThread : public QObject
{
    Q_OBJECT

private slots:
    // Pictures that wait for a window which hangs would take all memory. It gets the newest in the end.
    void aWindowThatHangs()
    {
        constexpr int cycles = 60;
        QTemporaryDir folder;
        ScriptProject project(folder.path());
        for (const QString line : {"picture 0000_bar.png 60 20 #00ff00", "page 100 40 #0000ff",
                                   "progress_0 0 0 60 20 writeAddr=0x0010 barIcon=0000_bar.png maxValue=60"})
            QCOMPARE(project.add(line.split(' '), line), QString());
        const QString image = folder.filePath("Flash.bin");
        QVERIFY(writeFile(image, buildFlashImage(*project.finish())));

        QImage shown;
        // Counted in the module's thread and read in this one, so it must be atomic. Both
        // variables are declared before the module, whose connections refer to them.
        std::atomic<int> told = 0;
        WorkThread module;
        connect(
            &module, &WorkThread::cycleDone, &module, [&] { ++told; }, Qt::DirectConnection);
        connect(&module, &WorkThread::cycleDone, this,
                [&](auto &, const QImage &picture) { shown = picture; });
        module.load(image);
        // This thread handles no events for at least 60 * 20 = 1200 ms.
        for (int value = 1; value <= cycles; ++value) {
            module.post([value](Device &device) { device.write(0x0010, QByteArray(1, 0) + char(value)); });
            QThread::msleep(20);
        }
        // Fewer than 40 reports for 60 writes show that the module holds back.
        QVERIFY(told > 0 && told < cycles * 2 / 3);
        // The bar grows a pixel with each unit, so x 59 turns green only with the last value, 60.
        QTRY_COMPARE(shown.pixelColor(59, 10), QColor(Qt::green));
    }
};

QTEST_MAIN(TestWorkThread)
#include "test_workthread.moc"
