// The module's variables: 16-bit words, high byte first. Whatever lies outside reads as 0 and is not written.
#pragma once

#include "format/registers.h"

#include <QByteArray>

namespace DataType {
// Bit 7 marks the signed types. From Bit0 to Bit15 a type names one bit of its word.
enum Code : quint8 { Byte = 0, Word = 1, Double = 2, Quad = 3, HighByte = 4, Bit0 = 0x40, Signed = 0x80 };

constexpr bool isBit(int type)
{
    return type >= Bit0 && type < Bit0 + 16;
}
constexpr int wordsOf(int type)
{
    const int size = type & ~Signed;
    return size == Double ? 2 : size == Quad ? 4 : 1;
}
} // namespace DataType

class VarMemory
{
public:
    static constexpr int wordCount = 0x7100;
    static constexpr int firstRegister = Register::Page; // from here on the words are system registers

    static bool holds(int address, int words = 1)
    {
        return address >= 0 && words >= 0 && address <= wordCount - words;
    }
    static bool isRegister(int address) { return address >= firstRegister && address < wordCount; }

    quint16 word(int address) const;
    qint64 number(int address, int type) const;     // 0 for an unknown type
    QByteArray bytes(int address, int count) const; // fewer at the end of the memory

    void setWord(int address, quint16 value);
    void setNumber(int address, int type, qint64 value); // a byte type leaves the word's other byte alone
    void setBytes(int address, const QByteArray &values);

    // Change-driven drawing: what differs from the state that was drawn last.
    bool changed() const { return varMemory.constData() != varShadow.constData(); }
    bool changed(int address, int words = 1) const;
    QByteArray state() const { return varMemory; } // shares the bytes until one of them changes
    void setDrawn(const QByteArray &state) { varShadow = state; }

private:
    void store(int offset, const char *values, int count);

    QByteArray varMemory = QByteArray(2 * wordCount, '\0');
    QByteArray varShadow = varMemory;
};
