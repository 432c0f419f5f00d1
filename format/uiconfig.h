// The parameter block of a flash image: how the module runs the user interface.
#pragma once

#include "common/controllers.h"
#include "format/layout.h"
#include "format/signatures.h"

#include <QString>

struct UiConfig
{
    enum Option { AutoDimming = 1, KeyBeep = 2, InitVariables = 4 };
    enum CommOption { ModbusMaster = 1, NoReply = 2, NoCrc = 4, EvenParity = 0x08, OddParity = 0x18 };
    enum Polarity { PclkFalling = 1, HsyncHigh = 2, VsyncHigh = 4, DeHigh = 8, BgrOrder = 16 };

    quint8 buildYear = 0, buildMonth = 0, buildDay = 0; // years since 2023
    quint32 buildSeconds = 0;                           // since midnight, 24 bits
    quint8 icCode = 0;
    quint8 colorFormat = 0; // 0 RGB565, 1 RGB888
    quint8 rotate = 0;
    quint8 options = 0;
    quint8 commOptions = 0;
    quint8 baudIndex = 0;
    std::array<quint8, 2> cmdHeader{0xA5, 0x5A};
    quint8 flashSize = 0;
    quint8 polarity = 0;
    quint16 xSize = 0, ySize = 0;
    quint16 vbpd = 0, vfpd = 0, vspw = 0, hbpd = 0, hfpd = 0, hspw = 0;
    quint32 supplierKey = 0;
    std::array<char, 8> editorVersion{};
    quint32 userId = 0;
    std::array<char, 8> userVersion{};
    quint16 startPage = 0;
    quint8 gestureData = 0;
    quint8 brightness = 0, sleepBrightness = 0;
    quint16 holdTime = 0; // seconds
    quint8 volume = 0;    // 0 to 16
    quint8 deviceAddress = 0;
    quint8 languageCount = 0;
    quint8 byteSwap = 0;
    std::array<quint8, 153> filler{};
    std::array<char, 16> marker = imageEndMarker;
    quint32 checkInv = 0xFFFFFFFF, check = 0xFFFFFFFF;
    quint32 imageLength = 0xFFFFFFFF; // of the whole file; these three are known when the image is complete
    quint32 imageCrc = 0xFFFFFFFF, imageCrcInv = 0xFFFFFFFF;

    const Controller &controller() const { return controllerWithCode(icCode); }

    void layout(auto &&fields)
    {
        fields(buildYear, buildMonth, buildDay, low24(buildSeconds), icCode, colorFormat, rotate, options,
               commOptions, baudIndex, cmdHeader, flashSize, polarity, xSize, ySize, vbpd, vfpd, vspw, hbpd,
               hfpd, hspw, supplierKey, editorVersion, userId, userVersion, startPage, gestureData,
               brightness, sleepBrightness, holdTime, volume, deviceAddress, languageCount, byteSwap, filler,
               marker, checkInv, check, imageLength, imageCrc, imageCrcInv);
    }
};

constexpr int uiConfigImageLengthOffset = 244; // imageLength, imageCrc, imageCrcInv

// The first 8 characters, filled up with "0".
std::array<char, 8> versionText(const QString &version);

UiConfig sealed(UiConfig config); // with its filler and check value
bool isGenuine(const UiConfig &config);
bool isWhole(const QByteArray &image); // every byte as it was built
