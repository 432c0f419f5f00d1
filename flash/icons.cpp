/*
 * Packs the icons and needle frames into the flash image, and then the replacement icons of each
 * further language. IconPacker reserves one table for all languages, finds out which icons are
 * used and in which format, then encodes the pictures on several threads while the results are
 * placed in order of id. The first language has to be finished first, because the others start
 * from a copy of its entries. Needle frames take the ids behind the icons.
 */
#include "flash/icons.h"

#include "common/files.h"
#include "common/inorder.h"
#include "common/numbered.h"
#include "flash/encode.h"
#include "flash/picturetable.h"
#include "format/layout.h"

#include <QDir>

namespace {

// "0031_-12_7_needle.png": the frame's icon number and its place in the square around the pivot.
struct FrameName
{
    int id;
    qint16 x, y;

    // A part that is absent or not a number becomes 0: "0031_needle.png" gives id 31 at 0, 0.
    explicit FrameName(const QString &name)
        : id(name.section('_', 0, 0).toInt())
        , x(name.section('_', 1, 1).toShort())
        , y(name.section('_', 2, 2).toShort())
    {
    }

    // The Kq980 family gets the pair x, y twice, 8 bytes; the others get it once, 4 bytes.
    QByteArray header(Controller::Family family) const
    {
        ByteWriter writer;
        for (int copies = family == Controller::Kq980 ? 2 : 1; copies > 0; --copies)
            writer.le16(x).le16(y);
        return writer.data();
    }
};

class IconPacker
{
public:
    // Members are initialised in the order of their declaration, which matters here: the folders
    // come from settings, and idCount needs iconIdCount.
    IconPacker(FlashBuild &build, const QStringList &iconFileNames, const QStringList &needleFrames)
        : build(build)
        , settings(build.settings)
        , iconFolder(settings.iconFolder())
        , needleFolder(settings.needleFolder())
        , icons(filesByNumber(iconFileNames))
        , needles(filesByNumber(needleFrames, [](const QString &name) { return FrameName(name).id; }))
        , iconIdCount(maxNumberInNameList(iconFileNames))
        , idCount(iconIdCount + needleFrames.size())
    {
    }

    void run(const QVector<IconReference> &references)
    {
        const int languages = qMax(settings.project.languageCount, 1);
        build.log.line();
        placeTable(languages);
        build.log.line("Icon_number: " + QString::number(iconIdCount));
        build.log.line("needle Icon_number: " + QString::number(idCount - iconIdCount));
        // The formats must be known before packMain, whose worker threads look them up in encode.
        formats = markUsedIcons(references, iconIdCount, build.log);
        packMain();
        for (int language = 1; language < languages; ++language)
            packLanguage(language);
        build.log.line("Make icon_all.bin");
    }

private:
    void placeTable(int languages)
    {
        const int length = languages * idCount * entrySize<ImageTableEntry>();
        // The gap is worked out for the table's end, not its beginning, so that what follows the
        // table meets the alignment.
        const int leadIn = gapTo(settings.alignment(), qint64(build.flash.cursor()) + length);
        build.header.iconAddr = build.flash.placeTable(length, leadIn);
        build.header.iconCount = quint32(idCount);
    }

    void writeBlock(int language, const QVector<ImageTableEntry> &entries, const QString &infoLog)
    {
        const int length = idCount * entrySize<ImageTableEntry>();
        // The blocks lie one behind another: that of language 2 begins 2 * length bytes after
        // iconAddr. So `entries` has to hold exactly idCount entries.
        writePictureTable(build, build.header.iconAddr + quint32(language * length), entries);
        writeInfoLog(build, infoLog, pictureInfoLines("icon", entries));
    }

    // Needle frames count as used without a look at formats, which has no element for them. A
    // negative id, from a file name without a number, is turned away before it can index.
    bool isUsed(int id) const { return id >= iconIdCount || (id >= 0 && formats[id] >= 0); }
    QString fileOf(int id) const { return id < iconIdCount ? icons.value(id) : needles.value(id); }

