/*
 * Checks how the uses of icons on the pages decide which pictures are packed, and how icons,
 * needles and translations are laid out in the image. The first tests mark used icons from single
 * names or from ranges; the later ones give such uses to packIcons and read its table back. That
 * table has one block of entries per language, with the needles numbered on after the icons in
 * each block. Pictures without a use get an empty entry, and a language without its own picture
 * points to the data of the first.
 */
#include "common/numbered.h"
#include "flash/icons.h"
#include "mediaproject.h"

#include <QtTest>

static IconReference reference(const QStringList &single, int format = 16)
{
    IconUse use;
    use.single = single;
    use.format = format;
    return {"Page0: button_0:", use};
}

// The kind decides which message a bad range gets, and whether it gets one at all.
static IconReference range(IconUse::Kind kind, int first, int last, int format = 16)
{
    IconUse use;
    use.kind = kind;
    use.hasRange = true;
    use.first = first;
    use.last = last;
    use.format = format;
    return {"Page3: icon_2:", use};
}

class TestIcons : public QObject
{
    Q_OBJECT

private slots:
    void usage()
    {
        const QString where = "Page3: icon_2:";
        const QString either = where + ", the Icon's firstImage or lastImage is missing";
        const QString first = where + ", the Icon's firstImage is missing";
        const QString beyond = where + ", eImage is over the max Icon's id";
        // With five icons the valid ids are 0 to 4, so 4 is the last good end of a range and 5 is
        // already beyond. A range with an end beyond marks nothing, not even its valid part.
        // Frames without an end still mark their first icon, and States skip a bad range silently.
        const struct
        {
            IconReference reference;
            QVector<int> used;
            QString message;
        } cases[] = {
            {range(IconUse::Frames, 2, 4, 2), {2, 3, 4}, {}},
            {range(IconUse::Frames, -1, 4), {}, first},
            {range(IconUse::Frames, 3, -1), {3}, where + ", the Icon's eImage is missing"},
            {range(IconUse::Frames, 3, 5), {}, beyond},
            {range(IconUse::Time, 3, -1), {}, first},
            {range(IconUse::Time, 3, 2), {}, either},
            {range(IconUse::Digits, 3, -1), {}, either},
            {range(IconUse::Digits, 3, 5), {}, where + ", lastImage is over the max Icon's id"},
            {range(IconUse::Needle, 3, -1), {}, where + ", the needle's firstImage or lastImage is missing"},
            {range(IconUse::States, 0, 4), {0, 1, 2, 3, 4}, {}},
            {range(IconUse::States, -1, 4), {}, {}},
            {range(IconUse::States, 3, 0), {}, {}},
            {range(IconUse::States, 3, 5), {}, beyond},
            {reference({"0003_a.png", "", "00012_b.png", "0001.png"}), {1, 3}, {}},
        };
        for (const auto &c : cases) {
            BuildLog log;
            const QVector<int> formats = markUsedIcons({c.reference}, 5, log);
            // An icon without a use has the format -1; a used one takes over the format of its
            // use.
            for (int icon = 0; icon < 5; ++icon)
                QCOMPARE(formats[icon], c.used.contains(icon) ? c.reference.use.format : -1);
            QCOMPARE(log.lines, c.message.isEmpty() ? QStringList() : QStringList(c.message));
        }

        BuildLog log;
        // The first use wins: the range asks for format 0, and the two later uses with 16 change
        // nothing but the log.
        QCOMPARE(markUsedIcons(
                     {range(IconUse::Frames, 1, 1, 0), reference({"0001_a.png"}), reference({"0001_a.png"})},
                     2, log),
                 QVector<int>({-1, 0}));
        QCOMPARE(log.lines.value(0), QString("Page0: button_0:, the Icon's imageData is multiple modes"));

        // The single names of this kind mark nothing, although icon 1 exists.
        IconReference bits = reference({"", "0001_on.png"});
        bits.use.kind = IconUse::BitStates;
        QCOMPARE(markUsedIcons({bits}, 2, log), QVector<int>({-1, -1}));
    }

    void numbers()
    {
        // The result is the highest number plus one, 7 giving 8, with 1 for an empty list and 0
        // where no name has a number. A last name without a number, such as z.png, must not hide
        // the others.
        QCOMPARE(maxNumberInNameList({}), 1);
        QCOMPARE(maxNumberInNameList({"a.png"}), 0);
        QCOMPARE(maxNumberInNameList({"0007_a.png", "0003_b.png", "z.png"}), 8);
    }

