/*
 * Tests OpenPage together with the project below it: page lines and records, undo and redo, and
 * how edits are kept in files. Before each test, init() makes a fresh project in a temporary
 * folder with page 0 open. Edits go from the page into the project's history, and saveAllPages()
 * writes them to the page files. Many tests then disturb this path with a full disk, deleted
 * copies, or files changed or damaged from outside, and check that neither edits nor foreign
 * contents are lost.
 */
#include "common/files.h"
#include "common/text.h"
#include "format/protectedfile.h"
#include "page/openpage.h"
#include "tests/common/fulldisk.h"
#include "widgets/types.h"

#include <QSignalSpy>
#include <QTemporaryDir>
#include <QtTest>

class TestPage : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test calls this before each test function, so no test sees the files or history of
    // another. The added page gives the tests a page 1 to switch to.
    void init()
    {
        folder = std::make_unique<QTemporaryDir>();
        ProjectSettings settings;
        settings.lcdWidth = 800;
        settings.lcdHeight = 480;
        auto opened = Project::create(folder->filePath("Test.uiprj"), settings);
        QVERIFY2(opened.project, qPrintable(opened.error));
        project = std::move(opened.project);
        QCOMPARE(project->newPage(), QString());
        page = std::make_unique<OpenPage>(*project);
        page->switchToPage(0);
    }

    void pageLine()
    {
        const QString line =
            "Page:,0x0000,Page0002,0x00FF,,0x0000,,0x0000,a,b.png;RGBColor(0,0,0);n;Enable;20;400;Disable;";
        const PagePara para = parsePageLine(line);
        QCOMPARE(para.rightPage, QString("Page0002"));
        QCOMPARE(para.rightPage_returnValue, quint16(255));
        QCOMPARE(pageLineText(para), line);
        // The 255 stands where the line above has 0x0000; without the prefix it is read as 0.
        QCOMPARE(parsePageLine("Page:x,255;enable;").leftPage_returnValue, quint16(0));
    }

    void pageRecord()
    {
        PagePara para;
        // A page with no neighbour and no slide effect needs no record.
        QVERIFY(compilePageRecord(para, 0).isEmpty());
        para.topPage = "Page0002";
        para.topPage_returnValue = 5;
        // Page0002 becomes 0200 and the return value 5 becomes 0500, low byte first. A missing
        // neighbour is written as ffff0000.
        QCOMPARE(compilePageRecord(para, 0).toHex(), QByteArray("0080100200"
                                                                "0500"
                                                                "ffff0000ffff0000ffff0000"));
        // Rotation moves the top neighbour to another of the four slots. Slots are 4 bytes long
        // and start at byte 3, so at rotation 1 the page number is at 3 + 4 * 3 = 15.
        const int slotOfTop[]{0, 3, 1, 2};
        for (int rotation = 0; rotation < 4; ++rotation)
            QCOMPARE(compilePageRecord(para, rotation)[3 + 4 * slotOfTop[rotation]], '\2');
        para.slideEffect = para.reportToHost = true;
        para.slideAreaTop = 70000;
        // With these options the top neighbour stays in the first slot even at rotation 1. The
        // slide area adds four bytes; 70000 does not fit in 16 bits, so 70000 - 65536 = 4464 is
        // stored, 0x1170 with its low byte first.
        QCOMPARE(compilePageRecord(para, 1).toHex(), QByteArray("0cc0140200"
                                                                "0500"
                                                                "ffff0000ffff0000ffff0000"
                                                                "70110000"));
    }

    void widgetsAndHistory()
    {
        const WidgetType &number = *typeOf("number_0");
        QCOMPARE(page->createWidget(number, QRect(10, 20, 100, 30)), 0);
        QCOMPARE(page->createWidget(number, QRect(10, 60, 100, 30)), 1);
        QCOMPARE(page->currentWidget(), 1);
        QCOMPARE(page->nextWriteAddr, 8);
        OpenPage openedAgain(*project);
        openedAgain.switchToPage(1);
        // Another page gets the same next address, because variables are counted over the project
        // and not page by page.
        QCOMPARE(openedAgain.nextWriteAddr, 8);

        page->reorderWidgets({"number_1", "number_0"});
        page->select({0});
        page->removeSelectedWidgets();
        QCOMPARE(page->widget(0).objectName, QString("number_0"));
        // After the reorder, position 0 held number_1, so that one was removed and its slot 1 is
        // free again.
        QCOMPARE(page->freeSlot(number), 1);

        page->select({0});
        page->loadPreviousStep();
        QCOMPARE(page->count(), 2);
        // The selection follows the widget's name, not its position: number_0 was at 0 before the
        // step back and is at 1 after it.
        QCOMPARE(page->currentWidget(), page->find("number_0"));
        QCOMPARE(page->widget(0).objectName, QString("number_1"));
        page->loadNextStep();
        QCOMPARE(page->count(), 1);

        page->switchToPage(1);
        QCOMPARE(page->count(), 0);
        page->switchToPage(0);
        QCOMPARE(page->count(), 1);
    }

    void aCleanedPageForgetsItsNeighbours()
    {
        PagePara para = page->pagePara();
        para.leftPage = "Page0001";
        page->setPagePara(para);
        QCOMPARE(project->cleanPage(0), QString());
        // cleanPage() works on the project behind the open page's back, so the page has to read
        // itself again. The cleaning is a step that can be undone.
        page->reload();
        QCOMPARE(page->pagePara().leftPage, QString());
        page->loadPreviousStep();
        QCOMPARE(page->pagePara().leftPage, QString("Page0001"));
    }

    void aNewKeyboardTakesAfterTheLatestOne()
    {
        const WidgetType &keyboard = *typeOf("enkeyB_0");
        const auto create = [&] { return page->createWidget(keyboard, QRect(0, 0, 100, 30)); };
        const auto colour = [&](int at) { return page->widget(at).valueOf("fontColor"); };
        create();
        create();
        page->changeWidget(0, [&](WidgetPara &widget) { widget.setValue("fontColor", "0xFF0000"); });
        page->switchToPage(1);
        // The keyboard changed last is the model, though it is on another page and a later one was
        // created after it.
        QCOMPARE(colour(create()), QString("0xFF0000"));
        page->switchToPage(0);
        page->select({1});
        // Selecting a keyboard makes it the model in turn; this one still has the black it was
        // created with.
        QCOMPARE(colour(create()), QString("0x000000"));
    }

    void aStepBringsThePagesLooksBack()
    {
        page->switchToPage(1); // a new page has no line of its own yet
        page->createWidget(*typeOf("wav_0"), QRect(0, 0, 50, 50));
        // Taken after the widget was drawn, so the two changes of looks below are two steps on top
        // of it.
        const PageInfo fresh = project->pageInfo(1);
        PagePara para = page->pagePara();
        para.pageColor = "RGBColor(255,0,0)";
        page->setPagePara(para);
        para.name = "Red";
        page->setPagePara(para);
        page->loadPreviousStep();
        // The first step back undoes the name alone; the colour was set one step earlier and
        // stays.
        QCOMPARE(project->pageInfo(1).pageColor, QString("RGBColor(255,0,0)"));
        QCOMPARE(page->pagePara().name, fresh.name);
        page->loadPreviousStep();
        QCOMPARE(pageInfoEntry(page->pagePara()), pageInfoEntry(fresh));
        // Undoing the looks must not take the widget along, which was drawn before them.
        QCOMPARE(page->count(), 1);
        page->loadNextStep();
        page->loadNextStep();
        QCOMPARE(project->pageInfo(1).name, QString("Red"));

        QCOMPARE(project->cleanPage(1), QString());
        page->reload();
        page->loadPreviousStep();
        QCOMPARE(page->pagePara().pageColor, QString("RGBColor(255,0,0)"));
    }

    // Page lines hold copies of what the project's list says, but not always true ones.
    void aStepTakesNothingFromAnOldPageLine()
    {
        // The three cases are a page line that contradicts the list, one that says nothing, and a
        // page without such a line. The list has to win each time.
        for (const char *line :
             {"Page:,0x0000,,0x0000,,0x0000,,0x0000,;RGBColor(9,9,9);old;Disable;0;0;Disable;", "Page:;",
              "wav_3:1;"}) {
            PageInfo info;
            info.pageId = 0;
            info.pageColor = "RGBColor(1,2,3)";
            info.name = "listed";
            QCOMPARE(project->setPageInfo(info), QString());
            QCOMPARE(project->saveStep(0, {line}), QString());
            QCOMPARE(project->saveAllPages(), QString());
            QCOMPARE(project->close(), QString());
            // The page was built on the project, so it goes before the project is replaced.
            page.reset();
            project = Project::open(folder->filePath("Test.uiprj")).project;
            page = std::make_unique<OpenPage>(*project);
            page->switchToPage(0);
            const QString listed = pageInfoEntry(project->pageInfo(0));

            page->createWidget(*typeOf("wav_0"), QRect(0, 0, 50, 50));
            page->loadPreviousStep();
            // The step back leads to the state with the old line; "listed" must not turn into that
            // line's "old".
            QCOMPARE(pageInfoEntry(project->pageInfo(0)), listed);
            PagePara para = page->pagePara();
            para.name = "new";
            page->setPagePara(para);
            page->loadPreviousStep();
            QCOMPARE(pageInfoEntry(project->pageInfo(0)), listed);
            page->loadNextStep();
            QCOMPARE(page->pagePara().name, QString("new"));
        }
    }

    void aChangeThatCannotBeWrittenKeepsItsPageOpen()
    {
        QSignalSpy errors(page.get(), &OpenPage::failed);
        {
            // Writing fails as long as this object lives; the end of the block gives the space
            // back.
            const FullDisk disk;
            page->createWidget(*typeOf("number_0"), QRect(0, 0, 50, 50));
            page->changeWidget(0, [](WidgetPara &widget) { widget.X = 7; });
            page->saveStep();
            page->autoSave();
            QCOMPARE(errors.count(), 1); // nobody is told of each edit
            // Leaving would lose the edits that could not be written, so the switch is refused,
            // this time with a message, and page 0 stays open.
            page->switchToPage(1);
            QCOMPARE(errors.count(), 2);
            QCOMPARE(page->currentPage(), 0);
            // The step back is not taken either: the widget is still there, and below it still has
            // the X of 7.
            page->loadPreviousStep();
            QCOMPARE(page->count(), 1);
        }
        // With space again, the switch first keeps the edits, so they are there on return.
        page->switchToPage(1);
        QCOMPARE(page->currentPage(), 1);
        page->switchToPage(0);
        QCOMPARE(page->widget(0).X, 7);
    }

    void whatUndoReachedOnAFullDiskIsRestored()
    {
        page->createWidget(*typeOf("number_0"), QRect(0, 0, 50, 50));
        page->createWidget(*typeOf("number_0"), QRect(0, 60, 50, 50));
        {
            const FullDisk disk;
            // Both widgets were written before the disk filled up, so this step back is taken on
            // the page, but the files still hold the state before it.
            page->loadPreviousStep();
        }
        // Has to write the state that the undo reached, even though no edit followed.
        page->autoSave();
        // Opens the same files a second time, as after a crash, and compares what comes back with
        // what the page shows.
        const auto restored = Project::open(folder->filePath("Test.uiprj")).project;
        QStringList lost;
        QCOMPARE(restored->restoreLastState(lost), QString());
        QCOMPARE(restored->loadPage(0).lines, page->pageLines());
    }

    void linesNobodyChangedKeepTheirBytes()
    {
        const QString odd = "number_0:0x100,2,010,20,100,30";
        const QStringList lines{"foo_1:1;", odd, "number_1:0x0100,2,10;", "number_1:repeated;"};
        QCOMPARE(project->saveStep(0, lines), QString());
        QSignalSpy log(page.get(), &OpenPage::logged);
        page->reload();
        // One entry for the unknown foo_1 and one for the repeated number_1. Neither is shown as a
        // widget.
        QCOMPARE(log.count(), 2);
        page->changeWidget(1, [](WidgetPara &widget) { widget.X = 11; });
        // The odd spelling, 0x100, 010 and no closing semicolon, survives because this widget was
        // not touched; the changed one is written out in full.
        QCOMPARE(page->pageLines()[0], odd);
        QVERIFY(page->pageLines()[1].startsWith("number_1:0x0100,2,11,"));

        page->switchToPage(1);
        QCOMPARE(project->saveAllPages(), QString());
        QCOMPARE(project->close(), QString());
        page->switchToPage(0);
        const QByteArray changed = "wav_0:1;\n"; // by version control
        QVERIFY(writeFile(project->pageFile(0), changed));
        // Looking at a page is not an edit, so neither this nor saving all pages may put older
        // lines over the file's new contents.
        page->autoSave();
        QCOMPARE(project->saveAllPages(), QString());
        QCOMPARE(*readFile(project->pageFile(0)), changed);
    }

    void whatIsKeptIsWhatIsShown()
    {
        page->createWidget(*typeOf("number_0"), QRect(0, 0, 50, 50));
        // The second round returns to the X of 0 that the widget was created with. It still has to
        // be written, or the 300 from the first round would stay in the files.
        for (int x : {300, 0}) { // saved in the middle of a drag that is then given up
            page->changeWidget(0, [x](WidgetPara &widget) { widget.X = x; });
            QCOMPARE(page->keepChanges(), QString());
        }
        QCOMPARE(project->loadPage(0).lines, page->pageLines());

        for (const QString &copy : QDir(project->pageFolder()).entryList({"*.cfb*"}))
            QVERIFY(QFile::remove(project->pageFolder() + copy)); // by somebody who cleans up
        // Nothing was edited since the last call, but the copies are gone, so they must be written
        // again.
        QCOMPARE(page->keepChanges(), QString());
        QCOMPARE(project->loadPage(0).lines, page->pageLines());
    }

    void linesThatAreNotShownEndNoRedo()
    {
        QVERIFY(writeFile(project->pageFile(0), "foo_1:1;\n"));
        page->reload();
        page->createWidget(*typeOf("number_0"), QRect(0, 0, 50, 50));
        QCOMPARE(project->saveAllPages(), QString());
        page->createWidget(*typeOf("number_0"), QRect(0, 60, 50, 50));
        // Goes two steps back and two forward. The file's foo_1 line is not among the page's
        // lines; if keepChanges() took that difference for an edit, it would save a new step and
        // cut off the redo.
        for (auto act : {&OpenPage::loadPreviousStep, &OpenPage::loadNextStep})
            for (int step = 0; step < 2; ++step) {
                (page.get()->*act)();
                QCOMPARE(page->keepChanges(), QString()); // as the window does to show what is unsaved
            }
        QCOMPARE(page->count(), 2);
    }

    void aReworkedPictureChangesNoLine()
    {
        QImage picture(60, 40, QImage::Format_RGB32);
        picture.fill(Qt::red);
        const QString path = project->facts().iconPath("0001_up.png");
        const QStringList lines{
            "button_0:10,20,50,30,0x0000,0001_up.png,,,b,Disable,Disable,0x0000,0xFFFF,1;",
            "Clock_0:0x0001,7,100,50,50,30,40,15,10,0xB49600,50,15,6,0xB4FF00,65,20,3,0xFFB400,0001_up.png,,,"
            "0xFFFF,Clock_0,1;"};
        QCOMPARE(project->saveStep(0, lines), QString());
        page->reload();
        // The widgets take the picture's size on screen, but their lines must keep the numbers
        // they had, or a reworked picture would make the page count as changed.
        const auto hasSizeOf = [&](const QImage &drawn) {
            page->followFiles();
            const WidgetPara &button = page->widget(0), &clock = page->widget(1);
            return QSize(button.W, button.H) == drawn.size() && QSize(clock.W, clock.H) == drawn.size() &&
                   page->pageLines() == lines;
        };
        QVERIFY(QDir().mkpath(folderOfPath(path)) && picture.save(path));
        QVERIFY(hasSizeOf(picture));

        const QImage renamed = picture.scaled(70, 55);
        // The lines still name 0001_up.png. The new file is found in its place, as it starts with
        // the same number, 0001.
        QVERIFY(QFile::remove(path) && renamed.save(project->facts().iconPath("0001_new.png")));
        QVERIFY(hasSizeOf(renamed));
    }

    void aDamagedLineMayBecomeAnotherWidgets()
    {
        QCOMPARE(project->saveStep(0, {"number_1;", "number_1:0x0100,2,10;"}), QString());
        page->reload();
        // Both lines begin with number_1. Once the change has written the damaged one anew, the
        // next followFiles() must not drop either of them as a repeat.
        page->changeWidget(0, [](WidgetPara &widget) { widget.X = 11; });
        page->followFiles();
        QCOMPARE(page->count(), 2);
    }

    void whatOthersWriteIsFollowedWhileNothingIsUnsaved()
    {
        const auto draw = [&] { page->createWidget(*typeOf("number_0"), QRect(0, 0, 50, 50)); };
        const auto writeElsewhere = [&](const char *line) {
            QVERIFY(writeFile(project->pageFile(0), QByteArray(line) + "\n"));
            page->followFiles();
        };
        draw();
        const QStringList drawn = page->pageLines();
        QCOMPARE(project->saveAllPages(), QString());
        // Everything is saved, so the page takes over what appears in the file, and each takeover
        // is a step of its own.
        writeElsewhere("wav_2:1;");
        writeElsewhere("wav_3:1;");
        QCOMPARE(page->pageLines(), QStringList("wav_3:1;"));
        page->loadPreviousStep(); // nobody else may have them any more
        page->loadPreviousStep();
        // Two steps back pass both outside changes and reach the lines that were drawn here.
        QCOMPARE(page->pageLines(), drawn);
        page->loadNextStep();
        page->loadNextStep();
        draw();
        // A change that the page has followed no longer counts as made elsewhere, so saving goes
        // ahead.
        QCOMPARE(project->changedElsewhere(), QStringList());
        QCOMPARE(project->saveAllPages(), QString());
        page->loadPreviousStep();
        QCOMPARE(page->pageLines(), QStringList("wav_3:1;"));

        // The step back left the page different from its file. An outside change is now reported
        // instead of followed, because following it would replace unsaved work.
        writeElsewhere("wav_4:1;");
        QCOMPARE(page->pageLines(), QStringList("wav_3:1;"));
        QCOMPARE(project->changedElsewhere(), QStringList("Page0000.cfg"));
    }

    void aKeyboardKeepsTheHeightOfAMissingFont()
    {
        QCOMPARE(
            project->saveStep(0, {"enkeyB_0:0x0300,8,80,150,60,20,01_Font.ttf,0,24,0x000000,Enable,0x000000,"
                                  "0,0,Page0001,0,0,New,normal,e,Disable,,Disable,0x0000,1;"}),
            QString());
        page->reload();
        // The project has no 01_Font.ttf to measure, so the height of 24 from the line has to
        // stand.
        QCOMPARE(page->widget(0).valueOf("fontHeight"), QString("24"));
    }

    void anUnreadablePageIsNeverWritten()
    {
        page->switchToPage(1);
        // Cutting off the last byte makes the protected file unreadable.
        const QByteArray damaged = protectFile("Page:;", 1234).chopped(1);
        QVERIFY(writeFile(project->pageFile(0), damaged));
        // Removes the working copies 1 to 4, so that the page cannot be loaded from them instead
        // of the damaged file.
        for (int copy = 1; copy < 5; ++copy)
            QFile::remove(project->history().workingCopy(0, copy));
        QSignalSpy errors(page.get(), &OpenPage::failed);
        page->switchToPage(0);
        page->createWidget(*typeOf("number_0"), QRect(0, 0, 50, 50));
        page->saveStep();
        // Lets queued work run, so that a late message or write would show up in the checks below.
        QCoreApplication::processEvents();
        QCOMPARE(page->count(), 0); // nobody thinks that it was kept
        page->switchToPage(1);
        QCOMPARE(page->currentPage(), 1);
        // The failed opening is reported once; the attempts to draw and save on the unreadable
        // page add no more messages.
        QCOMPARE(errors.count(), 1);
        QCOMPARE(project->saveAllPages(), QString());
        QCOMPARE(*readFile(project->pageFile(0)), damaged);
    }

private:
    std::unique_ptr<QTemporaryDir> folder;
    std::unique_ptr<Project> project;
    std::unique_ptr<OpenPage> page;
};

QTEST_MAIN(TestPage)
#include "test_page.moc"
