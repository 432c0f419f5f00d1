/*
 * Tests edits of an open page: alignment, spacing, band selection, cloning, the clipboard, static
 * texts, free addresses and label heights. Editing builds a project in a temporary folder and
 * opens a page made of given widget lines. A test then runs an edit and reads back positions,
 * lines, language rows or addresses. Edits become steps in the project's history, so some tests
 * also walk back and forth through it. The clipboard tests share a copy file under the application
 * folder, which outlives a single WidgetClipboard.
 */
#include "common/files.h"
#include "page/alignment.h"
#include "page/band.h"
#include "page/clipboard.h"
#include "page/clone.h"
#include "page/openpage.h"
#include "page/spacing.h"
#include "page/statictexts.h"
#include "page/writeaddresses.h"
#include "project/languagetexts.h"
#include "widgets/types.h"

#include <QScopedValueRollback>
#include <QTemporaryDir>
#include <QtTest>

// A project of one page, open.
struct Editing
{
    // The project has to exist before OpenPage is built on it. The 800 by 480 size matters to the
    // tests, which expect widgets to stop at these edges.
    explicit Editing(const QStringList &lines = {})
    {
        ProjectSettings settings;
        settings.lcdWidth = 800;
        settings.lcdHeight = 480;
        project = Project::create(folder.filePath("Test.uiprj"), settings).project;
        page = std::make_unique<OpenPage>(*project);
        show(0, lines);
    }

    // Adds pages until the number exists, so show(1, ...) needs two pages. The lines go into the
    // project's history first; reload() then makes the open page read them from there.
    void show(int number, const QStringList &lines)
    {
        while (project->pageCount() <= number)
            QCOMPARE(project->newPage(), QString());
        page->switchToPage(number);
        QCOMPARE(project->saveStep(number, lines), QString());
        page->reload();
    }

    // Gives the positions as "x,y,w,h" groups parted by spaces, in the page's widget order, so
    // that a test can compare a whole page with one string.
    QString places() const
    {
        QStringList all;
        for (int i = 0; i < page->count(); ++i) {
            const WidgetPara &widget = page->widget(i);
            all += QStringLiteral("%1,%2,%3,%4").arg(widget.X).arg(widget.Y).arg(widget.W).arg(widget.H);
        }
        return all.join(u' ');
    }

    // Members are destroyed in reverse order: the page goes first, then the project it was built
    // on, and the folder with the files last.
    QTemporaryDir folder;
    std::unique_ptr<Project> project;
    std::unique_ptr<OpenPage> page;
};

// Makes the line of a wav widget with the given slot by creating a real widget and writing it out,
// so tests need not spell out the format. A lock of 2 means locked, 1 unlocked.
static QString wav(int slot, int x, int y, int w, int h, bool isLocked = false)
{
    const WidgetType &type = *typeOf("wav_0");
    FreeAddresses next;
    WidgetPtr widget = type.create(slot, {x, y, w, h}, {ProjectFacts(), next});
    widget->lock = isLocked ? 2 : 1;
    return widget->toCfg();
}

class TestEditing : public QObject
{
    Q_OBJECT

private slots:
    // Each row gives the expected places of the first two widgets, which start at 100,100,5,60 and
    // 200,200,50,10. The reference covers x 10 to 30 and y 300 to 340.
    void alignment_data()
    {
        QTest::addColumn<int>("alignment");
        QTest::addColumn<QRect>("reference");
        QTest::addColumn<QString>("places");
        const QRect reference(10, 300, 20, 40);
        const auto row = [](const char *name, Alignment alignment, QRect reference, const char *places) {
            QTest::newRow(name) << int(alignment) << reference << places;
        };
        row("left", Alignment::Left, reference, "10,100,5,60 10,200,50,10");
        // A left edge of 900 is beyond the 800 pixels of the page, so both widgets are expected at
        // 0.
        row("left, off the page", Alignment::Left, {900, 0, 20, 40}, "0,100,5,60 0,200,50,10");
        // The right edges go to 10 + 20 = 30. The first widget starts at 30 - 5 = 25; the second
        // would start at 30 - 50 = -20 and is held at 0.
        row("right", Alignment::Right, reference, "25,100,5,60 0,200,50,10");
        row("top", Alignment::Top, reference, "100,300,5,60 200,300,50,10");
        // The lower edges go to 300 + 40 = 340, which gives 340 - 60 = 280 and 340 - 10 = 330.
        row("bottom", Alignment::Bottom, reference, "100,280,5,60 200,330,50,10");
        row("width", Alignment::Width, reference, "100,100,20,60 200,200,20,10");
        row("height", Alignment::Height, reference, "100,100,5,40 200,200,50,40");
        row("shape", Alignment::Shape, reference, "100,100,20,40 200,200,20,40");
    }

