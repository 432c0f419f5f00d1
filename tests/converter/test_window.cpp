/*
 * Drives the converter's main window as a user would: an old project is chosen and converted and
 * its losses are shown, then the converted copy is chosen and refused. A dialog blocks inside the
 * click that opens it, so choose() and start() queue their answer with a zero timer before they
 * click; it then runs in the dialog's own event loop.
 */
#include "common/files.h"
#include "converter/mainwindow.h"

#include <QDir>
#include <QFileDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QTemporaryDir>
#include <QtTest>

class TestWindow : public QObject
{
    Q_OBJECT

private slots:
    void chooseAndStart()
    {
        const QTemporaryDir folder;
        // With a capital P: the folder of the pages must be found in this spelling too.
        QDir(folder.path()).mkpath("old/Plugin");
        writeFile(folder.filePath("old/Old.ini"), "SupplierVer: V2.00\nXSIZE: 800\nYSIZE: 480\n");
        writeFile(folder.filePath("old/Old.uiprj"), "Page0000:RGBColor(0,0,0);;;\n");
        writeFile(folder.filePath("old/Plugin/Page0000.cfg"), "Page:;\nvideo_0:1;\n");

        MainWindow window;
        window.show();
        const auto click = [&](const char *button) {
            QTest::mouseClick(window.findChild<QPushButton *>(button), Qt::LeftButton);
        };
        const auto *lost = window.findChild<QPlainTextEdit *>();
        QString message;
        const auto start = [&] {
            QTimer::singleShot(0, [&] {
                auto *box = qobject_cast<QMessageBox *>(QApplication::activeModalWidget());
                message = box->text();
                box->accept();
            });
            click("pushButton_Make");
        };
        const auto choose = [&](const QString &file) {
            QTimer::singleShot(0, [&] {
                auto *dialog = qobject_cast<QFileDialog *>(QApplication::activeModalWidget());
                // The path goes into the dialog's name field. accept() is protected in
                // QFileDialog, hence the call by name after it.
                dialog->findChild<QLineEdit *>()->setText(file);
                QMetaObject::invokeMethod(dialog, "accept");
            });
            click("pushButton_Input");
        };

        QVERIFY(!window.findChild<QPushButton *>("pushButton_Make")->isEnabled());
        choose(folder.filePath("old/Old.uiprj"));
        start();
        QVERIFY2(message.contains("The conversion is complete!"), qPrintable(message));
        QCOMPARE(lost->toPlainText(), QString("Page0000: video_0"));
        QVERIFY(lost->isVisible());

        // The first conversion wrote this project, so it is in the new format already and must be
        // refused. Choosing it also has to hide the losses of the last run.
        choose(folder.filePath("old_converted/Old.uiprj"));
        QVERIFY(!lost->isVisible());
        start();
        QVERIFY2(message.contains("This engineering version does not comply!"), qPrintable(message));
    }
};

QTEST_MAIN(TestWindow)
#include "test_window.moc"
