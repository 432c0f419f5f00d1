/*
 * Builds a grid of captions and values once, then merely exchanges the value texts. settingsOf
 * turns a UiConfig into groups of caption and text; the constructor runs it on a default config to
 * learn the layout and keeps one label per setting in values. DialogInfo_Show_Setting runs it
 * again on the real config and fills those labels in the same order. This works as long as
 * settingsOf yields the same groups with the same number of settings for every config, so a
 * setting that does not apply must stay in the list with an empty text.
 */
#include "emulator/shell/dialogsettinginformation.h"

#include "common/text.h"
#include "emulator/shell/configtext.h"
#include "look/theme.h"

#include <QGridLayout>
#include <QLabel>
#include <QVariant>

namespace {

struct Setting
{
    QString caption, value;
};

struct SettingsGroup
{
    QString title;
    QVector<Setting> settings;
};

QString text(int number)
{
    return QString::number(number);
}

// Takes a masked option as it is: whichever bit is set, a result other than 0 means "Yes".
QString yesOrNo(int bits)
{
    return bits ? QStringLiteral("Yes") : QStringLiteral("No");
}

// Bit 7 of the size code counts for the KQ510 alone: there 0x83 is "NandFlash" and 0x03
// "NorFlash". A KQ9010 is "NorFlash" with either, and other controllers leave the text empty.
QString flashTypeName(const UiConfig &config)
{
    const QString controller = config.controller().name;
    if (controller == "KQ510" && config.flashSize & 0x80)
        return "NandFlash";
    return controller == "KQ510" || controller == "KQ9010" ? "NorFlash" : QString();
}

SettingsGroup general(const UiConfig &config)
{
    const QString controller = config.controller().name;
    // The rotation counts quarter turns: 1 shows 90 and 3 shows 270, while a code above 3 shows 0.
    // A controller without a name is shown as "KQ570", with an empty flash type.
    return {"General",
            {{"MCU Type", controller.isEmpty() ? "KQ570" : controller},
             {"Flash Type", flashTypeName(config)},
             {"Flash Size", flashSizeName(config.flashSize)},
             {"Rotate", text(config.rotate > 3 ? 0 : 90 * config.rotate) + " Degree"},
             {"Num of Language", text(config.languageCount)}}};
}

SettingsGroup application(const UiConfig &config)
{
    // A volume above 16 is out of range and shows as 10.
    return {"Application",
            {{"RGB Format", colourFormatName(config.colorFormat)},
             {"Startup Page", "Page" + intToDecTextPadded(config.startPage, 4)},
             {"Gesture data", text(config.gestureData)},
             {"Volume (0~16)", text(config.volume > 16 ? 10 : config.volume)},
             {"Key with beep", yesOrNo(config.options & UiConfig::KeyBeep)},
             {"Initialize variable", yesOrNo(config.options & UiConfig::InitVariables)}}};
}

SettingsGroup communication(const UiConfig &config)
{
    // Bits 3 and 4 of commOptions choose the parity: 0x08 gives 1, "Even", and 0x10 gives 2,
    // "Odd". Two bits reach 3 at most, so four entries cover every case.
    static const char *const parities[] = {"None", "Even", "Odd", "Odd"};
    return {
        "Communication",
        {{"Baudrate", baudRateName(config.baudIndex)},
         {"Parity", parities[config.commOptions >> 3 & 3]},
         {"No reply", yesOrNo(config.commOptions & UiConfig::NoReply)},
         {"No CRC padding", yesOrNo(config.commOptions & UiConfig::NoCrc)},
         {"CMD header", intToHexText(config.cmdHeader[0], 2) + ',' + intToHexText(config.cmdHeader[1], 2)}}};
}

SettingsGroup backlight(const UiConfig &config)
{
    return {"Backlight",
            {{"Auto Dimming", yesOrNo(config.options & UiConfig::AutoDimming)},
             {"Normal(10~63)", text(config.brightness)},
             {"Hold time(S)", text(config.holdTime)},
             {"Sleep(0~63)", text(config.sleepBrightness)}}};
}

SettingsGroup userInformation(const UiConfig &config)
{
    return {"User Information",
            {{"User ID", intToHexText(int(config.userId), 8)}, {"Version", textOf(config.userVersion)}}};
}

SettingsGroup modbus(const UiConfig &config)
{
    return {"Modbus",
            {{"Master mode", yesOrNo(config.commOptions & UiConfig::ModbusMaster)},
             {"Device Addr", intToHexText(config.deviceAddress, 2)}}};
}

// Serves both directions of the panel; the caller passes the pixels and timings of one axis.
SettingsGroup panelAxis(const UiConfig &config, const char *title, int pixels, int bpd, int fpd, int spw)
{
    // For these codes the three timings stay empty, but their rows remain so that the count of
    // settings does not change.
    const bool hasTimings = !QVector<int>{0, 1, 2, 6, 7}.contains(config.icCode);
    const auto timing = [=](int value) { return hasTimings ? text(value) : QString(); };
    return {title,
            {{"Pixel", text(pixels)}, {"BPD", timing(bpd)}, {"FPD", timing(fpd)}, {"SPW", timing(spw)}}};
}

SettingsGroup signalPolarity(const UiConfig &config)
{
    // Tests one bit of polarity for each row.
    const auto has = [&](int bit) { return yesOrNo(config.polarity & bit); };
    return {"TFT panel: Signal polarity",
            {{"PCLK_Falling", has(UiConfig::PclkFalling)},
             {"HSYNC_High", has(UiConfig::HsyncHigh)},
             {"VSYNC_High", has(UiConfig::VsyncHigh)},
             {"DE_High", has(UiConfig::DeHigh)},
             {"BGR", has(UiConfig::BgrOrder)}}};
}

// Three side by side.
QVector<SettingsGroup> settingsOf(const UiConfig &config)
{
    // The order decides the place in the grid and which label gets which value. Groups may be
    // moved or added here, but never depending on config.
    return {general(config),
            application(config),
            communication(config),
            backlight(config),
            userInformation(config),
            modbus(config),
            panelAxis(config, "TFT panel: Horizontal", config.xSize, config.hbpd, config.hfpd, config.hspw),
            panelAxis(config, "TFT panel: Vertical", config.ySize, config.vbpd, config.vfpd, config.vspw),
            signalPolarity(config)};
}

// The label has no parent yet; it gets one when it is added to the layout.
QLabel *valueLabel()
{
    auto *label = new QLabel;
    label->setTextFormat(Qt::PlainText); // an image may hold any text
    label->setTextInteractionFlags(Qt::TextSelectableByMouse);
    return label;
}

} // namespace

