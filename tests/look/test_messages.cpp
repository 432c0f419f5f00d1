/*
 * Checks that a message box with a very long text stays lower than the screen, and that the theme
 * sets the icons of Qt's own message boxes.
 */
#include "look/messages.h"
#include "look/theme.h"

#include <QApplication>
#include <QScreen>
#include <QTimer>
#include <QtTest>

class TestMessages : public QObject
{
    Q_OBJECT

private slots:
    void aTextOfManyLinesFitsTheScreen()
    {
        int height = 0;
        // Queued beforehand because showInfoBox() blocks until its box closes; accept() ends that
        // wait.
        QTimer::singleShot(0, this, [&] {
            auto *box = qobject_cast<QDialog *>(QApplication::activeModalWidget());
            height = box->height();
            box->accept();
        });
        showInfoBox(QString("Page0000 has a fault\n").repeated(500), "Warning");
        // A height of 0 would mean that the timer never measured a box.
        QVERIFY(height > 0 && height < QGuiApplication::primaryScreen()->availableGeometry().height());
    }

    void theToolkitsOwnBoxesHaveTheSameMarks()
    {
        applyTheme(*qApp);
        for (const auto &[buttons, mark] :
             {std::pair(QMessageBox::Yes | QMessageBox::No, QMessageBox::Question),
              {QMessageBox::Ok, QMessageBox::NoIcon}}) {
            QMessageBox box(QMessageBox::Warning, {}, "a.bin", buttons);
            box.ensurePolished();
            QCOMPARE(box.icon(), mark);
        }
    }
};

QTEST_MAIN(TestMessages)
#include "test_messages.moc"
