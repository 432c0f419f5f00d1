#include "look/messages.h"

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
        QTimer::singleShot(0, this, [&] {
            auto *box = qobject_cast<QDialog *>(QApplication::activeModalWidget());
            height = box->height();
            box->accept();
        });
        showInfoBox(QString("Page0000 has a fault\n").repeated(500), "Warning");
        QVERIFY(height > 0 && height < QGuiApplication::primaryScreen()->availableGeometry().height());
    }
};

QTEST_MAIN(TestMessages)
#include "test_messages.moc"
