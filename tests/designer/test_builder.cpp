/*
 * Checks the list of complaints shown after a build and the choice of flash image for the
 * emulator. closingList sorts and shortens the messages. offerImage returns an empty text if the
 * image matches the project and otherwise the reason; the path of a matching image is left in
 * currentbin_path.ini. For a match, buildProject and then keepBuild have to run after the pages
 * were saved.
 */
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
        // The line about fontlib moves behind the others, which keep their order.
        QCOMPARE(
            closingList("", {"Page0: label_0: the font 05 is missing", "Page0: label_0: fontlib", "other"}),
            QString("Page0: label_0: the font 05 is missing\nother\nPage0: label_0: fontlib"));

        QString failure; // one text of many lines, with the reason at its end
        for (int page = 0; page < 300; ++page)
            failure += QString("Page%1:button_1;\n").arg(page, 4, 10, QChar('0'));
        // The text gives 301 lines and the second argument one more. The reason comes first, nine
        // others follow, and the last line counts the rest: 302 - 10 = 292.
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
        // keepBuild gets the areas and the timestamp of this very job, so it has to follow
        // buildProject.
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
        ProjectSettings changed = project->settings();
        // A fixed timestamp leaves the image current, whereas a change of pageImageZip does not.
        changed.fixedTimestamp = true;
        QVERIFY(project->setSettings(changed).isEmpty() && project->saveAllPages().isEmpty());
        QCOMPARE(offerImage(*project), QString());
        changed.pageImageZip = !changed.pageImageZip;
        QVERIFY(project->setSettings(changed).isEmpty() && project->saveAllPages().isEmpty());
        QVERIFY(offerImage(*project).contains("older"));
        QVERIFY(project->newPage().isEmpty() && project->saveAllPages().isEmpty());
        build();
        QCOMPARE(offerImage(*project), QString());
        // The image was built with the page that is now deleted, so it no longer matches.
        QVERIFY(project->deleteLastPage().isEmpty() && project->saveAllPages().isEmpty());
        QVERIFY(offerImage(*project).contains("older"));
        QVERIFY(project->saveStep(0, {"button_3:1,2,60,40;"}).isEmpty());
        QVERIFY(offerImage(*project).contains("older"));
    }

    // Copying may date everything anew, and an old picture may take the place of another one.
    void onlyContentTellsAnOldImage()
    {
        using namespace std::chrono_literals;
        QTemporaryDir folder;
        const auto project = Project::create(folder.filePath("Test.uiprj"), {}).project;
        const QString icon = project->iconPath("0001.png"), image = project->flashImageFile();
        QVERIFY(project->saveAllPages().isEmpty() && writeFile(icon, "picture"));
        BuildJob job(*project);
        BuildLog log;
        QCOMPARE(buildProject(job, log), QString());
        QCOMPARE(project->keepBuild(job.materialAreas, job.settings.project.buildTimestamp), QString());
        const auto date = [](const QString &path, std::chrono::hours fromNow) {
            std::filesystem::last_write_time(path.toStdString(),
                                             std::filesystem::file_time_type::clock::now() + fromNow);
        };
        // By date the image is now older than the icon folder, which must not matter.
        date(image, -1h);
        date(project->iconFolder(), 1h);
        QCOMPARE(offerImage(*project), QString());

        // One blank more in a picture, a page or the image itself is noticed although the file's
        // date is moved two hours back; with the old bytes in place again, the image counts as
        // current.
        for (const QString &path : {icon, project->pageFile(0), image}) {
            const QByteArray built = *readFile(path);
            QVERIFY(writeFile(path, built + ' '));
            date(path, -2h);
            QVERIFY2(offerImage(*project).contains("older"), qPrintable(path));
            QVERIFY(writeFile(path, built));
            QCOMPARE(offerImage(*project), QString());
        }
        QVERIFY(QFile::remove(icon)); // the last in its folder
        QVERIFY(offerImage(*project).contains("older"));
    }

    void aFullDiskLeavesTheEmulatorNoOtherImage()
    {
        QTemporaryDir folder;
        const auto project = Project::create(folder.filePath("Test.uiprj"), {}).project;
        // Both files are written before FullDisk begins, as it makes writing fail.
        QVERIFY(rememberPath("currentbin_path.ini", "/other.bin") &&
                writeFile(project->flashImageFile(), "image"));
        const FullDisk full;
        QVERIFY(offerImage(*project).contains("cannot be written"));
        // The old path must not survive, or the emulator would start with another project's image.
        QCOMPARE(rememberedPath("currentbin_path.ini"), QString());
    }
};

QTEST_GUILESS_MAIN(TestBuilder)
#include "test_builder.moc"
