// Damaged images show what is left of them; they never stop the emulator.
#include "common/files.h"
#include "common/pictures.h"
#include "damage.h"
#include "emulator/core/device.h"
#include "emulator/widgets/kinds.h"
#include "scriptproject.h"
#include "testbuild.h"

#include <QDir>
#include <QTemporaryDir>
#include <QtTest>
#include <random>

// One good image is built before the tests, and they work on shortened or altered copies of it, or
// on bytes made up from scratch.
class TestDamage : public QObject
{
    Q_OBJECT

private:
    QByteArray image;

private slots:
    void initTestCase()
    {
        const QTemporaryDir folder;
        ScriptProject project(folder.path());
        for (const char *line :
             {"set XSIZE 120", "set YSIZE 80", "set GBKCode 0", "font 00_Font16.bin 8x16",
              "picture 0000_key.png 20 20 #404040", "page 120 80 #202830",
              "button_0 0 0 20 20 unpressedIcon=0000_key.png pageGoto=Page0001",
              "number_0 30 0 40 16 writeAddr=0x0010", "label_0 30 20 60 16 writeAddr=0x0020 defaultText=Text",
              "slider_0 0 40 60 20 writeAddr=0x0010 barIcon=0000_key.png touch_W=60 touch_H=20",
              "keypad_0 70 40 40 20 writeAddr=0x0010 integerDigit=3 pageID=Page0001 fontID=00_Font16.bin",
              "page 60 40 #606060", "kbkey_0 0 0 20 20 keyCode=0x0031", "kbkey_1 30 0 20 20 keyCode=0x00F1"})
            QCOMPARE(project.add(QString(line).split(' '), line), QString());
        // The image is held in memory, as the folder vanishes with this method. A failed build
        // gives an empty image, which the size check catches. That check also keeps the step in
        // survivesMissingEnds() above 0; with fewer than 60 bytes its loop would not end.
        image = withoutVariables(buildFlashImage(*project.finish()));
        QVERIFY(image.size() > 1000);
    }

    void refusesWhatIsNoImage()
    {
        for (const QByteArray &bytes : {QByteArray(), QByteArray(100, 'x'), QByteArray(100000, '\xFF')}) {
            Device device(allWidgetKinds(), bytes, {});
            QVERIFY(!device.isGenuine());
            device.touch({10, 10});
            // The first step draws the message and the second has nothing left to change, even
            // after a touch.
            QVERIFY(!device.step().changed.isEmpty()); // tells so
            QVERIFY(device.step().changed.isEmpty());
        }
    }

    void tellsSoUprightOnTurnedScreens()
    {
        QVector<QImage> seen;
        for (quint8 rotation = 0; rotation < 4; ++rotation) {
            UiConfig config;
            config.rotate = rotation;
            // Odd rotations exchange the sides, so each picture measures 200x100 once it is turned
            // back and can be compared with the first.
            config.xSize = rotation % 2 ? 100 : 200;
            config.ySize = rotation % 2 ? 200 : 100;
            ByteWriter file;
            file.fill(0, uiConfigAddress);
            writeEntry(file, config);
            const Device device(allWidgetKinds(), file.data(), {});
            seen += turned(device.picture(), -rotation);
            QCOMPARE(seen.last(), seen.first());
        }
    }

    void survivesMissingEnds()
    {
        for (int size = 0; size < image.size(); size += image.size() / 60)
            useAnyImage(image.left(size));
    }

    void survivesChangedBytes()
    {
        // The fixed seed gives the same damage in each run, so a failure can be repeated. A
        // position may be drawn twice, so 40 is the upper limit of changed bytes.
        std::minstd_rand random(1);
        for (int i = 0; i < 60; ++i) {
            QByteArray changed = image;
            for (int changes = 0; changes < 40; ++changes)
                changed[int(random() % quint32(changed.size()))] = char(random());
            useAnyImage(changed);
        }
    }

    void survivesWhatOnceStoppedIt()
    {
        const QDir folder(SOURCE_DIR "/tests/emulator/widgets/damaged");
        // Another file in this folder becomes a case without a change here.
        for (const QString &name : folder.entryList(QDir::Files))
            useAnyImage(readFile(folder.filePath(name)).emptyIfUnread());
    }
};

// ScriptProject draws text with QFont and QPainter, which needs a GUI application.
QTEST_MAIN(TestDamage)
#include "test_damage.moc"
