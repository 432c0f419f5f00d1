#include "format/protectedfile.h"

#include "common/checksum.h"
#include "format/bytes.h"
#include "format/signatures.h"

namespace {

constexpr quint32 checkConstant = 0x3E91C7A5;
constexpr int headerSize = 16;

QByteArray turned(QByteArray bytes) // turning twice gives the bytes back
{
    for (char &byte : bytes)
        byte = char(quint8(byte) << 4 | quint8(byte) >> 4);
    return bytes;
}

QByteArray headStart()
{
    return ByteWriter().bytes("UI").le32(fileSignature).data();
}

quint32 checkValueOf(const QByteArray &text, quint32 supplierId)
{
    return crc32(ByteWriter().le32(supplierId).le32(checkConstant).data(), crc32(text));
}

} // namespace

bool isProtectedFile(const QByteArray &file)
{
    return file.startsWith(headStart());
}

QByteArray protectFile(const QByteArray &text, quint32 supplierId)
{
    return ByteWriter()
        .bytes(headStart())
        .le32(quint32(text.size()))
        .le32(checkValueOf(text, supplierId))
        .bytes("\r\n")
        .bytes(turned(text))
        .data();
}

std::optional<QByteArray> unprotectFile(const QByteArray &file, quint32 supplierId)
{
    const QByteArray text = turned(file.mid(headerSize));
    if (file != protectFile(text, supplierId))
        return std::nullopt;
    return text;
}
