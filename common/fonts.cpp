/*
 * Finds the font files of a folder by their number, loads them and describes them. TrueType files
 * are registered with Qt and binary ones become a FontBin, each kind in a static cache that
 * notices changed files. Copies of a TtfFont share one Registration, so a font in use outlives its
 * cache entry and leaves Qt's database with the last copy. fontInfoOf and listFonts both describe
 * a file through fontInfoOfFile.
 */
#include "common/fonts.h"

#include "common/filecache.h"
#include "common/files.h"
#include "common/text.h"

#include <QDir>
#include <QFontDatabase>
#include <QGuiApplication>
#include <QRawFont>

struct TtfFont::Registration
{
    explicit Registration(const QByteArray &bytes)
        : id(QFontDatabase::addApplicationFontFromData(bytes))
        , size(bytes.size())
    {
        // Empty when Qt refused the bytes and id is -1; font then stays the default one, and
        // isNull() tells.
        const QStringList families = QFontDatabase::applicationFontFamilies(id);
        if (families.isEmpty())
            return;
        const QRawFont face(bytes, 16); // tells a bold file from its family's regular one
        font.setFamily(families.first());
        font.setStyleName(face.styleName());
        font.setWeight(face.weight());
        font.setStyle(face.style());
    }

    ~Registration()
    {
        // The static cache can outlive the application object, after which Qt's font database must
        // not be called.
        if (id >= 0 && qApp)
            QFontDatabase::removeApplicationFont(id);
    }

    // A copy would remove the same id twice.
    Q_DISABLE_COPY_MOVE(Registration)

    const int id, size;
    QFont font;
};

TtfFont::TtfFont(const QString &file)
{
    // Bytes that Qt refuses still cost their size, so they are kept and not tried again until the
    // file changes; empty bytes register nothing, cost 0 and are not kept.
    static FileCache<TtfFont> cache(128);
    *this = cache.get(
        file, [](const QString &path) { return fromBytes(readFile(path).value_or(QByteArray())); },
        [](const TtfFont &font) { return font.registered ? font.registered->size : 0; });
}

TtfFont TtfFont::fromBytes(const QByteArray &bytes)
{
    TtfFont font;
    if (!bytes.isEmpty())
        font.registered = std::make_shared<const Registration>(bytes);
    return font;
}

bool TtfFont::isNull() const
{
    return !registered || registered->id < 0;
}

QFont TtfFont::sized(int pixels) const
{
    QFont font = isNull() ? QFont() : registered->font;
    // Qt takes only sizes above 0.
    font.setPixelSize(qMax(1, pixels));
    return font;
}

bool isTtfFile(const QString &path)
{
    return path.endsWith(QLatin1String(".ttf"), Qt::CaseInsensitive);
}

FontBin loadFontBin(const QString &path)
{
    static FileCache<FontBin> cache(256);
    return cache.get(
        path, [](const QString &file) { return FontBin(readFile(file).value_or(QByteArray())); },
        [](const FontBin &font) { return font.size(); });
}

QString fontFileOf(const QString &folder, int fontId)
{
    for (const QString &name : listFontFiles(folder))
        if (fontIdOf(name) == fontId)
            return QDir(folder).filePath(name);
    return {};
}

namespace {

FontInfo fontInfoOfFile(const QString &path, int height)
{
    // Outlines have no fixed cell, so the width is 0 and the height is the caller's.
    if (isTtfFile(path))
        return {0, quint16(height), 0, 0, quint32(fileSizeOf(path)), 0, FontEncoding::TrueType};
    // The path is empty when fontFileOf found no file; the cache is not asked then.
    const FontBin font = path.isEmpty() ? FontBin() : loadFontBin(path);
    if (font.isNull())
        return {};
    const FontBinInfo &head = font.info();
    return {head.width,           head.height,      head.startCode, head.endCode,
            quint32(font.size()), head.pixelFormat, head.encoding};
}

} // namespace

FontInfo fontInfoOf(const QString &folder, int fontId, int height)
{
    return fontInfoOfFile(fontFileOf(folder, fontId), height);
}

QVector<FontInfo> listFonts(const QString &folder)
{
    constexpr int mostFonts = 64;
    const FontInfo none{0, 0, 0, 0, 0, 0, FontEncoding::None};
    QVector<FontInfo> fonts;
    for (const QString &name : listFontFiles(folder)) {
        // Not negative, as listFontFiles leaves such names out.
        const int id = fontIdOf(name);
        if (id >= mostFonts)
            continue;
        // Keeps the index equal to the id: with fonts 0 and 3 only, entries 1 and 2 stay none.
        while (fonts.size() <= id)
            fonts += none;
        // No height is asked for here, so TrueType entries carry 0.
        const FontInfo font = fontInfoOfFile(QDir(folder).filePath(name), 0);
        if (font.encoding != FontEncoding::None)
            fonts[id] = font;
    }
    return fonts;
}
