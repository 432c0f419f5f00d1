/*
 * Plays a user who works in MainWindow: makes projects, draws widgets, goes through pages and
 * history, builds, and looks at the files that result. User holds the window and a queue of
 * answers; a timer hands the next answer to the modal dialog that comes up, so a test queues its
 * answers in order before the action that opens the dialogs. An unexpected dialog aborts the run,
 * and cleanup fails if an answer is left over. Tests start with a folder of their own and without
 * stored editor settings.
 */
#include "canvas/canvas.h"
#include "common/files.h"
#include "designer/editorconfig.h"
#include "designer/logview.h"
#include "designer/mainwindow.h"
#include "designer/pagetable.h"
#include "designer/widgettable.h"
#include "dialogs/datatable.h"
#include "dialogs/dialogvariableinit.h"
#include "look/theme.h"
#include "paratable/paratable.h"

#include <QAbstractButton>
#include <QClipboard>
#include <QComboBox>
#include <QDialogButtonBox>
#include <QDirIterator>
#include <QFileDialog>
#include <QLabel>
#include <QLineEdit>
#include <QMenuBar>
#include <QMessageBox>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QSplitter>
#include <QTemporaryDir>
#include <QToolButton>
#include <QtTest>
#include <csignal>

namespace {

// A user in front of the window: every dialog that comes up gets its answer from a queue.
class User : public QObject
{
public:
    using Answer = std::function<void(QWidget *)>;

    User()
    {
        connect(&timer, &QTimer::timeout, this, [this] { answerDialog(); });
        timer.start(10);
    }

    MainWindow window;

    // Null if there is no such child, which the callers do not check.
    template <typename Widget> Widget *find(const char *name) { return window.findChild<Widget *>(name); }
    // A disabled action does nothing, and one that opens a modal dialog returns after its answer.
    void trigger(const char *action) { find<QAction>(action)->trigger(); }

    void expect(const Answer &answer) { answers += answer; }
    void expect(QMessageBox::StandardButton button)
    {
        expect([this, button](QWidget *dialog) {
            auto *box = qobject_cast<QMessageBox *>(dialog);
            // Texts are strung together without a break, so tests look for parts of them.
            asked += box->text();
            box->button(button)->click();
        });
    }
    void expectFile(const QString &path)
    {
        expect([path](QWidget *dialog) {
            auto *files = qobject_cast<QFileDialog *>(dialog);
            files->findChild<QLineEdit *>()->setText(path);
            QMetaObject::invokeMethod(files, "accept");
        });
    }

    void drag(QPoint from, QPoint to)
    {
        Canvas *canvas = find<Canvas>("label_Show");
        QTest::mousePress(canvas, Qt::LeftButton, {}, from);
        QTest::mouseMove(canvas, (from + to) / 2);
        // Built by hand so that it names the left button as held, as in a real drag.
        QMouseEvent move(QEvent::MouseMove, to, canvas->mapToGlobal(to), Qt::NoButton, Qt::LeftButton, {});
        QApplication::sendEvent(canvas, &move);
        QTest::mouseRelease(canvas, Qt::LeftButton, {}, to);
    }

    void draw(const char *tool, const QRect &place)
    {
        QTest::mouseClick(find<QToolButton>(tool), Qt::LeftButton);
        // bottomRight() of a QRect lies one short of its far edge: {20, 30, 100, 40} gives (119,
        // 69), and the drag ends at (120, 70).
        drag(place.topLeft(), place.bottomRight() + QPoint(1, 1));
    }

    QStringList widgets()
    {
        QStringList names;
        auto *table = find<WidgetTable>("tableView_Wdg");
        // Row 0 is no drawn widget; those begin at row 1.
        for (int row = 1; row < table->rowCount(); ++row)
            names += table->item(row, 0)->text();
        return names;
    }

