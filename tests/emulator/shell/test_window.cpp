/*
 * Drives a real MainWindow through its widgets, found by object name, and judges it by the panel's
 * pixels, the log and the text fields. One flash image is built for all tests, while each test
 * gets a new window that starts without a remembered image. The module answers later than the
 * click that asks it, so results are waited for with the QTRY macros or in read().
 */
#include "common/files.h"
#include "emulator/shell/mainwindow.h"
#include "emulator/shell/mytabwidget.h"
#include "emulator/shell/panelview.h"
#include "look/theme.h"
#include "tests/emulator/widgets/scriptproject.h"
#include "tests/emulator/widgets/testbuild.h"

#include <QAction>
#include <QComboBox>
#include <QLineEdit>
#include <QMessageBox>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QTableView>
#include <QTemporaryDir>
#include <QtTest>

// What a user does with mouse and keys, and what the window shows then.
class TestWindow : public QObject
{
    Q_OBJECT

private:
    // Declared before the window, so that the window is destroyed before its files are removed.
    QTemporaryDir folder;
    QString imagePath;
    std::unique_ptr<MainWindow> window;

    // Gives null for an unknown name or another widget class. The callers use the result
    // unchecked, so a renamed widget stops the tests.
    template <typename Widget> Widget *find(const char *name) { return window->findChild<Widget *>(name); }
    PanelView *panel() { return find<PanelView>("label_Show"); }
    QString log() { return find<QPlainTextEdit>("textEdit")->toPlainText(); }
    // Counts in points of the widget, not of the panel: at zoom 3 the panel's pixel (5, 5) is
    // found at (15, 15).
    QColor pixel(int x, int y) { return panel()->grab().toImage().pixelColor(x, y); }

    // Page 0 is blue and has a button, a slider and a keypad, page 1 is red, and page 2 is the
    // white keypad with its two keys. The tests recognise the pages by these colours and rely on
    // these positions.
    QByteArray makeImage()
    {
        ScriptProject project(folder.path());
        for (const QString line :
             {"font 00_Font24.bin 12x24", "picture 0000_up.png 60 40 #404040",
              "picture 0001_down.png 60 40 #00ff00", "picture 0002_bar.png 100 20 #40a060",
              "page 320 240 #0000ff",
              "button_0 10 10 60 40 unpressedIcon=0000_up.png pressedIcon=0001_down.png pageGoto=Page0001",
              "slider_0 100 10 100 20 writeAddr=0x0010 barIcon=0002_bar.png touch_X=0 touch_Y=0 touch_W=100 "
              "touch_H=20 "
              "maxValue=100",
              "keypad_0 10 100 100 30 writeAddr=0x0020 dataType=short integerDigit=3 kpad_X=150 kpad_Y=100 "
              "input_X=5 input_Y=5 fontID=00_Font24.bin fontWidth=12 pageID=Page0002",
              "page 320 240 #ff0000", "page 100 100 #ffffff", "kbkey_0 10 40 40 30 keyCode=0x0037",
              "kbkey_1 50 40 40 30 keyCode=0x00F1"}) {
            // The QTest checks return without a value and so cannot be used in a function that
            // returns the image; a fault ends the program instead.
            const QString fault = project.add(line.split(' '), line);
            if (!fault.isEmpty())
                qFatal("%s: %s", qPrintable(line), qPrintable(fault));
        }
        return buildFlashImage(*project.finish());
    }

    // A failed check here only leaves this helper, and the calling test goes on. The address field
    // is enabled only for an image that runs, so damaged ones skip the second wait.
    void load(const QString &path)
    {
        window->loadFlashImage(path);
        QTRY_VERIFY(log().startsWith("File size:"));
        // An image that runs shows its first variable in the top bar, which must not come between later
        // reads.
        if (find<QLineEdit>("lineEdit_VarAddr")->isEnabled())
            QTRY_VERIFY(!find<QLineEdit>("lineEdit_VarAddr")->text().isEmpty());
    }

    void tap(int x, int y)
    {
        QTest::mousePress(panel(), Qt::LeftButton, {}, {x, y});
        QTest::mouseRelease(panel(), Qt::LeftButton, {}, {x, y});
    }

    // A move changes no button, so the event names none as its cause but the left one as held
    // down. It is handled before sendEvent() returns.
    void drag(int x, int y) // QTest moves the cursor without its button
    {
        QMouseEvent move(QEvent::MouseMove, QPoint(x, y), Qt::NoButton, Qt::LeftButton, {});
        QApplication::sendEvent(panel(), &move);
    }

