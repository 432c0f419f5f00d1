/*
 * Drives a ParaTable with key and mouse events and checks what its cells show and what reaches the
 * OpenPage and Project behind it. Before a test init() builds temporary folder, project, open page
 * and visible table, and cleanup() takes them down from the table backwards. The helpers at the
 * end find rows by caption: open() and type() work by keyboard, openEditor() by mouse. Menus and
 * dialogs hold up openEditor() until they are answered, so the answer is queued with a zero timer
 * first.
 */
#include "common/files.h"
#include "paratable/incoming.h"
#include "paratable/paratable.h"
#include "tests/common/fulldisk.h"
#include "widgets/types.h"

#include <QAbstractButton>
#include <QApplication>
#include <QColorDialog>
#include <QFileDialog>
#include <QHeaderView>
#include <QLineEdit>
#include <QMenu>
#include <QMessageBox>
#include <QScrollBar>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <QTextDocumentFragment>
#include <QtTest>

class TestParaTable : public QObject
{
    Q_OBJECT

private slots:
    // Runs before each row of pictures_data() too, so no test sees widgets, files or undo steps of
    // another.
    void init()
    {
        folder = std::make_unique<QTemporaryDir>();
        auto opened = Project::create(folder->filePath("Test.uiprj"), ProjectSettings());
        QVERIFY2(opened.project, qPrintable(opened.error));
        project = std::move(opened.project);
        // newPage() answers with an error text, so an empty string means that the page was made.
        for (int i = 0; i < 3; ++i)
            QCOMPARE(project->newPage(), QString());
        page = std::make_unique<OpenPage>(*project);
        page->switchToPage(0);
        table = std::make_unique<ParaTable>();
        table->setPage(page.get());
        // Small enough that the rows of a needle do not fit, which keepsCellAndScrollPosition()
        // needs.
        table->resize(320, 300);
        table->show();
        QVERIFY(QTest::qWaitForWindowActive(table.get()));
    }

    // The table was given a plain pointer to the page, and the page was built from the project, so
    // users go before what they use. The folder stays until the next init() replaces it.
    void cleanup()
    {
        table.reset();
        page.reset();
        project.reset();
    }

    // What the user types is corrected, shown corrected, stored, and can be undone.
    void typedValues()
    {
        create("number_0");
        // The letters are dropped, so 12abc becomes 12, and Return stores it without moving to
        // another cell.
        type("X", "12abc");
        QCOMPARE(text("X"), QString("12"));
        QCOMPARE(page->widget(0).X, qint16(12));
        QCOMPARE(current(), QString("X"));

        type("name", "a,b;c");
        QCOMPARE(page->widget(0).name, text("name"));
        QVERIFY(!text("name").contains(';'));
        QVERIFY(isReadBackAsStored());

        // Two edits were made, X and then the name, so two steps back reach the 10 that create()
        // gave X.
        page->loadPreviousStep();
        page->loadPreviousStep();
        page->select({0});
        QCOMPARE(text("X"), QString("10"));
    }

    void escapeKeepsTheValue()
    {
        create("number_0");
        QTest::keyClicks(open("X"), "77");
        press(Qt::Key_Escape);
        QCOMPARE(page->widget(0).X, qint16(10));
    }

    void keyboard()
    {
        create("number_0");
        // Typing replaces the old text: 10 becomes 1 and not 101. Tab stores it and opens Y, so
        // the next digit needs no F2.
        QTest::keyClicks(open("X"), "1");
        press(Qt::Key_Tab);
        QCOMPARE(current(), QString("Y")); // and open
        QTest::keyClicks(openCell(), "2");
        press(Qt::Key_Return);
        QCOMPARE(page->widget(0).X, qint16(1));
        QCOMPARE(page->widget(0).Y, qint16(2));
    }

