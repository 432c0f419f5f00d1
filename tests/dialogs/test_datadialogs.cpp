/*
 * Works the data windows as a user would, with clicks and key presses, then checks what reached
 * the project's files. A typical test sets up a DialogProject, opens a window with show(), fills
 * cells with type() and leaves by ok(), cancel() or close(). The answer to a message box has to be
 * lined up before the step that opens the box, because that step returns only once the box is
 * closed. Several tests leave a window while a cell is still open, so unfinished typing is covered
 * too.
 */
#include "common/files.h"
#include "dialogproject.h"
#include "dialogs/constanttextedit.h"
#include "dialogs/datatable.h"
#include "dialogs/dialogmaterialaddr.h"
#include "dialogs/dialogmodbus.h"
#include "dialogs/dialogvariablecontrol.h"
#include "dialogs/dialogvariableinit.h"
#include "dialogs/languagetexteditor.h"

#include <QCheckBox>
#include <QClipboard>
#include <QLabel>
#include <QLineEdit>
#include <QSpinBox>

namespace {

// Picks a table by its position in findChildren(), so the dialog must have more than number
// tables. In the window for variable batches, number 1 is the table of writes.
DataTable &tableOf(const QDialog &dialog, int number = 0)
{
    return *dialog.findChildren<DataTable *>()[number];
}

// Typed but not yet entered: the cell stays open.
void type(DataTable &table, int row, int column, const QString &text)
{
    // The point is in viewport coordinates: the item must exist and its cell must be scrolled into
    // view.
    const QPoint cell = table.visualItemRect(table.item(row, column)).center();
    QTest::mouseClick(table.viewport(), Qt::LeftButton, {}, cell);
    // The click before this made the cell current and ended the editing of another one; the double
    // click opens the editor that indexWidget() finds below.
    QTest::mouseDClick(table.viewport(), Qt::LeftButton, {}, cell);
    QTest::keyClicks(table.indexWidget(table.currentIndex()), text); // all of the old text is selected
}

// number is counted down only for buttons with the caption, as && stops early on the others. With
// 1, the first match leaves 0, the second is clicked and later ones meet negative numbers. Without
// a match nothing is clicked and nothing fails here.
void click(const QDialog &dialog, const QString &caption, int number = 0)
{
    for (auto *button : dialog.findChildren<QPushButton *>())
        if (button->text() == caption && number-- == 0)
            QTest::mouseClick(button, Qt::LeftButton);
}

void answer(QMessageBox::StandardButton button)
{
    whenOpen<QMessageBox>([button](auto &box) { press(box, button); });
}

void dismissMessage()
{
    whenOpen<QMessageBox>([](auto &box) { box.accept(); });
}

void show(QDialog &dialog)
{
    dialog.show();
    // Without an active window no widget has the keyboard focus, which hasFocus() and
    // focusWidget() depend on. A failure returns from this helper alone, and the calling test goes
    // on.
    QVERIFY(QTest::qWaitForWindowActive(&dialog));
}

QByteArray contentOf(const QString &path)
{
    const auto file = readFile(path);
    return file ? *file : "(none)";
}

} // namespace

