// A small old project, converted, opened and built.
#include "common/files.h"
#include "converter/conversion.h"
#include "flash/driver.h"
#include "format/protectedfile.h"
#include "project/project.h"
#include "project/variablecontrol.h"

#include <QDir>
#include <QImage>
#include <QTemporaryDir>
#include <QtTest>

// Converts a small project built in a temporary folder and checks the result, the list of losses
// and that the source stays as it was. Each test makes its own OldProject, so none sees another's
// files.
class TestConversion : public QObject
{
    Q_OBJECT

private:
    // Lives in "old" inside the temporary folder, so that targets beside it, such as old_converted
    // or ../new, are deleted along with it.
    struct OldProject
    {
        OldProject()
        {
            add("Old.ini", "SupplierVer: V2.00\nSupplierID: 0x1\nKQ9Type: 5\nXSIZE: 480\nYSIZE: 272\n"
                           "UserVer: \xB2\xE2\nOwn: 1\n"); // GBK
            add("Old.uiprj", "Page0000:RGBColor(0,0,0);Home;RGBColor(0,0,0);\n"
                             "Page0001:RGBColor(0,0,0);More;RGBColor(0,0,0);\n");
            // camera_0 is not carried over. The two sliders differ only in their first image,
            // which slider_2 leaves empty: slider_1 alone is therefore reported for its bar, and
            // slider_2 hides it at the same place.
            add("plugin/Page0000.cfg",
                "Page:,0x0000,,0x0000,,0x0000,,0x0000,;RGBColor(0,0,0);Home;Disable;0;0;Disable;\r\n"
                "progress_0:0xFFFF,0x0100,10,20,8,4,0,0,L_to_R,0000_bar.png,0,100,50,,Level,1;\r\n"
                "batVar_0:10,60,100,40,,,Page0001,\r\n0x0200,0x0001,0x0201,0x0002,,,,,,,,,,,,,Go,Enable,,,,1;"
                "\r\n"
                "slider_1:0x0010,1,2,30,40,0,0,30,40,0,100,50,3,4,0000_bar.png,0000_bar.png;\r\n"
                "slider_2:0x0010,1,2,30,40,0,0,30,40,0,100,50,3,4,,0000_bar.png;\r\n"
                "camera_0:1,2;\r\n");
            add("notes/to do.txt", "");
            // The upper-case name must still be found for Page0001, also where file names are
            // case-sensitive.
            add("plugin/PAGE0001.CFG",
                "Page:,0x0000,,0x0000,,0x0000,,0x0000,;RGBColor(0,0,0);More;Disable;0;0;Disable;\n");
            add("plugin/backup.txt", "plugin/Page0000.cfb1\n");
            add("Icon/0000_bar.png", "");
            // A link to a folder, inside a folder that is copied: the conversion must report it,
            // not follow it.
            QFile::link(path("notes"), path("Icon/shared"));
            QImage bar(8, 4, QImage::Format_RGB32);
            bar.fill(Qt::red);
            bar.save(path("Icon/0000_bar.png"));
            // This comes after the image is saved, as a read-only file could not be replaced. The
            // copy must be writable all the same.
            QFile::setPermissions(path("Icon/0000_bar.png"), QFile::ReadOwner);
        }

        QString path(const QString &name) const { return folder.filePath("old/" + name); }
        void add(const QString &name, const QByteArray &bytes) const
        {
            QDir().mkpath(QFileInfo(path(name)).path());
            writeFile(path(name), bytes);
        }

        // Maps each name to its bytes, so two snapshots are equal only if no file was added,
        // removed or changed in between.
        QMap<QString, QByteArray> files() const
        {
            QMap<QString, QByteArray> files;
            for (const QString &name : listFilesBelow(path(""), {"*"}))
                files[name] = *readFile(path(name));
            return files;
        }