    QString asked; // texts of the message boxes
    QVector<Answer> answers;

private:
    // By a timer of its own, as an answer may bring up the next dialog.
    void answerDialog()
    {
        QWidget *dialog = QApplication::activeModalWidget();
        // A dialog can stay open for several ticks after its turn and must not take the answer
        // meant for the next.
        if (!dialog || answered.contains(dialog))
            return;
        // Else the run would hang in a dialog that nobody closes.
        if (answers.isEmpty())
            qFatal("Nobody expected %s", dialog->metaObject()->className());
        // Marked before the answer runs, since that may open another dialog and let the timer tick
        // meanwhile. With the dialog as context, the answer is dropped if the dialog is gone by
        // then.
        answered += dialog;
        QTimer::singleShot(0, dialog, [dialog, answer = answers.takeFirst()] { answer(dialog); });
    }

    // Declared after the window and so destroyed before it: no tick finds a window half taken
    // down.
    QTimer timer;
    // A QPointer turns null when its dialog is deleted, so a later dialog at the same address is
    // not taken for an answered one.
    QVector<QPointer<QWidget>> answered;
};

QMap<QString, QByteArray> filesBelow(const QString &folder)
{
    QMap<QString, QByteArray> files;
    QDirIterator entries(folder, QDir::Files, QDirIterator::Subdirectories);
    while (entries.hasNext()) {
        const QString path = entries.next();
        // The keys are paths relative to the folder and start with a slash, as in
        // "/Plugin/Page0000.cfg".
        files[path.mid(folder.size())] = readFile(path).emptyIfUnread();
    }
    return files;
}

// What belongs to the project, without its history.
QMap<QString, QByteArray> projectFiles(const QString &folder)
{
    QMap<QString, QByteArray> files = filesBelow(folder);
    // keys() returns a list of its own, so removing from the map does not disturb the loop.
    for (const QString &name : files.keys())
        if (name.contains(".cfb") || name.endsWith(".bak") || name.endsWith(".bak1"))
            files.remove(name);
    return files;
}

} // namespace

class TestMainWindow : public QObject
{
    Q_OBJECT

private slots:
    void init()
    {
        // Has to go before User makes the window, or settings of an earlier test could be found.
        QFile::remove(applicationFolder() + "editorConfig.ini");
        folder = std::make_unique<QTemporaryDir>();
        user = std::make_unique<User>();
        user->window.show();
        QVERIFY(QTest::qWaitForWindowExposed(&user->window));
    }

    void cleanup()
    {
        // An answer left over means that a dialog the test counted on never came.
        QVERIFY(user->answers.isEmpty());
        user.reset();
    }

    void fromAnEmptyFolderToASavedProject()
    {
        makeProject();
        user->draw("button", {20, 30, 100, 40});
        user->draw("slider", {20, 100, 200, 40});
        QCOMPARE(user->widgets(), QStringList({"button_0", "slider_0"}));
        QVERIFY(user->window.isWindowModified());

        user->trigger("actionNewPage");
        user->draw("label", {5, 5, 60, 20});
        QCOMPARE(user->widgets(), QStringList("label_0"));
        user->trigger("actionSave_All");
        QVERIFY(!user->window.isWindowModified());
        const auto saved = projectFiles(folder->path());
        QVERIFY(saved["/Plugin/Page0000.cfg"].contains("slider_0:"));
        QVERIFY(saved["/Plugin/Page0001.cfg"].contains("label_0:"));

        user->trigger("actionClose_project");
        user->window.openProject(projectFile());
        QCOMPARE(user->widgets(), QStringList("label_0")); // the page that was open last
        user->trigger("actionSave_All");
        user->trigger("actionClose_project");
        // Opening and saving a project without a change has to give the same bytes again.
        QCOMPARE(projectFiles(folder->path()), saved);
    }

