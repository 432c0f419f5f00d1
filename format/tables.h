// The entries of the tables in a flash image.
#pragma once

#include <QtGlobal>

struct PageTableEntry
{
    quint32 displayAddr = 0;
    quint16 displayLen = 0;
    quint32 touchAddr = 0;
    quint16 touchLen = 0;

    void layout(auto &&field)
    {
        field(displayAddr);
        field(displayLen);
        field(touchAddr);
        field(touchLen);
    }
};

struct VicePageTableEntry
{
    quint32 address = 0;
    quint16 length = 0;

    void layout(auto &&field)
    {
        field(address);
        field(length);
    }
};

// Page pictures and icons. Format 16 is a page of one colour, which stands in `length`; 255 is no picture.
struct ImageTableEntry
{
    quint32 address = 0;
    quint16 width = 0, height = 0;
    quint32 length = 0; // 24 bits
    quint8 format = 255;
    bool operator==(const ImageTableEntry &) const = default;

    void layout(auto &&field)
    {
        field(address);
        field(width);
        field(height);
        field(length, 3);
        field(format);
    }
};

struct GifTableEntry
{
    quint32 address = 0; // of the animation's first GifFrameEntry
    quint32 frameCount = 0;

    void layout(auto &&field)
    {
        field(address);
        field(frameCount);
    }
};

struct GifFrameEntry
{
    quint32 address = 0;
    quint16 x = 0, y = 0;
    quint16 width = 0, height = 0;
    quint32 length = 0; // 24 bits
    quint8 format = 255;

    void layout(auto &&field)
    {
        field(address);
        field(x);
        field(y);
        field(width);
        field(height);
        field(length, 3);
        field(format);
    }

    ImageTableEntry picture() const { return {address, width, height, length, format}; }
};

// Fonts, sounds and the text blocks of the languages.
struct BlockTableEntry
{
    quint32 address = 0;
    quint32 length = 0;

    void layout(auto &&field)
    {
        field(address);
        field(length);
    }
};
using FontTableEntry = BlockTableEntry;
using WavTableEntry = BlockTableEntry;
using LanguageTableEntry = BlockTableEntry;

// Stands before the bytes to copy into the variable memory when a language is chosen.
struct LanguageTextEntry
{
    quint16 writeAddr = 0;
    quint16 length = 0;

    void layout(auto &&field)
    {
        field(writeAddr);
        field(length);
    }
};

// Stands before the text's bytes.
struct ConstantTextRecord
{
    quint32 colour = 0; // 24 bits
    quint8 font = 0;
    quint16 length = 0;

    void layout(auto &&field)
    {
        field(colour, 3);
        field(font);
        field(length);
    }
};

struct VarCtrlTableEntry
{
    quint32 address = 0;
    quint16 length = 0;
    quint16 lastKey = 0;

    void layout(auto &&field)
    {
        field(address);
        field(length);
        field(lastKey);
    }
};