Dialogsettinginformation::Dialogsettinginformation()
{
    setWindowTitle("Information");
    // CustomizeWindowHint drops the default title bar buttons, so that just the title and the
    // close button remain.
    setWindowFlags(Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);
    // Left open, this window does not keep the program running after the main window is closed.
    setAttribute(Qt::WA_QuitOnClose, false);
    auto *groups = new QGridLayout(this);
    // A default config is enough here, since titles and captions do not depend on it. Its values
    // are not shown.
    for (const SettingsGroup &group : settingsOf({})) {
        auto *frame = new QFrame;
        frame->setProperty("section", true);
        auto *rows = new QGridLayout(frame);
        auto *title = new QLabel(group.title);
        title->setProperty("heading", true);
        rows->addWidget(title, 0, 0, 1, 2);
        for (const Setting &setting : group.settings) {
            // The title takes row 0, so the first setting gets row 1 and each further one the next
            // free row.
            const int row = rows->rowCount();
            rows->addWidget(new QLabel(setting.caption), row, 0);
            // Appended in the order in which DialogInfo_Show_Setting walks the settings.
            values += valueLabel();
            rows->addWidget(values.last(), row, 1);
        }
        rows->setColumnMinimumWidth(0, scaled(125)); // so that all values stand in three columns
        rows->setColumnStretch(1, 1);
        // An empty row below takes the spare height, so that the settings of a short group stay at
        // the top beside a taller one.
        rows->setRowStretch(rows->rowCount(), 1);
        // count() is still the number of groups placed before: the fifth sees 4 and goes to row 1,
        // column 1.
        groups->addWidget(frame, groups->count() / 3, groups->count() % 3);
    }
}

void Dialogsettinginformation::DialogInfo_Show_Setting(const UiConfig &config)
{
    auto value = values.begin();
    // The iterator runs on across the groups without a test for the end, relying on as many
    // settings as the constructor saw.
    for (const SettingsGroup &group : settingsOf(config))
        for (const Setting &setting : group.settings)
            (*value++)->setText(setting.value);
}

// Empties the values and leaves the captions, so the labels can be filled again.
void Dialogsettinginformation::DialogInfo_Clear_Setting()
{
    for (QLabel *value : qAsConst(values))
        value->clear();
}
