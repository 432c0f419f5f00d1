/*
 * Runs a Project through creating, editing, saving, crashing and restoring in a temporary folder,
 * and checks both its answers and the bytes it leaves on disk. A test usually stores steps with
 * save, walks them with undo and redo, commits them with saveAllPages, and then calls reopen,
 * which skips close and so acts as a crash. Restoring comes after reopen and before further edits.
 * The folder and the project are shared members that init replaces, so a test does not depend on
 * the one before it. Other programs, full disks and failed reads are imitated by changing the
 * files directly or by scope objects.
 */
#include "common/files.h"
#include "project/project.h"
#include "tests/common/fulldisk.h"

#include <QDir>
#include <QImage>
#include <QTemporaryDir>
#include <QtTest>

namespace {

// These differ in one digit only, so a comparison shows at once which step came back.
const QStringList first{"Page:;", "label_1:1;"};
const QStringList second{"Page:;", "label_1:2;"};
const QStringList third{"Page:;", "label_1:3;"};

// A folder in its place: nobody can read the file, and yet it is not missing.
class Unreadable
{
public:
    // The file moves to a name ending in ".kept" and a folder takes its old name. Where no file
    // exists the rename fails, isThere is false, and the folder alone stands in the way.
    explicit Unreadable(const QString &path)
        : path(path)
        , isThere(QFile::rename(path, path + ".kept"))
    {
        QDir().mkpath(path);
    }
    ~Unreadable()
    {
        // The folder must go first, because QFile::rename does not replace what already has the
        // target name. rmdir removes an empty folder only.
        QDir().rmdir(path);
        if (isThere)
            QFile::rename(path + ".kept", path);
    }
    Q_DISABLE_COPY_MOVE(Unreadable)

private:
    const QString path;
    // Keeps the destructor from renaming a file that was never moved.
    const bool isThere;
};

} // namespace

