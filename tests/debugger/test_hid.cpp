/*
 * Checks HidTransport without hardware, and the device list read by loadDeviceIds. The functions
 * of hidapi that the transport calls are defined here and share one device: hid_write keeps the
 * reports and hid_read_timeout hands them back in order. The test reads and changes that device
 * too, hence the mutex.
 */
#include "common/files.h"
#include "debugger/hidtransport.h"

#include <QMutex>
#include <QTemporaryDir>
#include <QtTest>
#include <hidapi.h>

// A device in place of the library's: it sends back every report until it is unplugged.
struct hid_device_
{
    QMutex mutex;
    QVector<QByteArray> written;
    // Index of the next report to send back; once it equals the size of written, a read finds
    // nothing and times out.
    int answered = 0;
    bool isPlugged = true;
};

static hid_device_ device;

extern "C" {

hid_device *hid_open_path(const char *path)
{
    return qstrcmp(path, "/dev/hidraw7") == 0 ? &device : nullptr;
}

void hid_close(hid_device *) {}

int hid_write(hid_device *, const uchar *bytes, size_t size)
{
    const QMutexLocker lock(&device.mutex);
    device.written.append(QByteArray(reinterpret_cast<const char *>(bytes), int(size)));
    return device.isPlugged ? int(size) : -1;
}

int hid_read_timeout(hid_device *, uchar *bytes, size_t size, int milliseconds)
{
    const QMutexLocker lock(&device.mutex);
    if (!device.isPlugged)
        return -1;
    if (device.answered == device.written.size()) {
        QThread::msleep(ulong(milliseconds));
        return 0;
    }
    const QByteArray written = device.written[device.answered++];
    const QByteArray report = written[0] ? written : written.mid(1); // only a number stands in front
    std::copy_n(report.begin(), qMin(report.size(), int(size)), bytes);
    return report.size();
}

} // extern "C"

class TestHid : public QObject
{
    Q_OBJECT

private slots:
    void sendsAndReceivesUntilUnplugged()
    {
        QVERIFY(!HidTransport({"/dev/none", {}}, 0).open().isEmpty());

        HidTransport line({"/dev/hidraw7", {1, 2, 4}}, 7);
        QSignalSpy received(&line, &Transport::received);
        QSignalSpy sent(&line, &Transport::sent);
        QSignalSpy lost(&line, &Transport::lost);
        QCOMPARE(line.open(), QString());
        // The frames are joined and cut into reports of four bytes, the last padded with zeros;
        // the device gets the number 7 in front.
        line.send({"abc", "def"});
        QTRY_COMPARE(received.size(), 2);
        QCOMPARE(received[0][0].toByteArray(), QByteArray("abcd"));
        QCOMPARE(received[1][0].toByteArray(), QByteArray("ef\0\0", 4));
        QCOMPARE(sent.size(), 1);
        QCOMPARE(device.written[1], QByteArray("\7ef\0\0", 5));

        int dropped = 0;
        {
            // While the mutex is held hid_write cannot finish, so at most the first frame has
            // begun when the rest is dropped.
            const QMutexLocker lock(&device.mutex); // the first report may be on its way
            line.send({"ghijkl", "mn", "op"});
            dropped = line.dropUnsent(Transport::Drop::Waiting);
        }
        const int begun = 3 - dropped; // such a frame goes on
        // If one frame has begun, its six bytes still make two reports, ghij and kl; if none has,
        // the count stays at 2.
        QTRY_COMPARE(received.size(), 2 + 2 * begun);
        QCOMPARE(received.last()[0].toByteArray(), QByteArray(begun ? "kl\0\0" : "ef\0\0", 4));

        {
            const QMutexLocker lock(&device.mutex);
            device.isPlugged = false;
        }
        QTRY_COMPARE(lost.size(), 1);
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
        // The second entry names a listed device again, with a size of 1025, and the third has no
        // hex number, so both are left out; the size 0 becomes 64.
        writeFile(path, "vid_eeef,pid_2929,256\r\nVID_EEEF,PID_2929,1025\r\n\r\nVID_1234,PID_XY12,64\r\nVID_"
                        "0001,PID_0002,0");
        QCOMPARE(sizes(), QString("eeef:2929 256,1:2 64"));
    }
};

QTEST_GUILESS_MAIN(TestHid)
#include "test_hid.moc"
