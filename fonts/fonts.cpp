/*
 * Finds the font files of a folder by id, reads font bins through a cache and tells what a font
 * can show. The extension alone decides whether a path counts as TrueType or goes to loadFontBin.
 * For one id, fontFileOf asks a listing kept between calls and passes the path on to
 * fontInfoOfFile, while listFonts lists the folder afresh.
 */
#include "fonts/fonts.h"

#include "common/filecache.h"
#include "common/files.h"
#include "common/text.h"

#include <QDir>
#include <QDirIterator>
#include <QFontMetrics>

namespace {

using FolderTimes = QHash<QString, std::filesystem::file_time_type>;

// A file added, removed or renamed changes only the time of the folder that directly holds it, so
// the folders below need entries of their own.
FolderTimes folderTimes(const QString &folder)
{
    FolderTimes times{{folder, changeTimeOf(folder)}};
    QDirIterator walk(folder, QDir::Dirs | QDir::NoDotAndDotDot | QDir::NoSymLinks,
                      QDirIterator::Subdirectories);
    while (walk.hasNext()) {
        const QString below = walk.next();
        times.insert(below, changeTimeOf(below));
    }
    return times;
}

// Every redraw of a text asks for its font, so a folder is listed again only after something in it changed.
class FontFolders
{
public:
    // The lock covers the table, not the disk work. Two threads may thus list the same folder at
    // once; the later result replaces the earlier.
    QStringList files(const QString &folder)
    {
        QMutexLocker lock(&mutex);
        Listing listing = listings.value(folder);
        lock.unlock(); // looking takes longer
        if (isCurrent(listing))
            return listing.files;
        // The times are taken before the files, so a change in between leaves an old time behind
        // and the next call lists again. The other way round it would go unnoticed.
        listing = {std::filesystem::file_time_type::clock::now(), folderTimes(folder), listFontFiles(folder)};
        lock.relock();
        listings[folder] = listing;
        return listing.files;
    }

private:
    struct Listing
    {
        std::filesystem::file_time_type listed;
        FolderTimes folders;
        QStringList files;
    };

    // A change within a tick of the last one may leave a folder's time as it was. Sticks and shares have long
    // ticks: until one has passed, a listing serves for a redraw only.
    static bool isCurrent(const Listing &listing)
    {
        using namespace std::chrono_literals;
        constexpr std::chrono::milliseconds tick = 50ms, longestTick = 2s;
        // A folder changed 1 s before its listing passes for the first 50 ms, then fails against
        // the 2 s and is listed again. One changed 3 s before passes until its time differs.
        const bool isNew =
            std::chrono::abs(std::filesystem::file_time_type::clock::now() - listing.listed) < tick;
        for (auto folder = listing.folders.begin(); folder != listing.folders.end(); ++folder)
            if (changeTimeOf(folder.key()) != *folder ||
                std::chrono::abs(listing.listed - *folder) < (isNew ? tick : longestTick))
                return false;
        // A folder not asked for before comes as an empty Listing; a real one holds at least the
        // folder itself.
        return !listing.folders.isEmpty();
    }

    QMutex mutex;
    QHash<QString, Listing> listings;
};

} // namespace

bool isTtfFile(const QString &path)
{
    return path.endsWith(QLatin1String(".ttf"), Qt::CaseInsensitive);
}

void listTtfFiles(const QString &folder)
{
    // The temporary is dropped at once, but its constructor has listed the family for later users.
    for (const QString &name : listFontFiles(folder))
        if (isTtfFile(name))
            TtfFont(QDir(folder).filePath(name));
}

FontBin loadFontBin(const QString &path)
{
    static FileCache<FontBin> cache(256);
    return cache.get(
        path, [](const QString &file) { return FontBin(readFile(file).emptyIfUnread()); },
        [](const FontBin &font) { return font.size(); });
}

QString fontFileOf(const QString &folder, int fontId)
{
    static FontFolders folders;
    for (const QString &name : folders.files(folder))
        if (fontIdOf(name) == fontId)
            return QDir(folder).filePath(name);
    return {};
}