    // The field is cleared first, since any text in it counts as the answer. After about 5 seconds
    // without one the result is empty.
    QString read(const QString &address)
    {
        find<QLineEdit>("lineEdit_VarAddr")->setText(address);
        auto *data = find<QLineEdit>("lineEdit_2");
        data->clear();
        QTest::mouseClick(find<QPushButton>("pushButton_VarRead"), Qt::LeftButton);
        for (int wait = 0; data->text().isEmpty() && wait < 500; ++wait)
            QTest::qWait(10);
        return data->text();
    }

    // Does not wait for the module. Callers must follow it with a read or a repeated check to see
    // the effect.
    void write(const QString &address, const QString &value)
    {
        find<QLineEdit>("lineEdit_VarAddr")->setText(address);
        find<QLineEdit>("lineEdit_2")->setText(value);
        QTest::mouseClick(find<QPushButton>("pushButton_VarWrite"), Qt::LeftButton);
    }

private slots:
    void initTestCase()
    {
        applyTheme(*qApp);
        imagePath = folder.filePath("Flash.bin");
        QVERIFY(writeFile(imagePath, makeImage()));
    }

    void init()
    {
        // A path left by an earlier test would make the new window load that image by itself.
        QFile::remove(applicationFolder() + "currentbin_path.ini");
        window = std::make_unique<MainWindow>();
        window->show();
        QVERIFY(QTest::qWaitForWindowExposed(window.get()));
    }

    void cleanup() { window.reset(); }

    void runsTheLastBuild()
    {
        QVERIFY(rememberPath("currentbin_path.ini", imagePath));
        // The window from init() started without a path. A new one has to find it at its start.
        window = std::make_unique<MainWindow>();
        window->show();
        QTRY_COMPARE(pixel(5, 5), QColor(Qt::blue));
        QCOMPARE(rememberedPath("lastbin_path.ini"), folder.path() + '/');

        // The point lies on the button, which spans x 10 to 69 and y 10 to 49 and leads to the red
        // page.
        tap(20, 20);
        QTRY_COMPARE(pixel(5, 5), QColor(Qt::red));
        // Path and image are the same as before, so writing the path again must be enough to start
        // over on the blue page.
        QVERIFY(rememberPath("currentbin_path.ini", imagePath)); // built again
        QTRY_COMPARE(pixel(5, 5), QColor(Qt::blue));
    }

    void touchesThePanel()
    {
        load(imagePath);
        QTRY_COMPARE(pixel(5, 5), QColor(Qt::blue));

        QTest::mousePress(panel(), Qt::LeftButton, {}, {100, 20});
        // The slider begins at x 100 and is 100 wide for values up to 100, so x 180 stands for 80.
        drag(180, 20);
        QTRY_COMPARE(read("0x0010"), QString("80"));
        QTest::mouseRelease(panel(), Qt::LeftButton, {}, {180, 20});

        tap(20, 110);
        QTRY_COMPARE(pixel(160, 190), QColor(Qt::white)); // the keypad
        // The keypad's page appears at (150, 100), which puts its first key at x 160 to 199 and y
        // 140 to 169. Two taps there type 77, and the key to its right enters it.
        tap(170, 150);
        tap(170, 150);
        tap(210, 150);
        QTRY_COMPARE(read("0x0020"), QString("77"));

        // The button shows its green picture while it is held; the page is expected to change
        // after the release.
        QTest::mousePress(panel(), Qt::LeftButton, {}, {20, 20});
        QTRY_COMPARE(pixel(20, 20), QColor(Qt::green));
        QTest::mouseRelease(panel(), Qt::LeftButton, {}, {20, 20});
        QTRY_COMPARE(pixel(5, 5), QColor(Qt::red));
    }

    void zoomsAndStillHitsTheSamePixel()
    {
        load(imagePath);
        for (int step = 0; step < 20; ++step)
            find<QAction>("actionZoomIn")->trigger();
        // Zooming in must end at 3 times the panel's 320 by 240, and zooming out at 0.4 times.
        QCOMPARE(panel()->size(), QSize(960, 720));
        // The button's point (20, 20) is at (60, 60) now.
        tap(3 * 20, 3 * 20);
        QTRY_COMPARE(pixel(15, 15), QColor(Qt::red));
        for (int step = 0; step < 20; ++step)
            find<QAction>("actionZoomOut")->trigger();
        QCOMPARE(panel()->size(), QSize(128, 96));
        find<QAction>("actionOriginal")->trigger();
        QCOMPARE(panel()->size(), QSize(320, 240));
    }

