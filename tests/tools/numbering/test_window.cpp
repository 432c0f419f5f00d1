/*
 * Runs the numbering window on real folders: arranging and numbering, pictures inside a project,
 * and a picture with too many pixels. The order in the window's list decides the numbers. A
 * message box blocks the click that opens it, so timers started before the click answer from
 * within the box's event loop.
 */
#include "common/files.h"
#include "tools/numbering/mainwindow.h"

#include <QDir>
#include <QImage>
#include <QListWidget>
#include <QMessageBox>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QTemporaryDir>
#include <QtTest>

class TestWindow : public QObject
{
    Q_OBJECT

private slots:
    void arrangeAndNumber()
    {
        QTemporaryDir folder;
        QDir(folder.path()).mkdir("sub");
        for (const char *name : {"1.png", "2.png", "10.png", "sub/other.png"})
            QImage(4, 4, QImage::Format_RGB32).save(folder.filePath(name));
        MainWindow window;
        window.show();
        window.openFolderOf(folder.filePath("10.png"));
        const auto click = [&](const char *button) {
            QTest::mouseClick(window.findChild<QPushButton *>(button), Qt::LeftButton);
        };
        click("pushButton_DN"); // it is the last already
        // 10.png is the picture that was opened; one step up puts it before 2.png, so the order is
        // 1, 10, 2.
        click("pushButtonUP");

        for (int run = 0; run < 2; ++run) { // the second leaves everything as it is
            QString answer;
            QTimer::singleShot(0, [&] {
                auto *box = qobject_cast<QMessageBox *>(QApplication::activeModalWidget());
                answer = box->text();
                box->accept();
            });
            click("pushButton_All");
            QCOMPARE(answer, QString("OK"));
            // The names carry their numbers after the first run, so the second finds nothing to
            // rename. The subfolder is left out.
            QCOMPARE(listFilesBelow(folder.path(), {"*"}),
                     QStringList({"0000_1.png", "0001_10.png", "0002_2.png", "sub/other.png"}));
            QCOMPARE(window.findChild<QListWidget *>()->count(), 3);
        }
    }

    void aProjectKeepsItsNumbersUnlessAsked()
    {
        QTemporaryDir folder;
        // This file makes the folder a project, and its one page uses home.png.
        writeFile(folder.filePath("P.uiprj"), "Page0000:home.png;Home;RGBColor(0,0,0);\n");
        const QStringList names{"0003_a.png", "b.png"}, renumbered{"0000_0003_a.png", "0001_b.png"};
        // Puts pictures into place, numbers them in a window of its own and answers each box with
        // Enter, so the default button decides. Files of earlier calls stay in the folder.
        const auto namesAfterEnter = [&](const QString &place, const QStringList &names) {
            QDir(folder.path()).mkpath(place);
            for (const QString &name : names)
                QImage(4, 4, QImage::Format_RGB32).save(folder.filePath(place + name));
            MainWindow window;
            window.show();
            window.openFolderOf(folder.filePath(place + names.last()));
            QTimer enter;
            connect(&enter, &QTimer::timeout, [] {
                if (QWidget *box = QApplication::activeModalWidget())
                    QTest::keyClick(box, Qt::Key_Enter);
            });
            enter.start(5);
            QTest::mouseClick(window.findChild<QPushButton *>("pushButton_All"), Qt::LeftButton);
            return QDir(folder.filePath(place)).entryList(QDir::Files);
        };
        QCOMPARE(namesAfterEnter("Icon/", names), names);
        QCOMPARE(namesAfterEnter("Icon/0001_German/", names), names);
        QCOMPARE(namesAfterEnter("Gif/frames/", names), renumbered); // which count by their order
        QCOMPARE(namesAfterEnter("camera/", names), renumbered);     // which no page knows
        // No page uses new.png, so it gets a number. It is still there as 0000_new.png in the
        // calls below.
        QCOMPARE(namesAfterEnter("Picture/", {"new.png"}), QStringList("0000_new.png"));
        QCOMPARE(namesAfterEnter("Picture/", {"home.png"}), QStringList({"0000_new.png", "home.png"}));
        writeFile(folder.filePath("P.uiprj"), "protected");
        // The project file names no page now, so it can't tell whether home.png is in use, and the
        // name stays.
        QCOMPARE(namesAfterEnter("Picture/", {"home.png"}), QStringList({"0000_new.png", "home.png"}));
    }

    void tooLargePicture()
    {
        QTemporaryDir folder;
        const QString path = folder.filePath("huge.png");
        QImage(20000, 20000, QImage::Format_Mono).save(path); // 50 MB here, 1.6 GB as a picture on the screen
        MainWindow window;
        window.openFolderOf(path);
        QVERIFY(window.findChild<QPlainTextEdit *>()->toPlainText().startsWith(
            "20000 x 20000 pixels are too many"));
    }
};

QTEST_MAIN(TestWindow)
#include "test_window.moc"
