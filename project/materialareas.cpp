/*
 * Keeps the table of flash areas and calculates their addresses. Reading and writing share one
 * walk over the table's lines, so both use the same keys in the same order. Placing an area
 * compares its end and reserve with the values last read or written; that comparison decides
 * whether the end may stay. A build therefore has to place the areas in order, and write the table
 * only afterwards, because writing makes the new values the saved ones.
 */
#include "project/materialareas.h"

#include "common/files.h"

namespace {

const QString frame = QStringLiteral("[INFO]");
const QString fixedKey = QStringLiteral("isChecked:");

// Joins the ending of a key to the member it fills. The order here is the order of the lines in
// the file.
const struct
{
    const char *key;
    MaterialArea::Number MaterialArea::*number;
} fields[] = {
    // in file order, each for all areas
    {"_StartAddr:", &MaterialArea::start},
    {"_EndAddr:", &MaterialArea::end},
    {"_CurrentSize:", &MaterialArea::currentSize},
    {"_ReserveLength:", &MaterialArea::reserve},
    {"_Num:", &MaterialArea::count},
};

// `use(key, number)` for every line of the file between the first two and the last.
template <class Use> void eachNumber(MaterialAreas &areas, Use use)
{
    // Indexed by `Kind`, so the order must be that of the enum. The walk goes "Font_StartAddr:",
    // "MultiLanguage_StartAddr:" and so on, then the ends; without the two missing counts that
    // makes 5 * 7 - 2 = 33 lines.
    static const char *const names[]{"Font", "MultiLanguage", "WAV", "GIF", "Image", "Icon", "Text"};
    for (const auto &field : fields)
        for (int kind = 0; kind < MaterialAreas::KindCount; ++kind)
            if (field.number != &MaterialArea::count ||
                (kind != MaterialAreas::MultiLanguage && kind != MaterialAreas::Text))
                use(QLatin1String(names[kind]) + QLatin1String(field.key), areas.areas[kind].*field.number);
}

void markSaved(MaterialAreas &areas)
{
    for (MaterialArea &area : areas.areas) {
        area.savedEnd = area.end;
        area.savedReserve = area.reserve;
    }
}

// Empty or malformed text gives nothing, as does a number out of range: 4294967295 is taken,
// 4294967296 is not.
MaterialArea::Number numberOf(const QString &text)
{
    constexpr qint64 most = 0xFFFFFFFF; // addresses have 32 bits
    bool isNumber = false;
    const qint64 number = text.toLongLong(&isNumber);
    return isNumber && qAbs(number) <= most ? MaterialArea::Number(number) : std::nullopt;
}

// With blocks of 64 KB, a start of 0, 100000 bytes and a reserve of 1024 KB make 1148576 bytes,
// which is rounded up to 18 blocks, or 1179648. A negative reserve counts as 0.
qint64 endOf(const MaterialArea &area, int blockKb)
{
    const qint64 reserve = qMax<qint64>(0, area.reserve.value_or(0)) * 1024;
    return roundUpToMaterialBlock(area.start.value_or(0) + area.currentSize.value_or(0) + reserve, blockKb);
}

} // namespace

// A whole number of blocks stays as it is: with blocks of 4 KB, 4096 stays 4096 and 4097 becomes
// 8192. `blockKb` must not be 0, as it divides.
qint64 roundUpToMaterialBlock(qint64 bytes, int blockKb)
{
    const qint64 block = blockKb * 1024;
    return (bytes / block + (bytes % block > 0)) * block;
}

qint64 MaterialAreas::place(Kind kind, qint64 start, qint64 size, int blockKb)
{
    MaterialArea &area = areas[kind];
    area.start = start;
    area.currentSize = size;
    if (!areFixed)
        return start + size;
    // Relies on the area before having been placed in this build already.
    const bool isBehindMovedArea = kind > Font && areas[kind - 1].end != areas[kind - 1].savedEnd;
    // An end that was never set counts as -1, so it is calculated here before it is dereferenced
    // below.
    if (start + size > area.end.value_or(-1) || area.reserve != area.savedReserve || isBehindMovedArea)
        area.end = endOf(area, blockKb);
    return *area.end;
}

void MaterialAreas::setReserve(Kind kind, qint64 kilobytes, int blockKb)
{
    // With blocks of 64 KB, 100 KB become 128 KB.
    areas[kind].reserve = roundUpToMaterialBlock(kilobytes * 1024, blockKb) / 1024;
    // Goes upwards because each start is calculated from the one set just before. The ends stay
    // until `place` notices the changed reserve.
    for (int next = kind + 1; next < KindCount; ++next)
        areas[next].start = endOf(areas[next - 1], blockKb);
}

QString MaterialAreas::choices() const
{
    QStringList texts{QString::number(areFixed)};
    for (const MaterialArea &area : areas)
        texts += QString::number(area.reserve.value_or(0));
    return texts.join(u',');
}

void MaterialAreas::choose(const QString &choices, int blockKb)
{
    const QStringList texts = choices.split(u',');
    // The flag and seven reserves make eight fields; text with another number of them changes
    // nothing.
    if (texts.size() != KindCount + 1)
        return;
    areFixed = texts[0] == u'1';
    // Equal reserves are passed over, since setting one would recalculate the starts of all areas
    // behind it.
    for (int kind = 0; kind < KindCount; ++kind)
        if (const auto reserve = numberOf(texts[kind + 1]); reserve && reserve != areas[kind].reserve)
            setReserve(Kind(kind), *reserve, blockKb);
}

std::optional<MaterialAreas> readMaterialAreas(const QString &path)
{
    const auto lines = readTextLines(path).emptyIfMissing();
    if (!lines)
        return std::nullopt;
    MaterialAreas areas;
    if (lines->isEmpty())
        return areas;
    const auto valueOf = [&](const QString &key) {
        for (const QString &line : *lines)
            if (line.startsWith(key))
                return line.mid(key.size());
        return QString();
    };
    areas.areFixed = valueOf(fixedKey) == QLatin1String("true");
    eachNumber(areas, [&](const QString &key, MaterialArea::Number &number) {
        // A key that is missing or has no number leaves the default, such as the reserve of 1024
        // KB.
        const auto value = numberOf(valueOf(key));
        if (value)
            number = value;
    });
    markSaved(areas);
    return areas;
}

bool writeMaterialAreas(const QString &path, MaterialAreas &areas)
{
    QStringList lines{frame, fixedKey + (areas.areFixed ? QStringLiteral("true") : QStringLiteral("false"))};
    eachNumber(areas, [&](const QString &key, const MaterialArea::Number &number) {
        lines += key + (number ? QString::number(*number) : QString());
    });
    lines += frame;
    // Most builds change nothing here, and writing waits for the disk, which is still busy with the image.
    if (readTextLines(path) != lines &&
        !writeText(path, lines.join(u'\n'), ByteOrderMark::Yes, LineEnd::CrLf))
        return false;
    // Only after a successful write; otherwise the next build would compare with values that the
    // file does not hold.
    markSaved(areas);
    return true;
}
