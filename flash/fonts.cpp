/*
 * Checks the project's font files and packs those that widgets refer to, by number, into the flash
 * image. packFonts() marks the used numbers, gives packFiles() an empty path for the others, and
 * so keeps each font's number equal to its place in the table.
 */
#include "flash/fonts.h"

#include "common/files.h"
#include "common/numbered.h"
#include "flash/filetable.h"
#include "fonts/fonts.h"

namespace {

constexpr int mostWidgetFonts = 64;

QVector<bool> markUsedFonts(const QVector<FontReference> &references, int count, BuildLog &log)
{
    QVector<bool> used(count);
    for (const FontReference &reference : references) {
        // A negative number means no font and is passed over in silence. One below `count` whose
        // file is missing is marked too; packFonts() sorts that out.
        if (reference.font >= 0 && reference.font < count)
            used[reference.font] = true;
        else if (reference.font >= count && !reference.where.isEmpty())
            log.line(reference.where + intToDecTextPadded(reference.font, 2) +
                     "_Fontxxx isn't in the FontBin folder");
    }
    return used;
}

QStringList infoLines(const BuildSettings &settings, const QVector<FontTableEntry> &entries)
{
    QStringList lines;
    // The line is added only after its text is made, so lines.size() is the number of the font in
    // hand.
    for (const FontTableEntry &entry : entries)
        lines += QStringLiteral("font%1 bin_Addr:%2 ID:%3")
                     .arg(lines.size())
                     .arg(intToHexText(int(entry.address), 8))
                     .arg(fontInfoOf(settings.fontFolder(), lines.size(), 0).encoding);
    return lines;
}

} // namespace

void checkFonts(const BuildSettings &settings, BuildLog &log)
{
    bool tooMany = false;
    for (const QString &file : listFontFiles(settings.fontFolder())) {
        // Ids count from 0, so 63 is the last that passes. Each file over it gets a line of its
        // own, the user one warning for all.
        const bool isOver = fontIdOf(file) >= mostWidgetFonts;
        tooMany |= isOver;
        if (isOver)
            log.line(file + " id is over 64");
        else if (fileSizeOf(settings.fontFolder() + file) <= qint64(sizeof(FontBinHeader)))
            log.line(file + " is invalid");
    }
    if (tooMany)
        log.warning(Build::tr("Too much fontxx.bin in the FontBin folder"));
}

void packFonts(FlashBuild &build, const QVector<FontReference> &references)
{
    const QString folder = build.settings.fontFolder();
    build.log.line();
    // Set before the early return, so that without fonts the header still has an address, with a
    // count of 0.
    build.header.fontAddr = build.flash.cursor();
    build.header.fontCount = 0;
    const QStringList files = listFontFiles(folder);
    if (files.isEmpty())
        return;

    const FilesByNumber numbered = filesByNumber(files, fontIdOf);
    const QList<int> fonts = numbered.keys();
    // The highest id plus one, not the number of files: ids 0, 3 and 7 make 8 entries, five of
    // them empty. max_element() needs a key to point at, hence the return above when there are no
    // files.
    const int count = *std::max_element(fonts.begin(), fonts.end()) + 1;
    build.header.fontCount = quint32(count);
    build.log.line("Font_Number:" + QString::number(count));

    const QVector<bool> used = markUsedFonts(references, count, build.log);
    QStringList paths;
    for (int font = 0; font < count; ++font)
        paths += used[font] && numbered.contains(font) ? folder + numbered[font] : QString();
    const auto entries =
        packFiles(build, paths, [&](int font) { build.log.line("Scan fontbin: " + paths[font] + " ..."); });
    if (build.settings.makePicAddrFlag)
        writeInfoLog(build, "Font.txt", infoLines(build.settings, entries));
    build.log.line("Make Font_all.bin");
}
