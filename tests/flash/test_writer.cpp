/*
 * Drives FlashWriter on a QBuffer and checks where blocks land, what fills the gaps and which
 * bytes the checksum covers. Tables are reserved first and filled by write() later, so the
 * checksum has to come out right although the bytes arrive out of order. A writer given a split
 * address keeps a block from straddling it.
 */
#include "flash/writer.h"

#include <QBuffer>
#include <QtTest>

class TestWriter : public QObject
{
    Q_OBJECT

private slots:
    void tablesAndCrc()
    {
        QBuffer file;
        file.open(QIODevice::WriteOnly);
        FlashWriter flash(file);
        QCOMPARE(flash.placeTable(2), quint32(0));
        // "abc" takes bytes 2 to 4 and two bytes of padding follow, up to 7. The next table asks
        // for a gap of 1 and so begins at 8; the three bytes between are 0xFF.
        QCOMPARE(flash.place(Block("abc"), 2), quint32(2));
        QCOMPARE(flash.placeTable(3, 1), quint32(8));
        flash.append("end");
        flash.write(8, "two");
        flash.write(0, "1:");
        const QByteArray image = "1:abc\xFF\xFF\xFF"
                                 "twoend";
        QCOMPARE(file.data(), image);
        QCOMPARE(flash.crc(), crc32(image));
        // patch() changes the byte in the file but leaves the checksum as it was.
        flash.patch(2, "X");
        QCOMPARE(flash.crc(), crc32(image));
        QCOMPARE(file.data().at(2), 'X');
        QVERIFY(flash.isSound());
    }

    void twoChips()
    {
        // The split is at 16. 8 + 8 = 16 still fits, and its two bytes of padding may cross to 18.
        // 8 + 9 = 17 does not, so the block moves to 16 and ends at 25.
        const struct
        {
            int before, length, address, end;
        } blocks[] = {
            {8, 8, 8, 18},   // ends at the split: stays
            {8, 9, 16, 25},  // moved, without padding
            {16, 9, 16, 27}, // begins at the split
        };
        for (const auto &c : blocks) {
            QBuffer file;
            file.open(QIODevice::WriteOnly);
            FlashWriter flash(file, 16);
            flash.append(QByteArray(c.before, 'x'));
            QCOMPARE(int(flash.place(Block(QByteArray(c.length, 'y')), 2)), c.address);
            QCOMPARE(int(flash.cursor()), c.end);
            QCOMPARE(file.data().mid(c.before, c.address - c.before),
                     QByteArray(c.address - c.before, char(0xFF)));
        }
        QBuffer file;
        file.open(QIODevice::WriteOnly);
        FlashWriter flash(file, 16);
        flash.append("1234567");
        // 7 + 1 + 12 = 20 would cross the split, so the table moves as a whole.
        QCOMPARE(flash.placeTable(12, 1), quint32(16));
        QCOMPARE(flash.cursor(), quint32(28));
    }

    void failedWrites()
    {
        QBuffer file;
        file.open(QIODevice::ReadOnly);
        FlashWriter flash(file);
        // Must come before the write, since the expected warning is announced in advance.
        QTest::ignoreMessage(QtWarningMsg, "QIODevice::write (QBuffer): ReadOnly device");
        flash.append("a");
        QVERIFY(!flash.isSound());
    }
};

QTEST_APPLESS_MAIN(TestWriter)
#include "test_writer.moc"
