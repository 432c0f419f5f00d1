/*
 * Packs the pages' backgrounds into the flash and writes the table that points to them. Room for
 * the table is taken first, pictures are encoded on several threads, and their results are placed
 * page by page, with one entry for each page. A page that is only a colour has no picture data,
 * and pages with the same picture share one copy. The entries go into the table at the end, when
 * all addresses are known.
 */
#include "flash/pagepictures.h"

#include "common/colours.h"
#include "common/inorder.h"
#include "flash/encode.h"
#include "flash/picturetable.h"
#include "format/layout.h"

#include <QHash>

namespace {

ImageTableEntry colourPage(const FlashBuild &build, const QString &page)
{
    const ProjectSettings &project = build.settings.project;
    const quint32 colour = quint32(colorToRgb888(rgbColorTextToColor(page)));
    // The colour itself goes into the entry and nothing is placed in the flash. With 16-bit
    // output, red 0xFF0000 becomes 0xF800.
    return {build.flash.cursor(), quint16(project.lcdWidth), quint16(project.lcdHeight),
            project.colorOutputIndex == 0 ? rgb888ToRgb565(colour) : colour, ColourFormat};
}

int formatOf(const QImage &picture, const BuildSettings &settings)
{
    // Transparency decides before any setting does, as neither JPEG nor RGB565 can hold it.
    const bool transparent = imageHasAlpha(picture);
    if (settings.family() == Controller::Kq9010)
        return !transparent                          ? JpegFormat
               : settings.project.pictureFormat == 1 ? Argb8888Format
                                                     : Argb4444Format;
    if (transparent)
        return SoftPngFormat;
    // Zipped only if the controller can read it and the project asks for it.
    return settings.project.controller().has(Controller::ZippedPages) && settings.project.pageImageZip
               ? Rgb565ZipFormat
               : Rgb565Format;
}

// A trace of transparency, or nearly none, makes no difference to the eye.
bool isHalfTransparent(const QImage &image)
{
    // In this format each pixel is one QRgb, which the cast below relies on.
    const QImage picture = image.convertToFormat(QImage::Format_ARGB32);
    for (int y = 0; y < picture.height(); ++y) {
        const QRgb *row = reinterpret_cast<const QRgb *>(picture.constScanLine(y));
        // Both limits are left out: alpha 0x21 to 0xDF counts as half transparent.
        if (std::any_of(row, row + picture.width(),
                        [](QRgb colour) { return qAlpha(colour) > 0x20 && qAlpha(colour) < 0xE0; }))
            return true;
    }
    return false;
}

PackedPicture encodePage(const QString &page, const BuildSettings &settings)
{
    const PictureFile file = readPictureFile(settings.picturePath(page));
    const int format = formatOf(file.picture, settings);
    PackedPicture packed(file, encodePictureFile(file, format, settings));
    // The format is asked first, so other pictures are spared the search through their pixels.
    if (packed.entry.format == SoftPngFormat && isHalfTransparent(file.picture))
        packed.note = QT_TRANSLATE_NOOP(
            "Build", "%1 gets hard edges: this controller has no half-transparent pixels on a page");
    return packed;
}

quint32 placeTable(FlashBuild &build, int pages)
{
    const int length = pages * entrySize<ImageTableEntry>();
    const quint32 cursor = build.flash.cursor();
    const bool isDefault = build.settings.family() == Controller::Default;
    // Except on the default family, the gap is reckoned from the table's end, so that the pictures
    // after it begin aligned. The wider type keeps the sum from overflowing.
    return build.flash.placeTable(
        length, isDefault ? gapTo(2, cursor) : gapTo(build.settings.alignment(), qint64(cursor) + length));
}

} // namespace

void packPagePictures(FlashBuild &build, const QStringList &pagePictures)
{
    build.log.line();
    build.header.pictureAddr = placeTable(build, pagePictures.size());
    build.header.pictureCount = quint32(pagePictures.size());
    build.log.line("Page_Number: " + QString::number(pagePictures.size()));
    build.log.line();
    build.log.line("Picture list----");
    for (const QString &page : pagePictures)
        build.log.line(page);
    build.log.line("Picture list----");

    // Going backwards lets the earliest page win: for the names a, b, a the first entry for a is 2
    // and is then replaced by 0.
    QHash<QString, int> firstPages;
    for (int page = pagePictures.size() - 1; page >= 0; --page)
        firstPages[pagePictures[page]] = page;
    const auto firstPage = [&](int page) { return firstPages.value(pagePictures[page]); };
    // Runs on the threads, so it changes nothing shared. Colours and repeated pictures get an
    // empty result, which is not used.
    const auto encode = [&](int page) {
        const bool needed = !isColourText(pagePictures[page]) && firstPage(page) == page;
        return needed ? encodePage(pagePictures[page], build.settings) : PackedPicture();
    };
    QVector<ImageTableEntry> entries;
    // Every branch must add exactly one entry, since the place in `entries` is the page's number.
    makeInOrder(pagePictures.size(), build.settings.threads, encode,
                [&](int page, const PackedPicture &picture) {
                    const QString &name = pagePictures[page];
                    build.log.line(QStringLiteral("Page%1: %2").arg(page).arg(name));
                    if (isColourText(name)) {
                        entries += colourPage(build, name);
                    } else if (firstPage(page) < page) {
                        // The earlier page's entry is already there, because results are taken in
                        // page order.
                        entries += entries[firstPage(page)];
                    } else {
                        entries += placePicture(build, picture, "Picture/" + name);
                        if (entries.last().length > 0)
                            build.log.line("Scan image:" + name + " ...");
                        else if (!picture.tooLarge)
                            build.log.line("The image does not exist or cannot be opened");
                    }
                    build.log.line();
                });
    // Fills the room taken at the start, which was measured for as many entries as there are
    // pages.
    writePictureTable(build, build.header.pictureAddr, entries);
    writeInfoLog(build, "Image.txt", pictureInfoLines("image", entries));
    build.log.line("Make Picture_all.bin");
}
