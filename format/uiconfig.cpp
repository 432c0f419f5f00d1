#include "format/uiconfig.h"

#include "common/checksum.h"
#include "format/flashheader.h"
#include "format/layout.h"

namespace {

// The block's check covers the supplier and a constant in place of itself.
quint32 checkValueOf(UiConfig config)
{
    config.checkInv = config.supplierKey;
    config.check = uiConfigCheckConstant;
    ByteWriter writer;
    writeEntry(writer, config);
    return crc32(writer.data().left(uiConfigImageLengthOffset));
}

} // namespace

std::array<char, 8> versionText(const QString &version)
{
    const QByteArray text = version.leftJustified(8, '0', true).toLatin1();
    std::array<char, 8> bytes;
    std::copy_n(text.begin(), bytes.size(), bytes.begin());
    return bytes;
}

UiConfig sealed(UiConfig config)
{
    const int fillerOffset = 67;
    for (size_t i = 0; i < config.filler.size(); ++i)
        config.filler[i] = quint8(crc32(QByteArray(1, char(fillerOffset + i))));
    config.check = checkValueOf(config);
    config.checkInv = ~config.check;
    return config;
}

bool isGenuine(const UiConfig &config)
{
    return config.checkInv == ~config.check && config.check == checkValueOf(config);
}

bool isWhole(const QByteArray &image)
{
    const auto config = readEntry<UiConfig>(ImageReader(image), uiConfigAddress);
    const int at = uiConfigAddress + uiConfigImageLengthOffset;
    if (image.size() < firstFreeAddress || config.imageLength != quint32(image.size()))
        return false;
    const QByteArray unknown(firstFreeAddress - at, char(0xFF)); // while the check was made
    const quint32 head = crc32(unknown, crc32(image.left(at)));
    const auto rest = // not a copy of it
        QByteArray::fromRawData(image.constData() + firstFreeAddress, image.size() - firstFreeAddress);
    return config.imageCrc == crc32(rest, head);
}
