/*
 * Compresses 16-bit pixels without loss and expands them again. The compressor begins a new
 * segment when a palette is full, and keeps for each segment either plain indexes or pairs of
 * count and index. compressPixels then writes the header, a table of lengths and palettes, and the
 * index data of all segments. The expander walks table and data side by side and accepts only
 * input that fills the picture exactly.
 */
#include "format/palette.h"

#include "format/bytes.h"

#include <QtEndian>
#include <array>
#include <limits>
#include <memory>
#include <vector>

namespace {

constexpr int headerLength = 12;
constexpr int paletteEntries = 256;
// Three bytes of stored length, one flag, and the whole palette of 512 bytes, used or not: 516.
constexpr int segmentEntryLength = 4 + 2 * paletteEntries;
// The header keeps the count in one byte, and `known` a segment's number in its high byte.
constexpr int mostSegments = 255;
constexpr int mostColours = 255; // in one segment
constexpr int longestRun = 256;

struct Segment
{
    std::array<quint16, paletteEntries> palette{};
    int storedLength = 0;
    bool runs = false; // else one index a pixel
};

// Cuts the pixels into segments of few colours and stores each one's indexes in the shorter of both ways.
class Compressor
{
public:
    Compressor(const QByteArray &pixels)
        : data(pixels.size() / 2, Qt::Uninitialized)
        , pixel(reinterpret_cast<const uchar *>(pixels.constData()))
        , end(pixel + pixels.size())
        , stops(new int[size_t(pixels.size()) / 2 + 1])
        , runs(new uchar[size_t(pixels.size()) / 2])
        , known(0x10000)
    {
    }

    bool run()
    {
        int length = 0;
        while (pixel < end) {
            if (segments.size() == mostSegments)
                return false;
            addSegment(reinterpret_cast<uchar *>(data.data()) + length);
            length += segments.back().storedLength;
        }
        data.truncate(length);
        return true;
    }

    std::vector<Segment> segments;
    QByteArray data;

private:
    // Stores one index a pixel, or the runs when they are shorter.
    void addSegment(uchar *const indexes)
    {
        Segment segment;
        segment.storedLength = writeIndexes(indexes, segment.palette);
        const int runsLength = findRuns(indexes, segment.storedLength);
        if (runsLength < segment.storedLength) {
            std::copy_n(runs.get(), runsLength, indexes);
            segment.storedLength = runsLength;
            segment.runs = true;
        }
        segments.push_back(segment);
    }

    int writeIndexes(uchar *const indexes, std::array<quint16, paletteEntries> &palette)
    {
        // The segment's number makes entries of earlier segments stale without clearing the table.
        // In the third segment the mark is 0x0300, so its fourth colour gets 0x0303 and index 3.
        const int mark = int(segments.size() + 1) << 8;
        int colours = 0;
        uchar *index = indexes;
        const uchar *from = pixel; // stays in a register
        for (; from < end; from += 2) {
            const quint16 value = qFromLittleEndian<quint16>(from);
            int place = known[value];
            if ((place & 0xFF00) != mark) {
                // With 255 colours in use this writes the spare last entry, still inside the
                // array, and the pixel is left for the next segment.
                palette[size_t(colours)] = value;
                if (colours == mostColours)
                    break; // this pixel begins the next segment
                place = mark | colours++;
                known[value] = quint16(place);
            }
            *index++ = uchar(place);
        }
        pixel = from;
        return int(index - indexes);
    }