    void unsavedChangesAreAskedFor()
    {
        makeProject();
        const auto empty = projectFiles(folder->path());
        user->draw("button", {20, 30, 100, 40});

        user->expect(QMessageBox::Cancel);
        user->window.close();
        QVERIFY(user->window.isVisible());
        QCOMPARE(user->widgets(), QStringList("button_0"));

        user->expect(QMessageBox::Discard);
        user->trigger("actionClose_project");
        QCOMPARE(projectFiles(folder->path()), empty);

        user->window.openProject(projectFile());
        user->draw("button", {20, 30, 100, 40});
        user->expect(QMessageBox::Save);
        user->window.close();
        QVERIFY(!user->window.isVisible());
        QVERIFY(projectFiles(folder->path())["/Plugin/Page0000.cfg"].contains("button_0:"));
    }

    void workOutlivesAKilledProgram()
    {
        makeProject();
        user->trigger("actionClose_project");

        QProcess editor;
        editor.setProcessChannelMode(QProcess::ForwardedChannels);
        QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
        environment.insert("EDIT_AND_DIE", projectFile());
        editor.setProcessEnvironment(environment);
        editor.start(QCoreApplication::applicationFilePath(), QStringList());
        QVERIFY(editor.waitForFinished());
        // Proves that the process died by the signal and not by a normal end, which might have
        // saved.
        QCOMPARE(editor.exitStatus(), QProcess::CrashExit);

        user->expect(QMessageBox::Yes);
        user->window.openProject(projectFile());
        QVERIFY(user->asked.contains("restore the last state"));
        QCOMPARE(user->widgets(), QStringList({"button_0", "wav_0"}));
        // What is restored counts as unsaved until the user saves it.
        QVERIFY(user->window.isWindowModified());
        user->trigger("actionSave_All");
        QVERIFY(projectFiles(folder->path())["/Plugin/Page0000.cfg"].contains("wav_0:"));
    }

    // Copying and deleting belong to a text only where there is one to work on.
    void keysReachWhatTheUserLooksAt()
    {
        makeProject();
        user->draw("button", {20, 30, 100, 40});
        user->window.activateWindow(); // else there are no shortcuts
        QVERIFY(QTest::qWaitForWindowActive(&user->window));
        auto *log = user->find<QPlainTextEdit>("textEdit");
        log->setPlainText("some words");
        log->setFocus();
        log->selectAll();
        QTest::keyClick(log, Qt::Key_C, Qt::ControlModifier);
        QCOMPARE(QApplication::clipboard()->text(), QString("some words"));
        QVERIFY(user->find<WidgetTable>("tableView_Wdg")->currentRow() > 0); // still selected

        auto *rows = user->find<ParaTable>("tableView_Para");
        auto *wav = user->find<QToolButton>("wav");
        wav->click();
        QVERIFY(wav->isChecked());
        user->find<WidgetTable>("tableView_Wdg")->setFocus();
        // Moving the focus to the list of widgets lets go of the chosen tool.
        QVERIFY(!wav->isChecked());
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Tab);
        QCOMPARE(QApplication::focusWidget(), rows);
        user->find<WidgetTable>("tableView_Wdg")->setCurrentCell(1, 0);
        rows->setCurrentIndex(rows->model()->index(1, 1));
        // No cell is being edited here, so the copy is of the whole widget, which the new page
        // then gets under the same name.
        QTest::keyClick(rows, Qt::Key_C, Qt::ControlModifier);
        user->trigger("actionNewPage");
        QTest::keyClick(rows, Qt::Key_V, Qt::ControlModifier);
        QCOMPARE(user->widgets(), QStringList("button_0"));
        rows->setCurrentIndex(rows->model()->index(1, 1));
        QTest::keyClick(rows, Qt::Key_Delete); // empties the cell
        QCOMPARE(user->widgets(), QStringList("button_0"));
        // In the list of widgets the same key deletes the widget.
        QTest::keyClick(user->find<WidgetTable>("tableView_Wdg"), Qt::Key_Delete);
        QCOMPARE(user->widgets(), QStringList());