namespace {

// Every table that the file lists lies within it.
bool isWholeTtf(const QByteArray &file)
{
    constexpr int headerLength = 12, entryLength = 16;
    if (file.startsWith("ttcf")) // several fonts, which share tables
        return true;
    const int tables = file.size() < headerLength ? 0 : qFromBigEndian<quint16>(file.constData() + 4);
    // The table directory must fit before its entries are read: 10 tables need 12 + 10 * 16 = 172
    // bytes.
    if (tables == 0 || headerLength + tables * entryLength > file.size())
        return false;
    for (int table = 0; table < tables; ++table) {
        const char *entry = file.constData() + headerLength + table * entryLength;
        // Offset and length have 32 bits each and are added in 64, since 0xFFFFFFF0 + 0x20 would
        // wrap to 0x10 and pass.
        if (qint64(qFromBigEndian<quint32>(entry + 8)) + qFromBigEndian<quint32>(entry + 12) > file.size())
            return false;
    }
    return true;
}

// A character is lacking when the number of codes differs from the text's length, when a "?" turns
// up that the text did not have, or when a glyph is absent or blank.
bool hasCharacters(const FontBin &font, const QString &text)
{
    const QVector<quint16> codes = font.codesOf(text); // a "?" stands for what its encoding lacks
    return codes.size() == text.size() && codes.count('?') == text.count(u'?') &&
           std::all_of(codes.begin(), codes.end(), [&](quint16 code) {
               const auto glyph = font.glyph(code);
               return glyph && !glyph->bits.empty();
           });
}

bool hasCharacters(const QFontMetrics &font, const QString &text)
{
    const QVector<uint> codes = text.toUcs4();
    return std::all_of(codes.begin(), codes.end(), [&](uint code) { return font.inFontUcs4(code); });
}

// The whole text is tried in one go; only when that fails is each character tried alone, to find
// the first one lacking.
template <class Font> QString characterLackedBy(const Font &font, const QString &text)
{
    QStringList characters;
    for (uint code : text.toUcs4())
        if (QChar::isPrint(code) && !QChar::isSpace(code))
            characters += QString::fromUcs4(&code, 1);
    if (characters.isEmpty() || hasCharacters(font, characters.join(QString())))
        return {};
    for (const QString &character : qAsConst(characters))
        if (!hasCharacters(font, character))
            return character;
    return {};
}

} // namespace

// An empty answer also stands for a font that could not be judged: an unusable TrueType file, or a
// font bin that is cut off or only names its font.
QString characterLackedBy(const QString &path, const QString &text)
{
    if (isTtfFile(path)) {
        const TtfFont font(path);
        return font.isNull() ? QString() : characterLackedBy(QFontMetrics(font.sized(usualTtfHeight)), text);
    }
    const FontBin font = loadFontBin(path);
    return font.namesFont() || !font.isWhole() ? QString() : characterLackedBy(font, text);
}

bool isWholeFont(const QString &path)
{
    return isTtfFile(path) ? isWholeTtf(readFile(path).emptyIfUnread()) : loadFontBin(path).isWhole();
}

FontInfo fontInfoOfFile(const QString &path, int height)
{
    if (isTtfFile(path))
        return {0, quint16(height), 0, 0, quint32(fileSizeOf(path)), 0, FontEncoding::TrueType};
    const FontBin font = path.isEmpty() ? FontBin() : loadFontBin(path);
    if (font.isNull())
        return {};
    const FontBinInfo &head = font.info();
    return {head.width,           head.height,      head.startCode, head.endCode,
            quint32(font.size()), head.pixelFormat, head.encoding};
}

// With the file of id 5 missing, height 24 gives 32 x 24 and height 0 the default 32 x 32.
FontInfo fontInfoOf(const QString &folder, int fontId, int height)
{
    const QString file = fontFileOf(folder, fontId);
    // A missing one may come back, and only its user knows the height of a TrueType font.
    return file.isEmpty() && fontId >= 0 && height > 0 ? FontInfo{32, quint16(height)}
                                                       : fontInfoOfFile(file, height);
}

QVector<FontInfo> listFonts(const QString &folder)
{
    constexpr int mostFonts = 64;
    // Spelled out because a default FontInfo is 32 x 32.
    const FontInfo none{0, 0, 0, 0, 0, 0, FontEncoding::None};
    QVector<FontInfo> fonts;
    for (const QString &name : listFontFiles(folder)) {
        const int id = fontIdOf(name);
        if (id >= mostFonts)
            continue;
        // Ids may have gaps: files 0 and 3 give four entries, of which 1 and 2 stay `none`.
        while (fonts.size() <= id)
            fonts += none;
        const FontInfo font = fontInfoOfFile(QDir(folder).filePath(name), 0);
        if (font.encoding != FontEncoding::None)
            fonts[id] = font;
    }
    return fonts;
}
