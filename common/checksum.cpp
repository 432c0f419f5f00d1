#include "common/checksum.h"

#include <array>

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

quint32 crc32(const QByteArray &bytes, quint32 crc)
{
    static const auto table = [] {
        std::array<quint32, 256> values{};
        for (quint32 i = 0; i < 256; ++i) {
            quint32 value = i;
            for (int bit = 0; bit < 8; ++bit)
                value = value & 1 ? value >> 1 ^ 0xEDB88320 : value >> 1;
            values[i] = value;
        }
        return values;
    }();
    for (char byte : bytes)
        crc = table[(crc ^ quint8(byte)) & 0xFF] ^ crc >> 8;
    return crc;
}
