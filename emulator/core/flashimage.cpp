/*
 * Looks up pages, widgets, pictures, fonts, texts and sounds in a flash image. The constructor
 * reads the configuration and the header through the reader, which therefore has to be declared
 * before them; the other methods follow the table addresses in the header to an entry, and from
 * there to the data. Pictures and fonts are kept once decoded, in members that const methods
 * change, so even reading from two threads at once would need a lock.
 */
#include "emulator/core/flashimage.h"

#include "common/colours.h"
#include "common/pictures.h"

#include <QtEndian>

namespace {

constexpr int mostPictureKilobytes = 256 * 1024; // kept decoded
constexpr qint64 mostPixels = 1 << 24;           // of one picture
constexpr int mostPanelPixels = 4096;            // along one side
constexpr int mostTextBytes = 1024;

// Walks the records one after another: a head of five bytes, then the payload. A record that would
// run past the end is dropped and ends the walk, while one that ends exactly there is kept.
QVector<Record> displayRecordsIn(const ImageReader &reader, qint64 at, qint64 end)
{
    constexpr int longRecord = 14; // the one type whose length takes two bytes
    constexpr int animation = 5;   // its length's bit 7 is a flag
    QVector<Record> records;
    while (at + 5 <= end) {
        Record record;
        record.code = reader.u8(at);
        record.flags = reader.u8(at + 1);
        record.parameterAddr = reader.le16(at + 2);
        int length = reader.u8(at + 4);
        at += 5;
        // The position is already past the head, so at - 1 is the first length byte again; the
        // increment then skips the second one.
        if (record.code == longRecord)
            length = reader.le16(at++ - 1);
        // A length byte of 0x8A thus means ten bytes. With the flag left in, the walk would go 128
        // bytes too far and lose the records that follow.
        if (record.code == animation)
            length &= 0x7F;
        record.payload = reader.bytes(at, length);
        at += length;
        if (at <= end)
            records += record;
    }
    return records;
}

bool isTooLarge(const ImageReader &reader, const ImageTableEntry &entry)
{
    QSize size(entry.width, entry.height);
    // For these formats the size is taken from the data itself, as that is what decoding would
    // have to allocate. Exactly 4096 by 4096 pixels are still allowed.
    if (entry.format == JpegFormat || entry.format == FileFormat)
        size = imageSizeOfData(reader.bytes(entry.address, entry.length));
    return qint64(size.width()) * size.height() > mostPixels;
}

} // namespace

FlashImage::FlashImage(const QByteArray &file)
    : reader(file)
    , config(readEntry<UiConfig>(reader, uiConfigAddress))
    , header(readEntry<FlashHeader>(reader, 0))
    , pictures(mostPictureKilobytes)
{
}

bool FlashImage::isGenuine() const
{
    return ::isGenuine(config);
}

QSize FlashImage::panelSize() const
{
    const QSize size(config.xSize, config.ySize);
    // Both sides must be above zero and the longer one at most 4096, else a default size stands
    // in, so that callers can make a picture of it.
    const bool isUsable = !size.isEmpty() && qMax(size.width(), size.height()) <= mostPanelPixels;
    return isUsable ? size : QSize(800, 480);
}

QVector<Record> FlashImage::displayRecords(int page) const
{
    const auto entry = entryAt<PageTableEntry>(header.pageListAddr, page);
    return displayRecordsIn(reader, entry.displayAddr, qint64(entry.displayAddr) + entry.displayLen);
}

QVector<Record> FlashImage::touchRecords(int page) const
{
    const auto entry = entryAt<PageTableEntry>(header.pageListAddr, page);
    const qint64 end = qint64(entry.touchAddr) + entry.touchLen;
    QVector<Record> records;
    // The head has three bytes here, without a parameter address, which so stays Record::none.
    // Each round moves on by at least three bytes, even when the length is 0.
    for (qint64 at = entry.touchAddr; at + 3 <= end; at += 3 + reader.u8(at + 2)) {
        Record record;
        record.code = reader.u8(at);
        record.flags = reader.u8(at + 1);
        record.payload = reader.bytes(at + 3, reader.u8(at + 2));
        records += record;
    }
    return records;
}

