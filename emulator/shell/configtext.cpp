/*
 * Maps numeric codes to display text by table lookup. QStringList::value returns its second
 * argument for an index outside the list, negative ones included.
 */
#include "emulator/shell/configtext.h"

#include <QStringList>

QString colourFormatName(int colorFormat)
{
    return colorFormat ? "aRGB8888" : "aRGB4444";
}

QString baudRateName(int baudIndex)
{
    static const QStringList names{"9600",   "19200",  "38400",  "57600",  "115200",
                                   "230400", "256000", "460800", "921600", "1382400"};
    return names.value(baudIndex, "115200");
}

QString flashSizeName(int flashSize)
{
    static const QStringList names{"2MB", "4MB", "8MB", "16MB", "32MB", "64MB", "128MB", "256MB", "512MB"};
    // 0x82 masks to 2 and reads "8MB".
    return names.value(flashSize & 0x7F, "16MB"); // bit 7 tells the flash type
}

QString textOf(const std::array<char, 8> &version)
{
    // Stops at the first zero byte, or after eight when there is none.
    return QString::fromUtf8(version.data(), int(qstrnlen(version.data(), version.size())));
}
