/*
 * Turns a project's settings into the lines of their file and back. One table drives both
 * directions: a row holds a key, a pointer to the member and the limits of a number, and the
 * member's type picks the toText() or fromText() that converts it. Parsing starts from default
 * settings, lets the known lines replace them and carries unknown ones along. A file that exists
 * is updated line by line, so that foreign content keeps its place.
 */
#include "project/settings.h"

#include "common/text.h"

namespace {

using P = ProjectSettings;

const QString frame = QStringLiteral("[INFO]");
constexpr char dateFormat[] = "yyyy-MM-dd hh:mm:ss";

QString toText(int value)
{
    return QString::number(value);
}
QString toText(bool value)
{
    return QString::number(value);
}
QString toText(const QString &value)
{
    return value;
}
QString toText(const QDateTime &value)
{
    return timeText(value, dateFormat);
}

// Text that is no number, or a number below the least, leaves the value as it was; one above the
// most is cut down to it. For "Baudrate" 12 becomes 9, while "XSIZE: 0" keeps the default of 1024.
void fromText(const QString &text, const Setting &setting, int &value)
{
    bool isNumber = false;
    const int number = text.trimmed().toInt(&isNumber);
    if (isNumber && number >= setting.least)
        value = qMin(number, setting.most);
}

// Only "1" means true. Any other text, even none, sets false instead of keeping the default,
// unlike numbers and times.
void fromText(const QString &text, const Setting &, bool &value)
{
    value = text.trimmed() == u'1';
}

void fromText(const QString &text, const Setting &, QString &value)
{
    value = text;
}

void fromText(const QString &text, const Setting &, QDateTime &value)
{
    const QDateTime time = QDateTime::fromString(text.trimmed(), dateFormat);
    if (time.isValid())
        value = time;
}

QString lineOf(const Setting &setting, const ProjectSettings &settings)
{
    return QLatin1String(setting.key) + QStringLiteral(": ") + setting.textOf(settings);
}

// The answer points into the table, so callers can tell settings apart by address. The whole key
// with its colon has to match.
const Setting *settingOf(const QString &line)
{
    for (const Setting &setting : settingsTable)
        if (lineKeyOf(line) == QLatin1String(setting.key) + u':')
            return &setting;
    return nullptr;
}

} // namespace

// "PCLKRISING" holds its box as it is, and the box means the falling edge.
const QVector<Setting> settingsTable{
    {"UserID", "lineEdit_USER_KEY", &P::userKey},
    {"UserVer", "lineEdit_UserVER", &P::userVersion},
    {"SupplierID", "lineEdit_KQ_KEY", &P::supplierKey},
    {"SupplierVer", "lineEdit_KQ_VER", &P::supplierVersion},
    {"Baudrate", "comboBox_BAUD", &P::baudIndex, 9},
    {"EOCheck", "comboBox_EOCheck", &P::parity, 2},
    {"Modbus", "checkBox_ModbusM", &P::modbusMaster},
    {"NoFeedBack", "checkBox_NoFB", &P::noReply},
    {"NoCRC", "checkBox_NoCRC", &P::noCrc},
    {"StartByte", "lineEdit_StartBytes", &P::startBytes},
    {"DevAddr", "lineEdit_DevAddr", &P::deviceAddress},
    {"DevNum", "lineEdit_DevNum", &P::deviceCount},
    {"ICType", "comboBox_ICType", &P::icType, int(controllers.size()) - 1},
    {"XSIZE", "lineEdit_XSIZE", &P::lcdWidth, 0xFFFF, 1},
    {"YSIZE", "lineEdit_YSIZE", &P::lcdHeight, 0xFFFF, 1},
    {"VBPD", "lineEdit_VBPD", &P::vbpd},
    {"VFPD", "lineEdit_VFPD", &P::vfpd},
    {"VSPW", "lineEdit_VSPW", &P::vspw},
    {"HBPD", "lineEdit_HBPD", &P::hbpd},
    {"HFPD", "lineEdit_HFPD", &P::hfpd},
    {"HSPW", "lineEdit_HSPW", &P::hspw},
    {"PCLKRISING", "checkBox_PCLK", &P::pclkFalling},
    {"HSYNCPolarity", "checkBox_HSYNC", &P::hsyncHigh},
    {"VSYNCPolarity", "checkBox_VSYNC", &P::vsyncHigh},
    {"DEPolarity", "checkBox_DE", &P::deHigh},
    {"RGBSequence", "checkBox_BGR", &P::bgrOrder},
    {"ColorDepth", "comboBox_RGBoutput", &P::colorOutputIndex, 1},
    {"Rotate", "comboBox_Rotate", &P::rotationIndex, 3},
    {"FlashType", "comboBox_FalshType", &P::flashType, 1},
    {"FlashSize", "comboBox_FlhSize", &P::flashSize, 10},
    {"AutoBL", "checkBox_AutoBL", &P::autoDimming},
    {"BLON", "lineEdit_BLON", &P::brightness},
    {"BLSP", "lineEdit_BLSP", &P::sleepBrightness},
    {"KPTM", "lineEdit_KPTM", &P::holdTime},
    {"KeyBeep", "checkBox_KeyBeep", &P::keyBeep},
    {"InitVar", "checkBoxInitVar", &P::initVariables},
    {"StartPage", "comboBox_SPage", &P::startPage},
    {"Volume", "lineEdit_Volume", &P::volume},
    {"GBKCode", "checkBox_GBKCode", &P::gbkCode},
    {"PIMGZip", "checkBox_PageImageZip", &P::pageImageZip},
    {"NDLDType", "comboBox_NdlDType", &P::needleFormat, 1},
    {"LanguageNum", "lineEdit_LangueNum", &P::languageCount, 32, 1},
    {"ByteSwap", "checkBox_ByteSwap", &P::byteSwap},
    {"aRGB_Png", "checkBox_aRGB_Png", &P::argbPng},
    {"GeData", "lineEdit_GeData", &P::gestureData},
    {"Compilation_Time_Index", nullptr, &P::fixedTimestamp},
    {"compileDateTime", nullptr, &P::buildTimestamp},
    {"RGBFormat", "comboBox_RGBIF", &P::pictureFormat, 1},
    {"jpg24k_index", nullptr, &P::jpg24kPadding, 1},
    {"VariableInit", nullptr, &P::variableInit},
    {"MaterialAreas", nullptr, &P::materialAreas},
};

