#include "tools/wav/wavfile.h"

#include "common/files.h"
#include "format/bytes.h"

#include <algorithm>

namespace {

constexpr int firstChunk = 12; // behind "RIFF", the size and "WAVE"
constexpr int chunkHeader = 8; // a name and the size of what follows

// Programs that write into a pipe announce sizes like this, as they don't know the length beforehand.
constexpr qint64 unknownSize = 0x7FFF0000;

void readFormat(const ImageReader &file, qint64 at, WavFile &wav)
{
    wav.formatTag = file.le16(at);
    wav.channels = file.le16(at + 2);
    wav.sampleRate = file.le32(at + 4);
    wav.byteRate = file.le32(at + 8);
    wav.bitsPerSample = file.le16(at + 14);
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
            readFormat(file, at, wav);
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