    // A value that is still being typed belongs to the widget whose row it stands in.
    void selectingAnotherWidgetWhileTyping()
    {
        create("number_0");
        create("number_0");
        page->select({0});
        QTest::keyClicks(open("X"), "33");
        // The selection changes while 33 is still in the editor. It must go to widget 0 before the
        // rows turn to widget 1, which keeps its own 10.
        page->select({1});
        QCOMPARE(page->widget(0).X, qint16(33));
        QCOMPARE(page->widget(1).X, qint16(10));
        QCOMPARE(text("X"), QString("10"));

        QTest::keyClicks(open("X"), "44");
        table->commitTyped();
        QCOMPARE(page->widget(1).X, qint16(44));

        // A change to the same widget from outside must neither close the editor nor overwrite the
        // 55 in it. Then the page is switched with the cell still open, and Y = 7 must survive the
        // way there and back.
        QTest::keyClicks(open("X"), "55");
        page->changeWidget(1, [](WidgetPara &widget) { widget.Y = 7; }); // as a drag does
        QCOMPARE(openCell()->text(), QString("55"));
        page->switchToPage(1);
        QCOMPARE(page->count(), 0);
        page->switchToPage(0);
        QCOMPARE(page->widget(1).Y, qint16(7));
    }

    void deleteEmptiesTheCell()
    {
        create("label_0");
        type("defaultText", "On");
        QTest::keyClick(table.get(), Qt::Key_Delete);
        QCOMPARE(text("defaultText"), QString());
        table->setCurrentIndex(table->model()->index(rowOf("encoding"), 1)); // which follows from the font
        const QString encoding = text("encoding");
        QTest::keyClick(table.get(), Qt::Key_Delete);
        QCOMPARE(text("encoding"), encoding);
        // An item view normally takes typed characters as a search and jumps to a match. This cell
        // takes no typing, and the current cell must still not move.
        QTest::keyClicks(table.get(), "12"); // X begins with 1
        QCOMPARE(current(), QString("encoding"));
    }

    void keepsTheWidthThatTheUserSet()
    {
        create("label_0");
        // The width must outlast two occasions to fit the column anew: the rows of another type of
        // widget and a new width of the table.
        table->horizontalHeader()->resizeSection(0, 90);
        create("needle_0");
        table->resize(400, 300);
        QCOMPARE(table->columnWidth(0), 90);
    }

    void copyingWithoutAPage()
    {
        // A table without a page is a valid state. Nothing is compared; the test passes if the key
        // is handled without a crash.
        table->setPage(nullptr);
        QTest::keyClick(table.get(), Qt::Key_C, Qt::ControlModifier);
    }

    void keepsCellAndScrollPosition()
    {
        create("needle_0");
        const int last = table->model()->rowCount() - 1;
        table->scrollToBottom();
        const int position = table->verticalScrollBar()->value();
        // Without this check a table whose rows all fit would pass too, with 0 before and after.
        QVERIFY(position > 0);
        QTest::keyClicks(open(caption(last)), "3");
        press(Qt::Key_Return);
        QCOMPARE(table->currentIndex().row(), last);
        QCOMPARE(table->verticalScrollBar()->value(), position);
    }

    void choices()
    {
        create("label_0");
        // Runs inside openEditor(), once the menu is up. The present value is the active entry, so
        // one Down leads from Left to Middle.
        QTimer::singleShot(0, [] {
            auto *menu = qobject_cast<QMenu *>(QApplication::activePopupWidget());
            QCOMPARE(menu->activeAction()->text(), QString("Left"));
            QTest::keyClick(menu, Qt::Key_Down);
            QTest::keyClick(menu, Qt::Key_Return);
        });
        openEditor("alignment");
        QCOMPARE(text("alignment"), QString("Middle"));

        // Dismissed, the value can be typed.
        QTimer::singleShot(0, [] { QTest::keyClick(QApplication::activePopupWidget(), Qt::Key_Escape); });
        openEditor("alignment");
        QCOMPARE(text("alignment"), QString("Middle"));
        QVERIFY(openCell());
    }

