/*
 * Operates the font window through its named widgets and checks messages, fields and files. One
 * window serves the tests from first to last, so what a test types stays for those after it: the
 * string font relies on the height of 32 left behind earlier, and the test that empties W and
 * Limit fills them again. A click returns when the work behind it is over. Meanwhile User, driven
 * by a timer, answers the dialogs from inside their own event loops.
 */
#include "common/codepages.h"
#include "common/files.h"
#include "tools/fontgen/mainwindow.h"

#include <QAbstractButton>
#include <QFileDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QScrollBar>
#include <QTemporaryDir>
#include <QtTest>

// A user who picks the given files one after the other and confirms every message.
class User : public QObject
{
public:
    User(MainWindow &window, const QStringList &files)
        : window(window)
        , files(files)
    {
        answer();
    }

    // The dialogs open and close while mouseClick is running, so the messages are complete when it
    // returns.
    QStringList click(const char *button)
    {
        QTest::mouseClick(window.findChild<QPushButton *>(button), Qt::LeftButton);
        return messages;
    }

private:
    void answer()
    {
        QTimer::singleShot(5, this, &User::answer); // first, as the answer may open the next dialog
        QWidget *dialog = QApplication::activeModalWidget();
        if (auto *box = qobject_cast<QMessageBox *>(dialog)) {
            messages += box->text();
            box->buttons().first()->click();
        } else if (auto *chooser = qobject_cast<QFileDialog *>(dialog)) {
            // Without a file left, the user cancels the choice.
            if (files.isEmpty())
                return chooser->reject();
            chooser->findChild<QLineEdit *>()->setText(files.takeFirst());
            // accept() is protected in QFileDialog, but it is a slot and can be called by name.
            QMetaObject::invokeMethod(chooser, "accept");
        }
    }

    MainWindow &window;
    QStringList files, messages;
};

class TestWindow : public QObject
{
    Q_OBJECT

    QTemporaryDir folder;
    MainWindow window;

    void type(const char *field, const QString &text) { window.findChild<QLineEdit *>(field)->setText(text); }

private slots:
    void init() { window.show(); }

    void startsWithACharacterInTheMiddle()
    {
        QCOMPARE(window.windowTitle(), QString("Glimra V3.10"));
        // The position is the offset plus 33: -7 + 33 = 26.
        QCOMPARE(window.findChild<QPlainTextEdit *>("textEdit")->toPlainText(), QString("y0=-7,pos=26"));
    }

    void fontNameTellsTheDrawnFace()
    {
        auto *name = window.findChild<QLineEdit *>("lineEdit_FontInformation");
        auto *bold = window.findChild<QAbstractButton *>("checkBox_SetBold");
        bold->click();
        QVERIFY2(name->text().endsWith("-20-Bold"), qPrintable(name->text()));
        bold->click();
        QVERIFY2(!name->text().contains("Bold"), qPrintable(name->text()));
    }

    void textStaysInTheMiddleOfItsCell()
    {
        auto *bar = window.findChild<QScrollBar *>("verticalScrollBar");
        type("lineEdit_H", "64");
        QCOMPARE(bar->value(), 33 - 12);
        // The user moves the text 2 pixels off its middle of -12. That shift has to outlive the
        // 255, empty and one-digit heights typed next, so 64 brings back -10 and not -12.
        bar->setValue(33 - 10);
        type("lineEdit_H", "255"); // the bar ends at -33
        type("lineEdit_H", "");
        type("lineEdit_H", "6");
        type("lineEdit_H", "64");
        QCOMPARE(bar->value(), 33 - 10);
        bar->setValue(33 - 12);
        type("lineEdit_H", "32");
        QCOMPARE(bar->value(), 33 - 7);
    }

    void textFileBecomesAStringFont()
    {
        const QString text = folder.filePath("texts.txt"), font = folder.filePath("02_Font");
        QVERIFY(writeFile(text, toGbk("  温度  A\r\n温度B")));
        QCOMPARE(User(window, {text, font}).click("pushButton_String"), QStringList("String Font bin ok"));
        // Space, 温, 度, A and B are 5 different characters, while line ends don't count. Each takes
        // 4 x 32 bytes of bits and 3 more.
        QCOMPARE(fileSizeOf(font + ".bin"), 9 + 5 * (4 * 32 + 3));
        QCOMPARE(window.findChild<QLineEdit *>("lineEdit_SCode")->text(), QString("4E00"));

        QVERIFY(writeFile(text, " \n"));
        QCOMPARE(User(window, {text}).click("pushButton_String"),
                 QStringList("The file holds no characters."));
    }

    void aNumberAfterADotIsNoEnding()
    {
        const QString font = folder.filePath("06_Font_10.5"), done = "ASCII Font Lib ok";
        QCOMPARE(User(window, {font}).click("pushButton_Ascii"), QStringList(done));
        // The ".5" isn't taken for an ending, so .bin goes behind the whole name, and the second
        // run asks about that longer name.
        QVERIFY(QFile::exists(font + ".bin") && !QFile::exists(font));
        const QString question = font + ".bin already exists.\nDo you want to replace it?";
        QCOMPARE(User(window, {font}).click("pushButton_Ascii"), QStringList({question, done}));
    }

    void refusalsTouchNoFile()
    {
        const QString font = folder.filePath("03_Font.bin");
        type("lineEdit_W", "");
        QCOMPARE(User(window, {font}).click("pushButton_Ascii"), QStringList("W and H must be 1 to 255."));
        type("lineEdit_W", "32");
        for (const char *limit : {"", "255", "300"}) { // no pixel is above them
            type("lineEdit_Limit", limit);
            QCOMPARE(User(window, {font}).click("pushButton_Ascii"), QStringList("Limit must be 0 to 254."));
        }
        type("lineEdit_Limit", "50");
        type("lineEdit_SCode", "4E0");
        QCOMPARE(User(window, {font}).click("pushButton_MakeFont"),
                 QStringList("Start code number is less 4."));
        type("lineEdit_SCode", "FFFF");
        QCOMPARE(User(window, {font}).click("pushButton_MakeFont"),
                 QStringList("Error for start code > end code. And stop."));
        // An empty list of files cancels the dialog, which brings no message.
        QCOMPARE(User(window, {}).click("pushButton_Ascii"), QStringList());
        QVERIFY(!QFile::exists(font));
    }

    void failureIsNoSuccess()
    {
        // On Linux not even root can create a file in /proc, so writing fails whoever runs the
        // test.
        QCOMPARE(User(window, {"/proc/04_Font.bin"}).click("pushButton_Ascii"),
                 QStringList("Can't save to this file."));
    }

    void stopLeavesTheOldFile()
    {
        const QString font = folder.filePath("05_Font.bin");
        QVERIFY(writeFile(font, "old"));
        // 65536 characters give the timer time to click Stop during the drawing, which has to let
        // events through for that.
        type("lineEdit_SCode", "0000");
        type("lineEdit_ECode", "FFFF");
        QTimer stop;
        auto *button = window.findChild<QPushButton *>("pushButton_Stop");
        connect(&stop, &QTimer::timeout, button, &QPushButton::click);
        stop.start(5);
        QCOMPARE(User(window, {font}).click("pushButton_MakeFont").size(), 1); // whether to overwrite
        QCOMPARE(readFile(font), QByteArray("old"));
        QVERIFY(window.findChild<QPushButton *>("pushButton_MakeFont")->isEnabled());
    }
};

QTEST_MAIN(TestWindow)
#include "test_window.moc"