    void iconsNeedlesAndLanguages()
    {
        // Icon 1 has files but no use, icon 2 has no file, and icon 3 is the only used one with a
        // translation. The jpg with number 4 is in the folder but not in the list given to
        // packIcons, so it must not replace the needle.
        MediaProject project;
        project.settings.project.byteSwap = false;
        project.settings.project.languageCount = 3;
        for (const char *name :
             {"Icon/0000_a.png", "Icon/0001_unused.png", "Icon/0003_c.png", "Icon/0001_EN/0003_x.png",
              "Icon/0001_EN/0001_y.png", "Needle/0004_-12_7_n.png", "Needle/0005_0_0_n.png",
              "Needle/0004_9_9_old.jpg"})
            project.add(name, plain(2, 1, 0xFFFF0000));
        const QStringList names = listPictureFilesWithPng(project.folder.filePath("Icon"));
        const auto pack = [&](FlashBuild &build) {
            packIcons(build, names, {"0004_-12_7_n.png", "0005_0_0_n.png"},
                      {reference({"0000_a.png", "0003_c.png"})});
        };

        const PackedImage image = project.pack(10, pack);
        QVERIFY(image.crcFits);
        QCOMPARE(image.header.iconAddr, quint32(10));
        QCOMPARE(image.header.iconCount, quint32(6));
        // Six entries for each of three languages, at 12 bytes each, put the data at 10 + 216 =
        // 226.
        const auto entries = image.table<ImageTableEntry>(10, 18);
        const quint32 data = 10 + 18 * 12;
        // The address is that of a 4-byte header before the pixels, while the length counts the
        // pixels alone. So the next needle begins 8 bytes further on and not 4.
        const ImageTableEntry needle{data + 8, 2, 1, 4, 2};
        const ImageTableEntry expected[] = {{data, 2, 1, 4, 0},
                                            {data + 4, 0, 0, 0, 255},
                                            {data + 4, 0, 0, 0, 255},
                                            {data + 4, 2, 1, 4, 0},
                                            needle,
                                            {data + 16, 2, 1, 4, 2}};
        for (int i = 0; i < 6; ++i) {
            QVERIFY2(entries[i] == expected[i], qPrintable(QString::number(i)));
            QVERIFY(entries[12 + i] == expected[i]); // the third language has no folder
            const ImageTableEntry translated{data + 24, 2, 1, 4, 0};
            // The second language differs in icon 3 only, whose pixels come after both needles at
            // data + 24. Its picture for icon 1 stays out, as that icon has no use.
            QVERIFY(entries[6 + i] == (i == 3 ? translated : expected[i]));
        }
        // The two offsets from the file name come first as signed 16-bit values with the low byte
        // first: -12 is f4ff and 7 is 0700. Two red pixels follow, two bytes each.
        QCOMPARE(image.bytes.mid(int(needle.address), 8).toHex(), QByteArray("f4ff0700"
                                                                             "00ff00ff"));
        QVERIFY(image.log.lines.contains("The icon 2 does not exist!"));
        QVERIFY(image.log.lines.contains("---------------------Scan Icon dir 0001_EN---------------------"));
        QVERIFY(image.log.lines.contains("mult Scan icon: /0001_EN0003_x.png ..."));

        // The frame's header counts in the padding of one controller only.
        const struct
        {
            int icType;
            int alignment;
            quint32 grown;
        } paddings[] = {{8, 16, 4 + 8 + 8}, {9, 4, 0}};
        project.settings.sizeAlignment = 16;
        for (const auto &c : paddings) {
            project.settings.project.icType = c.icType;
            const PackedImage aligned = project.pack(10, pack);
            // Alignment can move the table away from 10, so its address is taken from the header.
            const auto table = aligned.table<ImageTableEntry>(aligned.header.iconAddr, 6);
            QCOMPARE(int(table[0].address % quint32(c.alignment)), 0);
            // A zero in the last column selects the other check, in which the needle's header
            // stands twice in a row.
            if (c.grown)
                QCOMPARE(table[5].address - table[4].address, c.grown);
            else
                QCOMPARE(aligned.bytes.mid(int(table[4].address), 8).toHex(), QByteArray("f4ff0700f4ff0700"));
        }
    }

    void transparentTranslation()
    {
        MediaProject project;
        project.settings.project.languageCount = 2;
        project.add("Icon/0000_a.png", plain(2, 1, 0xFFFF0000));
        // The alpha is 0, whereas the first language's picture is opaque.
        project.add("Icon/0001_EN/0000_a.png", plain(2, 1, 0x00FF0000));
        for (int format : {16, int(Rgb565Format), int(Argb4444Format)}) { // the others are the user's choice
            const PackedImage image = project.pack(0, [&](FlashBuild &build) {
                packIcons(build, {"0000_a.png"}, {}, {reference({"0000_a.png"}, format)});
            });
            // Both sides are compared, so the explicit formats must give no such error. Without
            // errors value(0) is an empty string and not an access out of range.
            QCOMPARE(image.log.errors.value(0).startsWith("Icon/0001_EN/0000_a.png loses its"), format == 16);
        }
    }

    void nothing()
    {
        MediaProject project;
        // A name without a number and no uses leave nothing to number, so no table is written and
        // the 3 bytes stay alone.
        const PackedImage image =
            project.pack(3, [](FlashBuild &build) { packIcons(build, {"a.png"}, {}, {}); });
        QCOMPARE(image.header.iconCount, quint32(0));
        QCOMPARE(image.bytes.size(), 3);
    }
};

QTEST_GUILESS_MAIN(TestIcons)
#include "test_icons.moc"
