#pragma once

#include <QByteArray>

quint16 crc16Modbus(const QByteArray &bytes);

// The suite's CRC-32: the reflected table of 0xEDB88320, started at 0 and not inverted at the end.
quint32 crc32(const QByteArray &bytes, quint32 start = 0);
