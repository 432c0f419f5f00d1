/*
 * Turns the project's settings into the parameter block of the image. collectUiConfig copies them
 * field by field, narrowed to the width of each field, and hands the finished block to sealed. The
 * helpers read hexadecimal texts and gather tick boxes into bytes.
 */
#include "flash/parameters.h"

#include "common/text.h"

namespace {

bool hasPrefix(const QString &text)
{
    return text.contains(u'x', Qt::CaseInsensitive);
}

quint32 hexadecimal(const QString &text)
{
    // Even without an x the text counts as hexadecimal: "10" gives 16, and one that is no number
    // gives 0.
    return hasPrefix(text) ? quint32(hexTextToInt(text)) : text.trimmed().toUInt(nullptr, 16);
}

// "0x5A,0xA5", "5A,A5": only the digits and the letter x count. A text without two whole numbers gives the
// usual bytes, in the order in which modules have always had them then.
std::array<quint8, 2> headerBytes(QString text)
{
    // Brings the short form into the long one: "5A,A5" becomes "0x5A0xA5", which is also what
    // "0x5A,0xA5" comes to once its comma is dropped below.
    if (!hasPrefix(text))
        text = "0x" + text.split(u',').join(QLatin1String("0x"));
    QString spelled;
    for (QChar letter : text)
        if (QStringLiteral("0123456789abcdefABCDEFxX").contains(letter))
            spelled += letter;
    // Two bytes with their prefixes take eight letters: "5,A5" comes to only seven and gets the
    // usual bytes.
    if (spelled.size() < 8)
        return {0xA5, 0x5A};
    // The prefixes fill places 0, 1, 4 and 5, so "0x5A0xA5" gives 0x5A from places 2 and 3 and
    // 0xA5 from 6 and 7.
    return {hexPairToByte(spelled[2], spelled[3]), hexPairToByte(spelled[6], spelled[7])};
}

// Each box that is ticked sets its bit.
quint8 bits(std::initializer_list<std::pair<bool, int>> boxes)
{
    // `bit` is a mask and not a position, and the masks of one call have to fit into a byte.
    int value = 0;
    for (const auto &[isTicked, bit] : boxes)
        value |= isTicked ? bit : 0;
    return quint8(value);
}

} // namespace

UiConfig collectUiConfig(const ProjectSettings &project)
{
    const QDate date = project.buildTimestamp.date();
    UiConfig config;
    // Years count from 2023: 2025 gives 2, and earlier ones give 0.
    config.buildYear = quint8(qMax(date.year() - 2023, 0));
    config.buildMonth = quint8(date.month());
    config.buildDay = quint8(date.day());
    config.buildSeconds = quint32(project.buildTimestamp.time().msecsSinceStartOfDay() / 1000);
    config.icCode = quint8(project.controller().code);
    config.colorFormat = quint8(project.colorOutputIndex);
    config.rotate = quint8(project.rotationIndex);
    config.options = bits({{project.autoDimming, UiConfig::AutoDimming},
                           {project.keyBeep, UiConfig::KeyBeep},
                           {project.initVariables, UiConfig::InitVariables}});
    // Parity 1 and 2 set one bit each; with another value both stay clear.
    config.commOptions = bits({{project.modbusMaster, UiConfig::ModbusMaster},
                               {project.noReply, UiConfig::NoReply},
                               {project.noCrc, UiConfig::NoCrc},
                               {project.parity == 1, UiConfig::EvenParity},
                               {project.parity == 2, UiConfig::OddParity}});
    config.baudIndex = quint8(project.baudIndex);
    config.cmdHeader = headerBytes(project.startBytes);
    config.flashSize = quint8(project.flashSize);
    config.polarity = bits({{project.pclkFalling, UiConfig::PclkFalling},
                            {project.hsyncHigh, UiConfig::HsyncHigh},
                            {project.vsyncHigh, UiConfig::VsyncHigh},
                            {project.deHigh, UiConfig::DeHigh},
                            {project.bgrOrder, UiConfig::BgrOrder}});
    config.xSize = quint16(project.lcdWidth);
    config.ySize = quint16(project.lcdHeight);
    config.vbpd = quint16(project.vbpd);
    config.vfpd = quint16(project.vfpd);
    config.vspw = quint16(project.vspw);
    config.hbpd = quint16(project.hbpd);
    config.hfpd = quint16(project.hfpd);
    config.hspw = quint16(project.hspw);
    config.supplierKey = project.supplierId();
    config.editorVersion = versionText(project.supplierVersion);
    config.userId = hexadecimal(project.userKey);
    config.userVersion = versionText(project.userVersion);
    config.startPage = quint16(project.startPage);
    config.gestureData = quint8(project.gestureData);
    config.brightness = quint8(project.brightness);
    config.sleepBrightness = quint8(project.sleepBrightness);
    config.holdTime = quint16(project.holdTime);
    // A volume outside 0 to 16 becomes 16, so that -1 does not turn into 255.
    config.volume = quint8(project.volume < 0 || project.volume > 16 ? 16 : project.volume);
    config.deviceAddress = quint8(hexadecimal(project.deviceAddress));
    config.languageCount = quint8(project.languageCount);
    config.byteSwap = project.byteSwap;
    // Comes last, as sealed works on the block as it stands: a field set afterwards would be
    // missing from what it returns.
    return sealed(config);
}