class TestDataDialogs : public QObject
{
    Q_OBJECT

private slots:
    void constantTexts()
    {
        DialogProject test(2);
        const QString path = test.project->constantTextFile();
        test.create("label_0");
        test.create("label_1");

        Constanttextedit dialog(*test.page);
        show(dialog);
        DataTable &table = tableOf(dialog);
        QVERIFY(table.hasFocus());
        click(dialog, "ADD");
        click(dialog, "ADD");
        table.setCurrentCell(1, 2); // colours are not typed
        // A plain item view would take these keys as a search and could jump to another row whose
        // colour starts with 0x.
        QTest::keyClicks(&table, "0X");
        QCOMPARE(table.currentRow(), 1);
        // The empty text just opens the cell with its old text selected, so the paste replaces it.
        type(table, 1, 1, "");
        QApplication::clipboard()->setText("a,b\r\n"); // as a spreadsheet gives it
        QTest::keyClick(table.indexWidget(table.currentIndex()), Qt::Key_V, Qt::ControlModifier);
        ok(dialog);
        // One row was offered at the start and two were added. The pasted comma stays in the text,
        // while the line break at the end is dropped.
        QCOMPARE(readConstantTexts(path)->size(), 3);
        QCOMPARE(readConstantTexts(path)->at(1).versions[0].text, QString("a,b"));

        // Languages without a text show the first one's, and those that are not in use keep theirs.
        const QString kept = "1,*Hex:41,0x112233,7,,,,*Hex:43,0x1,2";
        // After the number come text, colour and font for one language after another: the second
        // has three empty fields, and the third is the one not in use.
        QVERIFY(writeText(path, kept, ByteOrderMark::Yes));
        Constanttextedit languages(*test.page);
        show(languages);
        type(tableOf(languages), 0, 1, "a");
        ok(languages);
        // Hex 41 is "A" and 61 is "a", so one byte is the whole difference and the empty fields
        // are still empty.
        QCOMPARE(readTextLines(path)->first(), QString(kept).replace("41", "61"));
        QVERIFY(writeText(path, kept + "\n2,*Hex:,0x1,2\n3,*Hex:,0x1,2", ByteOrderMark::Yes));

        // A deletion is a change like any other; numbers keep their gaps.
        Constanttextedit again(*test.page);
        show(again);
        // Row 1 holds number 2. Numbers 1 and 3 are left, and 3 does not move up to 2.
        tableOf(again).selectRow(1);
        click(again, "DEL");
        answer(QMessageBox::Yes);
        again.close();
        const ConstantTexts texts = *readConstantTexts(path);
        QCOMPARE(texts.size(), 2);
        QCOMPARE(texts[1].number, QString("3"));
    }

    void constantTextsInUse()
    {
        DialogProject test;
        QVERIFY(
            writeConstantTexts(test.project->constantTextFile(),
                               {{"1", {{"off"}}}, {"2", {{"on"}}}, {"3", {{"auto"}}}, {"4", {{"free"}}}}));
        // A new widget is the last of its page, hence count() - 1.
        const auto createStaticText = [&](const char *number) {
            test.page->createWidget(*typeOf("label_0"), {0, 0, 100, 40}, 1);
            test.page->enterValues(test.page->count() - 1, {{"Constant_Num", number}});
        };
        createStaticText("3");
        test.page->switchToPage(1);
        createStaticText("1");
        createStaticText("2");

        Constanttextedit dialog(*test.page);
        show(dialog);
        DataTable &table = tableOf(dialog);
        const auto remove = [&](int first, int last) {
            // Otherwise rows selected by an earlier call would be deleted along with these.
            table.clearSelection();
            table.setRangeSelected({first, 0, last, table.columnCount() - 1}, true);
            click(dialog, "DEL");
        };
        // Text 4 is on no label. A question would stop the test here, as nothing is lined up to
        // answer it.
        remove(3, 3); // without a question
        QCOMPARE(table.rowCount(), 3);

        QString question;
        for (const auto answer : {QMessageBox::No, QMessageBox::Yes}) {
            // This runs inside remove(), so question is filled by the time that returns.
            whenOpen<QMessageBox>([&](auto &box) {
                question = box.text();
                press(box, answer);
            });
            remove(0, 2);
            // The first line leads in. Text 3, "auto", is on Page0, and text 2, "on", is on the
            // second label of Page1. Three line breaks make four lines, of which the last is not
            // compared.
            QCOMPARE(question.split('\n').mid(1, 2),
                     QStringList({"Page0: label_0: auto", "Page1: label_1: on"}));
            QCOMPARE(question.count('\n'), 3);
            // Yes deletes the three rows, yet the table keeps one row to type in.
            QCOMPARE(table.rowCount(), answer == QMessageBox::Yes ? 1 : 3);
        }
        click(dialog, "ADD");
        // The labels still name 1 to 3 although those texts are deleted; 4 is free again.
        QCOMPARE(table.text(1, 0), QString("4")); // else they would show the new text
        cancel(dialog);
    }

