// The entries of the tables in a flash image.
#pragma once

#include "format/layout.h"

struct PageTableEntry
{
    quint32 displayAddr = 0;
    quint16 displayLen = 0;
    quint32 touchAddr = 0;
    quint16 touchLen = 0;

    void layout(auto &&fields) { fields(displayAddr, displayLen, touchAddr, touchLen); }
};

struct VicePageTableEntry
{
    quint32 address = 0;
    quint16 length = 0;

    void layout(auto &&fields) { fields(address, length); }
};

// Page pictures and icons. Format 16 is a page of one colour, which stands in `length`; 255 is no picture.
struct ImageTableEntry
{
    quint32 address = 0;
    quint16 width = 0, height = 0;
    quint32 length = 0; // 24 bits
    quint8 format = 255;
    bool operator==(const ImageTableEntry &) const = default;

    void layout(auto &&fields) { fields(address, width, height, low24(length), format); }
};

struct GifTableEntry
{
    quint32 address = 0; // of the animation's first GifFrameEntry
    quint32 frameCount = 0;

    void layout(auto &&fields) { fields(address, frameCount); }
};

struct GifFrameEntry
{
    quint32 address = 0;
    quint16 x = 0, y = 0;
    quint16 width = 0, height = 0;
    quint32 length = 0; // 24 bits
    quint8 format = 255;

    void layout(auto &&fields) { fields(address, x, y, width, height, low24(length), format); }

    ImageTableEntry picture() const { return {address, width, height, length, format}; }
};

// Fonts, sounds and the text blocks of the languages.
struct BlockTableEntry
{
    quint32 address = 0;
    quint32 length = 0;

    void layout(auto &&fields) { fields(address, length); }
};
using FontTableEntry = BlockTableEntry;
using WavTableEntry = BlockTableEntry;
using LanguageTableEntry = BlockTableEntry;

// Stands before the bytes to copy into the variable memory when a language is chosen.
struct LanguageTextEntry
{
    quint16 writeAddr = 0;
    quint16 length = 0;

    void layout(auto &&fields) { fields(writeAddr, length); }
};

// Stands before the text's bytes.
struct ConstantTextRecord
{
    quint32 colour = 0; // 24 bits
    quint8 font = 0;
    quint16 length = 0;

    void layout(auto &&fields) { fields(low24(colour), font, length); }
};

struct VarCtrlTableEntry
{
    quint32 address = 0;
    quint16 length = 0;
    quint16 lastKey = 0;

    void layout(auto &&fields) { fields(address, length, lastKey); }
};
