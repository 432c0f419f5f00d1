/*
 * Builds a small project in a temporary folder, puts files or widget lines into it and compares
 * the whole text that checkProject() returns, so the order and the blank lines of the report count
 * too. Qt Test calls init() before each test slot, so a slot starts with a new 480x272 project
 * whose report is empty. The last slot runs clearProject() instead and looks at which files are
 * left.
 */
#include "common/files.h"
#include "flash/projectcheck.h"
#include "project/project.h"

#include <QImage>
#include <QTemporaryDir>
#include <QtTest>

class TestProjectCheck : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        folder = std::make_unique<QTemporaryDir>();
        ProjectSettings settings;
        settings.lcdWidth = 480;
        settings.lcdHeight = 272;
        project = Project::create(folder->filePath("Test.uiprj"), settings).project;
        QVERIFY(project);
        QCOMPARE(checkProject(*project), QString());
    }

    void namesAndNumbers()
    {
        // Icon/0001.png and Icon/0001_a.png share the number 0001, and only the second is
        // reported. A name without a leading digit (abcd.png) and 0004.jpeg bring no complaint,
        // while 1_start.png and FontBin/1.bin have too few digits. The report sorts by folder and
        // name, not in the order of creation here.
        for (const char *name :
             {"Icon/0001.png", "Icon/0001_a.png", "Icon/abcd.png", "Icon/1_start.png", "Icon/0002.old.png",
              "Icon/0003-x.png", "Icon/0004.jpeg", "FontBin/16_Song.bin", "FontBin/1.bin"})
            add(name);
        QCOMPARE(checkProject(*project), QString("Incorrect file naming!\n"
                                                 "FontBin Folder:\n"
                                                 "\"PATH/FontBin/1.bin\"\n"
                                                 "Icon Folder:\n"
                                                 "\"PATH/Icon/0002.old.png\"\n"
                                                 "\"PATH/Icon/0003-x.png\"\n"
                                                 "\"PATH/Icon/1_start.png\"\n"
                                                 "\n"
                                                 "File name is repeated!\n"
                                                 "Icon Folder:\n"
                                                 "\"PATH/Icon/0001_a.png\" File name is repeated!\n"
                                                 "\n")
                                             .replace("PATH", folder->path()));
    }

    void iconSizes()
    {
        QDir(folder->path()).mkpath("Icon/EN");
        const auto save = [&](const char *name, int height) {
            // QImage leaves its pixels uninitialised, hence the fill; only the size matters to the
            // check.
            QImage icon(100, height, QImage::Format_RGB32);
            icon.fill(0);
            icon.save(folder->filePath(name));
        };
        // The two 0003 files are paired by number although their names and formats differ, and 40
        // against 41 pixels is reported under the first one's name. The 0004 pair agrees in size
        // and stays out of the report.
        save("Icon/0003_ok.png", 40);
        save("Icon/EN/0003_other.bmp", 41);
        save("Icon/0004.png", 40);
        save("Icon/EN/0004.png", 40);
        QCOMPARE(checkProject(*project), QString("尺寸不同 - 文件名:0003_ok.png\n"
                                                 "  A 路径:PATH/Icon/0003_ok.png 尺寸:100x40\n"
                                                 "  B 路径:PATH/Icon/EN/0003_other.bmp 尺寸:100x41\n")
                                             .replace("PATH", folder->path()));
    }

    void linesAndPositions()
    {
        // On the 480x272 page button_4 fits exactly, whereas button_5 ends at 1 + 480 = 481 and
        // button_3 begins at -4. The faults of lines come first in the report, the positions after
        // them.
        const QStringList lines{"button_3:-4,10,60,40;", "button_4:0,0,480,272;", "button_5:1,0,480,272;",
                                "video_0:0xFFFF,900,0,10,10;", "lamp_0:1;"};
        QCOMPARE(project->saveStep(0, lines), QString());
        QCOMPARE(checkProject(*project), QString("Page0: video_0: this controller plays no videos\n"
                                                 "Page0: Invalid widget name:lamp_0:1;\n"
                                                 "Out of page range!\n"
                                                 "Page0,widget_Name:button_3, X:-4 Y:10\n"
                                                 "Page0,widget_Name:button_5, X:1 Y:0\n"));
    }

    void clear()
    {
        const QStringList kept{"FontBin/00_Font.bin", "WavBin/0000_Wav.bin", "Tavrix-V3_Flash.bin"};
        const QStringList cleared{"FontBin/Font_all.bin", "Icon/EN/a.tmp", "Plugin/Page0000.bin"};
        for (const QString &name : kept + cleared)
            add(name);
        clearProject(*project);
        for (const QString &name : kept)
            QVERIFY2(QFile::exists(folder->filePath(name)), qPrintable(name));
        for (const QString &name : cleared)
            QVERIFY2(!QFile::exists(folder->filePath(name)), qPrintable(name));
    }

private:
    void add(const QString &name)
    {
        QDir(folder->path()).mkpath(QFileInfo(name).path());
        // A failing QVERIFY returns from this helper only: the failure is recorded, but the
        // calling slot goes on.
        QVERIFY(writeFile(folder->filePath(name), "x"));
    }

    std::unique_ptr<QTemporaryDir> folder;
    // Declared after the folder and so destroyed before it.
    std::unique_ptr<Project> project;
};

QTEST_GUILESS_MAIN(TestProjectCheck)
#include "test_projectcheck.moc"