        QTemporaryDir folder;
    };

private slots:
    void openAndBuild()
    {
        const OldProject old;
        const auto before = old.files();
        // Only picks a free name beside the old folder. Once old_converted exists, the same call
        // gives old_converted_2.
        const QString folder = newFolderFor(old.path("Old.uiprj"));
        QCOMPARE(folder, old.folder.filePath("old_converted"));
        const Conversion conversion = convertProject(old.path("Old.uiprj"), folder);
        QCOMPARE(conversion.error, QString());
        // The order counts too: losses on pages come before folders. The line "Own: 1" of Old.ini
        // is dropped without an entry here.
        QCOMPARE(
            conversion.lost,
            QStringList({"Page0000: camera_0",
                         "Page0000: slider_1's bar: the new controller draws only the button",
                         "notes/: this folder was not copied", "Icon/shared/: this folder was not copied"}));
        QVERIFY(!QFileInfo::exists(folder + "/Icon/shared"));
        QCOMPARE(old.files(), before);
        QCOMPARE(newFolderFor(old.path("Old.uiprj")), folder + "_2");

        const auto opened = Project::open(folder + "/Old.uiprj");
        QVERIFY2(opened.project, qPrintable(opened.error));
        Project &project = *opened.project;
        QCOMPARE(project.pageCount(), 2);
        QVERIFY(!project.hasLastState());
        QCOMPARE(project.settings().lcdWidth, 480);
        QCOMPARE(project.settings().userVersion, QString("测"));
        QCOMPARE(project.settings().supplierVersion, QString("V1.00"));
        QCOMPARE(project.settings().supplierId(), fileSignature);
        QCOMPARE(project.settings().otherLines, QStringList());
        // The page line, the progress, the button and two sliders; camera_0 is gone.
        QCOMPARE(project.loadPage(0).lines.size(), 5);
        QCOMPARE(project.loadPage(1).lines.size(), 1);
        const VariableBatches batches{{1, {{0x200, 1}, {0x201, 2}}}};
        QCOMPARE(*readVariableControlFile(project.variableControlFile(0)), batches);
        QVERIFY(QFileInfo(folder + "/Icon/0000_bar.png").permission(QFile::WriteOwner));

        BuildLog log;
        BuildJob job(project);
        // An empty result means that the build went through, although the log still holds errors
        // about slider_1.
        QCOMPARE(buildProject(job, log), QString());
        QCOMPARE(log.errors,
                 QStringList({"Page0: slider_1: it is never seen: slider_2 hides it",
                              "Page0: slider_1: this controller draws the slider's button only"}));

        QVERIFY(!convertProject(folder + "/Old.uiprj", folder + "_2").error.isEmpty()); // it is a new one
        QVERIFY(!QFile::exists(folder + "_2"));
    }

    void tellsWhatIsMissing()
    {
        const OldProject old;
        old.add("Old.ini", "SupplierVer: V2.00\nXSIZE: 480\n");
        old.add("plugin/Page0000.cfg", "Page:;\nicon_0:;\ncurve_0:;\n");
        // An empty file, one without a page line and an absent one must all give the same loss and
        // no error. "missing" is only a marker: that file is written and then removed.
        for (const char *text : {"", "no\npage\nat: all", "missing"}) {
            old.add("plugin/PAGE0001.CFG", text);
            if (qstrcmp(text, "missing") == 0)
                QFile::remove(old.path("plugin/PAGE0001.CFG"));
            // Each pass needs a new target, as the folders of the earlier passes still exist.
            const Conversion conversion =
                convertProject(old.path("Old.uiprj"), newFolderFor(old.path("Old.uiprj")));
            QCOMPARE(conversion.error, QString());
            QCOMPARE(conversion.lost.filter("Page0001"),
                     QStringList("Page0001: the whole page: its file is missing, empty or damaged"));
            QCOMPARE(conversion.lost.filter("Page0000"),
                     QStringList("Page0000: curve_0: the new controller does not know it"));
            QVERIFY(conversion.lost.contains("YSIZE: the old settings have none, so check the resolution"));
        }
    }

    void refusals()
    {
        // Applies one change to a fresh project, converts it and returns the message up to its
        // first colon, without the detail. "old" must be the only folder left: a half-made target
        // turns the answer into "left something".
        const auto errorAfter = [](auto change) {
            const OldProject old;
            change(old);
            const Conversion conversion = convertProject(old.path("Old.uiprj"), old.path("../new"));
            const bool isClean =
                QDir(old.folder.path()).entryList(QDir::Dirs | QDir::NoDotAndDotDot).size() == 1;
            return isClean ? conversion.error.section(':', 0, 0) : QString("left something");
        };
        const QString unreadable = "Can't open this file";
        QCOMPARE(errorAfter([](auto &old) { QFile::remove(old.path("Old.ini")); }), unreadable);
        QCOMPARE(errorAfter([](auto &old) { QFile::remove(old.path("Old.uiprj")); }), unreadable);
        QCOMPARE(errorAfter([](auto &old) { QDir(old.path("plugin")).removeRecursively(); }),
                 QString("There aren't any page to bin!"));
        // A protected page makes the whole project fail; it is not listed as a lost page.
        QCOMPARE(errorAfter([](auto &old) { old.add("plugin/PAGE0001.CFG", protectFile("Page:;", 77)); }),
                 QString("This is illegal uiprj"));
        QCOMPARE(errorAfter([](auto &old) { old.add("Old.uiprj", "Page0001:;;;\n"); }),
                 QString("This is illegal uiprj"));
        // A plain file already has the target's name, so the folder cannot be made. The count
        // above looks at folders only and ignores it.
        QCOMPARE(errorAfter([](auto &old) { old.add("../new", "taken"); }), QString("Save the file failed"));
    }
};

QTEST_GUILESS_MAIN(TestConversion)
#include "test_conversion.moc"
