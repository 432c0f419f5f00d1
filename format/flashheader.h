// The directory at the start of a flash image. Addresses are offsets into the image file.
#pragma once

#include <QtGlobal>

constexpr int uiConfigAddress = 0x80;
constexpr int firstFreeAddress = 0x180; // behind the parameter block
constexpr int pinyinTableLength = 0x11C50;

struct FlashHeader
{
    quint32 varInitAddr = 0;
    quint32 reserved1 = 0;
    quint32 pageListAddr = 0, pageListCount = 0;
    quint32 fontAddr = 0, fontCount = 0;
    quint32 wavAddr = 0, wavCount = 0;
    quint32 pictureAddr = 0, pictureCount = 0;
    quint32 gifAddr = 0, gifCount = 0;
    quint32 iconAddr = 0, iconCount = 0; // entries in each language's block
    quint32 reserved14 = 0, reserved15 = 0;
    quint32 pinyinAddr = 0, pinyinLen = 0;
    quint32 modbusAddr = 0xFFFFFFFF, modbusLen = 0;
    quint32 languageAddr = 0, languageLen = 0; // length in bytes
    quint32 vicePageAddr = 0, vicePageLen = 0; // number of entries
    quint32 constTextAddr = 0, constTextCount = 0;
    quint32 imageSize = 0; // without the end marker
    quint32 reserved27 = 0;
    quint32 varCtrlAddr = 0, varCtrlLen = 0;
    quint32 reserved30 = 0, reserved31 = 0;

    void layout(auto &&fields)
    {
        fields(varInitAddr, reserved1, pageListAddr, pageListCount, fontAddr, fontCount, wavAddr, wavCount,
               pictureAddr, pictureCount, gifAddr, gifCount, iconAddr, iconCount, reserved14, reserved15,
               pinyinAddr, pinyinLen, modbusAddr, modbusLen, languageAddr, languageLen, vicePageAddr,
               vicePageLen, constTextAddr, constTextCount, imageSize, reserved27, varCtrlAddr, varCtrlLen,
               reserved30, reserved31);
    }
};