        user->trigger("actionSave_All");
        user->trigger("actionClose_project");
        QCOMPARE(log->toPlainText(), QString());
    }

    void tabPassesTheToolsInOneStep()
    {
        makeProject();
        // The focus is looked up anew for each key, since the keys move it.
        const auto press = [](int key) { QTest::keyClick(QApplication::focusWidget(), Qt::Key(key)); };
        const auto tool = [] { return QApplication::focusWidget()->objectName(); };
        user->window.activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(&user->window));
        user->find<Canvas>("label_Show")->setFocus();
        press(Qt::Key_Backtab);
        const QString first = tool();
        press(Qt::Key_Right);
        QVERIFY(tool() != first);
        press(Qt::Key_Down);
        const QString chosen = tool();
        press(Qt::Key_Space);
        QVERIFY(user->window.findChild<QToolButton *>(chosen)->isChecked());
        press(Qt::Key_Backtab); // from the canvas
        // The tools are one stop for Tab, and coming back leads to the tool chosen last, not to
        // the first.
        QCOMPARE(tool(), chosen);
        press(Qt::Key_Up);
        press(Qt::Key_Left);
        QCOMPARE(tool(), first);
        press(Qt::Key_Backtab);
        QCOMPARE(QApplication::focusWidget(), user->find<PageTable>("tableView_Page"));
    }

    void onlyProblemsAreRed()
    {
        LogView log;
        log.logProblems("a fault");
        log.moveCursor(QTextCursor::End); // as a click does
        log.log("all is well");
        log.moveCursor(QTextCursor::End);
        // The new text must not take over the red next to the cursor; NoBrush means that no colour
        // is set.
        QCOMPARE(log.textCursor().charFormat().foreground().style(), Qt::NoBrush);
    }

    void pagesAndHistory()
    {
        makeProject();
        user->draw("button", {20, 30, 100, 40});
        user->draw("wav", {20, 100, 100, 40});
        // This action undoes and actionLoad_next_cfb redoes.
        user->trigger("actionLastPageDesign");
        QCOMPARE(user->widgets(), QStringList("button_0"));
        user->trigger("actionLoad_next_cfb");
        QCOMPARE(user->widgets().size(), 2);

        auto *pages = user->find<PageTable>("tableView_Page");
        // The first page cannot be deleted, with or without a second one.
        QVERIFY(!user->find<QAction>("actionDeletePage")->isEnabled());
        user->trigger("actionClonePage");
        QCOMPARE(pages->currentRow(), 1);
        QCOMPARE(user->widgets().size(), 2);
        user->expect(QMessageBox::Yes);
        user->trigger("actionCleanPage");
        QCOMPARE(user->widgets(), QStringList());

        // A semicolon is taken out of a name, and an empty one falls back to the default.
        pages->item(1, 1)->setText("Second; page");
        QCOMPARE(pages->item(1, 1)->text(), QString("Second page"));
        pages->item(1, 1)->setText(QString());
        QCOMPARE(pages->item(1, 1)->text(), QString("Page0001"));

        // Ctrl+Up changes the page and does not move it: the two widgets seen belong to the first
        // page, as the second was emptied.
        QTest::keyClick(pages, Qt::Key_Up, Qt::ControlModifier);
        QVERIFY(pages->item(0, 0)->isSelected());
        QCOMPARE(user->widgets().size(), 2);
        QVERIFY(!user->find<QAction>("actionDeletePage")->isEnabled());
        pages->setCurrentCell(1, 0);
        user->expect(QMessageBox::No);
        user->trigger("actionDeletePage");
        QCOMPARE(pages->rowCount(), 2);
        user->expect(QMessageBox::Yes);
        user->trigger("actionDeletePage");
        QCOMPARE(pages->rowCount(), 1);
        QCOMPARE(user->widgets().size(), 2);
        // The step back leads to the page that was deleted, so a message takes its place; the one
        // after it undoes the drawing of wav.
        user->expect(QMessageBox::Ok); // told that the deleted page is gone
        user->trigger("actionLastPageDesign");
        QCOMPARE(user->widgets().size(), 2);
        user->trigger("actionLastPageDesign");
        QCOMPARE(user->widgets(), QStringList("button_0"));
        user->trigger("actionSave_All");
    }

    // As if Enter had been pressed first.
    void whatIsTypedCountsBeforeACommandActs()
    {
        makeProject();
        user->draw("button", {20, 30, 100, 40});
        auto *widgets = user->find<WidgetTable>("tableView_Wdg");
        auto *pages = user->find<PageTable>("tableView_Page");
        const auto type = [](QTableView *table, int row, const QString &text) {
            table->setCurrentIndex(table->model()->index(row, 1));
            table->edit(table->currentIndex());
            // Fills the open editor without Enter, so it is up to the command to take the text in.
            qobject_cast<QLineEdit *>(table->indexWidget(table->currentIndex()))->setText(text);
        };
        const auto nameAfter = [&](const QString &typed, const char *command) {
            widgets->setCurrentCell(1, 0);
            type(user->find<ParaTable>("tableView_Para"), 0, typed);
            user->trigger(command);
            // actionNewPage has left page 0, where the widget is.
            pages->setCurrentCell(0, 0);
            return widgets->item(1, 1)->text();
        };
        QCOMPARE(nameAfter("first", "actionWidget_Clone"), QString("first"));
        // The typed name becomes the newest step, so there is nothing left to redo.
        QCOMPARE(nameAfter("second", "actionLoad_next_cfb"), QString("second"));
        // The typed name is taken in first and then undone, which brings back the one before it.
        QCOMPARE(nameAfter("third", "actionLastPageDesign"), QString("second"));
        QCOMPARE(nameAfter("fourth", "actionNewPage"), QString("fourth"));

        type(pages, 0, "Start");
        QWidget *name = pages->indexWidget(pages->currentIndex());
        // The cursor goes to the front, where the "2 " typed after saving has to land: 2 Start.
        QTest::keyClick(name, Qt::Key_Home);
        user->trigger("actionSave_All");
        QVERIFY(projectFiles(folder->path())["/Demo.uiprj"].contains("Start"));
        QTest::keyClicks(name, "2 "); // its cell is still open, with the cursor where it was
        user->expect(QMessageBox::Save);
        user->window.close();
        QVERIFY(projectFiles(folder->path())["/Demo.uiprj"].contains("2 Start"));
    }

    void settingsFollowTheController()
    {
        makeProject();
        QVERIFY(user->find<QToolButton>("needle")->isHidden());
        // Runs while the settings dialog is open; closing it brings up the question that the next
        // expectation answers.
        user->expect([](QWidget *dialog) {
            const auto text = [dialog](const char *field) {
                return dialog->findChild<QLineEdit *>(field)->text();
            };
            const auto choose = [dialog](const char *list, int item) {
                dialog->findChild<QComboBox *>(list)->setCurrentIndex(item);
            };
            choose("comboBox_ICType", 5); // with an RGB panel
            QCOMPARE(text("lineEdit_HFPD"), QString("160"));
            dialog->findChild<QLineEdit *>("lineEdit_HBPD")->setText("88");
            // The field is locked for this controller, but the 88 is not lost: it shows again with
            // the next choice.
            choose("comboBox_ICType", 0);
            QVERIFY(!dialog->findChild<QLineEdit *>("lineEdit_HBPD")->isEnabled());
            choose("comboBox_ICType", 8);
            QCOMPARE(text("lineEdit_HBPD"), QString("88"));
            choose("comboBox_FalshType", 1);
            QCOMPARE(dialog->findChild<QComboBox *>("comboBox_FlhSize")->currentText(), QString("16MB+16MB"));
            dialog->findChild<QLineEdit *>("lineEdit_XSIZE")->setText("1280");
            // Closing takes the settings over, as the saved file below shows, except for the
            // refused width of 1280.
            dialog->close();
        });
        user->expect(QMessageBox::No); // the resolution stays
        user->trigger("actionProject_Setting");
        QVERIFY(user->asked.contains("resolution"));
        QVERIFY(!user->find<QToolButton>("needle")->isHidden());
        user->trigger("actionSave_All");
        const QByteArray settings = projectFiles(folder->path())["/Demo.ini"];
        for (const char *line : {"ICType: 8\n", "HBPD: 88\n", "FlashSize: 9\n", "XSIZE: 800\n"})
            QVERIFY2(settings.contains(line), line);
    }

    void theExampleIsBuilt()
    {
        const QString project = folder->filePath("thermostat");
        QCOMPARE(QProcess::execute("cp", {"-r", SOURCE_DIR "/examples/thermostat", project}), 0);
        user->window.openProject(project + "/Thermostat.uiprj");
        user->trigger("actionMake_bin");
        QVERIFY(!user->find<QAction>("actionSave_All")->isEnabled());
        // Saving is disabled while the build runs, so its return marks the end.
        QTRY_VERIFY_WITH_TIMEOUT(user->find<QAction>("actionSave_All")->isEnabled(), 60000);
        QCOMPARE(user->asked, QString()); // no complaint
        QVERIFY(user->find<QPlainTextEdit>("textEdit")->toPlainText().contains("Generate "));
        QCOMPARE(rememberedPath("currentbin_path.ini"), project + "/Tavrix-V3_Flash.bin");

        // What is typed beside it is not in the image, nor among what is checked.
        user->trigger("actionVariable_Init");
        // Stays open beside the window and is no modal dialog, so no answer is queued for it.
        auto *values = user->window.findChild<DialogVariableInit *>()->findChild<DataTable *>();
        values->item(0, 0)->setText("0x0010");
        user->trigger("actionCheckProject");
        QVERIFY(user->find<QPlainTextEdit>("textEdit")->toPlainText().contains("unsaved"));
        // Two messages come: the image is older than the project, and the emulator is not found.
        user->expect(QMessageBox::Ok);
        user->expect(QMessageBox::Ok); // there is no emulator beside the tests
        user->trigger("actionMeldrin");
        QVERIFY(user->asked.contains("older than the project"));
    }

    // The end of a build belongs to its project, and so does a dialog.
    void closingWaitsForTheBuild()
    {
        makeProject();
        user->trigger("actionMake_bin");
        QVERIFY(!user->find<QAction>("actionCleanPage")->isEnabled());
        // The wish to close is kept until the build is done.
        user->window.close();
        QVERIFY(user->window.isVisible());
        user->expect([this](QWidget *about) {
            QTRY_VERIFY(user->find<QAction>("actionCleanPage")->isEnabled()); // built
            // The build is over, but the open dialog still holds the window, which closes once
            // about is gone.
            QTest::qWait(200);
            QVERIFY(user->window.isVisible());
            about->close();
        });
        user->trigger("actionAbout");
        QTRY_VERIFY_WITH_TIMEOUT(!user->window.isVisible(), 60000);
        QVERIFY(QFile::exists(folder->filePath("Tavrix-V3_Flash.bin")));
    }

    void startsWithADamagedLayout()
    {
        // Destroying the window writes its layout to the file read next.
        user.reset();
        const QString path = applicationFolder() + "editorConfig.ini";
        const QByteArray saved = *readFile(path), threePanes = "\\x1\\x0\\x0\\x0\\x3";
        QVERIFY(saved.contains(threePanes));
        // The settings file spells bytes as escapes. The count of three panes becomes 7FFFFFFF,
        // and making the window again must cope with it.
        QVERIFY(writeFile(path, QByteArray(saved).replace(threePanes, "\\x1\\x7f\\xff\\xff\\xff")));
        user = std::make_unique<User>();

        user.reset();
        // Bytes that describe no usable layout; no pane may come out with a size of 0.
        EditorConfig().setValue("splitter", QByteArray(40, '\0'));
        user = std::make_unique<User>();
        user->window.show();
        QVERIFY(!user->find<QSplitter>("splitter")->sizes().contains(0));
    }

    // Whatever is to be read changes with the language.
    void everyTextIsTranslated()
    {
        makeProject();
        // Opens two more windows, so that their texts are compared too.
        user->trigger("actionModbus");
        user->trigger("actionVariable_Control");
        const QStringList english = visibleTexts();
        user->trigger("actionChinese");
        const QStringList chinese = visibleTexts();
        // The lists are compared entry by entry, so they need the same length and order.
        QCOMPARE(chinese.size(), english.size());
        QStringList same;
        // Texts without two lower-case letters in a row, such as numbers or capitals, may stay the
        // same.
        for (int i = 0; i < english.size(); ++i)
            if (english[i] == chinese[i] && english[i].contains(QRegularExpression("[a-z]{2}")))
                same += english[i];
        // The language's own name is the same in both.
        same.removeAll("English");
        QCOMPARE(same.join("|"), QString());
        user->trigger("actionEnglish");
        QCOMPARE(visibleTexts(), english);
    }

