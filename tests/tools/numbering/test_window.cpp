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
            QCOMPARE(listFilesBelow(folder.path(), {"*"}),
                     QStringList({"0000_1.png", "0001_10.png", "0002_2.png", "sub/other.png"}));
            QCOMPARE(window.findChild<QListWidget *>()->count(), 3);
        }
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
