/*
 * Checks the fixed parts around the media: the configuration made from the project's settings, the
 * head with its addresses, the end marker and checksum, and the files for two flash chips. An
 * image is begun with startImage, filled, and closed with finishImage, which can enter lengths and
 * checksums only once the content is known. The chip files are cut afterwards from the image file
 * in the project folder.
 */
#include "flash/image.h"
#include "flash/parameters.h"
#include "format/signatures.h"
#include "mediaproject.h"

#include <QtTest>

class TestImage : public QObject
{
    Q_OBJECT

private slots:
    void parameters()
    {
        ProjectSettings project;
        project.icType = 8;
        project.rotationIndex = 1;
        project.lcdWidth = 800;
        project.lcdHeight = 480;
        project.parity = 2;
        project.modbusMaster = project.keyBeep = true;
        project.initVariables = false;
        project.volume = 20;
        project.userVersion = "V2";
        project.userKey = "12345678";
        project.deviceAddress = "10";
        project.buildTimestamp = QDateTime({2022, 12, 31}, {23, 59, 59});
        const UiConfig config = collectUiConfig(project);
        QVERIFY(isGenuine(config));
        // The year is stored as a distance, 2022 giving 0, and the time as seconds of the day: 23
        // * 3600 + 59 * 60 + 59 = 86399.
        QCOMPARE(int(config.buildYear), 0);
        QCOMPARE(config.buildSeconds, quint32(86399));
        QCOMPARE(int(config.icCode), 10);
        // The width stays 800 despite the rotation.
        QCOMPARE(config.xSize, quint16(800));
        QCOMPARE(int(config.commOptions), 0x19);
        QCOMPARE(int(config.options), int(UiConfig::KeyBeep));
        // A volume of 20 comes out as 16, and the address and key below are read as hexadecimal
        // digits: "10" becomes 0x10.
        QCOMPARE(int(config.volume), 16);
        QCOMPARE(int(config.deviceAddress), 0x10);
        QCOMPARE(config.userId, quint32(0x12345678));
        // A short version is filled up to eight characters with the digit 0, not with null bytes.
        QCOMPARE(QByteArray(config.userVersion.data(), 8), QByteArray("V2000000"));

        // Bytes set apart by a space or comma keep their order, with or without 0x. Without a
        // separator "5AA5" is not split that way and gives A5 first.
        const struct
        {
            const char *text;
            quint8 first, second;
        } headers[] = {{"0x5A 0xA5", 0x5A, 0xA5},
                       {"0xAA,0xBB,0xCC", 0xAA, 0xBB},
                       {"AA,BB", 0xAA, 0xBB},
                       {"5AA5", 0xA5, 0x5A},
                       {"", 0xA5, 0x5A}};
        for (const auto &c : headers) {
            project.startBytes = c.text;
            QCOMPARE(collectUiConfig(project).cmdHeader, (std::array<quint8, 2>{c.first, c.second}));
        }
    }

    void headAndEnd()
    {
        for (bool gbkCode : {false, true}) {
            MediaProject project;
            project.settings.project.gbkCode = gbkCode;
            const UiConfig config = collectUiConfig(project.settings.project);
            const PackedImage image = project.pack(0, [&](FlashBuild &build) {
                startImage(build);
                build.flash.append("media");
                finishImage(build, QByteArray(0x10000, 'v'), config);
            });
            // The variables follow the head at 0x180, or the pinyin table if there is one, which
            // then takes 0x180 up to 0x11DD0.
            const quint32 variables = gbkCode ? 0x11DD0 : 0x180;
            const quint32 size = variables + 0x10000 + 5;
            const ImageReader reader(image.bytes);
            const FlashHeader header = readEntry<FlashHeader>(reader, 0);
            QCOMPARE(header.varInitAddr, variables);
            QCOMPARE(header.pinyinAddr, gbkCode ? 0x180u : 0u);
            QCOMPARE(header.imageSize, size);
            // Seven bytes before the stated size are the last two variables and "media". The
            // 16-byte marker lies behind that size, so imageSize leaves it out while imageLength
            // below counts it in.
            QCOMPARE(image.bytes.mid(int(size) - 7), "vvmedia" + QByteArray(imageEndMarker.data(), 16));
            QCOMPARE(image.bytes.at(0x180), gbkCode ? 'a' : 'v');

            const UiConfig written = readEntry<UiConfig>(reader, uiConfigAddress);
            QVERIFY(isGenuine(written));
            QCOMPARE(written.imageLength, quint32(image.bytes.size()));
            // A checksum can't cover itself: it is taken while the 12 bytes from 0x174 to 0x17F
            // still hold FF, so they are set back before it is computed again.
            QByteArray unpatched = image.bytes;
            unpatched.replace(0x174, 12, QByteArray(12, char(0xFF)));
            QCOMPARE(written.imageCrc, crc32(unpatched));
            QCOMPARE(written.imageCrcInv, ~crc32(unpatched));
            QVERIFY(image.log.warnings.isEmpty());
        }
    }

    void capacityAndChips()
    {
        MediaProject project;
        ProjectSettings &settings = project.settings.project;
        settings.flashSize = 0;
        const PackedImage image = project.pack(
            3 << 20, [](FlashBuild &build) { finishImage(build, QByteArray(0x10000, '\0'), UiConfig()); });
        // 3 << 20 is 3145728, and the end marker adds 16. The variables go into room that the
        // image already has and don't make it longer.
        QCOMPARE(image.log.lines.last(), QString("Flash max size 2097152 < bin size 3145744"));
        QCOMPARE(image.log.warnings.size(), 1);

        const QByteArray large(0x1000000 + 5, 'x');
        const struct
        {
            int type, size;
            QByteArray image;
            int first, second;
        } cases[] = {{1, 9, large, 0x1000000, 5},
                     {1, 9, "small", -1, -1},
                     {0, 9, large, -1, -1},
                     {1, 3, "small", 0, 5}};
        // All cases share one folder, so the -1 of the second also shows that the files of the
        // first are gone. Having nothing to write still counts as success.
        for (const auto &c : cases) {
            settings.flashType = c.type;
            settings.flashSize = c.size;
            project.add("Tavrix-V3_Flash.bin", c.image);
            QVERIFY(writeChipFiles(project.settings));
            const auto sizeOf = [&](const char *name) {
                // The file info is made anew in each call, because QFileInfo keeps what it has
                // read. An empty file gives 0, a missing one -1.
                const QFileInfo file(project.folder.filePath(name));
                return file.exists() ? int(file.size()) : -1;
            };
            QCOMPARE(sizeOf("Tavrix-V3_Flash_1.bin"), c.first);
            QCOMPARE(sizeOf("Tavrix-V3_Flash_2.bin"), c.second);
        }
    }
};

QTEST_GUILESS_MAIN(TestImage)
#include "test_image.moc"
