/*
 * Drives the converter's real main window through its child widgets, found by object name, and
 * checks its labels, its messages and the sizes of the files it writes. The clicks under test open
 * modal dialogs and don't return until these are closed, so a zero timer is queued before each
 * click and answers the dialog from inside its event loop. The test sounds and results lie in one
 * temporary folder that lives as long as the test object, so later tests also see the files of
 * earlier ones.
 */
#include "common/files.h"
#include "format/bytes.h"
#include "tools/wav/mainwindow.h"

#include <QComboBox>
#include <QFileDialog>
#include <QLabel>
#include <QListWidget>
#include <QMessageBox>
#include <QPushButton>
#include <QTemporaryDir>
#include <QtTest>

class TestWindow : public QObject
{
    Q_OBJECT

private:
    QTemporaryDir folder;

    // A sound of four bytes.
    QString sound(const QString &name, int bits = 8) const
    {
        // One channel at 8000 samples per second. The four data bytes are four samples at 8 bits
        // but only two at 16 bits, where the byte rate is 16000 and a sample takes 2 bytes. The
        // length after RIFF stays 0.
        ByteWriter wav;
        wav.bytes("RIFF")
            .le32(0)
            .bytes("WAVEfmt ")
            .le32(16)
            .le16(1)
            .le16(1)
            .le32(8000)
            .le32(8000 * bits / 8)
            .le16(bits / 8)
            .le16(bits);
        wav.bytes("data").le32(4).bytes("abcd");
        writeFile(folder.filePath(name), wav.data());
        return folder.filePath(name);
    }

    // What the program says when the bin has got this name.
    QString convert(MainWindow &window, const char *button, const QString &bin)
    {
        QString answer;
        // Runs inside the file dialog's event loop, as the click below is still waiting then.
        // Capturing by reference works because this function can't return before the click does.
        QTimer::singleShot(0, [&] {
            auto *dialog = qobject_cast<QFileDialog *>(QApplication::activeModalWidget());
            dialog->selectFile(bin);
            // Queued before the dialog is accepted, so that it is already pending when the message
            // box starts its own event loop.
            QTimer::singleShot(0, [&] {
                auto *box = qobject_cast<QMessageBox *>(QApplication::activeModalWidget());
                answer = box->text();
                box->accept();
            });
            // Called by name because accept() is protected in QFileDialog.
            QMetaObject::invokeMethod(dialog, "accept");
        });
        QTest::mouseClick(window.findChild<QPushButton *>(button), Qt::LeftButton);
        return answer;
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

        const QString answer =
            convert(window, "pushButton_Convert", folder.filePath("bell")); // the ending is added
        QVERIFY2(answer.startsWith("OK\n" + folder.filePath("bell.bin") +
                                   "\nbell.wav: The module will play noise."),
                 qPrintable(answer));
        // The file is 256 bytes longer than the 4 that the window shows as bin size. The files
        // from pushButton_CvertAll further down have no such addition.
        QCOMPARE(fileSizeOf(folder.filePath("bell.bin")), 4 + 256);
    }

    void aFileThatIsGoneIsNamed()
    {
        const QString gone = sound("gone.wav");
        MainWindow window;
        window.show();
        window.openFolderOf(sound("bell.wav"));
        // Removed only after the folder was read, so the list still offers the file and choosing
        // it must fail.
        QFile::remove(gone);
        QString message;
        QTimer::singleShot(0, [&] {
            auto *box = qobject_cast<QMessageBox *>(QApplication::activeModalWidget());
            message = box->text();
            box->accept();
        });
        auto *list = window.findChild<QListWidget *>("listWidget");
        list->setCurrentItem(list->findItems("gone.wav", Qt::MatchExactly).value(0));
        QCOMPARE(message, "Open fail: " + gone);
    }

    void bitsFollowTheFileUntilTheUserChooses()
    {
        // Both sounds must exist before the first pushButton_CvertAll, which has to write more
        // than one file.
        const QString of8Bits = sound("a.wav"), of16Bits = sound("b.wav", 16);
        MainWindow window;
        window.show();
        auto *bits = window.findChild<QComboBox *>("comboBox_BitsSample");
        const auto bitsFor = [&](const QString &wav) {
            window.openFolderOf(wav);
            return bits->currentText();
        };
        QCOMPARE(bitsFor(of8Bits), QString("8bits"));
        convert(window, "pushButton_CvertAll", folder.filePath("more"));
        // The box shows 8bits here, at which the two samples of b.wav would take 2 bytes instead
        // of 4.
        QCOMPARE(fileSizeOf(folder.filePath("more-1.bin")), 4); // b.wav lost nothing
        QCOMPARE(bitsFor(of16Bits), QString("16bits"));
        convert(window, "pushButton_CvertAll", folder.filePath("all")); // as the window shows it
        // Now 16bits is shown, and four samples of 8 bits grow to 8 bytes.
        QCOMPARE(fileSizeOf(folder.filePath("all.bin")), 8);
        // A key press counts as the user's choice, unlike the changes that came with opening a
        // file. From here on even the 16-bit sound leaves the box at 8bits.
        QTest::keyClick(bits, Qt::Key_Up);
        QCOMPARE(bitsFor(of8Bits), QString("8bits"));
        QCOMPARE(bitsFor(of16Bits), QString("8bits"));
    }

    void proposesTheNextSoundOfTheProject()
    {
        QDir(folder.path()).mkpath("project/WavBin");
        writeFile(folder.filePath("project/WavBin/0002_Wav_bell.bin"), "x");
        // Must come before loadFolderMemory(), which is to find this project.
        rememberPath("uiprj_path.ini", folder.filePath("project/a.uiprj"));
        MainWindow window;
        window.loadFolderMemory();
        window.show();
        window.openFolderOf(sound("bell.wav"));
        // Reads the name that the save dialog offers, then rejects it, so nothing is written and
        // no message box follows.
        const auto proposal = [&] {
            QStringList proposed;
            QTimer::singleShot(0, [&] {
                auto *dialog = qobject_cast<QFileDialog *>(QApplication::activeModalWidget());
                proposed = dialog->selectedFiles();
                dialog->reject();
            });
            QTest::mouseClick(window.findChild<QPushButton *>("pushButton_Convert"), Qt::LeftButton);
            return proposed;
        };
        QCOMPARE(proposal(), QStringList(folder.filePath("project/WavBin/0003_Wav_.bin")));

        // An empty WavBin starts the count at 0000, while the 0002 above led to 0003.
        QDir(folder.path()).mkpath("other/WavBin");
        rememberPath("uiprj_path.ini", folder.filePath("other/b.uiprj"));
        window.followDesigner();
        QCOMPARE(proposal(), QStringList(folder.filePath("other/WavBin/0000_Wav_.bin")));

        // Saving elsewhere moves the proposals to that folder, where 0005 leads to 0006. Following
        // an unchanged project must not move them back.
        convert(window, "pushButton_Convert", folder.filePath("0005_Wav_own"));
        window.followDesigner(); // which has the same project
        QCOMPARE(proposal(), QStringList(folder.filePath("0006_Wav_.bin")));
    }
};

QTEST_MAIN(TestWindow)
#include "test_window.moc"
