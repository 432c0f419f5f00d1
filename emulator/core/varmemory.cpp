/*
 * Reads and writes numbers of several types in one array of bytes, where the word at address n
 * begins at byte 2n. Writes end in store(), which touches the array only when bytes differ. After
 * setDrawn(state()) the shadow shares the array's bytes, and the first real change separates them;
 * that is why changed() without an address can simply compare two pointers.
 */
#include "emulator/core/varmemory.h"

#include <QtEndian>
#include <cstring>

quint16 VarMemory::word(int address) const
{
    return holds(address) ? qFromBigEndian<quint16>(varMemory.constData() + 2 * address) : 0;
}

qint64 VarMemory::number(int address, int type) const
{
    if (!holds(address, DataType::wordsOf(type)))
        return 0;
    const char *from = varMemory.constData() + 2 * address;
    // The shift comes before the mask: for the word 0x0020, Bit0 + 5 gives 0x0020 >> 5 & 1 = 1.
    if (DataType::isBit(type))
        return word(address) >> (type - DataType::Bit0) & 1;
    switch (type) {
    case DataType::Byte:
        return quint8(from[1]);
    case DataType::Byte | DataType::Signed:
        return qint8(from[1]);
    case DataType::HighByte:
        return quint8(from[0]);
    case DataType::HighByte | DataType::Signed:
        return qint8(from[0]);
    case DataType::Word:
        return qFromBigEndian<quint16>(from);
    case DataType::Word | DataType::Signed:
        return qFromBigEndian<qint16>(from);
    case DataType::Double:
        return qFromBigEndian<quint32>(from);
    case DataType::Double | DataType::Signed:
        return qFromBigEndian<qint32>(from);
    // Both read alike, as the result has no room for larger unsigned values.
    case DataType::Quad:
    case DataType::Quad | DataType::Signed:
        return qFromBigEndian<qint64>(from);
    default:
        return 0;
    }
}

QByteArray VarMemory::bytes(int address, int count) const
{
    return holds(address) && count > 0 ? varMemory.mid(2 * address, count) : QByteArray();
}

void VarMemory::setWord(int address, quint16 value)
{
    setNumber(address, DataType::Word, value);
}

void VarMemory::setNumber(int address, int type, qint64 value)
{
    if (!holds(address, DataType::wordsOf(type)))
        return;
    if (DataType::isBit(type)) {
        const int bit = 1 << (type - DataType::Bit0);
        setWord(address, quint16(value ? word(address) | bit : word(address) & ~bit));
        return;
    }
    char all[8];
    // With the high byte first, a smaller type finds its bytes at the end, and higher ones are
    // dropped: 0x12345 written as a Word stores 0x23 and 0x45, from all + 6. Signed types need no
    // case of their own, since their bytes are the same.
    qToBigEndian(value, all);
    switch (type & ~DataType::Signed) {
    case DataType::Byte:
        return store(2 * address + 1, all + 7, 1);
    case DataType::HighByte:
        return store(2 * address, all + 7, 1);
    case DataType::Word:
        return store(2 * address, all + 6, 2);
    case DataType::Double:
        return store(2 * address, all + 4, 4);
    case DataType::Quad:
        return store(2 * address, all, 8);
    }
}

void VarMemory::setBytes(int address, const QByteArray &values)
{
    if (holds(address))
        store(2 * address, values.constData(), values.size());
}

bool VarMemory::changed(int address, int words) const
{
    // While the bytes are shared no range can differ, so the comparison is spared.
    if (!changed() || !holds(address) || words < 1)
        return false;
    // A range that reaches over the end is compared only as far as the memory goes.
    const int from = 2 * address, count = qMin(2 * words, varMemory.size() - from);
    return std::memcmp(varMemory.constData() + from, varShadow.constData() + from, size_t(count)) != 0;
}

// Equal bytes are left alone, so that the shadow goes on sharing them.
void VarMemory::store(int offset, const char *values, int count)
{
    count = qMin(count, varMemory.size() - offset);
    // data() makes a QByteArray copy bytes that it shares, constData() does not; so the comparison
    // must not use data().
    if (count > 0 && std::memcmp(varMemory.constData() + offset, values, size_t(count)) != 0)
        std::memcpy(varMemory.data() + offset, values, size_t(count));
}