// A record in a container begins with the link to it, which ends the other records: its place is taken by
// none.
QVector<Record> FlashImage::containedRecords(int page) const
{
    // As an unsigned number a negative page is huge, so one comparison turns away both ends of the
    // range.
    if (quint32(page) >= header.vicePageLen)
        return {};
    const auto entry = entryAt<VicePageTableEntry>(header.vicePageAddr, page);
    const qint64 end = qint64(entry.address) + entry.length;
    QVector<Record> records;
    for (qint64 at = entry.address; at + 7 <= end;) {
        Record record;
        record.container = reader.le16(at);
        record.code = reader.u8(at + 2);
        record.flags = reader.u8(at + 3);
        record.parameterAddr = reader.le16(at + 4);
        // The stored length counts the two bytes of the link as well: 12 means ten bytes of
        // payload, and the next record begins 17 bytes after this one.
        const int length = (reader.u8(at + 6) & 0x7F) - 2;
        record.payload = reader.bytes(at + 7, length) + "\xFF\xFF";
        records += record;
        // A stored length of 0 or 1 makes the count negative; without the lower bound the walk
        // would advance by less than a head.
        at += 7 + qMax(0, length);
    }
    return records;
}

QImage FlashImage::pagePicture(int page) const
{
    return quint32(page) < header.pictureCount ? picture(entryAt<ImageTableEntry>(header.pictureAddr, page))
                                               : QImage();
}

ImageTableEntry FlashImage::iconEntry(int number, int language) const
{
    if (number < 0 || quint32(number) >= header.iconCount)
        return {};
    // The icons of one language follow those of the one before: of 50 icons, number 3 in language
    // 2 is entry 103.
    return entryAt<ImageTableEntry>(header.iconAddr, qint64(header.iconCount) * language + number);
}

QImage FlashImage::icon(int number, int language) const
{
    return picture(iconEntry(number, language));
}

QImage FlashImage::picture(const ImageTableEntry &entry) const
{
    if (entry.format == NoPicture)
        return {};
    const PixelMode mode{config.colorFormat == 1, config.byteSwap == 1};
    if (entry.format == ColourFormat) { // of a whole page
        // The entry is copied so that its size can be limited to the panel; a damaged size could
        // otherwise ask for far more pixels than a page has.
        ImageTableEntry page = entry;
        page.width = qMin<quint16>(page.width, quint16(panelSize().width()));
        page.height = qMin<quint16>(page.height, quint16(panelSize().height()));
        return decodePicture(reader, page, mode);
    }

    // The size is part of the key, so entries that share an address but differ in size are kept
    // apart.
    const quint64 key = quint64(entry.address) << 32 | quint64(entry.width) << 16 | entry.height;
    if (const QImage *known = pictures.object(key))
        return *known;
    // A picture that is too large becomes a null one and is kept as such, so its size is not
    // looked up at every call.
    QImage decoded = isTooLarge(reader, entry) ? QImage() : decodePicture(reader, entry, mode);
    decoded = std::move(decoded).convertToFormat(
        decoded.hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32);
    // The cost is in kilobytes, and at least 1 even for a null picture: 800 by 480 pixels of four
    // bytes cost 1501. The cache owns the copy and may delete it at once, which is why the local
    // picture is returned.
    pictures.insert(key, new QImage(decoded), 1 + int(decoded.sizeInBytes() / 1024));
    return decoded;
}

NeedlePicture FlashImage::needleFrame(int icon, int language) const
{
    ImageTableEntry entry = iconEntry(icon, language);
    // The data begins with the signed x and y of the offset. They must be read before the address
    // moves on to the picture behind them.
    const QPoint offset(qint16(reader.le16(entry.address)), qint16(reader.le16(entry.address + 2)));
    entry.address += config.controller().family == Controller::Kq980 ? 8 : 4; // it has the offset twice
    return {offset, picture(entry)};
}

int FlashImage::frameCount(int animation) const
{
    if (quint32(animation) >= header.gifCount)
        return 0;
    const auto entry = entryAt<GifTableEntry>(header.gifAddr, animation);
    // There cannot be more frames than entries that fit into the file, which keeps a damaged count
    // from sending callers through billions of them.
    return int(qMin<qint64>(entry.frameCount, reader.size() / entrySize<GifFrameEntry>()));
}

QImage FlashImage::frame(int animation, int frame) const
{
    if (frame < 0 || frame >= frameCount(animation))
        return {};
    const auto entry = entryAt<GifTableEntry>(header.gifAddr, animation);
    return picture(entryAt<GifFrameEntry>(entry.address, frame).picture());
}

const DeviceFont &FlashImage::font(int id) const
{
    const auto known = fonts.find(id);
    if (known != fonts.end())
        return known->second;
    FontTableEntry entry;
    if (id >= 0 && quint32(id) < header.fontCount)
        entry = entryAt<FontTableEntry>(header.fontAddr, id);
    // An unknown id gets a font made from a default entry, and that is kept too. The reference
    // stays valid as the map grows, since std::map does not move its elements.
    return fonts.emplace(id, DeviceFont(reader.bytes(entry.address, entry.length))).first->second;
}

