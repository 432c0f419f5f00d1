/*
 * Builds command frames, takes them apart and cuts them out of a stream of bytes. A body runs from
 * the function byte to the end of the data; readBody and writeBody make one, appendWrite may join
 * two, and buildFrame puts start bytes, length and CRC around it. FrameSplitter keeps unfinished
 * bytes between calls of add until finish hands them out.
 */
#include "format/commandframe.h"

#include "common/checksum.h"
#include "common/hexlists.h"
#include "common/text.h"
#include "format/bytes.h"

namespace {

constexpr char readFunction = 0x03;
constexpr char writeFunction = 0x10;
constexpr int headSize = 3; // function and address

QByteArray lengthField(int count, bool isWrite)
{
    // 300 bytes become 00 01 2C: the leading zero tells splitFrame that two length bytes follow.
    if (isWrite && count > 0xFF)
        return '\0' + highByteFirst(count);
    return QByteArray(1, char(count));
}

// The low byte goes first, unlike in addresses and word counts.
QByteArray crcOf(const QByteArray &body)
{
    const quint16 crc = crc16Modbus(body);
    return QByteArray(1, char(crc)) + char(crc >> 8);
}

bool isWordWrite(const QByteArray &body)
{
    return body.size() > headSize && body[0] == writeFunction && (body.size() - headSize) % 2 == 0;
}

int addressOf(const QByteArray &body)
{
    return quint8(body[1]) << 8 | quint8(body[2]);
}

} // namespace

std::optional<QByteArray> startBytesOf(const QString &header)
{
    QString digits;
    for (QChar c : header)
        if (QStringLiteral("0123456789ABCDEFabcdefxX").contains(c))
            digits += c;
    // "0x5A,0xA5" has 9 characters and gives 5A A5 once the comma is dropped. Eight digits are
    // needed because the second pair is read at 6 and 7, behind its own "0x".
    if (header.size() > 9 || digits.size() < 8)
        return std::nullopt;
    return QByteArray(1, char(hexPairToByte(digits[2], digits[3]))) +
           char(hexPairToByte(digits[6], digits[7]));
}

FrameOptions frameOptionsOf(const UiConfig &config)
{
    const QByteArray start(reinterpret_cast<const char *>(config.cmdHeader.data()),
                           int(config.cmdHeader.size()));
    return {start, true, !(config.commOptions & UiConfig::NoCrc)};
}

QByteArray readBody(int address, int words)
{
    return readFunction + highByteFirst(address) + highByteFirst(words);
}

// Addresses count words, so odd data gets a zero byte at its end: three bytes become two words.
QByteArray writeBody(int address, const QByteArray &data)
{
    return writeFunction + highByteFirst(address) + data + QByteArray(data.size() % 2, '\0');
}

QByteArray buildFrame(const QByteArray &body, const FrameOptions &options)
{
    // The length counts the CRC but neither itself nor the start bytes: a read body of 5 bytes
    // with CRC gives 07.
    const QByteArray counted = options.hasCrc ? body + crcOf(body) : body;
    const bool isWrite = body.startsWith(writeFunction);
    return options.start + (options.hasLength ? lengthField(counted.size(), isWrite) : QByteArray()) +
           counted;
}

QString crcTextOf(const QByteArray &body)
{
    return bytesToHexText(crcOf(body));
}

bool appendWrite(QByteArray &body, const QByteArray &next)
{
    if (!isWordWrite(body) || !isWordWrite(next))
        return false;
    // Four data bytes at 0x1000 fill two words, so the next write must begin at 0x1002.
    const int nextAddress = addressOf(body) + (body.size() - headSize) / 2;
    if (addressOf(next) != nextAddress || body.size() + next.size() + 2 > maxInstructionLength)
        return false;
    body += next.mid(headSize);
    return true;
}

FrameFields splitFrame(const QByteArray &frame, const FrameOptions &options)
{
    int at = 0;
    const auto take = [&](int count) {
        // A negative count would make mid take all the rest; here it gives an empty field, as when
        // a frame is shorter than its CRC.
        const QByteArray part = frame.mid(at, qMax(0, count));
        at += part.size();
        return part;
    };
    const int bodyEnd = frame.size() - (options.hasCrc ? 2 : 0);

    FrameFields fields;
    fields.header = take(options.start.size());
    if (options.hasLength) {
        fields.length = take(1);
        if (fields.length == QByteArray(1, '\0')) { // two more bytes hold the length of a long write
            fields.header += fields.length;
            fields.length = take(2);
        }
    }
    fields.function = take(1);
    // An acknowledgement, "82 4F 4B", has two letters in place of an address.
    const bool isAcknowledgement =
        !fields.function.isEmpty() && fields.function[0] & 0x80 && bodyEnd - at == 2;
    if (bodyEnd - at >= 2 && !isAcknowledgement)
        fields.address = take(2);
    fields.data = take(bodyEnd - at);
    fields.crc = take(frame.size() - at);
    return fields;
}

QVector<FrameSplitter::Piece> FrameSplitter::add(const QByteArray &bytes, const QByteArray &start)
{
    buffer += bytes;
    QVector<Piece> pieces;
    int at = 0;
    while (at < buffer.size()) {
        // Bytes ahead of a start form a piece of their own, marked false. With start 5A A5, "01
        // 5A" yields 01 and keeps 5A until more comes.
        const int frame = startAfter(at, start);
        const int end = frame > at ? frame : frameEnd(at, start);
        if (end < 0)
            break;
        pieces.append({buffer.mid(at, end - at), frame == at});
        at = end;
    }
    buffer.remove(0, at);
    return pieces;
}

QVector<FrameSplitter::Piece> FrameSplitter::finish(const QByteArray &start)
{
    // Nothing more is awaited: what is left comes out as one piece, complete or not.
    const QByteArray rest = std::exchange(buffer, {});
    return rest.isEmpty() ? QVector<Piece>() : QVector<Piece>{{rest, rest.startsWith(start)}};
}

// Where the next frame begins or, with the last byte received, may begin; the end of the buffer when nowhere.
int FrameSplitter::startAfter(int from, const QByteArray &start) const
{
    const int found = buffer.indexOf(start, from);
    if (found >= 0)
        return found;
    return buffer.size() - (buffer.endsWith(start[0]) ? 1 : 0);
}

// -1 while the frame is not complete. A frame that was cut short ends where the next one begins.
int FrameSplitter::frameEnd(int at, const QByteArray &start) const
{
    if (buffer.size() < at + 3)
        return -1;
    // The third byte counts what follows it, so 07 makes a frame of 10 bytes.
    const int end = at + 3 + quint8(buffer[at + 2]);
    if (end > buffer.size())
        return -1;
    const QByteArray rest = buffer.mid(end, start.size());
    // The counted end stands when the buffer stops there or when a start, the beginning of one or
    // zeros follow. Otherwise an earlier start cuts the frame: one at 6 wins over a counted end at
    // 10.
    const bool isWhole = start.startsWith(rest) || rest == QByteArray(rest.size(), '\0');
    const int next = buffer.indexOf(start, at + 3);
    return isWhole || next < 0 || next > end ? end : next;
}