    void constantTextPreview()
    {
        DialogProject test;
        const QString path = test.project->constantTextFile();
        QVERIFY(writeConstantTexts(path, {{"1", {{"first", "0x112233", "7"}}}}));
        test.page->createWidget(*typeOf("label_0"), {0, 0, 100, 40}, 1); // a static text
        test.page->enterValues(0, {{"Constant_Num", "1"}});
        const QString line = test.page->widgetLine(0);
        // The widget's line carries a copy of the text as hex bytes: 66 69 72 73 74 is "first".
        QVERIFY(line.contains("*Hex:6669727374"));

        Constanttextedit dialog(*test.page);
        show(dialog);
        type(tableOf(dialog), 0, 1, "x");
        // Tab goes to the open editor and enters its text; the preview may follow a moment later,
        // hence QTRY_COMPARE.
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Tab);
        QTRY_COMPARE(test.previewed("defaultText"), QString("*Hex:78"));
        QCOMPARE(test.previewed("staticText"), QString("0")); // else the saved text would be drawn
        cancel(dialog);
        QCOMPARE(test.previewed("defaultText"), QString("*Hex:6669727374"));
        QCOMPARE(test.page->widgetLine(0), line);

        // The font keeps its number although no file has it.
        Constanttextedit again(*test.page);
        show(again);
        type(tableOf(again), 0, 1, "y");
        ok(again);
        QCOMPARE(readConstantTexts(path)->at(0).versions[0].fontId, QString("7"));
        // OK also renews the copy in the widget that uses the text: 79 is "y".
        QVERIFY(test.page->widgetLine(0).contains("*Hex:79,"));
    }

    void unreadableFiles()
    {
        DialogProject test;
        for (const QString &path : {test.project->constantTextFile(), test.project->variableInitFile(),
                                    test.project->languageFile(0)})
            QVERIFY(QDir().mkpath(path)); // a folder in the file's place
        // The box opens during exec(), which then ends as Rejected without anybody closing the
        // window itself.
        dismissMessage();
        QCOMPARE(Constanttextedit(*test.page).exec(), int(QDialog::Rejected));
        QVERIFY(!DialogVariableInit(*test.project).isReadable());
        QVERIFY(!LanguageTextEditor(*test.page, 0).isReadable());
    }

    void variableInits()
    {
        DialogProject test;
        const QString path = test.project->variableInitFile();
        DialogVariableInit dialog(*test.project);
        show(dialog);
        DataTable &table = tableOf(dialog);
        type(table, 0, 0, "1f");
        type(table, 0, 1, "\"abc\"");
        type(table, 1, 0, "0x0020");
        type(table, 1, 1, "1500");
        QTest::keyClick(table.indexWidget(table.currentIndex()), Qt::Key_Return);
        // The digits are taken as hex bytes and spaced out. Column 2 gives them as a decimal
        // number: 0x15 * 256 + 0x00 = 21 * 256 = 5376.
        QTRY_COMPARE(table.text(1, 1), QString("15 00"));
        QCOMPARE(table.text(1, 2), QString("5376"));
        table.setCurrentCell(1, 0);
        QTest::mouseClick(table.viewport(), Qt::LeftButton, {},
                          table.visualItemRect(table.item(1, 2)).center());
        QTest::keyClicks(&table, "35"); // nothing is entered there
        QVERIFY(!table.indexWidget(table.currentIndex()));
        QVERIFY(dialog.findChild<QCheckBox *>()->isChecked()); // once there are values
        // A word as the address, a prefix in the value and an odd count of digits each keep the
        // window open on OK. The file compared below has 0x0020 and 15 00, so the refused texts
        // did not replace the former ones.
        for (const auto &[column, unreadable] : {std::pair(0, "none"), {1, "0x1500"}, {1, "150"}}) {
            type(table, 1, column, unreadable);
            ok(dialog);
            QVERIFY(dialog.isVisible());
        }
        // Cancel calls off the closing itself, whereas Yes saves and closes.
        answer(QMessageBox::Cancel);
        dialog.close();
        QVERIFY(dialog.isVisible());
        answer(QMessageBox::Yes);
        dialog.close();
        QCOMPARE(contentOf(path), QByteArray("0x001F,\"abc\"\r\n0x0020,15 00\r\n"));
        QVERIFY(test.project->settings().variableInit);
    }

    void okWithNothingTyped()
    {
        DialogProject test;
        DialogVariableInit dialog(*test.project);
        show(dialog);
        const QByteArray others = "0x0010,AA\r\n"; // written while the window is open
        QVERIFY(writeFile(test.project->variableInitFile(), others));
        // Nothing was changed in the window, so OK must not write: saving its own empty table
        // would lose the line added meanwhile.
        ok(dialog);
        QCOMPARE(contentOf(test.project->variableInitFile()), others);

        whenOpen<Constanttextedit>([](auto &texts) { ok(texts); });
        Constanttextedit(*test.page).exec();
        QCOMPARE(readConstantTexts(test.project->constantTextFile())->size(), 1); // the one it offers
    }

    void variableBatchesFollowThePage()
    {
        DialogProject test;
        const QString first = test.project->variableControlFile(0),
                      second = test.project->variableControlFile(1);
        DialogVariablecontrol dialog;
        dialog.showPage(0, first);
        show(dialog);
        DataTable &writes = tableOf(dialog, 1);
        type(writes, 0, 0, "1a");
        type(writes, 0, 1, "0x5");
        QCOMPARE(writes.text(0, 0), QString("0x001A"));
        click(dialog, "ADD"); // a second batch
        QCOMPARE(writes.text(0, 0), QString("0xFFFF"));
        // The first key may open an editor that takes the focus, so the receiver is looked up
        // again for the next key.
        for (char key : {'0', 'x', '2'})
            QTest::keyClick(QApplication::focusWidget(), key);

        // Changing the page enters the open cell and saves the page left behind, without a
        // question.
        dialog.showPage(1, second);
        QCOMPARE(contentOf(first), QByteArray("\xEF\xBB\xBF"
                                              "1,4,0x001A,0x0005\r\n2,4,0x0002,0xFFFF\r\n"));
        QCOMPARE(writes.text(0, 0), QString("0xFFFF"));
        type(writes, 0, 0, "0x3");
        cancel(dialog);
        QCOMPARE(contentOf(second), QByteArray("(none)"));
    }

    // What became of a page's file meanwhile is not undone.
    void variableBatchesOfAnEmptiedPage()
    {
        DialogProject test;
        const QString path = test.project->variableControlFile(0);
        QVERIFY(writeVariableControlFile(path, {{1, {{1, 2}}}}));
        DialogVariablecontrol dialog;
        dialog.showPage(0, path);
        show(dialog);
        // This change is pending when the file disappears. Showing the page again drops it, and
        // closing does not bring the file back.
        type(tableOf(dialog, 1), 0, 1, "0x7");
        QVERIFY(QFile::remove(path));
        dialog.showPage(0, path);
        QCOMPARE(tableOf(dialog, 1).text(0, 0), QString("0xFFFF"));
        dialog.close();
        QVERIFY(!QFile::exists(path));
    }

    void modbusCommands()
    {
        DialogProject test;
        const QString path = test.project->commandListFile();
        DialogModbus dialog(path);
        show(dialog);
        DataTable &table = tableOf(dialog);
        // Column 9 stays empty until after the first OK, which is refused because of it.
        const int typed[]{1, 3, 4, 5, 7, 8};
        for (int column : typed)
            type(table, 0, column, "0x01");
        table.setCurrentCell(0, 2); // which has a menu, too
        QTest::keyClick(&table, Qt::Key_3);
        table.item(0, 6)->setText("0x00");
        // A semicolon separates the parts of a line in the file, so the one typed here is saved as
        // a comma.
        type(table, 0, 10, "read; all");
        QCOMPARE(table.text(0, 2), QString("0x03"));

        // Nobody's row is dropped silently.
        dismissMessage();
        ok(dialog);
        QVERIFY(dialog.isVisible());
        QCOMPARE(contentOf(path), QByteArray("(none)"));

        type(table, 0, 9, "0x64");
        QVERIFY(writeFile(test.folder.filePath("other.list"), "another project's"));
        // accept() asks about the existing file, so the No must be lined up first. It leaves the
        // file window open, and reject() has to close it.
        whenOpen<QDialog>([](QDialog &files) {
            files.findChild<QLineEdit *>()->setText("other"); // without its ending
            answer(QMessageBox::No);
            files.accept();
            files.reject();
        });
        click(dialog, "Save as...");
        QCOMPARE(contentOf(test.folder.filePath("other.list")), QByteArray("another project's"));
        whenOpen<QDialog>([](QDialog &files) {
            files.findChild<QLineEdit *>()->setText("other.txt");
            files.accept();
        });
        click(dialog, "Save as...");
        QVERIFY(QFile::exists(test.folder.filePath("other.txt.list"))); // else "Load..." would not show it

        answer(QMessageBox::Yes);
        dialog.close();
        // The order in the file is not that of the columns: 0x64 was typed in column 9 and comes
        // seventh.
        QCOMPARE(contentOf(path),
                 QByteArray("0xA5,0x01,0x03,0x01,0x01,0x01,0x64,0x01,0x00,0x01,0x00;0;read, all\n"));
        QVERIFY(readCommandListFile(path)->at(0).isComplete());
    }

    void modbusClosedWhileItsMenuIsOpen()
    {
        DialogProject test;
        for (bool isOfTheRow : {true, false}) {
            // The pointer turns null when the window is deleted, which closing causes through
            // WA_DeleteOnClose. The reference to the table is of no use from then on.
            const QPointer<DialogModbus> dialog = new DialogModbus(test.project->commandListFile());
            dialog->setAttribute(Qt::WA_DeleteOnClose);
            show(*dialog);
            DataTable &table = tableOf(*dialog);
            table.setCurrentCell(0, 2);
            // The timer must be started before the menu opens, because it fires in the menu's own
            // event loop. The code that opened the menu then comes back to a window already
            // closed.
            QTimer::singleShot(50, dialog, &QWidget::close);
            if (isOfTheRow)
                emit table.customContextMenuRequested({5, 5});
            else
                QTest::keyClick(&table, Qt::Key_Return);
            QTRY_VERIFY(!dialog);
        }
    }

    void materialAreas()
    {
        MaterialAreas areas;
        areas.areas[MaterialAreas::Font].start = 0;
        areas.areas[MaterialAreas::Font].currentSize = 1000;
        Dialogmaterialaddr dialog(areas, 128);
        show(dialog);
        auto *reserve = dialog.findChild<QSpinBox *>();
        reserve->selectAll();
        QTest::keyClicks(reserve, "1");
        dialog.findChild<QCheckBox *>()->setChecked(true);
        // setChecked() does not move the focus, so OK meets a spin box whose typing is unfinished.
        // The typed 1 becomes 128, the number given to the constructor.
        ok(dialog); // while the length is still being typed
        QCOMPARE(dialog.areas().areas[MaterialAreas::Font].reserve, MaterialArea::Number(128));
        QCOMPARE(dialog.areas().areas[MaterialAreas::MultiLanguage].start, MaterialArea::Number(262144));
        QVERIFY(dialog.areas().areFixed);
    }
};

QTEST_MAIN(TestDataDialogs)
#include "test_datadialogs.moc"