    void alignment()
    {
        QFETCH(int, alignment);
        QFETCH(QRect, reference);
        QFETCH(QString, places);
        // The last three widgets must stay where they are: one is locked, one has its corner
        // exactly on the band's left edge at x 50, and one lies outside the band.
        Editing edited({wav(0, 100, 100, 5, 60), wav(1, 200, 200, 50, 10), wav(2, 150, 150, 9, 9, true),
                        wav(3, 50, 150, 9, 9), wav(4, 700, 150, 9, 9)});
        alignWidgets(*edited.page, {50, 50, 300, 300}, Alignment(alignment), reference);
        QCOMPARE(edited.places(), places + " 150,150,9,9 50,150,9,9 700,150,9,9");
        edited.page->loadPreviousStep();
        QVERIFY(edited.places() != places);
    }

    void picturesKeepTheirSize()
    {
        Editing edited({"icon_0:0xFFFF,2,0x0010,2,100,100,30,20,0001_a.png,,,,0,0,i,Disable,0xFFFF,1;"});
        QImage picture(30, 20, QImage::Format_RGB32);
        picture.fill(Qt::red);
        QVERIFY(picture.save(edited.project->facts().iconPath("0001_a.png")));
        // Shape would give a wav widget the reference's 200 by 100, but an icon stays at the 30 by
        // 20 of its picture.
        alignWidgets(*edited.page, {50, 50, 300, 300}, Alignment::Shape, {100, 100, 200, 100});
        QCOMPARE(edited.places(), QString("100,100,30,20"));
    }

    // The outermost edges stay and the ones between are spread evenly, with the list order kept.
    // Edges 11, 8, 1, 10 span 10 in three gaps, so the step is 10 / 3 = 3: 8 becomes 4, 10 becomes
    // 7, and the last gap takes the rest. Equal edges are spaced in list order, and two edges
    // leave nothing to move.
    void spacing_data()
    {
        QTest::addColumn<QVector<int>>("edges");
        QTest::addColumn<QVector<int>>("spaced");
        QTest::newRow("three") << QVector<int>{1, 8, 11} << QVector<int>{1, 6, 11};
        QTest::newRow("rest at the end") << QVector<int>{11, 8, 1, 10} << QVector<int>{11, 4, 1, 7};
        QTest::newRow("equal edges") << QVector<int>{1, 5, 5, 31} << QVector<int>{1, 11, 21, 31};
        QTest::newRow("two") << QVector<int>{1, 8} << QVector<int>{1, 8};
    }

    void spacing()
    {
        QFETCH(QVector<int>, edges);
        QFETCH(QVector<int>, spaced);
        // Runs the same numbers along both axes. The other coordinate is 7 throughout and must
        // still be 7 afterwards.
        for (const auto direction : {Qt::Horizontal, Qt::Vertical}) {
            QStringList lines;
            for (int edge : qAsConst(edges))
                lines += direction == Qt::Horizontal ? wav(lines.size(), edge, 7, 20, 20)
                                                     : wav(lines.size(), 7, edge, 20, 20);
            Editing edited(lines);
            spaceWidgets(*edited.page, {0, 0, 100, 100}, direction);
            for (int i = 0; i < edges.size(); ++i) {
                const WidgetPara &widget = edited.page->widget(i);
                QCOMPARE(int(direction == Qt::Horizontal ? widget.X : widget.Y), spaced[i]);
                QCOMPARE(int(direction == Qt::Horizontal ? widget.Y : widget.X), 7);
            }
        }
    }

    void bands()
    {
        Editing edited(
            {wav(0, 10, 10, 20, 20), wav(1, 10, 10, 21, 20), "video_0:0xFFFF,11,11,500,300,a.mp4;"});
        // The first widget fills the band exactly and counts; the second is one pixel too wide.
        // The video reaches far past the band and still counts.
        QCOMPARE(widgetsInBand(*edited.page, {10, 10, 20, 20}), (std::vector<int>{0, 2}));
        // A corner on the band's own corner, 10,10, does not count, while 11,11 does.
        QCOMPARE(cornersInBand(*edited.page, {10, 10, 20, 20}), (std::vector<int>{2}));
    }