    void writesVariables()
    {
        load(imagePath);
        write("0x0010", "0x0007");
        QCOMPARE(read("0x0010"), QString("7"));
        // Further prefixes and blanks are dropped: 01 02 is 0x0102, or 258.
        write("0x0010", "0x0x01 02");
        QCOMPARE(read("0x0010"), QString("258"));
        // An address without a prefix is hexadecimal too. The third byte, 07, counts the bytes
        // behind it; 00 10 is the address and FF FF the value -1.
        write("10", "-1");
        QCOMPARE(find<QLineEdit>("lineEdit")->text(), QString("5A A5 07 10 00 10 FF FF E5 B6"));
        write("0x0010", "22.5"); // no whole number: nothing
        QCOMPARE(read("0x0010"), QString("65535"));
        // The field now shows the command of the read above, as the refused value sent none.
        QCOMPARE(find<QLineEdit>("lineEdit")->text(), QString("5A A5 07 03 00 10 00 01 A0 05"));
        write("0x7001", "0"); // the backlight
        QTRY_COMPARE(pixel(5, 5), QColor(Qt::black));
        write("0x7001", "63");
        // Red at the end needs both writes: the light back on and register 0x7000 set to page 1.
        write("0x7000", "1");
        QTRY_COMPARE(pixel(5, 5), QColor(Qt::red));

        auto *table = find<QTableView>("tableWidget");
        const QModelIndex pageValue = table->model()->index(0, 4);
        QCOMPARE(pageValue.data().toString(), QString("0"));
        // The table must be on the visible tab before it can be clicked. Its value still is 0,
        // though the page has changed, until the click in column 5 reads it.
        find<MyTabWidget>("tabWidget")->setCurrentIndex(1);
        QTest::mouseClick(table->viewport(), Qt::LeftButton, {},
                          table->visualRect(pageValue.siblingAtColumn(5)).center());
        QTRY_COMPARE(pageValue.data().toString(), QString("1"));
    }

    void settingsCloseWithEscape()
    {
        find<QAction>("actionInfo")->trigger();
        QTRY_VERIFY(QApplication::activeWindow() && QApplication::activeWindow() != window.get());
        QWidget *settings = QApplication::activeWindow();
        QTest::keyClick(settings, Qt::Key_Escape);
        // The pointer is used after the key, so Escape has to hide the window, not delete it at
        // once.
        QVERIFY(!settings->isVisible());
        QVERIFY(window->isVisible());
    }

    void damagedAndMissingImages()
    {
        load(imagePath);
        QTRY_COMPARE(pixel(5, 5), QColor(Qt::blue));
        QString message;
        // Set up before the load, so that it can close the message box even while the call is
        // still waiting in it.
        QTimer::singleShot(200, [&] {
            auto *box = qobject_cast<QMessageBox *>(QApplication::activeModalWidget());
            message = box->text();
            box->accept();
        });
        window->loadFlashImage(folder.filePath("missing.bin"));
        QTRY_VERIFY(message.contains("Read fail,please check the path!"));
        write("0x0010", "5"); // the module still runs
        QCOMPARE(read("0x0010"), QString("5"));

        QByteArray image = *readFile(imagePath);
        // One changed byte near the beginning, a file cut to 300 bytes and an empty file must all
        // be refused.
        image[0x90] = char(image[0x90] + 1);
        for (const QByteArray &damaged : {image, image.left(300), QByteArray()}) {
            QVERIFY(writeFile(folder.filePath("damaged.bin"), damaged));
            load(folder.filePath("damaged.bin"));
            QTRY_VERIFY(log().contains("Illegal UI file"));
            QVERIFY(!find<QLineEdit>("lineEdit_VarAddr")->isEnabled());
        }

        image = *readFile(imagePath);
        // A changed byte in the middle is reported but does not keep the image from running.
        image[image.size() / 2] = char(image[image.size() / 2] + 1);
        QVERIFY(writeFile(folder.filePath("damaged.bin"), image));
        load(folder.filePath("damaged.bin"));
        QTRY_VERIFY(log().contains("The file is damaged"));
        QTRY_COMPARE(pixel(5, 5), QColor(Qt::blue)); // what is left of it runs
        load(imagePath);
        // Loading the good image must also clear the complaint from the log.
        QTRY_VERIFY(!log().contains("damaged"));
    }
};

QTEST_MAIN(TestWindow)
#include "test_window.moc"