    // What looks clickable is.
    void oneClickOnAMark()
    {
        create("label_0");
        const QModelIndex alignment = table->model()->index(rowOf("alignment"), 1);
        table->scrollTo(alignment);
        const QRect cell = table->visualRect(alignment);
        // The arrow is hit eight pixels in from the right edge. One click must do here, while
        // openEditor() adds a double click.
        const QPoint arrow(cell.right() - 8, cell.center().y());
        QPointer<QMenu> menu;
        QTimer::singleShot(0, [&] {
            menu = qobject_cast<QMenu *>(QApplication::activePopupWidget());
            // The point lies outside the menu, above and to the left. The second press of a double
            // click can land there once the menu is open, and must not close it.
            QTest::mouseDClick(menu, Qt::LeftButton, {}, {-20, -10}); // the rest of a double click
            QVERIFY(menu->isVisible());
            QTest::keyClick(menu, Qt::Key_Escape);
        });
        QTest::mouseClick(table->viewport(), Qt::LeftButton, {}, arrow);
        // The QPointer turns null when the menu is deleted, so a closed menu is not left behind.
        QVERIFY(!menu);

        const QModelIndex colour = table->model()->index(rowOf("fontColor"), 1);
        table->scrollTo(colour);
        // Starts as false so that the test fails if no dialog comes.
        bool isOffered = false;
        QTimer::singleShot(0, [&isOffered] {
            auto *dialog = qobject_cast<QColorDialog *>(QApplication::activeModalWidget());
            isOffered = dialog;
            dialog->reject();
        });
        QTest::mouseClick(table->viewport(), Qt::LeftButton, {},
                          table->visualRect(colour).topLeft() + QPoint(8, 8));
        QVERIFY(isOffered);
        QVERIFY(!openCell());
    }

    void pageRows()
    {
        // With no widget created the table shows the rows of the page itself. rowOf() searches by
        // caption, so English has to be back before the rest.
        table->setLanguage(Language::Chinese);
        QCOMPARE(caption(0), QString("页面名称"));
        table->setLanguage(Language::English);
        type("name", "first;page");
        QCOMPARE(project->pageInfo(0).name, text("name"));
        QVERIFY(text("name").startsWith("first"));

        pickFromMenu("leftPage", "Page0002");
        QCOMPARE(page->pagePara().leftPage, QString("Page0002"));
        // The entry NULL stands for no page and is stored as an empty string.
        pickFromMenu("leftPage", "NULL");
        QCOMPARE(page->pagePara().leftPage, QString());

        // The leading blanks belong to the caption, as rowOf() compares whole texts. 123456 is
        // limited to 9999. A return value is read as hexadecimal with or without 0x and shown with
        // four digits, so 1f becomes 0x001F.
        type("    _slideArea T-Y", "123456");
        QCOMPARE(page->pagePara().slideAreaTop, 9999);
        type("    _returnValue", "0x5");
        QCOMPARE(text("    _returnValue"), QString("0x0005"));
        type("    _returnValue", "1f");
        QCOMPARE(text("    _returnValue"), QString("0x001F"));

        QTimer::singleShot(0, [] {
            auto *dialog = qobject_cast<QColorDialog *>(QApplication::activeModalWidget());
            dialog->setCurrentColor(Qt::green);
            dialog->accept();
        });
        openEditor("pageColor");
        QCOMPARE(project->pageInfo(0).pageColor, QString("RGBColor(0,255,0)"));

        // What is no colour must not end up as the name of a picture.
        type("pageColor", "blue");
        QCOMPARE(project->pageInfo(0).pageImage, QString());
        QCOMPARE(project->pageInfo(0).pageColor, QString("RGBColor(0,255,0)"));
        type("pageColor", "0x0000FF");
        QCOMPARE(project->pageInfo(0).pageColor, QString("RGBColor(0,0,255)"));
    }

