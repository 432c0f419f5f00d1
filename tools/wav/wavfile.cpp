#include "tools/wav/wavfile.h"

#include "common/files.h"
#include "format/bytes.h"

namespace {

constexpr int formatChunk = 12; // behind "RIFF", the size and "WAVE"
constexpr int chunkHeader = 8;  // a name and the size of what follows

// Programs that write into a pipe announce sizes like this, as they don't know the length beforehand.
constexpr qint64 unknownSize = 0x7FFF0000;

void readFormat(const ImageReader &file, WavFile &wav)
{
    wav.formatTag = file.le16(formatChunk + 8);
    wav.channels = file.le16(formatChunk + 10);
    wav.sampleRate = file.le32(formatChunk + 12);
    wav.byteRate = file.le32(formatChunk + 16);
    wav.bitsPerSample = file.le16(formatChunk + 22);
    if (!wav.hasSupportedChannels())
        wav.problems += QStringLiteral("Can't support %1 channels wav files").arg(wav.channels);
    if (!wav.hasSupportedBits())
        wav.problems += QStringLiteral("Can't support %1 BitsPerSample wav files").arg(wav.bitsPerSample);
}

bool isKnownChunk(const QByteArray &name)
{
    return name == "data" || name == "fact" || name == "LIST";
}

void readSamples(const ImageReader &file, qint64 at, qint64 size, WavFile &wav)
{
    wav.data = file.bytes(at, qBound<qint64>(0, file.size() - at, size));
    if (wav.data.size() < size && size < unknownSize)
        wav.problems +=
            QStringLiteral("Only %1 of %2 bytes of wave data found").arg(wav.data.size()).arg(size);
}

void readChunks(const ImageReader &file, WavFile &wav)
{
    qint64 at = formatChunk + chunkHeader + file.le32(formatChunk + 4);
    while (at < file.size()) {
        // Some programs put a byte behind a chunk of odd size, others don't.
        if (at % 2 != 0 && !isKnownChunk(file.bytes(at, 4)) && ++at == file.size())
            return;
        const QByteArray name = file.bytes(at, 4);
        if (!isKnownChunk(name)) {
            wav.problems += QStringLiteral("Error Chunk!");
            return;
        }
        const qint64 size = file.le32(at + 4);
        at += chunkHeader;
        if (name == "data")
            readSamples(file, at, size, wav);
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
    readFormat(file, wav);
    readChunks(file, wav);
    if (wav.data.isEmpty())
        wav.problems += QStringLiteral("No wave data found");
    return wav;
}
