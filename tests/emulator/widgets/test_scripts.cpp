// Runs the device scripts of the folder "scripts", or those that the variable DEVICE_SCRIPTS names: they
// describe a small project (scriptproject.h), use it and check what it does. A new one needs no new build.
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

#include <QDir>
#include <QtTest>

class TestScripts : public QObject
{
    Q_OBJECT

private slots:
    void runs_data()
    {
        QTest::addColumn<QString>("file");
        QTest::addColumn<int>("rotation");
        const QString wanted =
            qEnvironmentVariable("DEVICE_SCRIPTS", SOURCE_DIR "/tests/emulator/widgets/scripts");
        const QFileInfo place(wanted);
        const QDir folder(place.isDir() ? wanted : place.path());
        for (const QString &name :
             folder.entryList({place.isDir() ? "*.txt" : place.fileName()}, QDir::Files))
            for (int rotation = 0; rotation < 4; ++rotation)
                QTest::addRow("%s, %d degrees", qPrintable(name), 90 * rotation)
                    << folder.filePath(name) << rotation;
    }

    void runs()
    {
        QFETCH(QString, file);
        QFETCH(int, rotation);
        const QString fault = Script(file, rotation).run();
        QVERIFY2(fault.isEmpty(), qPrintable(fault));
    }
};

QTEST_MAIN(TestScripts)
#include "test_scripts.moc"
