// A libFuzzer target: damaged images must never stop the emulator. Built with clang and
// -DFUZZ=ON -DSANITIZE=ON; the device scripts' "save NAME.image" gives images to begin with.
#include "tests/emulator/widgets/damage.h"

#include "format/flashheader.h"
#include "format/layout.h"

#include <QGuiApplication>
#include <cstring>

extern "C" int LLVMFuzzerInitialize(int *argc, char ***argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    new QGuiApplication(*argc, *argv);
    qInstallMessageHandler([](QtMsgType, const QMessageLogContext &, const QString &) {});
    return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t *data, size_t size)
{
    useAnyImage(QByteArray(reinterpret_cast<const char *>(data), int(size)));
    return 0;
}

extern "C" size_t LLVMFuzzerMutate(uint8_t *data, size_t size, size_t maxSize);

// Most of an image is pixels. Half of the changes go into the directory and the pages' records.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t *data, size_t size, size_t maxSize, unsigned int seed)
{
    constexpr size_t recordBytes = 3000, variableBytes = 0x10000;
    const ImageReader image(QByteArray::fromRawData(reinterpret_cast<const char *>(data), int(size)));
    const size_t pages = readEntry<FlashHeader>(image, 0).pageListAddr - variableBytes;
    const size_t start = seed % 4 ? pages : 0;
    if (seed % 2 || start >= size)
        return LLVMFuzzerMutate(data, size, maxSize);
    const size_t length = std::min(start ? recordBytes : firstFreeAddress, size - start);
    LLVMFuzzerMutate(data + start, length, length);
    return size;
}