// Each test works on a new project of one black page. Opening it again without closing it first is what an
// abnormal exit leaves.
class TestProject : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test calls this before each test slot. undoReachesStepsOfNoList also calls it to start
    // its second round on a new project.
    void init()
    {
        // Replacing the pointer deletes the previous folder with its files, so nothing of an
        // earlier test can be found by the next.
        folder = std::make_unique<QTemporaryDir>();
        project = Project::create(folder->filePath("Machine.uiprj"), {}).project;
        QVERIFY(project);
    }

    void createsAndOpens()
    {
        QCOMPARE(project->pageNameList(), QStringList("Page0000"));
        QCOMPARE(text("Machine.uiprj"), "Page0000:RGBColor(0,0,0);RGBColor(0,0,0);RGBColor(0,0,0);");
        QCOMPARE(text("Plugin/Page0000.cfg"),
                 "Page:,0x0000,,0x0000,,0x0000,,0x0000,;RGBColor(0,0,0);RGBColor(0,0,0);"
                 "Disable;0;0;Disable;");
        for (const QString &name : projectFolders)
            QVERIFY(QFileInfo(path(name)).isDir());
        QVERIFY(!project->hasLastState() && project->isSaved());

        // The folder already holds a project, so a second one is refused even under another name.
        // Opening a list that does not exist gives no project either.
        const Project::Opened again = Project::create(path("Other.uiprj"), {});
        QVERIFY(!again.project && !again.error.isEmpty());
        QVERIFY(!Project::open(path("None.uiprj")).project);
    }

    // The pictures are stored as b, then a, but are listed by name, so index 1 is b.png with 30 by
    // 20.
    void newProjectTakesThePicturesThatAreThere()
    {
        QTemporaryDir other;
        QDir(other.path()).mkdir("Picture");
        QVERIFY(QImage(30, 20, QImage::Format_RGB32).save(other.filePath("Picture/b.png")));
        QVERIFY(QImage(50, 40, QImage::Format_RGB32).save(other.filePath("Picture/a.png")));
        const auto made = Project::create(other.filePath("P.uiprj"), {}).project;
        QCOMPARE(made->facts().pagePictures, QStringList({"a.png", "b.png"}));
        QCOMPARE(made->facts().pagePictureSize(1), (Extent{30, 20}));
        // Changing this copy adds a name with no file behind it. Index 2 then has no readable
        // picture and index -1 no entry, and both fall back to 1024 by 600.
        ProjectFacts facts = made->facts();
        facts.pagePictures += "gone.png";
        QCOMPARE(facts.pagePictureSize(2), (Extent{1024, 600}));
        QCOMPARE(facts.pagePictureSize(-1), (Extent{1024, 600}));
    }

    void readsPagesOfEveryForm()
    {
        // UTF-8 with a byte order mark and CRLF line ends. The line that begins with a comma
        // continues the one before it, so four lines in the file become three.
        write("Plugin/Page0000.cfg", "\xEF\xBB\xBFPage:;\r\nlabel_1:\xE4\xB8\xAD\r\n,next;\r\nI-encoder_2:;");
        QCOMPARE(project->loadPage(0).lines, QStringList({"Page:;", "label_1:中,next;", "I-encoder_2:;"}));
        // The same character as above, now in GBK and without a byte order mark, so the encoding
        // has to be found from the bytes.
        write("Plugin/Page0000.cfg", "label_1:\xD6\xD0;\n");
        QCOMPARE(project->loadPage(0).lines, QStringList("label_1:中;"));
    }

    void aProjectThatCannotBeMadeLeavesItsFolderFree()
    {
        QTemporaryDir other;
        QDir(other.path()).mkdir("Picture");
        // Each name has at least 59 characters, so fifty of them need more than 50 * 59 = 2950,
        // which is beyond the 2000 given to the disk below. Creation therefore fails at the list,
        // after the settings went through.
        const QString name = "Picture/a picture whose name takes room in the project's list %1.png";
        for (int i = 0; i < 50; ++i)
            QVERIFY(QImage(1, 1, QImage::Format_RGB32).save(other.filePath(name.arg(i))));
        {
            const FullDisk disk(2000); // enough for the settings
            QVERIFY(!Project::create(other.filePath("P.uiprj"), {}).error.isEmpty());
        }
        // The disk has room again since the scope ended. A leftover of the failed attempt would
        // make this call refuse the folder, as createsAndOpens shows for a folder in use. One page
        // is made for each picture.
        const auto made = Project::create(other.filePath("P.uiprj"), {});
        QCOMPARE(made.error, QString());
        QCOMPARE(made.project->pageCount(), 50);
    }

    void anEmptyListIsNoProject()
    {
        // A byte order mark and a line end make a file that is not empty, yet it has no page
        // entry.
        write("Machine.uiprj", "\xEF\xBB\xBF\n");
        QVERIFY(Project::open(path("Machine.uiprj")).error.contains("empty"));
    }

    void protectsPagesOfAnotherSupplier()
    {
        QTemporaryDir other;
        ProjectSettings settings;
        settings.supplierKey = "0x00000007";
        const QString file = other.filePath("P.uiprj");
        QVERIFY(Project::create(file, settings).project);
        // With this supplier key the page names do not stand in the file as plain text, though
        // opening with the same key reads them.
        QVERIFY(!readFile(file)->contains("Page0000"));

        auto own = Project::open(file).project;
        QCOMPARE(own->pageInfo(0).name, QString("RGBColor(0,0,0)"));
        QVERIFY(own->loadPage(0).isRead());

        // Only the key in the settings file beside the list changes. The list was written with the
        // other key and must be refused, not read as nonsense.
        settings.supplierKey = "0x00000008";
        QVERIFY(writeText(other.filePath("P.ini"), settingsText(settings), ByteOrderMark::Yes));
        QCOMPARE(Project::open(file).error, "This is illegal uiprj: " + file);
    }

    void onlyUndoGoesRound()
    {
        // The page as created is step 0, and the three saves below become steps 1 to 3.
        const QStringList made = project->loadPage(0).lines, fourth{"Page:;", "label_1:4;"};
        saveSteps({first, second, third});
        QCOMPARE(project->history().position(0), 3);
        // Lines equal to the step being shown add no step. The same holds after an undo, where a
        // new step would cut off what redo leads to.
        save(0, third);
        QCOMPARE(project->history().position(0), 3);

        QCOMPARE(undo().lines, second);
        save(0, second);
        QCOMPARE(project->history().position(0), 2);
        undo();
        undo();
        QCOMPARE(project->history().position(0), 0);
        // Undo at step 0 goes round to the newest step, 3. Redo at the newest step stays there.
        QCOMPARE(undo().lines, third);
        QCOMPARE(redo().lines, third);

        // Two undos lead from step 3 to step 1, so the new lines become step 2 and the old steps 2
        // and 3 are dropped.
        undo();
        undo();
        save(0, fourth);
        QCOMPARE(redo().lines, fourth); // and not the steps it replaced
        // From step 2 the undos give step 1, step 0, and then step 2 again by going round.
        for (const QStringList &earlier : {first, made, fourth})
            QCOMPARE(undo().lines, earlier);

        // Starting at step 2, 51 new steps would end at 53. The expected position is 3, so numbers
        // come into use again after 50 steps, and undo must still find the step before the last.
        for (int step = 0; step < 51; ++step)
            save(0, {"Page:;", QString("label_1:%1;").arg(step)});
        QCOMPARE(project->history().position(0), 3);
        QCOMPARE(undo().lines.last(), QString("label_1:49;"));
    }

    void stepsPassOverMissingCopies()
    {
        saveSteps({first, second, third});
        // Step 2 loses its working copy, so undo from step 3 has to land on step 1, and the
        // position must follow what is shown.
        QVERIFY(QFile::remove(path("Plugin/Page0000.cfb2")));
        QCOMPARE(undo().lines, first);
        QCOMPARE(project->history().position(0), 1);
    }

    void savingCommitsWhatIsShown()
    {
        const QStringList made = project->loadPage(0).lines;
        saveSteps({first, second});
        // Undo alone makes the project unsaved, because saving takes the step on view, here first,
        // and not the newest one.
        undo();
        QVERIFY(!project->isSaved());
        QCOMPARE(project->saveAllPages(), QString());
        QVERIFY(project->isSaved() && !QFile::exists(path("backup.txt")));
        // Nothing has changed in the project since the last save, so saving again must leave this
        // foreign list byte for byte as it is.
        const QByteArray renamed = "Page0000:RGBColor(0,0,0);Renamed;RGBColor(0,0,0);\n";
        write("Machine.uiprj", renamed); // by version control
        QCOMPARE(project->saveAllPages(), QString());
        QCOMPARE(*readFile(path("Machine.uiprj")), renamed);
        // Saving does not end the history, so undo still reaches the page as created. That step is
        // not saved, and after reopening the page file gives first again.
        QCOMPARE(undo().lines, made);
        reopen();
        QCOMPARE(project->loadPage(0).lines, first);
    }

    void onlyChangesAreSavedUnasked()
    {
        // An editor may store a page that nobody touched. Equal lines must then leave position 0,
        // and the first real change makes step 1.
        const QStringList lines = project->loadPage(0).lines;
        QCOMPARE(project->saveStep(0, lines), QString());
        QCOMPARE(project->history().position(0), 0);
        QCOMPARE(project->saveStep(0, first), QString());
        QCOMPARE(project->history().position(0), 1);
    }

    void unreadPageIsNeverWritten()
    {
        const QByteArray damaged = "UIXRVT damaged";
        write("Plugin/Page0000.cfg", damaged);
        QVERIFY(!project->loadPage(0).isRead());
        // Empty lines are accepted without an error and real lines are refused, but neither may
        // replace the bytes that could not be read.
        QCOMPARE(project->saveStep(0, {}), QString());
        QVERIFY(!project->saveStep(0, first).isEmpty());
        QCOMPARE(project->saveAllPages(), QString());
        QCOMPARE(*readFile(path("Plugin/Page0000.cfg")), damaged);

        // Cleaning is a deliberate act, so it lifts the protection and the next save does write
        // the empty page.
        QCOMPARE(project->cleanPage(0), QString());
        QCOMPARE(project->saveAllPages(), QString());
        QCOMPARE(text("Plugin/Page0000.cfg"), "");
    }

    void aPageWithoutAFileIsEmpty()
    {
        // A missing file counts as read and saved, unlike a damaged one. The empty state also
        // serves as step 0, to which undo returns.
        QVERIFY(QFile::remove(path("Plugin/Page0000.cfg")));
        QVERIFY(project->loadPage(0).isRead());
        QVERIFY(project->isSaved());
        save(0, first);
        QVERIFY(undo().isRead());
        redo();
        QCOMPARE(project->saveAllPages(), QString());
        QCOMPARE(text("Plugin/Page0000.cfg"), first.join('\n'));
    }

    void aLostWorkingCopyIsNamedOnceAndHoldsNothingUp()
    {
        addPage(first);
        QCOMPARE(project->saveAllPages(), QString());
        save(0, second);
        save(1, second);
        // Page 1 loses the copy of the step on view. Saving must name it, still write page 0, and
        // leave the last saved lines in the file of page 1.
        QVERIFY(QFile::remove(project->history().workingCopy(1, project->history().position(1))));
        QVERIFY(project->saveAllPages().contains("Page0001"));
        QCOMPARE(text("Plugin/Page0000.cfg"), second.join('\n'));
        QCOMPARE(text("Plugin/Page0001.cfg"), first.join('\n'));
        // The lost step no longer counts as unsaved work, otherwise each later save would fail on
        // it again.
        QVERIFY(project->isSaved());
        QCOMPARE(project->saveAllPages(), QString());
    }

    void onePageIsSavedAlone()
    {
        // There are now pages 0, 1 and 2, and only page 1 is saved, so the steps of page 0 and the
        // whole of page 2 stay pending.
        addPage(first);
        addPage(second);
        save(0, third);
        QCOMPARE(project->savePage(1), QString());
        QVERIFY(!project->isSaved());

        // Closing drops what is pending. Page 2 never came into the saved list, which leaves two
        // pages, and page 0 is back to its earlier lines.
        QCOMPARE(project->close(), QString());
        reopen();
        QCOMPARE(project->pageCount(), 2);
        QCOMPARE(project->loadPage(1).lines, first);
        QVERIFY(project->loadPage(0).lines != third);
        save(0, third);
        QCOMPARE(project->savePage(0), QString());
        QVERIFY(project->isSaved() && !project->hasLastState());
    }

    // An old state must not come up by a step in a page just opened. After an abnormal exit it may be needed.
    void onlyAnOrderlyEndRemovesWorkingCopies()
    {
        saveSteps({first, second});
        reopen();
        // Declining the old work does not delete it: the copy of step 2 stays until close, which
        // clears out the working copies.
        QCOMPARE(project->forgetLastState(), QString());
        QVERIFY(QFile::exists(project->history().workingCopy(0, 2)));
        QCOMPARE(project->close(), QString());
        QCOMPARE(QDir(path("Plugin")).entryList({"*.cfb*"}), QStringList());
    }

    void restoredWorkIsSaved()
    {
        // Three kinds of unsaved work, namely steps, a new page and settings, have to come back
        // together.
        saveSteps({first, second});
        addPage(third);
        ProjectSettings settings = project->settings();
        settings.volume = 3;
        QCOMPARE(project->setSettings(settings), QString());

        reopen();
        QVERIFY(project->hasLastState());
        // Until restoring, the project shows what was saved, so the added page is not counted yet.
        QCOMPARE(project->pageCount(), 1);
        QCOMPARE(restore(), QString());
        QCOMPARE(project->saveAllPages(), QString());

        reopen();
        QVERIFY(!project->hasLastState());
        QCOMPARE(project->settings().volume, 3);
        QCOMPARE(project->loadPage(0).lines, second);
        QCOMPARE(project->loadPage(1).lines, third);
    }

    void restoredSettingsKeepTheSavedInitialValuesInUse()
    {
        ProjectSettings settings = project->settings();
        // The list in braces is built before the loop starts, so its second value is still the
        // original volume and not 3.
        for (int volume : {3, settings.volume}) { // changed and changed back
            settings.volume = volume;
            QCOMPARE(project->setSettings(settings), QString());
        }
        QCOMPARE(project->useVariableInits(true), QString());
        save(0, first);

        reopen();
        QCOMPARE(restore(), QString());
        QVERIFY(project->settings().variableInit);
    }

    void interruptedSaveCanBeRestored()
    {
        addPage(first);
        addPage(second);
        // A folder with something in it cannot give way to a file, so saving fails at page 2 while
        // the pages before it can be written.
        QDir().mkpath(path("Plugin/Page0002.cfg/x")); // cannot be replaced
        QVERIFY(!project->saveAllPages().isEmpty());
        QDir(path("Plugin/Page0002.cfg")).removeRecursively();

        reopen();
        // The saved list still has one page, so a save that fails on a page must not have written
        // the list. Restoring brings in the added pages.
        QCOMPARE(project->pageCount(), 1);
        QCOMPARE(restore(), QString());
        QCOMPARE(project->saveAllPages(), QString());
        QCOMPARE(project->loadPage(2).lines, second);
    }

    // The list could not be saved, and then the program was killed.
    void aHalfSavedProjectIsRestoredWhole()
    {
        PageInfo info = project->pageInfo(0);
        info.name = "Renamed";
        QCOMPARE(project->setPageInfo(info), QString());
        QCOMPARE(project->writeTexts(0, {{"label_1", "0x0000", "1", {"A"}}}), QString());
        save(0, first);
        {
            // The page file can be written but the list cannot, which leaves the two at different
            // states. The scope gives the list back before the reopening below.
            const Unreadable list(path("Machine.uiprj"));
            QVERIFY(!project->saveAllPages().isEmpty());
        }
        // Restoring must not use up the saved state: a second crash right after it has to find the
        // name, the texts and the step once more.
        for (int crash = 0; crash < 2; ++crash) {
            save(0, first); // as auto-save does
            reopen();
            QVERIFY(project->hasLastState());
            QCOMPARE(restore(), QString());
            QCOMPARE(project->pageInfo(0).name, QString("Renamed"));
            QVERIFY(text("MultiLanguage/Page0000.csv").startsWith("label_1,"));
        }
        QCOMPARE(project->saveAllPages(), QString());
        QVERIFY(project->isSaved() && !project->hasLastState());
    }

    void aPageThatTheSavedListLacksKeepsItsEntry()
    {
        addPage(first);
        {
            const Unreadable list(path("Machine.uiprj"));
            QVERIFY(!project->saveAllPages().isEmpty());
        }
        // The page file was saved before the list failed, so it can be read. Reading it must not
        // drop the entry that exists only in the unsaved list.
        QCOMPARE(project->loadCommitted(1, error).lines, first);
        QCOMPARE(project->pageInfo(1).pageId, 1);
    }

    void aRemovedPageFileIsSavedAgain()
    {
        QCOMPARE(project->saveStep(0, first), QString());
        QCOMPARE(project->saveAllPages(), QString());
        // The steps still hold the page, so a file that vanished makes the project unsaved, and
        // saving writes it anew.
        QVERIFY(QFile::remove(project->pageFile(0)) && !project->isSaved());
        QCOMPARE(project->saveAllPages(), QString());
        QCOMPARE(project->loadCommitted(0, error).lines, first);
    }

    void halfAnActIsUndone()
    {
        const QString texts = "MultiLanguage/Page0000.csv", lists = "Variablecontrol/Page0000.txt";
        write(texts, "label_1,0x0000,1,*Hex:41\r\n");
        write(lists, "1,4,0x0001,0x0002\r\n");
        // Read back before the act, because text drops the line ends and the bytes written above
        // would not compare equal.
        const QString savedTexts = text(texts), savedLists = text(lists);
        // The first round has no unsaved step when the act begins, the second has one. Restoring
        // must undo the act in both without changing whether the project counts as saved.
        for (const bool isSaved : {true, false}) {
            if (!isSaved)
                save(0, first);
            // The texts are written and the lists removed, but no step follows to complete the act
            // before the crash.
            QCOMPARE(project->writeTexts(0, {{"label_1", "0x0000", "1", {"B"}}}), QString());
            QVERIFY(AsideFiles({path("Variablecontrol/")}).remove(path(lists)));
            reopen();
            QCOMPARE(restore(), QString());
            QCOMPARE(text(texts), savedTexts);
            QCOMPARE(text(lists), savedLists);
            QCOMPARE(project->isSaved(), isSaved);
        }
    }

    void listsWrittenAfterRestoringStay()
    {
        const QString lists = "Variablecontrol/Page0000.txt";
        QCOMPARE(project->cleanPage(0), QString()); // of a page that has none
        reopen();
        QCOMPARE(restore(), QString());
        // These lists are newer than the cleaning and its restoration, so forgetting the last
        // state must not take them back to none.
        write(lists, "1,4,0x0001,0x0002\r\n");
        reopen();
        QCOMPARE(project->forgetLastState(), QString());
        QCOMPARE(text(lists), "1,4,0x0001,0x0002");
    }

    // Earlier versions left their working copies without a list of steps.
    void aCrashWithoutAListOfStepsIsRestored()
    {
        // Steps 1 and 2 come before the texts and step 3 after them. The texts must follow the
        // steps even though the list of steps is removed below.
        saveSteps({first, second});
        QCOMPARE(project->writeTexts(0, {{"label_1", "0x0000", "1", {"A"}}}), QString());
        save(0, third);
        QVERIFY(QFile::remove(path("Plugin/Page0000.cfb")));
        reopen();
        QCOMPARE(restore(), QString());
        QVERIFY(text("MultiLanguage/Page0000.csv").startsWith("label_1,"));
        QCOMPARE(undo().lines, second);
        // These undos reach step 1 and step 0, where there were no texts. The next one goes round
        // to step 3 and brings them back.
        undo();
        undo();
        QCOMPARE(text("MultiLanguage/Page0000.csv"), "missing");
        QCOMPARE(undo().lines, third);
        QVERIFY(text("MultiLanguage/Page0000.csv").startsWith("label_1,"));
    }

    void undoReachesStepsOfNoList()
    {
        for (const bool isRestored : {true, false}) {
            saveSteps({first, second, third});
            QVERIFY(QFile::remove(path("Plugin/Page0000.cfb")));
            reopen();
            QCOMPARE(isRestored ? restore() + project->saveAllPages() : project->forgetLastState(),
                     QString());
            // Four different states exist: the page as created, first, second and third. Four
            // undos must meet each of them once, whether the old work was restored or declined.
            QSet<QStringList> reached;
            for (int step = 0; step < 4; ++step) {
                const QStringList lines = undo().lines;
                // The lines are those on view, so this must add no step. If it did, the undos
                // would go back and forth and the set would stay smaller.
                save(0, lines); // as the next undo does
                reached += lines;
            }
            QCOMPARE(reached.size(), 4);
            init();
        }
    }

    // A read may fail once: what would be written or deleted afterwards waits for a better time.
    void whatCannotBeReadIsNotTakenForEmpty()
    {
        const QStringList made = project->loadPage(0).lines;
        save(0, first);
        {
            const Unreadable page(path("Plugin/Page0000.cfg"));
            QVERIFY(!project->saveAllPages().isEmpty());
        }
        {
            const Unreadable copy(project->history().workingCopy(0, 1));
            QVERIFY(!project->saveAllPages().isEmpty());
        }
        // Some of these files need not exist. The obstacle still works for them, since it puts up
        // a folder in either case.
        for (const char *name :
             {"backup.txt", "Addr_Info.txt", "Machine.ini", "Plugin/Page0000.cfb", "Plugin/Page0000.cfb1"}) {
            const Unreadable file(path(name));
            const auto opened = Project::open(path("Machine.uiprj"));
            QStringList lost;
            // The failure may show on opening or only on restoring. Either way the message must
            // name the file, so that the user knows what to put right.
            const QString error = opened.project ? opened.project->restoreLastState(lost) : opened.error;
            QVERIFY2(error.contains(path(name)), name);
        }
        // With the files readable again, all the work is still there, so none of the failed
        // attempts deleted or overwrote it.
        reopen();
        QCOMPARE(restore(), QString());
        QCOMPARE(project->saveAllPages(), QString());
        QCOMPARE(text("Plugin/Page0000.cfg"), first.join('\n'));
        QCOMPARE(undo().lines, made);
    }

    void aPowerFailureCostsOnlyTheLastSteps()
    {
        saveSteps({first, second, third});
        // An empty copy is what was lost of step 3. Restoring names it and falls back to step 2,
        // from which undo goes to step 1.
        write("Plugin/Page0000.cfb3", "");
        reopen();
        QVERIFY(restore().contains("Page0000.cfb3"));
        QCOMPARE(project->loadPage(0).lines, second);
        QCOMPARE(undo().lines, first);

        // The step on view is first, so this is what gets saved and what must survive the failure
        // below.
        QCOMPARE(project->saveAllPages(), QString());
        save(0, third);
        write(QString("Plugin/Page0000.cfb%1").arg(project->history().position(0)),
              ""); // on a stick that was out
        // An emptied copy is not an empty page. Saving refuses it and the page file keeps its
        // lines.
        QVERIFY(!project->saveAllPages().isEmpty());
        QCOMPARE(text("Plugin/Page0000.cfg"), first.join('\n'));
    }

    void aPowerFailureBringsBackNothingOlderThanWhatWasSaved()
    {
        saveSteps({first, second});
        QCOMPARE(project->saveAllPages(), QString());
        save(0, third);
        // Step 1 still has a good copy, but it is older than the saved page. Restoring must stop
        // at the saved lines and not go back to first.
        for (const char *copy : {"Plugin/Page0000.cfb2", "Plugin/Page0000.cfb3"})
            write(copy, "");
        reopen();
        QVERIFY(restore().contains("Page0000.cfb3"));
        QCOMPARE(project->loadPage(0).lines, second);
        QVERIFY(project->isSaved());
    }

    void settingsThatOthersChangedStay()
    {
        // The new address comes from outside, the build time from keepBuild and the volume from
        // setSettings. The saved file must hold all three, so values held in memory may not simply
        // replace the file.
        change("Machine.ini", "DevAddr: 0x01", "DevAddr: 0x07");
        QCOMPARE(project->keepBuild(project->materialAreas(), QDateTime({2024, 1, 2}, {})), QString());
        ProjectSettings settings = project->settings();
        settings.volume = 3;
        QCOMPARE(project->setSettings(settings), QString());
        QCOMPARE(project->saveAllPages(), QString());
        for (const char *line : {"DevAddr: 0x07", "Volume: 3", "compileDateTime: 2024-01-02 00:00:00"})
            QVERIFY2(text("Machine.ini").contains(line), line);
    }

    void savingTellsOfFilesThatOthersChanged()
    {
        project->loadPageToChange(0);
        save(0, first);
        QCOMPARE(project->newPage(), QString());
        // The project's own step and new page are no foreign changes.
        QCOMPARE(project->changedElsewhere(), QStringList());
        change("Plugin/Page0000.cfg", "Disable", "Enable");
        change("Machine.uiprj", "(0,0,0)", "(9,9,9)");
        QCOMPARE(project->changedElsewhere(), QStringList({"Page0000.cfg", "Machine.uiprj"}));
        // With a page number only that page's file is looked at, so the changed list is left out.
        QCOMPARE(project->changedElsewhere(0), QStringList("Page0000.cfg"));
        // Saving takes over the files as they then are, so the same changes are not reported a
        // second time.
        QCOMPARE(project->saveAllPages(), QString());
        save(0, second);
        QCOMPARE(project->changedElsewhere(), QStringList());
    }

    void undoReturnsToAPageWithoutAFile()
    {
        QVERIFY(QFile::remove(path("Plugin/Page0000.cfg")));
        // The missing file is what this project starts from. Saving creates it, yet undo must
        // still give the empty page and not the file's new lines.
        reopen();
        save(0, first);
        QCOMPARE(project->saveAllPages(), QString());
        QCOMPARE(undo().lines, QStringList());
    }

    void restoringTakesNoRoomOnTheDisk()
    {
        QCOMPARE(project->writeTexts(0, {{"label_1", "0x0000", "1", {"A"}}}), QString());
        save(0, first);
        reopen();
        // It comes after the steps are stored, as these need room, and lasts to the end of the
        // test, so restoring and reading both happen on the full disk.
        const FullDisk disk;
        QCOMPARE(restore(), QString());
        QCOMPARE(project->loadPage(0).lines, first);
        QVERIFY(text("MultiLanguage/Page0000.csv").startsWith("label_1,"));
    }

    void linkedFoldersKeepTheirWorkingCopies()
    {
        PageInfo info = project->pageInfo(0);
        info.name = "Renamed";
        QCOMPARE(project->setPageInfo(info), QString());
        QCOMPARE(project->writeTexts(0, {{"label_1", "0x0000", "1", {"A"}}}), QString());
        saveSteps({first, second});

        // The second project has its own copy of the list but reaches the same page files through
        // links. Forgetting, saving and closing there must not remove the working copies of the
        // first project.
        QTemporaryDir other;
        QVERIFY(copyFile(path("Machine.uiprj"), other.filePath("Machine.uiprj")));
        for (const char *name : {"Plugin", "MultiLanguage", "Variablecontrol"})
            QVERIFY(QFile::link(path(name), other.filePath(name)));
        const auto user = Project::open(other.filePath("Machine.uiprj")).project;
        QCOMPARE(user->forgetLastState(), QString());
        QCOMPARE(user->savePage(0), QString());
        QCOMPARE(user->close(), QString());

        reopen();
        QCOMPARE(restore(), QString());
        QCOMPARE(project->loadPage(0).lines, second);
        QCOMPARE(project->pageInfo(0).name, QString("Renamed"));
        QVERIFY(text("MultiLanguage/Page0000.csv").startsWith("label_1,"));
    }

    void aProjectOfThePreviousFormatIsForTheConverter()
    {
        write("Machine.ini", "KQ9Type: 5\nXSIZE: 480\n");
        QVERIFY(Project::open(path("Machine.uiprj")).error.contains("Sarnic"));
        // KQ9Type stands in both files and so does not decide alone. With an ICType beside it the
        // project opens.
        write("Machine.ini", "KQ9Type: 5\nICType: 0\n"); // an earlier designer saved it
        QVERIFY(Project::open(path("Machine.uiprj")).project);
    }

    void newPageDoesNotInheritFromADeletedOne()
    {
        addPage(first);
        write("MultiLanguage/Page0001.csv", "label_1,0x0000,1,*Hex:41\r\n");
        QCOMPARE(project->saveAllPages(), QString());

        QCOMPARE(project->deleteLastPage(), QString());
        QCOMPARE(project->newPage(), QString());
        // The second line of the unsaved list is the entry of the new page, in its fresh form with
        // the page number before each colour.
        QCOMPARE(text("Plugin/Machine.uiprj.cfb").section('\n', 1, 1),
                 "Page0001:0001_RGBColor(0,0,0);0001_RGBColor(0,0,0);0001_RGBColor(0,0,0);");
        QCOMPARE(project->loadPage(1).lines, QStringList());
        QCOMPARE(undo(1).lines, QStringList());
        // The file of the deleted page must not pass for the saved state of the new page that has
        // its number.
        QVERIFY(!project->loadCommitted(1, error).isRead());
        QVERIFY(!QFile::exists(project->languageFile(1)));

        QCOMPARE(project->close(), QString()); // without saving: the old page is still there
        reopen();
        QCOMPARE(project->loadPage(1).lines, first);
        QVERIFY(text("MultiLanguage/Page0001.csv").startsWith("label_1,"));
    }

    void cloneTakesTheLinesInMemoryAndItsData()
    {
        write("Variablecontrol/Page0000.txt", "1,4,0x0001,0x0002\r\n");
        // The lines passed in are in no step of page 0. The clone takes them from memory, and its
        // variable lists from the file.
        QCOMPARE(project->clonePage(0, third), QString());
        QCOMPARE(project->loadPage(1).lines, third);
        QCOMPARE(project->history().position(0), 0); // a step would end what redo leads to
        QCOMPARE(text("Variablecontrol/Page0001.txt"), text("Variablecontrol/Page0000.txt"));
        QCOMPARE(project->pageInfo(1).name, project->pageInfo(0).name);
    }

    void cleanedPageCanBeUndone()
    {
        addPage(first);
        PageInfo info = project->pageInfo(1);
        info.pageImage = "a.png";
        // A semicolon separates the fields of an entry, so it is taken out of the name: "Start;
        // now" becomes "Start now".
        info.name = "Start; now";
        QCOMPARE(project->setPageInfo(info), QString());
        QCOMPARE(project->pageInfo(1).name, QString("Start now"));

        QCOMPARE(project->cleanPage(1), QString());
        QCOMPARE(pageInfoEntry(project->pageInfo(1)),
                 QString("Page0001:RGBColor(0,0,0);RGBColor(0,0,0);RGBColor(0,0,0);"));
        QCOMPARE(project->loadPage(1).lines, QStringList());
        // Cleaning is a step like others, so the lines come back although the entry was reset.
        QCOMPARE(undo(1).lines, first);
    }

    // Variable lists are not part of the page lines. They change with a step only where a cleaning
    // lies between, which the test follows through several of them.
    void aCleanedPageGetsItsVariableListsBack()
    {
        const QString lists = "Variablecontrol/Page0000.txt";
        const QString before = "1,4,0x0001,0x0002", after = "1,4,0x0003,0x0004";
        write(lists, before.toUtf8());
        QCOMPARE(project->saveStep(0, first), QString());
        QCOMPARE(project->cleanPage(0), QString());
        QCOMPARE(text(lists), "missing");
        write(lists, after.toUtf8());
        QCOMPARE(project->saveStep(0, second), QString());

        // From step 3 to the cleaned page at step 2 the lists stay as they are. Going on to step 1
        // crosses the cleaning and brings back the lists from before it.
        undo();
        QCOMPARE(text(lists), after);
        undo();
        QCOMPARE(text(lists), before);
        redo();
        QCOMPARE(text(lists), after);

        // Also where there was nothing but lists.
        QCOMPARE(project->cleanPage(0), QString());
        write(lists, after.toUtf8());
        QCOMPARE(project->cleanPage(0), QString());
        undo();
        QCOMPARE(text(lists), after);

        reopen(); // after an abnormal exit
        QCOMPARE(restore(), QString());
        QCOMPARE(text(lists), after);
        undo();
        undo();
        QCOMPARE(text(lists), before);
        redo();
        // Closing without saving undoes the cleanings on disk too, so the first lists return.
        // After a saved cleaning, below, they stay away.
        QCOMPARE(project->close(), QString());
        QCOMPARE(text(lists), before);

        reopen();
        QCOMPARE(project->cleanPage(0), QString());
        QCOMPARE(project->saveAllPages(), QString());
        QCOMPARE(project->close(), QString());
        QCOMPARE(text(lists), "missing");
    }

    void aStepThatItsListsCannotFollowIsNotTaken()
    {
        const QString texts = "MultiLanguage/Page0000.csv", lists = "Variablecontrol/Page0000.txt";
        write(lists, "1,4,0x0001,0x0002\r\n");
        save(0, first);
        QCOMPARE(project->writeTexts(0, {{"label_1", "0x0000", "1", {"A"}}}), QString());
        QCOMPARE(project->cleanPage(0), QString());
        // 99 lines of 18 characters, less the last line end, make 1781, which does not fit into
        // the 1000 left on the disk.
        const QString longLists = QString("1,4,0x0003,0x0004\n").repeated(99).trimmed();
        write(lists, longLists.toUtf8());
        {
            const FullDisk disk(1000); // enough for the texts
            QVERIFY(undo().error.contains(lists));
            QVERIFY(project->loadCommitted(0, error).error.contains(lists));
        }
        // The failed undo must leave texts and lists both as they were, or one would belong to
        // step 1 and the other to step 2.
        QVERIFY(text(texts).startsWith("label_1,"));
        QCOMPARE(text(lists), longLists);
        // Empty lines equal the cleaned page on view, so this adds nothing, and position 2 shows
        // that the failed undo did not move it.
        save(0, {});
        QCOMPARE(project->history().position(0), 2);

        // With room the same undo succeeds. The texts were written after step 1, so they are gone
        // there, while its lists return.
        QCOMPARE(undo().lines, first);
        QCOMPARE(text(texts), "missing");
        QCOMPARE(text(lists), "1,4,0x0001,0x0002");
    }

    void buildsAndMaterialAreasAreKept()
    {
        MaterialAreas areas = project->materialAreas();
        areas.areFixed = true;
        areas.setReserve(MaterialAreas::Icon, 2048, 256);
        QCOMPARE(project->setMaterialAreas(areas), QString());
        QVERIFY(!project->isSaved());
        QCOMPARE(project->saveAllPages(), QString());
        const QDateTime time({2025, 3, 4}, {5, 6, 7});
        // A build is kept at once: the project still counts as saved, and the time is found after
        // reopening without another save.
        QCOMPARE(project->keepBuild(areas, time), QString());
        QVERIFY(project->isSaved());

        reopen();
        QVERIFY(project->materialAreas().areFixed);
        QCOMPARE(project->materialAreas().areas[MaterialAreas::Icon].reserve, qint64(2048));
        QCOMPARE(project->settings().buildTimestamp, time);
    }

    void openingKeepsTwoEarlierStates()
    {
        // Each state is opened twice and second is also saved twice. If every opening made a new
        // copy, the repeats would push first out of the older one.
        for (const QStringList &lines : {first, second, second}) {
            save(0, lines);
            QCOMPARE(project->saveAllPages(), QString());
            reopen();
            reopen();
        }
        // A damaged page must not displace a good copy when the project is opened.
        write("Plugin/Page0000.cfg", "UIXRVT damaged");
        reopen();
        QCOMPARE(text("Plugin/Page0000.cfg.bak"), second.join('\n'));
        QCOMPARE(text("Plugin/Page0000.cfg.bak1"), first.join('\n'));
    }

    void pageInfoEntries()
    {
        // The cases cover an empty name, which becomes the colour text, a picture without a
        // colour, which gives black, and a page number before the colour, which is dropped.
        const struct
        {
            const char *entry;
            int page;
            const char *image, *color, *name;
        } cases[] = {
            {"Page0003:RGBColor(255,0,0);;RGBColor(255,0,0);", 3, "", "RGBColor(255,0,0)",
             "RGBColor(255,0,0)"},
            {"Page0002:start.png;Start", 2, "start.png", "RGBColor(0,0,0)", "Start"},
            {"Page0001:0001_RGBColor(1,2,3);a,b;0001_RGBColor(1,2,3);", 1, "", "RGBColor(1,2,3)", "a,b"},
        };
        for (const auto &c : cases) {
            const PageInfo info = parsePageInfoEntry(c.entry);
            QCOMPARE(info.pageId, c.page);
            QCOMPARE(info.pageImage, QString(c.image));
            QCOMPARE(info.pageColor, QString(c.color));
            QCOMPARE(info.name, QString(c.name));
        }
    }

    void remembersTheLastPage()
    {
        addPage(first);
        project->writeLastPage(1);
        QCOMPARE(project->lastPage(), 1);
        // There are two pages, so 7 is out of range and is read back as page 0.
        project->writeLastPage(7);
        QCOMPARE(project->lastPage(), 0);
    }