    // Their length, or `count` when they are not shorter. No processor could foresee where runs end: the loop
    // over the pixels has no branch for it.
    int findRuns(const uchar *indexes, int count)
    {
        int *stop = stops.get();
        // Each position is noted as a stop, but the note is kept only when the index differs from
        // the one before: 5 5 5 5 5 7 leaves the stops 5 and 6.
        for (int i = 1; i < count; ++i) {
            *stop = i;
            stop += indexes[i] != indexes[i - 1];
        }
        *stop++ = count;
        // A run takes at least two bytes, so with this many runs the pairs cannot be shorter.
        if (2 * (stop - stops.get()) >= count)
            return count;

        uchar *run = runs.get();
        int start = 0;
        for (const int *next = stops.get(); next < stop; ++next) {
            const uchar index = indexes[start];
            // A pair is the count less 1, then the index: 300 pixels of index 5 become 255 5 and
            // 43 5. `start` has then gone on to 512 and must be set back to 300.
            for (; start < *next; start += longestRun) {
                *run++ = uchar(qMin(*next - start, longestRun) - 1);
                *run++ = index;
            }
            start = *next;
        }
        return int(run - runs.get());
    }

    const uchar *pixel, *const end;
    std::unique_ptr<int[]> stops; // where the runs of a segment end
    std::unique_ptr<uchar[]> runs;
    std::vector<quint16>
        known; // a colour's last segment (counted from 1) in the high byte, its index in the low
};

class Expander
{
public:
    Expander(const QByteArray &bytes, int pixelCount)
        : pixels(2 * pixelCount, Qt::Uninitialized)
        , data(bytes)
        , to(pixels.data())
        , end(to + pixels.size())
    {
    }

    bool run()
    {
        const int segments = data.u8(6);
        qint64 stored = headerLength + segmentEntryLength * segments;
        for (int i = 0; i < segments; ++i) {
            const qint64 entry = headerLength + segmentEntryLength * i;
            const int length = int(data.le24(entry));
            if (!expandSegment(entry, data.span(stored, length), length))
                return false;
            stored += length;
        }
        // The pixels were allocated uninitialized, so a picture that is not filled must be
        // refused.
        return to == end;
    }

    QByteArray pixels;

private:
    bool expandSegment(qint64 entry, const uchar *from, int length)
    {
        const bool runs = data.u8(entry + 3);
        const uchar *palette = data.span(entry + 4, 2 * paletteEntries);
        // Pairs need an even length, or the last count would be read without its index.
        if (!from || !palette || (runs && length % 2))
            return false;
        for (const uchar *stop = from + length; from < stop; ++from) {
            // A stored count of 43 means 44 pixels. After this line `from` stands at the index in
            // both forms.
            const int count = runs ? *from++ + 1 : 1;
            if (end - to < 2 * count)
                return false;
            for (int i = 0; i < count; ++i, to += 2)
                memcpy(to, palette + 2 * *from, 2);
        }
        return true;
    }

    const ImageReader data;
    char *to, *const end;
};

} // namespace

QByteArray compressPixels(const QByteArray &pixels, int width, int height, int pixelKind)
{
    Compressor compressor(pixels);
    // Fails when 255 segments do not suffice, or when the indexes take 70% or more: 1000 bytes of
    // pixels must shrink below 700.
    if (!compressor.run() || compressor.data.size() >= qint64(pixels.size()) * 7 / 10)
        return {}; // the palettes do not count
    const int count = int(compressor.segments.size());
    ByteWriter writer;
    writer.bytes("KQ").le16(width).le16(height).u8(count).u8(pixelKind);
    writer.le32(quint32(headerLength + segmentEntryLength * count + compressor.data.size()));
    for (const Segment &segment : compressor.segments) {
        writer.le24(quint32(segment.storedLength)).u8(segment.runs);
        for (quint16 colour : segment.palette)
            writer.le16(colour);
    }
    writer.bytes(compressor.data).fill(0, writer.size() % 2);
    return writer.data();
}

QByteArray expandPixels(const QByteArray &bytes, int width, int height)
{
    const ImageReader data(bytes);
    const qint64 count = qint64(width) * height;
    // Two stored bytes make at most 256 pixels, hence 128 a byte; a larger size is refused before
    // memory is allocated for it.
    const bool fits = data.le16(2) == width && data.le16(4) == height && count <= 128 * data.size();
    if (!isCompressedForm(bytes) || !fits || count > std::numeric_limits<int>::max() / 4)
        return {};
    Expander expander(bytes, int(count));
    return expander.run() ? expander.pixels : QByteArray();
}
