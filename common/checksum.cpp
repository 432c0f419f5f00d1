/*
 * Takes 16-bit and 32-bit checksums of byte arrays and joins the 32-bit values of two parts.
 */
#include "common/checksum.h"

#include <libdeflate.h>
#include <zlib.h>

quint16 crc16Modbus(const QByteArray &bytes)
{
    quint16 crc = 0xFFFF;
    for (char byte : bytes) {
        crc ^= quint8(byte);
        for (int bit = 0; bit < 8; ++bit)
            crc = quint16(crc & 1 ? crc >> 1 ^ 0xA001 : crc >> 1);
    }
    return crc;
}

// The library inverts at both ends, which cancels here.
quint32 crc32(const QByteArray &bytes, quint32 start)
{
    return ~libdeflate_crc32(~start, bytes.constData(), size_t(bytes.size()));
}

quint32 joinCrc32(quint32 first, quint32 second, qint64 secondLength)
{
    // Shifts the first value past secondLength bytes and XORs the second in, so the bytes
    // themselves are not needed.
    return quint32(crc32_combine(first, second, secondLength));
}