    void clone()
    {
        Editing edited({"label_4:0x0100,20,720,450,80,30;", wav(0, 730, 10, 80, 20), wav(1, 5, 5, 900, 600)});
        const QString texts = edited.project->languageFile(0);
        // The row of label_0 belongs to no widget here. The first copy takes that name and must
        // replace "old" with the texts of label_4.
        QVERIFY(writeLanguageRows(texts, {{"label_0", "", "", {"old"}}, {"label_4", "1", "2", {"a", "b"}}}));
        for (int position : {0, 3, 1, 2})
            QCOMPARE(cloneWidget(*edited.page, position), QString());
        // A copy lands 10 pixels right of and below its source: 720,450 gives 730,460. Where the
        // source already reaches past the page, the copy is put against the edge: 730 + 80 is over
        // 800, so x becomes 800 - 80 = 720. A widget larger than the page starts at 0,0.
        QCOMPARE(edited.places().section(u' ', 3),
                 QString("730,460,80,30 720,450,80,30 720,20,80,20 0,0,900,600"));
        QCOMPARE(edited.page->widget(3).objectName, QString("label_0"));
        // The name is new, but the variable's address is still that of the source.
        QCOMPARE(edited.page->widgetLine(3).section(u',', 0, 0), QString("label_0:0x0100"));
        QCOMPARE(edited.page->selection(), (std::vector<int>{6}));
        QCOMPARE(findLanguageRow(*readLanguageRows(texts), "label_0")->texts, QStringList({"a", "b"}));

        edited.show(0, {"video_0:0xFFFF,11,11,500,300,a.mp4;"});
        QCOMPARE(cloneWidget(*edited.page, 0), QString("New Video id is over the maximum"));
        QCOMPARE(edited.page->count(), 1);
    }

    void aWidgetThatTakesAnothersNameLeavesItItsTexts()
    {
        const QString old = "label_0:0x0100,20,10,10,80,30;";
        Editing edited({old});
        const QString texts = edited.project->languageFile(0);
        const auto text = [&] { return readLanguageRows(texts)->value(0).texts.value(0); };
        QVERIFY(writeLanguageRows(texts, {{"label_0", "", "", {"old"}}}));
        QCOMPARE(edited.project->saveAllPages(), QString());

        edited.page->select({0});
        edited.page->removeSelectedWidgets();
        QCOMPARE(edited.page->createWidget(*typeOf("label_0"), {0, 0, 50, 20}), 0);
        // The new label reuses the name label_0 but must not inherit the removed label's text.
        QCOMPARE(text(), QString());
        QCOMPARE(edited.project->writeTexts(0, {{"label_0", "", "", {"new"}}}), QString());
        edited.page->saveStep();
        // Three steps back cover the removal, the creation and the new text. Texts have to travel
        // with the steps, or the old label would return with the new one's words.
        for (int step = 0; step < 3; ++step)
            edited.page->loadPreviousStep();
        QCOMPARE(edited.page->widgetLine(0), old);
        QCOMPARE(text(), QString("old"));
        QVERIFY(edited.project->isSaved());
        for (int step = 0; step < 3; ++step)
            edited.page->loadNextStep();
        QCOMPARE(text(), QString("new"));

        QVERIFY(!edited.project->isSaved());
        // Closing without saving also puts the language file back to its saved state.
        QCOMPARE(edited.project->close(), QString());
        QCOMPARE(text(), QString("old"));
    }