    // pictures() sets lastIcon to 0010_a.png and then offers the file of the row as firstIcon.
    // Number 12 is above 10 and refused, 3 is accepted, and a name without a number is refused
    // with a proposal. An empty stored means refused.
    void pictures_data()
    {
        QTest::addColumn<QString>("picture");
        QTest::addColumn<QString>("stored");
        QTest::addColumn<QString>("said");
        QTest::newRow("above the last") << "0012_a.png"
                                        << ""
                                        << "The lastIcon ID must be larger than the firstIcon ID.";
        QTest::newRow("below the last") << "0003_a.png"
                                        << "0003_a.png"
                                        << "";
        QTest::newRow("without a number")
            << "a.png"
            << ""
            << "a.png cannot be used: its name must begin with four digits, as in 0001_a.png";
    }

    void pictures()
    {
        QFETCH(QString, picture);
        QFETCH(QString, stored);
        QFETCH(QString, said);
        QImage image(8, 8, QImage::Format_RGB32);
        image.fill(Qt::red);
        for (const QString &name : {picture, QString("0010_a.png")})
            QVERIFY(image.save(project->facts().iconPath(name)));

        create("pngNumber_0");
        QString message;
        QSignalSpy log(table.get(), &ParaTable::logged);
        chooseFile("lastIcon", "0010_a.png", message);
        QCOMPARE(text("lastIcon"), QString("0010_a.png"));
        // Made after lastIcon was set, so it counts the changes by firstIcon alone. A refused file
        // must not touch the widget.
        const QSignalSpy changes(page.get(), &OpenPage::widgetChanged);
        chooseFile("firstIcon", picture, message);
        QCOMPARE(text("firstIcon"), stored);
        QCOMPARE(changes.isEmpty(), stored.isEmpty());
        QCOMPARE(message, said);
        QVERIFY(project->facts().iconFileList.contains(picture));
    }

    void pictureFromElsewhere()
    {
        const QTemporaryDir elsewhere;
        QImage image(8, 8, QImage::Format_RGB32);
        image.fill(Qt::red);
        for (const QString name : {"0070_new.png", "0070_other.png", "0071_a,b.png"})
            QVERIFY(image.save(elsewhere.filePath(name)));

        create("icon_0");
        QString message;
        QSignalSpy log(table.get(), &ParaTable::logged);
        // A file from outside is copied into the project under its own name. Then 0070_other.png
        // is kept out, as number 0070 is taken, and that is reported once through logged().
        chooseFile("firstIcon", elsewhere.filePath("0070_new.png"), message);
        QVERIFY(QFile::exists(project->facts().iconPath("0070_new.png")));
        QVERIFY(log.isEmpty());
        chooseFile("firstIcon", elsewhere.filePath("0070_other.png"), message);
        QVERIFY(!QFile::exists(project->facts().iconPath("0070_other.png")));
        QCOMPARE(log.count(), 1);

        // A page line could not hold its name.
        chooseFile("firstIcon", elsewhere.filePath("0071_a,b.png"), message);
        QVERIFY(message.contains("comma"));
        QVERIFY(!QFile::exists(project->facts().iconPath("0071_a,b.png")));
        QCOMPARE(text("firstIcon"), QString("0070_new.png"));

        // The proposed number is free.
        for (const char *name : {"0001_a.png", "0002_b.png"})
            QVERIFY(image.save(project->facts().iconPath(name)));
        // Numbers 1 and 2 are taken by now and 70 lies far above, so the lowest gap is 3.
        QVERIFY(image.save(elsewhere.filePath("on.png")));
        chooseFile("firstIcon", elsewhere.filePath("on.png"), message);
        QVERIFY(message.endsWith("as in 0003_on.png"));
    }

