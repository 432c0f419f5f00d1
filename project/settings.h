// Everything that holds for a whole project, and the table that ties each value to its key in the settings
// file and to its field in the settings form.
#pragma once

#include "common/controllers.h"
#include "format/signatures.h"

#include <QDateTime>
#include <QStringList>
#include <variant>

struct ProjectSettings
{
    int icType = 0; // position in `controllers`
    int flashType = 0, flashSize = 3;
    int rotationIndex = 0; // quarter turns
    int languageCount = 1;

    int pictureFormat = 0;    // aRGB4444, aRGB8888
    int colorOutputIndex = 0; // RGB565, RGB888
    int needleFormat = 0;
    int startPage = 0;
    int gestureData = 50;
    int volume = 10;
    bool keyBeep = false, initVariables = true, gbkCode = true, argbPng = true;
    bool pageImageZip = false, byteSwap = true;
    int jpg24kPadding = 0;

    bool autoDimming = false;
    int brightness = 63, sleepBrightness = 20;
    int holdTime = 5; // seconds

    int baudIndex = 4, parity = 0;
    bool noReply = false, noCrc = false;
    QString startBytes = QStringLiteral("0x5A,0xA5");
    bool modbusMaster = false;
    QString deviceAddress = QStringLiteral("0x01");
    int deviceCount = 1;

    int lcdWidth = 1024, lcdHeight = 600; // as the panel is built, never turned
    int vbpd = 0, vfpd = 0, vspw = 0, hbpd = 0, hfpd = 0, hspw = 0;
    bool pclkFalling = false, hsyncHigh = false, vsyncHigh = false, deHigh = false, bgrOrder = false;

    QString userKey = signatureText(), userVersion = QStringLiteral("V1.01");
    QString supplierKey = signatureText(), supplierVersion = QStringLiteral("V1.00");
    bool variableInit = false; // variables start with the values of "VariableInit.txt"
    QString materialAreas;     // what the user chose of them; empty: as the last build had it
    bool fixedTimestamp = false;
    QDateTime buildTimestamp = QDateTime::currentDateTime();

    QStringList otherLines; // of the settings file: keys of other versions, kept as they are

    int designWidth() const { return rotationIndex % 2 ? lcdHeight : lcdWidth; }
    int designHeight() const { return rotationIndex % 2 ? lcdWidth : lcdHeight; }
    const Controller &controller() const { return controllerAt(icType); }
    bool color24Bit() const;
    quint32 supplierId() const;
    int materialBlockKb() const { return gbkCode ? 256 : 128; }

    static QString signatureText();
};

struct Setting
{
    using Member = std::variant<int ProjectSettings::*, bool ProjectSettings::*, QString ProjectSettings::*,
                                QDateTime ProjectSettings::*>;

    const char *key;   // in the settings file
    const char *field; // object of the settings form; null when the form has none
    Member member;
    int most = 0xFFFF, least = 0; // of a number; below the least stands for the default

    QString textOf(const ProjectSettings &settings) const;
    void read(const QString &text, ProjectSettings &settings) const;
};

extern const QVector<Setting> settingsTable; // in file order

// The settings file: "[INFO]", a line "key: value" for each setting, "[INFO]".
QString settingsText(const ProjectSettings &settings);
ProjectSettings parseSettings(const QStringList &lines);
// The lines of such a file with what changed between two states. All else stays: other programs may have
// changed it meanwhile, or version control may have left a conflict there.
QString updatedSettingsText(QStringList lines, const ProjectSettings &from, const ProjectSettings &to);
bool isPreviousFormat(const QStringList &lines); // whose pages only the converter can read