    void pasteOnAnotherPageAndInAnotherProject()
    {
        const QString number = "number_2:0x0100,2,100,20,100,30;";
        Editing source({"label_3:0x0100,20,10,20,80,30;", wav(1, 0, 0, 20, 20), number});
        QVERIFY(writeLanguageRows(source.project->languageFile(0), {{"label_3", "1", "2", {"a", "b"}}}));
        WidgetClipboard clipboard;
        source.page->select({0, 2});
        QCOMPARE(clipboard.copy(*source.page), QString());

        source.show(1, {"label_0:0x0300,20,0,0,80,30;"});
        QCOMPARE(clipboard.paste(*source.page), QString());
        // The positions are kept, but the names are given anew: label_0 is taken on this page, so
        // label_3 becomes label_1, while number_2 gets the free number_0.
        QCOMPARE(source.places(), QString("0,0,80,30 10,20,80,30 100,20,100,30"));
        QCOMPARE(source.page->widget(1).objectName, QString("label_1"));
        QCOMPARE(source.page->widget(2).objectName, QString("number_0"));
        QCOMPARE(source.page->selection(), (std::vector<int>{1, 2}));
        QCOMPARE(readLanguageRows(source.project->languageFile(1))->value(0).texts, QStringList({"a", "b"}));

        clipboard.clear(); // the project's own copy is gone, but other projects still get it
        QCOMPARE(clipboard.paste(*source.page), QString());
        // Pasting after clear() in the same project reports no error and adds nothing.
        QCOMPARE(source.page->count(), 3);
        Editing other;
        other.page->nextWriteAddr = 0x1000;
        // The flag is static and so shared by every OpenPage; the rollback resets it on leaving,
        // even when a check fails.
        const QScopedValueRollback<bool> isAutomatic(OpenPage::pasteAutoAddress, true);
        // This clipboard has copied nothing itself, so what it pastes comes from the copy that the
        // first one left for other programs.
        WidgetClipboard ofOtherProgram;
        QCOMPARE(ofOtherProgram.paste(*other.page), QString());
        QCOMPARE(other.page->widgetLine(0).section(u',', 0, 0), QString("label_0:0x1000"));
        // The label at 0x1000 takes 20 addresses, 0x14 in hex, so the number starts at 0x1014. It
        // takes one, which leaves 0x1015 as the next.
        QCOMPARE(other.page->widgetLine(1).section(u',', 0, 0), QString("number_0:0x1014"));
        QCOMPARE(other.page->nextWriteAddr, 0x1015);
        QCOMPARE(readLanguageRows(other.project->languageFile(0))->value(0).texts, QStringList({"a", "b"}));
    }

    void pasteRefusals()
    {
        Editing edited({"video_0:0xFFFF,600,0,200,300,a.mp4;"});
        WidgetClipboard clipboard;
        edited.page->select({0});
        QCOMPARE(clipboard.copy(*edited.page), QString());
        QCOMPARE(clipboard.paste(*edited.page), QString("New Video id is over the maximum"));

        const QString file = applicationFolder() + "operation/copy.txt";
        // A line that cannot be pasted does not stop the others: foo_1 is reported, yet the wav
        // widget arrives. It ends at 600 + 200 = 800, exactly the page's width.
        QVERIFY(writeFile(file, "/elsewhere/\r\nfoo_1:1;\r\n" + wav(9, 600, 0, 200, 20).toUtf8() + "\r\n"));
        QCOMPARE(clipboard.paste(*edited.page), QString("Can't paste foo_1:1;"));
        QCOMPARE(edited.page->widget(1).objectName, QString("wav_0"));
        // One pixel more, 801, is outside the page and is refused.
        QVERIFY(writeFile(file, "/elsewhere/\n" + wav(9, 600, 0, 201, 20).toUtf8()));
        QCOMPARE(clipboard.paste(*edited.page), QString("Widget is outside of the editing area"));
        QCOMPARE(edited.page->count(), 2);
    }

