// Variables as texts: numbers in decimal, texts in one of the module's encodings.
#pragma once

#include "common/hexlists.h"
#include "emulator/core/varmemory.h"

enum class VariableEncoding { Gb2312, Gbk, Big5, Unicode, Utf8 }; // in the order of the format box

struct VariableType
{
    bool isText = false;
    ValueType number = ValueType::Short;
    VariableEncoding encoding = VariableEncoding::Gb2312;
};

QString readVariableText(const VarMemory &variables, int address, const VariableType &type);

// The bytes as variables hold them; a text ends in a zero. None for what is no whole number, or no text.
QByteArray variableBytes(const QString &value, const VariableType &type);

// Below the system registers; these and the channels of curves take single words.
bool isWritable(int address, const QByteArray &bytes, const VariableType &type);
bool takesSingleWords(int address);

// What the user means by the hexadecimal digits behind "0x". Digits too many for a number are dropped in
// front; nothing when there are others.
QString valueOfHex(const QString &digits, const VariableType &type);
