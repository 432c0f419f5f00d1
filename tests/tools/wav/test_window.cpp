#include "common/files.h"
#include "format/bytes.h"
#include "tools/wav/mainwindow.h"

#include <QComboBox>
#include <QFileDialog>
#include <QLabel>
#include <QMessageBox>
#include <QPushButton>
#include <QTemporaryDir>
#include <QtTest>

class TestWindow : public QObject
{
    Q_OBJECT

private:
    QTemporaryDir folder;

    // An 8-bit sound of four samples.
    QString sound(const QString &name) const
    {
        ByteWriter wav;
        wav.bytes("RIFF")
            .le32(0)
            .bytes("WAVEfmt ")
            .le32(16)
            .le16(1)
            .le16(1)
            .le32(8000)
            .le32(8000)
            .le16(1)
            .le16(8);
        wav.bytes("data").le32(4).bytes("abcd");
        writeFile(folder.filePath(name), wav.data());
        return folder.filePath(name);
    }

private slots:
    void convertTheSelectedFile()
    {
        MainWindow window;
        window.show();
        window.openFolderOf(sound("bell.wav"));
        QCOMPARE(window.findChild<QLabel *>("label_SamplesPerSec")->text(), QString("8000"));
        QCOMPARE(window.findChild<QComboBox *>("comboBox_BitsSample")->currentText(), QString("8bits"));
        QCOMPARE(window.findChild<QLabel *>("label_BinSize")->text(), QString("4"));

        QString answer;
        QTimer::singleShot(0, [&] {
            auto *dialog = qobject_cast<QFileDialog *>(QApplication::activeModalWidget());
            dialog->selectFile(folder.filePath("bell")); // the ending is added
            QTimer::singleShot(0, [&] {
                auto *box = qobject_cast<QMessageBox *>(QApplication::activeModalWidget());
                answer = box->text();
                box->accept();
            });
            QMetaObject::invokeMethod(dialog, "accept");
        });
        QTest::mouseClick(window.findChild<QPushButton *>("pushButton_Convert"), Qt::LeftButton);
        QCOMPARE(answer, QString("OK"));
        QCOMPARE(fileSizeOf(folder.filePath("bell.bin")), 4 + 256);
    }
};

QTEST_MAIN(TestWindow)
#include "test_window.moc"
