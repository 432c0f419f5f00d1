// The command frame that a host and the module exchange: start bytes, length, body, CRC. The body is the
// function (0x10 writes, 0x03 reads), the 16-bit address and the data, high bytes first; length and CRC cover
// the body only.
#pragma once

#include "format/uiconfig.h"

#include <QByteArray>
#include <QString>
#include <QVector>
#include <optional>

constexpr int maxInstructionLength = 0xFFFF; // of body and CRC, as many as the length field can tell

struct FrameOptions
{
    QByteArray start = QByteArrayLiteral("\x5A\xA5"); // none when empty
    bool hasLength = true;
    bool hasCrc = true;
};

FrameOptions frameOptionsOf(const UiConfig &config);           // of the module that the settings are for
std::optional<QByteArray> startBytesOf(const QString &header); // "0x5A,0xA5" -> 5A A5

QByteArray readBody(int address, int words);
QByteArray writeBody(int address, const QByteArray &data); // an odd byte gets a zero behind it
QByteArray buildFrame(const QByteArray &body, const FrameOptions &options);
QString crcTextOf(const QByteArray &body); // "20 C3", as sent

// Joins a write to the one before it when it goes on at the next address; false when the two cannot be one
// frame.
bool appendWrite(QByteArray &body, const QByteArray &next);

struct FrameFields
{
    QByteArray header, length, function, address, data, crc;
};

FrameFields splitFrame(const QByteArray &frame, const FrameOptions &options);

// Cuts received bytes into frames by their start bytes and length, however they were chopped on the way.
class FrameSplitter
{
public:
    struct Piece
    {
        QByteArray bytes;
        bool isFrame; // else bytes outside any frame
    };
    QVector<Piece> add(const QByteArray &bytes, const QByteArray &start);
    // What has come of a frame that does not go on; nothing between frames.
    QVector<Piece> finish(const QByteArray &start);

private:
    int startAfter(int from, const QByteArray &start) const;
    int frameEnd(int at, const QByteArray &start) const;

    QByteArray buffer;
};
