// The words that page lines and tables use for codes. Comparison is exact; an unknown word gives the stated
// value.
#pragma once

#include <QStringList>

int dataTypeToCode(const QString &name); // "ushort" 1 ... ; bit 7 marks signed types; unknown 1
constexpr int unknownPictureFormat = 32;
int pictureFormatToCode(const QString &name);
int alignmentToIndex(const QString &name);
int leftMiddleRightToIndex(const QString &name);
int directionToIndex(const QString &name);
int slideDirectionToIndex(const QString &name); // 0 vertical, 1 all else
int numberShowModeToIndex(const QString &name);
int rtcFormatToIndex(const QString &name);
int timerFormatToIndex(const QString &name);
int runModeToIndex(const QString &name); // unknown 2, "Disappear"
int needleTypeToIndex(const QString &name);
int videoModeToIndex(const QString &name);

extern const QStringList alignmentNames; // "Left" ... "B-Right"
extern const QStringList encodingNames;  // by encoding code 0 to 10; 5, 7 and 8 have no name