    void staticTexts()
    {
        Editing edited;
        const WidgetType &label = *typeOf("label_0");
        edited.page->createWidget(label, {0, 0, 80, 30}, 1);
        edited.page->createWidget(label, {0, 0, 80, 30});
        edited.page->changeWidget(0, [&](WidgetPara &widget) { widget.setValue("Constant_Num", "3"); });
        QCOMPARE(edited.project->newPage(), QString());
        const int other = edited.project->pageCount() - 1;
        QString error;
        // Saves two steps that differ in colour. The step back after the loop leaves this page,
        // which is not the open one, at red with blue still ahead.
        for (const char *colour : {"RGBColor(255,0,0)", "RGBColor(0,0,255)"}) {
            PageInfo info = edited.project->pageInfo(other);
            info.pageColor = colour;
            QCOMPARE(edited.project->setPageInfo(info), QString());
            QCOMPARE(edited.project->saveStep(other, {"Page:;", edited.page->widgetLine(0), colour}),
                     QString());
        }
        edited.project->loadPreviousStep(other, error);
        const QString plain = edited.page->widgetLine(1);
        QVERIFY(
            writeFile(edited.project->constantTextFile(), "1,*Hex:41,0X0000FF,0\n3,*Hex:42,0XFF0000,0\n"));
        // The entry is chosen by the number it starts with, 3, not by its place in the file. The
        // second label has no such number set and must keep its line.
        updateStaticTexts(*edited.page);
        const WidgetPara &widget = edited.page->widget(0);
        QCOMPARE(widget.valueOf("defaultText"), QString("*Hex:42"));
        QCOMPARE(widget.valueOf("fontColor"), QString("0xFF0000"));
        QCOMPARE(edited.page->widgetLine(1), plain);
        // One step back and one forward must end at the updated text with red still set, so the
        // update has to build on the step the page stood at, not on the blue one.
        edited.project->loadPreviousStep(other, error);
        const ProjectText updated = edited.project->loadNextStep(other, error);
        QCOMPARE(updated.lines.value(1), edited.page->widgetLine(0));
        QCOMPARE(edited.project->pageInfo(other).pageColor, QString("RGBColor(255,0,0)"));
    }

    void newWidgetsTakeFreeVariables()
    {
        Editing edited;
        // Saves the line as page 0 and opens it in a fresh OpenPage, so the next address is worked
        // out from the project rather than carried over from earlier edits.
        const auto nextOnPageOf = [&](const QString &line) {
            edited.project->saveStep(0, {line}).isEmpty();
            OpenPage page(*edited.project);
            page.switchToPage(0);
            return page.nextWriteAddr;
        };
        const QString key = "varAdj_0:0,0,9,9,%1,1,0,9,short,+,Loop,Once,,,k,Disable,Disable,0x0000,1;";
        QCOMPARE(nextOnPageOf(key.arg("0x0010")), 0x14);
        // No address is left to offer behind 0x6FFF, and 0 says so.
        QCOMPARE(nextOnPageOf(key.arg("0x6FFF")), 0);
        QCOMPARE(nextOnPageOf("encoder_0:0x0000,0,0,9,9,e,NULL;1,0x0020,short,0,9,1,+,Enable,Disable;"),
                 0x21);

        // The address that the user chose counts where it is free, and below the module's registers.
        edited.page->reload();
        const auto firstFrom = [&](int address, const char *type) {
            edited.page->nextWriteAddr = address;
            const int made = edited.page->createWidget(*typeOf(type), {0, 0, 50, 20});
            return edited.page->widget(made).valueOf("writeAddr");
        };
        // A number at 0x1E would run into the encoder's variable at 0x20, so it moves behind it to
        // 0x21. The icon below fits at 0x1F.
        QCOMPARE(firstFrom(0x1E, "number_0"), QString("0x0021"));
        QCOMPARE(firstFrom(0x22, "icon_0"), QString("0x0022")); // the number is a short one
        QCOMPARE(firstFrom(0x1F, "icon_0"), QString("0x001F"));
        // 0x7010 is not available to widgets, so the search starts again from 0x0001.
        QCOMPARE(firstFrom(0x7010, "icon_0"), QString("0x0001"));
    }

    void aNewLabelKeepsItsHeight()
    {
        Editing edited;
        // Needs the Liberation Sans font on the machine; the project must have a font of its own
        // before text can be measured with it.
        QVERIFY(QFile::copy(QStandardPaths::locate(QStandardPaths::FontsLocation,
                                                   "truetype/liberation/LiberationSans-Regular.ttf"),
                            edited.project->facts().fontFolder() + "00_Font.ttf"));
        edited.page->createWidget(*typeOf("label_0"), {0, 0, 58, 40}); // "label_0" takes two lines there
        QCOMPARE(edited.places(), QString("0,0,58,40"));
        edited.page->enterValues(0, {{"defaultText", "Off"}});
        QCOMPARE(edited.places(), QString("0,0,58,40"));
        // A shorter text left the height at 40, but one that needs more room makes the label grow.
        edited.page->enterValues(0, {{"defaultText", "Off and on"}});
        QVERIFY(edited.page->widget(0).H > 72);
    }
};

QTEST_MAIN(TestEditing)
#include "test_editing.moc"