    // Runs on the worker threads and so changes nothing in the packer. An id without a file and an
    // unused icon give an empty picture, which still gets an entry.
    PackedPicture encode(int id) const
    {
        const QString name = fileOf(id);
        if (name.isEmpty() || !isUsed(id))
            return {};
        const PictureFile file = readPictureFile((id < iconIdCount ? iconFolder : needleFolder) + name);
        if (id < iconIdCount)
            return {file, encodePictureFile(file, formats[id], settings)};
        return {file, encodeNeedleFrame(file, settings), FrameName(name).header(settings.family())};
    }

    void packMain()
    {
        makeInOrder(
            idCount, settings.threads, [&](int id) { return encode(id); },
            [&](int id, const PackedPicture &picture) {
                const QString name = fileOf(id);
                if (name.isEmpty()) {
                    build.log.line(QStringLiteral("The icon %1 does not exist!").arg(id));
                    build.log.line();
                } else if (isUsed(id)) {
                    build.log.line("Scan icon: " + name + " ...");
                }
                // Added even for an empty picture: the index in entries is the id, and
                // packLanguage relies on that.
                entries += placePicture(build, picture, "Icon/" + name);
            });
        writeBlock(0, entries, "Icon.txt");
    }

    // An icon without a replacement stays what it is in the first language.
    void packLanguage(int language)
    {
        const QString folder = languageFolder(iconFolder, language);
        build.log.line(QString(21, '-') + "Scan Icon dir " + folder + QString(21, '-'));
        QStringList names;
        // The number is compared with iconIdCount because isUsed says yes to needle ids; otherwise
        // a translated file could take a needle frame's entry.
        for (const QString &name : listPictureFilesWithPng(iconFolder + folder))
            if (fileNumberOf(name) < iconIdCount && isUsed(fileNumberOf(name)))
                names += name;

        QVector<ImageTableEntry> translated = entries;
        const auto pathOf = [&](int i) { return iconFolder + folder + '/' + names[i]; };
        const auto encode = [&](int i) {
            const int number = fileNumberOf(names[i]);
            const PictureFile file = readPictureFile(pathOf(i));
            // The format comes from the first language's entry, so that an icon has the same one
            // in all languages.
            const EncodedPicture encoded = encodePictureFile(file, entries[number].format, settings);
            PackedPicture packed(file, encoded);
            if (formats[number] > ZoomInFormat && isFilled(encoded, file.picture)) // the user chose no format
                packed.remark = QT_TRANSLATE_NOOP(
                    "Build", "%1 loses its transparency: the first language's picture has none");
            return packed;
        };
        makeInOrder(names.size(), settings.threads, encode, [&](int i, const PackedPicture &picture) {
            build.log.line("mult Scan icon: /" + folder + names[i] + " ...");
            build.log.line(pathOf(i));
            build.log.line("bmpByte_Len = " + QString::number(picture.entry.length));
            // If two files of the folder have the same number, the later one's entry stands.
            translated[fileNumberOf(names[i])] =
                placePicture(build, picture, "Icon/" + folder + '/' + names[i]);
        });
        writeBlock(language, translated, "MultiLanguageIcon.txt");
    }

    FlashBuild &build;
    const BuildSettings &settings;
    const QString iconFolder, needleFolder;
    const FilesByNumber icons, needles;
    const int iconIdCount, idCount; // idCount with the needle frames
    QVector<int> formats;
    QVector<ImageTableEntry> entries;
};

} // namespace

QString languageFolder(const QString &iconFolder, int language)
{
    // Language 2 looks for a name that begins with "0002" and takes the first in name order.
    // Without one the bare number is returned, so callers get a path all the same.
    const QString number = intToDecTextPadded(language, 4);
    for (const QString &folder :
         QDir(iconFolder).entryList(QDir::Dirs | QDir::NoDotAndDotDot, QDir::Name | QDir::IgnoreCase))
        if (folder.startsWith(number))
            return folder;
    return number;
}

void packIcons(FlashBuild &build, const QStringList &iconFileNames, const QStringList &needleFrames,
               const QVector<IconReference> &references)
{
    IconPacker(build, iconFileNames, needleFrames).run(references);
}
