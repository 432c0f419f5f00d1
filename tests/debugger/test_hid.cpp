#include "common/files.h"
#include "debugger/hidtransport.h"

#include <QTemporaryDir>
#include <QtTest>

class TestHid : public QObject
{
    Q_OBJECT

private slots:
    void packets()
    {
        QByteArray block;
        for (int i = 1; i <= 130; ++i)
            block += char(i);
        const auto three = hidPackets(block, 7, 64);
        QCOMPARE(three.size(), 3);
        QCOMPARE(three[0], '\7' + block.left(64));
        QCOMPARE(three[2], '\7' + block.right(2) + QByteArray(62, '\0'));
        QCOMPARE(hidPackets(block.left(128), 0, 64).size(), 2);
        QCOMPARE(hidPackets(block.left(10), 0, 64), {'\0' + block.left(10) + QByteArray(54, '\0')});
    }

    void deviceList()
    {
        QTemporaryDir folder;
        const QString path = folder.filePath("hidDeviceID.ini");
        const auto sizes = [&] {
            QStringList texts;
            for (const HidDeviceId &id : loadDeviceIds(path))
                texts +=
                    QString("%1:%2 %3").arg(id.vendorId, 0, 16).arg(id.productId, 0, 16).arg(id.packetSize);
            return texts.join(',');
        };
        QCOMPARE(sizes(), QString("eeef:2929 512,eeef:1616 64"));
        QCOMPARE(*readFile(path), QByteArray("VID_EEEF,PID_2929,512\nVID_EEEF,PID_1616,64"));
        writeFile(path, "vid_eeef,pid_2929,256\r\nVID_EEEF,PID_2929,1025\r\n\r\nVID_1234,PID_XY12,64\r\nVID_"
                        "0001,PID_0002,0");
        QCOMPARE(sizes(), QString("eeef:2929 256,1:2 64"));
    }
};

QTEST_APPLESS_MAIN(TestHid)
#include "test_hid.moc"
