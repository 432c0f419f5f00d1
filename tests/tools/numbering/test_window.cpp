#include "tools/numbering/mainwindow.h"

#include <QDir>
#include <QImage>
#include <QListWidget>
#include <QMessageBox>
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
        for (const char *name : {"1.png", "2.png", "10.png"})
            QImage(4, 4, QImage::Format_RGB32).save(folder.filePath(name));
        MainWindow window;
        window.show();
        window.openFolderOf(folder.filePath("10.png"));
        const auto click = [&](const char *button) {
            QTest::mouseClick(window.findChild<QPushButton *>(button), Qt::LeftButton);
        };
        click("pushButton_DN"); // it is the last already
        click("pushButtonUP");

        QString answer;
        QTimer::singleShot(0, [&] {
            auto *box = qobject_cast<QMessageBox *>(QApplication::activeModalWidget());
            answer = box->text();
            box->accept();
        });
        click("pushButton_All");
        QCOMPARE(answer, QString("OK"));
        QCOMPARE(QDir(folder.path()).entryList(QDir::Files),
                 QStringList({"0000_1.png", "0001_10.png", "0002_2.png"}));
        QCOMPARE(window.findChild<QListWidget *>()->count(), 3);
    }
};

QTEST_MAIN(TestWindow)
#include "test_window.moc"
