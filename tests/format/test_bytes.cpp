#include "format/bytes.h"

#include <QtTest>

class TestBytes : public QObject
{
    Q_OBJECT

private slots:
    void writing()
    {
        ByteWriter writer;
        writer.u8(-1).le16(0x1234).le24(0x56789A).le32(0xBCDEF012).bytes("ab").fill(0xFF, 2).fill(0, -1);
        writer.patchLe16(1, 0x4321);
        writer.patchU8(0, 7);
        QCOMPARE(writer.data().toHex(), QByteArray("0721439a785612f0debc6162ffff"));
    }

    void readingStaysInside()
    {
        const ImageReader image(QByteArray::fromHex("0102030405"));
        QCOMPARE(image.le32(1), quint32(0x05040302));
        QCOMPARE(image.bytes(3, 2).toHex(), QByteArray("0405"));
        QVERIFY(image.span(5, 0));

        QCOMPARE(image.le32(2), quint32(0));
        QVERIFY(!image.span(-1, 1) && !image.span(1, -1) &&
                !image.span(1, std::numeric_limits<qint64>::max()));
        QCOMPARE(image.bytes(0xFFFFFFFF, 0xFFFFFFFF), QByteArray());
        QCOMPARE(image.u8(5), quint8(0));
        QCOMPARE(ImageReader().le16(0), quint16(0));
    }
};

QTEST_APPLESS_MAIN(TestBytes)
#include "test_bytes.moc"
