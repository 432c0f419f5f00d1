/*
 * Checks how project settings are turned into text and read back, and which values follow from
 * them. One test compares the text before and after a round trip, one feeds old and faulty lines
 * to the parser, and one changes fields directly.
 */
#include "project/settings.h"

#include <QtTest>

class TestSettings : public QObject
{
    Q_OBJECT

private slots:
    void fileKeepsEverything()
    {
        ProjectSettings settings;
        settings.icType = 8;
        settings.rotationIndex = 1;
        // The value has a colon of its own, so a line may be split at its first colon only.
        settings.userVersion = "V2: a";
        settings.fixedTimestamp = true;
        settings.buildTimestamp = QDateTime({2025, 3, 4}, {5, 6, 7});
        settings.otherLines = QStringList{"NewerKey: 5"};

        const QStringList lines = settingsText(settings).split('\n');
        QCOMPARE(lines.first(), QString("[INFO]"));
        QCOMPARE(lines.last(), QString("[INFO]"));
        QCOMPARE(lines[1], QString("UserID: 0x54565258"));
        for (const char *line :
             {"UserVer: V2: a", "ICType: 8", "compileDateTime: 2025-03-04 05:06:07", "NewerKey: 5"})
            QVERIFY2(lines.contains(line), line);
        // Comparing the texts covers each written line, the unknown key included.
        QCOMPARE(settingsText(parseSettings(lines)), lines.join('\n'));
    }

    void toleratesOldAndBadFiles()
    {
        // Zero and non-numeric values leave the defaults, 40 languages are cut to 32, and the
        // second LanguageNum is ignored. Rotation makes the height of 600 the design width.
        const ProjectSettings settings =
            parseSettings({"XSIZE:480", "YSIZE: 0", "Rotate: 3", "ICType: x", "LanguageNum: 40",
                           "LanguageNum: 2", "GBKCode: 0", "SupplierID: 0x0000000A", "Modbus"});
        QCOMPARE(settings.lcdWidth, 480);
        QCOMPARE(settings.lcdHeight, 600);
        QCOMPARE(settings.designWidth(), 600);
        QCOMPARE(settings.controller().code, 3);
        QCOMPARE(settings.languageCount, 32);
        QCOMPARE(settings.materialBlockKb(), 128);
        QCOMPARE(settings.supplierId(), 10u);
        QCOMPARE(settings.otherLines, QStringList("Modbus"));
    }

    void colourDepthFollowsTheController()
    {
        ProjectSettings settings;
        settings.colorOutputIndex = 1;
        QVERIFY(settings.color24Bit());
        // With this controller the output index no longer counts and the picture format decides.
        settings.icType = 8;
        QVERIFY(!settings.color24Bit());
        settings.pictureFormat = 1;
        QVERIFY(settings.color24Bit());
    }
};

QTEST_APPLESS_MAIN(TestSettings)
#include "test_settings.moc"