QRgb FlashImage::colour(quint32 stored) const
{
    return 0xFF000000 | (config.colorFormat == 0 ? rgb565ToRgb888(quint16(stored)) : stored & 0xFFFFFF);
}

std::optional<StoredText> FlashImage::constantText(int number, int language) const
{
    if (number < 1 || quint32(number) > header.constTextCount)
        return std::nullopt;
    // Numbers start at 1 and the languages follow each other: of 40 texts, number 5 in language 1
    // has index 44, so its address lies 176 bytes into the table.
    const qint64 index = qint64(header.constTextCount) * language + number - 1;
    const quint32 address = reader.le32(header.constTextAddr + 4 * index);
    if (address == 0xFFFFFFFF)
        return std::nullopt;
    const auto head = readEntry<ConstantTextRecord>(reader, address);
    return StoredText{head.colour, head.font,
                      reader.bytes(qint64(address) + entrySize<ConstantTextRecord>(),
                                   qMin<int>(head.length, mostTextBytes))};
}

QByteArray FlashImage::pinyinCandidates(const QByteArray &letters) const
{
    constexpr int syllables = 420, entryBytes = 16, nameBytes = 7;
    if (header.pinyinAddr == 0 || letters.isEmpty())
        return {};
    for (int i = 0; i < syllables; ++i) {
        const QByteArray entry = reader.bytes(header.pinyinAddr + i * entryBytes, entryBytes);
        // Stopping here relies on the syllables being sorted by their first letter.
        if (entry.isEmpty() || entry[0] > letters[0])
            break;
        // The first syllable that begins with the letters wins, even if a later one matches them
        // exactly.
        if (entry.left(nameBytes).startsWith(letters)) {
            const int first = qFromBigEndian<quint16>(entry.constData() + nameBytes);
            const int count = qFromBigEndian<quint16>(entry.constData() + nameBytes + 2);
            // Positions count characters of two bytes from the start of the table: 3360 leads to
            // byte 6720, right behind the 420 entries of 16 bytes.
            return reader.bytes(header.pinyinAddr + 2 * first, 2 * count);
        }
    }
    return {};
}

QByteArray FlashImage::sound(int number) const
{
    if (number < 1 || quint32(number) > header.wavCount)
        return {};
    const auto entry = entryAt<WavTableEntry>(header.wavAddr, number - 1);
    return reader.bytes(entry.address, qint32(entry.length));
}

QVector<QPair<int, QByteArray>> FlashImage::languageTexts(int language) const
{
    QVector<QPair<int, QByteArray>> texts;
    if (header.languageLen == 0)
        return texts;
    const auto block = entryAt<LanguageTableEntry>(header.languageAddr, language);
    // Limited to the file as well, so that a damaged block length does not yield texts from beyond
    // it.
    const qint64 end = qMin<qint64>(qint64(block.address) + block.length, reader.size());
    const int headSize = entrySize<LanguageTextEntry>();
    for (qint64 at = block.address; at + headSize <= end;) {
        const auto head = readEntry<LanguageTextEntry>(reader, at);
        texts.append({head.writeAddr, reader.bytes(at + headSize, head.length)});
        at += headSize + head.length;
    }
    return texts;
}

// An entry is its key, the number of bytes that follow, and pairs of address and value.
QVector<QPair<int, quint16>> FlashImage::variableControl(int page, quint16 key) const
{
    QVector<QPair<int, quint16>> pairs;
    if (header.varCtrlAddr == 0 || page < 0 || page >= pageCount())
        return pairs;
    const auto list = entryAt<VarCtrlTableEntry>(header.varCtrlAddr, page);
    const qint64 end = qint64(list.address) + list.length;
    for (qint64 at = list.address; at + 3 <= end;) {
        // A length byte of 8 means two pairs and puts the next entry 11 bytes further on.
        const qint64 next = at + 3 + reader.u8(at + 2);
        if (reader.le16(at) != key) {
            at = next;
            continue;
        }
        // Stops at the end of the entry or of the list, whichever comes first, and ignores a rest
        // of less than four bytes. Only the first entry with the key counts.
        for (at += 3; at + 4 <= qMin(next, end); at += 4)
            pairs.append({reader.le16(at), reader.le16(at + 2)});
        break;
    }
    return pairs;
}
