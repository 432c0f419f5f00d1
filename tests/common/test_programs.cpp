/*
 * Starts a copy of this very test as another program and checks that startProgram and
 * isProgramRunning find it by its name. The copy sees ONLY_WAIT in its environment and merely
 * sleeps for a second.
 */
#include "common/programs.h"

#include <QFile>
#include <QtTest>

class TestPrograms : public QObject
{
    Q_OBJECT

private slots:
    void startsAProgramThatLiesBesideIt()
    {
        // The result is the error text, which must name the program; it is empty on success.
        QVERIFY(startProgram("NoSuchProgram").contains("NoSuchProgram"));

        const QString program = QCoreApplication::applicationDirPath() + "/BesideTheTest";
        QFile::remove(program);
        QVERIFY(QFile::copy(QCoreApplication::applicationFilePath(), program));
        QVERIFY(!isProgramRunning("BesideTheTest"));
        // The copy inherits this, so it must be set before the start.
        qputenv("ONLY_WAIT", "1");
        QCOMPARE(startProgram("BesideTheTest"), QString());
        QTRY_VERIFY(isProgramRunning("BesideTheTest"));
        // Part of a name must not count as the program.
        QVERIFY(!isProgramRunning("BesideTheTes"));
        // The process outlives its file and must still be found by name.
        QFile::remove(program); // as when it is built anew
        QVERIFY(isProgramRunning("BesideTheTest"));
        QTRY_VERIFY(!isProgramRunning("BesideTheTest"));
    }
};

int main(int argc, char *argv[])
{
    // Has to come before the tests are run, or the copy would run them too and start itself again.
    if (qEnvironmentVariableIsSet("ONLY_WAIT")) {
        QTest::qSleep(1000);
        return 0;
    }
    QCoreApplication application(argc, argv);
    TestPrograms test;
    return QTest::qExec(&test, argc, argv);
}
#include "test_programs.moc"