private:
    QString path(const QString &name) const { return folder->filePath(name); }
    // Lines are joined by a single line feed, so a byte order mark, CRLF and a final line end do
    // not show. An empty file gives an empty text, which differs from "missing".
    QString text(const QString &name) const
    {
        const auto lines = readTextLines(path(name));
        return lines ? lines->join('\n') : "missing";
    }
    // Goes past the project, as an outside program would. A failed check here leaves only this
    // helper, and the calling test runs on.
    void write(const QString &name, const QByteArray &bytes) const { QVERIFY(writeFile(path(name), bytes)); }

    // Replaces every occurrence, so one call may change several fields. The file must be readable,
    // since the result is used unchecked.
    void change(const QString &name, const char *from, const char *to) const // as another program does
    {
        write(name, QByteArray(*readFile(path(name))).replace(from, to));
    }
    void save(int page, const QStringList &lines) { QCOMPARE(project->saveStep(page, lines), QString()); }
    // On a new project the steps get the positions 1, 2 and so on, after the page as created at 0.
    void saveSteps(const QVector<QStringList> &steps)
    {
        for (const QStringList &lines : steps)
            save(0, lines);
    }
    ProjectText undo(int page = 0) { return project->loadPreviousStep(page, error); }
    ProjectText redo(int page = 0) { return project->loadNextStep(page, error); }
    // Puts the error and the names of lost copies into one text, so an empty result means that
    // restoring succeeded and lost nothing.
    QString restore()
    {
        QStringList lost;
        const QString error = project->restoreLastState(lost);
        return error + lost.join('\n');
    }
    // The new page comes last. As page 0 exists from the start, the first call makes page 1.
    void addPage(const QStringList &lines)
    {
        QCOMPARE(project->newPage(), QString());
        save(project->pageCount() - 1, lines);
    }
    // Acts as a crash, because close is not called. The new project is opened before the
    // assignment destroys the old object.
    void reopen()
    {
        project = Project::open(path("Machine.uiprj")).project;
        QVERIFY(project);
    }

    // Declared before the project, so it is destroyed after it and the folder outlives its user.
    std::unique_ptr<QTemporaryDir> folder;
    std::unique_ptr<Project> project;
    QString error;
};

QTEST_GUILESS_MAIN(TestProject)
#include "test_project.moc"