private:
    QString projectFile() const { return folder->filePath("Demo.uiprj"); }

    void makeProject()
    {
        // Two dialogs come in this order: the one for the file, to whose name .uiprj is added, and
        // the settings with a screen of 800 by 480.
        user->expectFile(folder->filePath("Demo"));
        user->expect([](QWidget *dialog) {
            dialog->findChild<QLineEdit *>("lineEdit_XSIZE")->setText("800");
            dialog->findChild<QLineEdit *>("lineEdit_YSIZE")->setText("480");
            dialog->findChild<QDialogButtonBox *>()->button(QDialogButtonBox::Ok)->click();
        });
        user->trigger("actionNew_project");
        QVERIFY(QFile::exists(projectFile()));
    }

    QStringList visibleTexts()
    {
        QCoreApplication::processEvents(); // the language's change reaches the windows
        QStringList texts;
        for (const QAction *action : user->window.findChildren<QAction *>())
            texts += action->text();
        for (const QAbstractButton *button : user->window.findChildren<QAbstractButton *>())
            texts += {button->text(), button->toolTip()};
        for (const QLabel *label : user->window.findChildren<QLabel *>())
            if (!label->text().startsWith("<a ")) // names a project
                texts += label->text();
        for (const QTableView *table : user->window.findChildren<QTableView *>())
            for (int column = 0; column < table->model()->columnCount(); ++column)
                texts += table->model()->headerData(column, Qt::Horizontal).toString();
        return texts;
    }

    // Declared before user and so destroyed after it: the window does not lose the folder under
    // it.
    std::unique_ptr<QTemporaryDir> folder;
    std::unique_ptr<User> user;
};

// Written out for the sake of a second part: with EDIT_AND_DIE set, the program opens that
// project, draws two widgets and dies, and the tests do not run.
int main(int argc, char *argv[])
{
    Application application(argc, argv, "Vaskor");
    if (qEnvironmentVariableIsSet("EDIT_AND_DIE")) {
        User user;
        user.window.show();
        user.window.openProject(qEnvironmentVariable("EDIT_AND_DIE"));
        user.draw("button", {20, 30, 100, 40});
        user.draw("wav", {20, 100, 100, 40});
        // SIGKILL cannot be caught, so no destructor runs and nothing is saved on the way out.
        std::raise(SIGKILL);
    }
    TestMainWindow test;
    return QTest::qExec(&test, argc, argv);
}
#include "test_mainwindow.moc"
