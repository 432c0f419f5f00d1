#include "tools/wav/wavfile.h"

#include "common/files.h"
#include "format/bytes.h"

#include <algorithm>

namespace {

constexpr int firstChunk = 12; // behind "RIFF", the size and "WAVE"
constexpr int chunkHeader = 8; // a name and the size of what follows

// Programs that write into a pipe announce sizes like this, as they don't know the length beforehand.
constexpr qint64 unknownSize = 0x7FFF0000;

QString compressionOf(int formatTag)
{
    static const struct
    {
        int tag;
        const char *name;
    } compressions[] = {{1, ""},         {2, "ADPCM"},  {3, "floating point"}, {6, "A-law"},  {7, "µ-law"},
                        {0x11, "ADPCM"}, {0x31, "GSM"}, {0x50, "MPEG"},        {0x55, "MPEG"}};
    for (const auto &known : compressions)
        if (known.tag == formatTag)
            return QString::fromUtf8(known.name);
    return QStringLiteral("format %1").arg(formatTag);
}

void readFormat(const ImageReader &file, qint64 at, qint64 size, WavFile &wav)
{
    constexpr int extended = 0xFFFE, extendedSize = 40; // the true tag stands among further values
    wav.formatTag = file.le16(at);
    const bool isExtended = wav.formatTag == extended;
    if (!isExtended || size >= extendedSize)
        wav.compression = compressionOf(isExtended ? file.le16(at + 24) : wav.formatTag);
    wav.channels = file.le16(at + 2);
    wav.sampleRate = file.le32(at + 4);
    wav.byteRate = file.le32(at + 8);
    wav.bitsPerSample = file.le16(at + 14);
    if (!wav.compression.isEmpty()) {
        wav.problems += QStringLiteral("Can't support %1 wav files").arg(wav.compression);
        return; // its bits per sample mean something else
    }
    if (!wav.hasSupportedChannels())
        wav.problems += QStringLiteral("Can't support %1 channels wav files").arg(wav.channels);
    if (!wav.hasSupportedBits())
        wav.problems += QStringLiteral("Can't support %1 BitsPerSample wav files").arg(wav.bitsPerSample);
}

void readSamples(const ImageReader &file, qint64 at, qint64 size, WavFile &wav)
{
    wav.data = file.bytes(at, qBound<qint64>(0, file.size() - at, size));
    if (wav.data.size() < size && size < unknownSize)
        wav.problems +=
            QStringLiteral("Only %1 of %2 bytes of wave data found").arg(wav.data.size()).arg(size);
}

bool isChunkName(const QByteArray &name)
{
    return name.size() == 4 &&
           std::all_of(name.begin(), name.end(), [](char c) { return c >= ' ' && c <= '~'; });
}

// Up to the samples. Chunks that tell of other things may lie before them.
void readChunks(const ImageReader &file, WavFile &wav)
{
    bool hasFormat = false;
    for (qint64 at = firstChunk; at < file.size();) {
        if (at % 2 != 0 && file.u8(at) == 0)
            ++at; // some programs put a byte behind a chunk of odd size, others don't
        const QByteArray name = file.bytes(at, 4);
        if (!isChunkName(name)) {
            wav.problems += QStringLiteral("Error Chunk!");
            return;
        }
        const qint64 size = file.le32(at + 4);
        at += chunkHeader;
        if (name == "fmt ") {
            readFormat(file, at, size, wav);
            hasFormat = true;
        } else if (name == "data" && hasFormat) {
            return readSamples(file, at, size, wav);
        }
        at += size;
    }
}

} // namespace

std::optional<WavFile> readWavFile(const QString &path)
{
    const auto bytes = readFile(path);
    if (!bytes)
        return std::nullopt;
    const ImageReader file(*bytes);
    WavFile wav;
    wav.fileSize = file.size();
    readChunks(file, wav);
    if (wav.data.isEmpty())
        wav.problems += QStringLiteral("No wave data found");
    return wav;
}
