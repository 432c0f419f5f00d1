#include "format/flashheader.h"
#include "format/layout.h"
#include "format/tables.h"
#include "format/uiconfig.h"

#include <QtTest>

template <typename Entry> QByteArray bytesOf(const Entry &entry)
{
    ByteWriter writer;
    writeEntry(writer, entry);
    return writer.data();
}

class TestLayout : public QObject
{
    Q_OBJECT

private slots:
    void tableEntries()
    {
        QCOMPARE(bytesOf(PageTableEntry{0x10203, 58, 0x1023D, 40}).toHex(),
                 QByteArray("030201003a003d0201002800"));
        QCOMPARE(bytesOf(VicePageTableEntry{0x10203, 58}).toHex(), QByteArray("030201003a00"));
        QCOMPARE(bytesOf(ImageTableEntry{0x1000000, 48, 47, 4608, 2}).toHex(),
                 QByteArray("0000000130002f0000120002"));
        QCOMPARE(bytesOf(GifFrameEntry{0x30, 0, 0, 10, 11, 220, 6}).toHex(),
                 QByteArray("30000000000000000a000b00dc000006"));
        QCOMPARE(bytesOf(ConstantTextRecord{0xF800, 3, 258}).toHex(), QByteArray("00f800030201"));
        QCOMPARE(bytesOf(VarCtrlTableEntry{0x18, 11, 5}).toHex(), QByteArray("180000000b000500"));

        const ImageReader image(bytesOf(ImageTableEntry{1, 2, 3, 0x40506, 7}));
        const auto entry = readEntry<ImageTableEntry>(image, 0);
        QCOMPARE(entry.length, quint32(0x40506));
        QCOMPARE(entry.format, quint8(7));
    }

    void directory()
    {
        FlashHeader header;
        header.pictureAddr = 0x11223344;
        header.imageSize = 5;
        const QByteArray bytes = bytesOf(header);
        QCOMPARE(bytes.size(), 0x80);
        QCOMPARE(bytes.mid(0x20, 4).toHex(), QByteArray("44332211"));
        QCOMPARE(bytes.mid(0x48, 8).toHex(), QByteArray("ffffffff00000000"));
        QCOMPARE(bytes.at(0x68), char(5));
    }

    void parameterBlock()
    {
        UiConfig config;
        config.buildSeconds = 86399;
        config.xSize = 800;
        config.supplierKey = 0x01020304;
        config.userVersion = versionText("V2");
        config.byteSwap = 1;
        const QByteArray bytes = bytesOf(sealed(config));
        QCOMPARE(bytes.size(), 256);
        QCOMPARE(bytes.mid(3, 3).toHex(), QByteArray("7f5101"));
        QCOMPARE(bytes.mid(16, 2).toHex(), QByteArray("2003"));
        QCOMPARE(bytes.mid(32, 4).toHex(), QByteArray("04030201"));
        QCOMPARE(bytes.mid(48, 8), QByteArray("V2000000"));
        QCOMPARE(bytes.mid(66, 3).toHex(), QByteArray("012a89")); // then the low bytes of the CRC table
        QCOMPARE(bytes.mid(220, 16), QByteArray(imageEndMarker.data(), 16));
        QCOMPARE(bytes.mid(uiConfigImageLengthOffset), QByteArray(12, char(0xFF)));

        const auto read = [](const QByteArray &block) { return readEntry<UiConfig>(ImageReader(block), 0); };
        QVERIFY(isGenuine(read(bytes)));
        for (int offset : {6, 33, 100, 220, 240}) {
            QByteArray changed = bytes;
            changed[offset] = char(changed[offset] ^ 1);
            QVERIFY2(!isGenuine(read(changed)), qPrintable(QString::number(offset)));
        }
        QVERIFY(!isGenuine(read(QByteArray())));
    }
};

QTEST_APPLESS_MAIN(TestLayout)
#include "test_layout.moc"