bool ProjectSettings::color24Bit() const
{
    return (controller().family == Controller::Default ? colorOutputIndex : pictureFormat) == 1;
}

// A key that reads as 0 gives way to the signature.
quint32 ProjectSettings::supplierId() const
{
    const quint32 id = quint32(hexTextToInt(supplierKey));
    return id ? id : fileSignature;
}

QString ProjectSettings::signatureText()
{
    return intToHexText(int(fileSignature), 8);
}

// The variant knows the member's type, and visiting it picks the matching overload at compile
// time. A type added to Setting::Member therefore needs a toText() and a fromText() of its own.
QString Setting::textOf(const ProjectSettings &settings) const
{
    return std::visit([&](auto member) { return toText(settings.*member); }, member);
}

void Setting::read(const QString &text, ProjectSettings &settings) const
{
    std::visit([&](auto member) { fromText(text, *this, settings.*member); }, member);
}

// The plus binds tighter than <<, so the closing frame lands behind the other lines.
QString settingsText(const ProjectSettings &settings)
{
    QStringList lines{frame};
    for (const Setting &setting : settingsTable)
        lines += lineOf(setting, settings);
    return (lines + settings.otherLines << frame).join(u'\n');
}

// The first line of a key wins. A repeated one is dropped and not kept among the other lines, else
// it would be written back beside the setting's own.
ProjectSettings parseSettings(const QStringList &lines)
{
    ProjectSettings settings;
    QVector<const Setting *> found;
    for (const QString &line : lines) {
        const Setting *setting = settingOf(line);
        if (setting && !found.contains(setting)) {
            // Just one space is taken off, the one that lineOf() puts behind the colon; a text's
            // own leading spaces stay.
            const QString value = line.mid(lineKeyOf(line).size());
            setting->read(value.startsWith(u' ') ? value.mid(1) : value, settings);
            found += setting;
        } else if (!setting && !line.trimmed().isEmpty() && line.trimmed() != frame) {
            settings.otherLines += line;
        }
    }
    return settings;
}

// Only settings that differ between `from` and `to` are written over, in each line that has their
// key. With volume 10 in `from`, 12 in `to` and 15 in the file, the file gets 12; if `to` still
// had 10, the 15 would stay.
QString updatedSettingsText(QStringList lines, const ProjectSettings &from, const ProjectSettings &to)
{
    if (lines.isEmpty())
        return settingsText(to);
    for (const Setting &setting : settingsTable) {
        const QString wanted = lineOf(setting, to);
        const bool isChanged = wanted != lineOf(setting, from);
        bool isThere = false;
        for (QString &line : lines)
            if (settingOf(line) == &setting) {
                line = isChanged ? wanted : line;
                isThere = true;
            }
        // A missing key goes in before the last frame, changed or not. The frame moves down with
        // each insertion, so several new keys keep the table's order. Without a frame,
        // lastIndexOf() gives -1 and the line goes to the top.
        if (!isThere)
            lines.insert(qMax(0, lines.lastIndexOf(frame)), wanted);
    }
    return lines.join(u'\n');
}

// A file that has both keys counts as current.
bool isPreviousFormat(const QStringList &lines)
{
    const auto has = [&lines](const char *key) {
        return std::any_of(lines.begin(), lines.end(),
                           [key](const QString &line) { return line.startsWith(QLatin1String(key)); });
    };
    return has("KQ9Type:") && !has("ICType:");
}
