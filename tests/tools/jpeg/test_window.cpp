/*
 * Converts a folder twice through the window, with a target folder that lies below the source. A
 * timer plays the user: when it fires, it answers the modal dialog that is open, giving the target
 * folder or agreeing to replace files. Both runs together must leave just the source and one
 * result.
 */
#include "common/files.h"
#include "tools/jpeg/mainwindow.h"

#include <QDir>
#include <QFileDialog>
#include <QImage>
#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>
#include <QTemporaryDir>
#include <QtTest>

class TestWindow : public QObject
{
    Q_OBJECT

private slots:
    void aSecondRunReplacesWhatTheFirstLeftBelowTheSource()
    {
        QTemporaryDir folder;
        QDir(folder.path()).mkdir("small");
        QImage(4, 4, QImage::Format_RGB32).save(folder.filePath("a.JPG"));
        MainWindow window;
        window.show();
        window.findChild<QLineEdit *>("lineEdit")->setText(folder.path());

        QStringList questions;
        QTimer user;
        connect(&user, &QTimer::timeout, [&] {
            QWidget *dialog = QApplication::activeModalWidget();
            if (auto *box = qobject_cast<QMessageBox *>(dialog)) {
                questions += box->text();
                box->button(QMessageBox::Yes)->click();
            } else if (auto *chooser = qobject_cast<QFileDialog *>(dialog)) {
                chooser->findChild<QLineEdit *>()->setText(folder.filePath("small"));
                QMetaObject::invokeMethod(chooser, "accept");
            }
        });
        user.start(5);
        for (int run = 0; run < 2; ++run)
            QTest::mouseClick(window.findChild<QPushButton *>("pushButton_convert"), Qt::LeftButton);
        // The first run finds the target empty, so the one question comes from the second.
        QCOMPARE(questions, QStringList("These files already exist:\na.jpg\nDo you want to replace them?"));
        // A small/a-1.jpg would mean that the first run's result was taken as a source.
        QCOMPARE(listFilesBelow(folder.path(), {"*"}), QStringList({"a.JPG", "small/a.jpg"}));
    }
};

QTEST_MAIN(TestWindow)
#include "test_window.moc"
