#include "designer/programs.h"

#include <QFile>
#include <QtTest>

class TestPrograms : public QObject
{
    Q_OBJECT

private slots:
    void startsAProgramThatLiesBesideIt()
    {
        QVERIFY(startProgram("NoSuchProgram").contains("NoSuchProgram"));

        // Named for this run: another run of the tests may have its own.
        const QString name = "BesideTheTest" + QString::number(QCoreApplication::applicationPid());
        const QString program = QCoreApplication::applicationDirPath() + '/' + name;
        QFile::remove(program);
        QVERIFY(QFile::copy(QCoreApplication::applicationFilePath(), program));
        QVERIFY(!isProgramRunning(name));
        qputenv("ONLY_WAIT", "1");
        QCOMPARE(startProgram(name), QString());
        QTRY_VERIFY(isProgramRunning(name));
        QVERIFY(!isProgramRunning(name.chopped(1)));
        QFile::remove(program); // as when it is built anew
        QVERIFY(isProgramRunning(name));
        QTRY_VERIFY(!isProgramRunning(name));
    }
};

int main(int argc, char *argv[])
{
    if (qEnvironmentVariableIsSet("ONLY_WAIT")) {
        QTest::qSleep(1000);
        return 0;
    }
    QCoreApplication application(argc, argv);
    TestPrograms test;
    return QTest::qExec(&test, argc, argv);
}
#include "test_programs.moc"
