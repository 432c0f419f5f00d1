#pragma once

#include <QByteArray>

quint16 crc16Modbus(const QByteArray &bytes);

// The suite's CRC-32: the reflected table of 0xEDB88320, started at 0 and not inverted at the end.
quint32 crc32(const QByteArray &bytes, quint32 start = 0);

// The value of two parts in a row, from the values of each alone.
quint32 joinCrc32(quint32 first, quint32 second, qint64 secondLength);