    void sounds()
    {
        const QTemporaryDir elsewhere;
        QVERIFY(writeFile(project->soundFolder() + "0001_Wav_a.bin", "a"));
        create("wav_0");
        // rule is the last word of the expected message, often a proposed name. Number 1 is taken,
        // so 0001_bell.bin is offered 0002, while 0007_bell.bin keeps its free number and lacks
        // just the Wav. A null rule expects no message and the name in the cell.
        const struct
        {
            const char *name, *rule;
        } cases[] = {{"bell.bin", "0002_Wav_bell.bin"},
                     {"wav-bell.bin", "0002_Wav_bell.bin"},
                     {"0001_bell.bin", "0002_Wav_bell.bin"},
                     {"0007_bell.bin", "0007_Wav_bell.bin"},
                     {"beep.wav", "sounds"}, // that Pexilo makes
                     {"0008_Wav_beep.bin", "sounds"},
                     {"0007_Wav_bell.bin", nullptr}};
        for (const auto &c : cases) {
            // RIFF is how a WAV file begins. 0008_Wav_beep.bin has a fitting name, so it is the
            // content that gets it refused.
            const bool isWav = QString(c.name).contains("beep");
            QVERIFY(writeFile(elsewhere.filePath(c.name), isWav ? "RIFF" : "b"));
            QString message;
            chooseFile("wavID", elsewhere.filePath(c.name), message);
            QCOMPARE(message.section(' ', -1), QString(c.rule));
            QCOMPARE(text("wavID"), QString(c.rule ? "" : c.name));
        }
    }

    void aSeriesFromElsewhere()
    {
        const QTemporaryDir elsewhere;
        const auto draw = [&](const QString &name, Qt::GlobalColor colour) {
            QImage image(8, 8, QImage::Format_RGB32);
            image.fill(colour);
            QVERIFY(image.save(elsewhere.filePath(name)));
        };
        // Looks at the project's copy, so the colour tells which version of a picture is there.
        const auto isRed = [&](const char *name) {
            return project->facts().icon(name).pixelColor(0, 0) == Qt::red;
        };
        for (const char *name :
             {"0001_a.png", "0002_0.png", "0002_a.png", "0002_b.png", "0003_a.png", "0004_a.png"})
            draw(name, Qt::red);

        create("icon_0");
        QString message;
        // lastIcon brings in 0003_a.png alone. firstIcon then completes the range 1 to 3, and
        // 0002_a.png is fetched along, not 0002_0.png or 0002_b.png, whose names do not match.
        // Three pictures serve the values 0 to 2, hence maxDisplayID 2.
        chooseFile("lastIcon", elsewhere.filePath("0003_a.png"), message);
        chooseFile("firstIcon", elsewhere.filePath("0001_a.png"), message);
        QCOMPARE(project->facts().iconFileList, QStringList({"0001_a.png", "0002_a.png", "0003_a.png"}));
        QCOMPARE(text("maxDisplayID"), QString("2"));
        QCOMPARE(message, QString());

        draw("0002_a.png", Qt::blue);
        // The file outside now differs from the project's copy, so the user is asked. No keeps the
        // red one, Yes replaces it.
        chooseFile("firstIcon", elsewhere.filePath("0001_a.png"), message, QMessageBox::No);
        QVERIFY(message.contains("0002_a.png"));
        QVERIFY(isRed("0002_a.png"));
        chooseFile("firstIcon", elsewhere.filePath("0001_a.png"), message, QMessageBox::Yes);
        QVERIFY(!isRed("0002_a.png"));

        // A number that is taken keeps all of the series out.
        QVERIFY(
            QFile::rename(project->facts().iconPath("0002_a.png"), project->facts().iconPath("0002.png")));
        // The range would run from 1 to 4 and need 0002_a.png. Although number 4 is free,
        // 0004_a.png must not be copied either, and lastIcon keeps its value.
        chooseFile("lastIcon", elsewhere.filePath("0004_a.png"), message);
        QCOMPARE(message, QString("0002_a.png is not in the project, where 0002.png has its number"));
        QVERIFY(!QFile::exists(project->facts().iconPath("0004_a.png")));
        QCOMPARE(text("lastIcon"), QString("0003_a.png"));

        // A state button has two pictures for each of its values.
        for (const char *name : {"0011_off.png", "0012_off.png", "0013_on.png", "0014_on.png", "0015.png"})
            draw(name, Qt::red);
        create("stateButton_0");
        // Stop value 1 means the values 0 and 1, so 2 x 2 = 4 pictures are fetched, 0011 to 0014,
        // although their names change from off to on. 0015.png is one too many.
        type("stopDisplayID", "1");
        chooseFile("Icon", elsewhere.filePath("0011_off.png"), message);
        QVERIFY(isRed("0012_off.png") && isRed("0014_on.png"));
        QVERIFY(!QFile::exists(project->facts().iconPath("0015.png")));
    }

