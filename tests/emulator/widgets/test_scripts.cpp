// Runs the device scripts given as arguments, or else those of the folder "scripts": they describe a small
// project (scriptproject.h), use it and check what it does. A new one needs no new build.
// Time passes only as a script says. Each one runs with the screen turned in all four ways; places are always
// those that a user sees.
//
//   start                                    the project described so far
//   project Folder/Name.uiprj | image FILE   or another one, or a built image
//   touch 40 30 | release | tap 40 30 | key Right
//   cycles 3 | ms 500 | seconds 2
//   write 0x0010 5 6 | text 0x0020 Hello     words, or characters of one byte
//   expect 0x0010 5 [uint]                   a variable, a "short" unless told otherwise
//   expect text 0x0020 Hello
//   expect page 1
//   expect light 60                          of the panel: 0 to 63
//   expect pixel 10 20 #ff0000
//   mark
//   expect same|changed 0 0 100 50           the part of the picture since "mark" or "start"
//   expect picture 0 0 100 50 name.png       a file beside the script
//   expect preview [0 0 100 50]              the page, or a part of it, as the designer shows it
//   expect report 41 FF FF 00 05             the next one; "none" when there is no other
//   save name.png                            into the folder "screens" beside the test program
//   save name.image                          the image itself, for fuzz_emulator
#include "script.h"

#include <QApplication>
#include <QDir>
#include <QtTest>

class TestScripts : public QObject
{
    Q_OBJECT

public:
    QStringList scripts;

private slots:
    void runs_data()
    {
        QTest::addColumn<QString>("file");
        QTest::addColumn<int>("rotation");
        for (const QString &script : scripts)
            for (int rotation = 0; rotation < 4; ++rotation)
                QTest::addRow("%s, %d degrees", qPrintable(QFileInfo(script).fileName()), 90 * rotation)
                    << script << rotation;
    }

    void runs()
    {
        QFETCH(QString, file);
        QFETCH(int, rotation);
        const QString fault = Script(file, rotation).run();
        QVERIFY2(fault.isEmpty(), qPrintable(fault));
    }
};

int main(int argc, char *argv[])
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(argc, argv);
    TestScripts test;
    QStringList options;
    for (const QString &argument : application.arguments())
        (argument.endsWith(".txt") ? test.scripts : options) += argument;
    const QDir all(SOURCE_DIR "/tests/emulator/widgets/scripts");
    if (test.scripts.isEmpty())
        for (const QString &name : all.entryList({"*.txt"}, QDir::Files))
            test.scripts += all.filePath(name);
    return QTest::qExec(&test, options);
}

#include "test_scripts.moc"
