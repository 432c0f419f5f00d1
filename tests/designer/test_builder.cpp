#include "common/files.h"
#include "designer/builder.h"
#include "designer/emulatedimage.h"
#include "project/project.h"
#include "tests/common/fulldisk.h"

#include <QTemporaryDir>
#include <QtTest>
#include <filesystem>

class TestBuilder : public QObject
{
    Q_OBJECT

private slots:
    void closingListIsShort()
    {
        QCOMPARE(
            closingList("", {"Page0: label_0: the font 05 is missing", "Page0: label_0: fontlib", "other"}),
            QString("Page0: label_0: the font 05 is missing\nother\nPage0: label_0: fontlib"));

        QString failure; // one text of many lines, with the reason at its end
        for (int page = 0; page < 300; ++page)
            failure += QString("Page%1:button_1;\n").arg(page, 4, 10, QChar('0'));
        const QStringList lines = closingList(failure + "The size does not match.", {"Other"}).split('\n');
        QCOMPARE(lines.size(), 11);
        QCOMPARE(lines.mid(0, 2), QStringList({"The size does not match.", "Page0000:button_1;"}));
        QCOMPARE(lines.last(), QString("292 more in Make_error_info.txt"));
    }

    void theEmulatorGetsTheOpenProjectsImage()
    {
        QTemporaryDir folder;
        const auto project = Project::create(folder.filePath("Test.uiprj"), {}).project;
        QVERIFY(project->saveAllPages().isEmpty());
        QVERIFY(offerImage(*project).contains("no flash image"));

        QTest::qWait(20);
        const auto build = [&] {
            BuildJob job(*project);
            BuildLog log;
            QCOMPARE(buildProject(job, log), QString());
            QCOMPARE(project->keepBuild(job.materialAreas, job.settings.project.buildTimestamp), QString());
        };
        build();
        QCOMPARE(offerImage(*project), QString());
        QCOMPARE(rememberedPath("currentbin_path.ini"), project->flashImageFile());

        QVERIFY(project->saveAllPages().isEmpty()); // nothing is new
        QCOMPARE(offerImage(*project), QString());
        QTest::qWait(20);
        QVERIFY(writeFile(project->iconPath("0001.png"), "picture"));
        QVERIFY(offerImage(*project).contains("older"));
        build();
        ProjectSettings turned = project->settings();
        turned.rotationIndex = 1;
        QVERIFY(project->setSettings(turned).isEmpty() && project->saveAllPages().isEmpty());
        QVERIFY(offerImage(*project).contains("older"));
        build();
        QCOMPARE(offerImage(*project), QString());
        QVERIFY(project->saveStep(0, {"button_3:1,2,60,40;"}).isEmpty());
        QVERIFY(offerImage(*project).contains("older"));
    }

    // As a zip from another time zone leaves it, or a copy whose folders are dated anew.
    void datesFromElsewhere()
    {
        using namespace std::chrono_literals;
        QTemporaryDir folder;
        const auto project = Project::create(folder.filePath("Test.uiprj"), {}).project;
        const QString icon = project->iconPath("0001.png"), image = project->flashImageFile();
        QVERIFY(project->saveAllPages().isEmpty() && writeFile(icon, "picture"));
        const auto date = [](const QString &path, std::chrono::minutes fromNow) {
            std::filesystem::last_write_time(path.toStdString(),
                                             std::filesystem::file_time_type::clock::now() + fromNow);
        };
        date(icon, 5h);
        date(project->pageFile(0), 5h);
        QTest::qWait(20);
        BuildJob job(*project);
        BuildLog log;
        QCOMPARE(buildProject(job, log), QString());
        QCOMPARE(project->keepBuild(job.materialAreas, job.settings.project.buildTimestamp), QString());
        QCOMPARE(offerImage(*project), QString());

        date(image, 6h);
        QCOMPARE(offerImage(*project), QString());
        date(image, 4h); // the same files, though they seem newer
        QCOMPARE(offerImage(*project), QString());
        QVERIFY(writeFile(icon, "another"));
        date(icon, 5h);
        QVERIFY(offerImage(*project).contains("older"));

        date(image, -1h);
        date(icon, -2h);
        date(project->pageFile(0), -2h);
        QVERIFY(offerImage(*project).contains("older"));
        QVERIFY(writeFile(icon, "picture"));
        date(icon, -2h);
        date(project->soundFolder(), -30min);
        QCOMPARE(offerImage(*project), QString());
        QVERIFY(QFile::remove(icon)); // the last in its folder
        QVERIFY(offerImage(*project).contains("older"));
        QVERIFY(writeFile(icon, "picture"));
        QCOMPARE(offerImage(*project), QString());

        date(image, 6h);
        QTest::qWait(20);
        QVERIFY(writeFile(project->pageFile(0), "Page:;"));
        QVERIFY(offerImage(*project).contains("older"));
    }

    void aFullDiskLeavesTheEmulatorNoOtherImage()
    {
        QTemporaryDir folder;
        const auto project = Project::create(folder.filePath("Test.uiprj"), {}).project;
        QVERIFY(rememberPath("currentbin_path.ini", "/other.bin") &&
                writeFile(project->flashImageFile(), "image"));
        const FullDisk full;
        QVERIFY(offerImage(*project).contains("cannot be written"));
        QCOMPARE(rememberedPath("currentbin_path.ini"), QString());
    }
};

QTEST_GUILESS_MAIN(TestBuilder)
#include "test_builder.moc"