    void anAnimationIsReplacedWholeOrNotAtAll()
    {
        const QTemporaryDir elsewhere;
        const QString gifs = project->animationFolder();
        QVERIFY(QDir().mkpath(elsewhere.filePath("0001_a")) && QDir().mkpath(gifs + "0001_a"));
        for (const QString &file : {elsewhere.filePath("0001_a/new.png"), gifs + "0001_a/old.png"})
            QVERIFY(QImage(8, 8, QImage::Format_RGB32).save(file));
        // Returns an error text, empty on success. Both animations are called 0001_a, so a
        // question comes, and each call needs a timer of its own to answer it.
        const auto bring = [&] {
            QTimer::singleShot(0, [] {
                qobject_cast<QMessageBox *>(QApplication::activeModalWidget())
                    ->button(QMessageBox::Yes)
                    ->click();
            });
            return bringIntoProject(elsewhere.filePath("0001_a"), {}, gifs, table.get());
        };
        {
            // Writing fails while disk exists, and the inner block ends it before the second try.
            const FullDisk disk;
            QVERIFY(!bring().isEmpty());
        }
        QCOMPARE(listFilesBelow(gifs, {"*"}), QStringList("0001_a/old.png"));
        QCOMPARE(bring(), QString());
        // Replaced and not merged, so old.png is gone. The last check counts hidden entries too
        // and would find a temporary folder left beside 0001_a.
        QCOMPARE(listFilesBelow(gifs, {"*"}), QStringList("0001_a/new.png"));
        QCOMPARE(QDir(gifs).entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot).size(), 1);
    }

    void newFonts()
    {
        create("label_0");
        const QString width = text("fontWidth");
        QVERIFY(copyFile(SOURCE_DIR "/examples/thermostat/FontBin/01_Font28.bin",
                         project->fontFolder() + "00_Font28.bin"));
        // The font file was copied in while the label was shown. Selecting the page and then the
        // label again makes the table take up the new font.
        page->selectPage();
        page->select({0});
        QVERIFY(text("fontWidth") != width);
        QCOMPARE(text("fontHeight"), QString("28"));
        type("fontID", "x"); // none of that name
        pickFromMenu("fontID", "00_Font28.bin");
        QCOMPARE(text("fontID"), QString("00_Font28.bin"));
    }

    void dialogs()
    {
        create("encoder_0");
        // -1 is no item, so 3 proves that the signal came and carried the number of the row.
        int item = -1;
        connect(table.get(), &ParaTable::dialogRequested, this,
                [&](int, const ParaRow &row) { item = row.editor.part; });
        openEditor("item3");
        QCOMPARE(item, 3);
        QVERIFY(!openCell());

        create("label_0");
        QVERIFY(open("defaultText"));
        // Once multiLanguage is enabled, defaultText takes no editor and open() returns null.
        pickFromMenu("multiLanguage", "Enable");
        QVERIFY(!open("defaultText"));
    }

private:
    // typeOf() must know the name, as its result is dereferenced. The new widget is selected
    // afterwards, so the table shows its rows at once, with X 10.
    void create(const QString &name) { page->createWidget(*typeOf(name), QRect(10, 20, 100, 40)); }

    // Returns the first match. An unknown caption ends the whole test program, so callers need no
    // check.
    int rowOf(const QString &caption) const
    {
        for (int row = 0; row < table->model()->rowCount(); ++row)
            if (this->caption(row) == caption)
                return row;
        qFatal("No row %s", qPrintable(caption));
    }

    QString caption(int row) const { return table->model()->index(row, 0).data().toString(); }
    QString current() const { return caption(table->currentIndex().row()); }
    QString text(const QString &caption) const
    {
        return table->model()->index(rowOf(caption), 1).data().toString();
    }

    // indexWidget() also finds an editor that is open in the cell. Null means that the current
    // cell has no line edit.
    QLineEdit *openCell() const
    {
        return qobject_cast<QLineEdit *>(table->indexWidget(table->currentIndex()));
    }

    // The row is scrolled into view first, since the events go to a point in the viewport. If a
    // menu or dialog comes up, the call returns after it is closed.
    void openEditor(const QString &caption)
    {
        const QModelIndex cell = table->model()->index(rowOf(caption), 1);
        table->scrollTo(cell);
        const QPoint point = table->visualRect(cell).center();
        QTest::mouseClick(table->viewport(), Qt::LeftButton, {}, point);
        QTest::mouseDClick(table->viewport(), Qt::LeftButton, {}, point);
    }

    // F2 is the edit key of item views. The result is null for a cell that cannot be typed in.
    QLineEdit *open(const QString &caption)
    {
        table->setCurrentIndex(table->model()->index(rowOf(caption), 1));
        QTest::keyClick(table.get(), Qt::Key_F2);
        return openCell();
    }

    // Needs an open cell, as the key goes to its editor and not to the table.
    void press(Qt::Key key)
    {
        QTest::keyClick(openCell(), key);
        QCoreApplication::processEvents(); // the cell closes after its editor has had the key
    }

    void type(const QString &caption, const QString &text)
    {
        QTest::keyClicks(open(caption), text);
        press(Qt::Key_Return);
    }

    // The timer fires while the menu is open. Text behind a tab in an entry is ignored, so item is
    // the name alone.
    void pickFromMenu(const QString &caption, const QString &item)
    {
        QTimer::singleShot(0, [item] {
            auto *menu = qobject_cast<QMenu *>(QApplication::activePopupWidget());
            for (QAction *action : menu->actions())
                if (action->text().section('\t', 0, 0) == item)
                    QTest::mouseClick(menu, Qt::LeftButton, {}, menu->actionGeometry(action).center());
        });
        openEditor(caption);
    }

    // Answers two windows in a row. The outer timer fires in the file dialog and queues the inner
    // one before it presses Return, so that the inner one meets the message box that follows. If
    // no box comes, message keeps what an earlier call left in it.
    void chooseFile(const QString &caption, const QString &name, QString &message,
                    QMessageBox::StandardButton answer = QMessageBox::Ok)
    {
        QTimer::singleShot(0, [&message, name, answer] {
            auto *dialog = qobject_cast<QFileDialog *>(QApplication::activeModalWidget());
            QTimer::singleShot(0, [&message, answer] {
                if (auto *box = qobject_cast<QMessageBox *>(QApplication::activeModalWidget())) {
                    message = QTextDocumentFragment::fromHtml(box->text()).toPlainText().trimmed();
                    box->button(answer)->click();
                }
            });
            // This is the name field of Qt's own file dialog; a native one has no such child.
            auto *edit = dialog->findChild<QLineEdit *>("fileNameEdit");
            edit->setText(name);
            QTest::keyClick(edit, Qt::Key_Return);
        });
        openEditor(caption);
    }

    // Lines of no known widget type are skipped. The others are parsed and written again, and must
    // come out the same to the character.
    bool isReadBackAsStored() const
    {
        for (const QString &line : page->pageLines())
            if (const WidgetType *type = typeOf(line); type && type->fromCfg(line)->toCfg() != line)
                return false;
        return true;
    }

    // Members are destroyed in reverse, so this order matches the one in cleanup().
    std::unique_ptr<QTemporaryDir> folder;
    std::unique_ptr<Project> project;
    std::unique_ptr<OpenPage> page;
    std::unique_ptr<ParaTable> table;
};

QTEST_MAIN(TestParaTable)
#include "test_paratable.moc"
