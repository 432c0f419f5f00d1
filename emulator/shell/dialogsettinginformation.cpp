#include "emulator/shell/dialogsettinginformation.h"

#include "common/text.h"
#include "emulator/shell/configtext.h"
#include "emulator/shell/ui_dialogsettinginformation.h"

namespace {

void display(QComboBox *box, const QString &choice)
{
    box->clear();
    if (!choice.isEmpty())
        box->addItem(choice);
}

void display(QLineEdit *edit, int number)
{
    edit->setText(QString::number(number));
}

} // namespace

Dialogsettinginformation::Dialogsettinginformation()
    : ui(new Ui::Dialogsettinginformation)
{
    ui->setupUi(this);
    setWindowFlags(Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);
    setAttribute(Qt::WA_QuitOnClose, false);
    for (QWidget *choice : findChildren<QWidget *>())
        if (qobject_cast<QComboBox *>(choice) || qobject_cast<QCheckBox *>(choice)) {
            choice->setAttribute(Qt::WA_TransparentForMouseEvents); // as readable as the texts, but fixed
            choice->setFocusPolicy(Qt::NoFocus);
        }
    for (QLineEdit *edit : findChildren<QLineEdit *>())
        edit->setFocusPolicy(Qt::ClickFocus);
}

Dialogsettinginformation::~Dialogsettinginformation() = default;

void Dialogsettinginformation::DialogInfo_Show_Setting(const UiConfig &config)
{
    showGeneral(config);
    showApplication(config);
    showCommunication(config);
    showPanel(config);
}

void Dialogsettinginformation::showGeneral(const UiConfig &config)
{
    const QString controller = controllerName(config.icType);
    display(ui->comboBox_ICType, controller.isEmpty() ? controllerName(0) : controller);
    QString flashType;
    if (controller == "KQ510")
        flashType = config.flashSize & 0x80 ? "NandFlash" : "NorFlash";
    else if (controller == "KQ9010")
        flashType = "NorFlash";
    display(ui->comboBox_FalshType, flashType);
    display(ui->comboBox_FlhSize, flashSizeName(config.flashSize));
    display(ui->comboBox_Rotate,
            QStringLiteral("%1 Degree").arg(config.rotate > 3 ? 0 : 90 * config.rotate, 3));
    display(ui->lineEdit_LangueNum, config.languageCount);

    ui->checkBox_AutoBL->setChecked(config.options & UiConfig::AutoDimming);
    display(ui->lineEdit_BLON, config.brightness);
    display(ui->lineEdit_KPTM, config.holdTime);
    display(ui->lineEdit_BLSP, config.sleepBrightness);
}

void Dialogsettinginformation::showApplication(const UiConfig &config)
{
    display(ui->comboBox_RGBIF, colourFormatName(config.colorFormat));
    display(ui->comboBox_SPage, "Page" + intToDecTextPadded(config.startPage, 4));
    display(ui->comboBox_NdlDType, "aRGB4444");
    display(ui->lineEdit_GeData, config.gestureData);
    display(ui->lineEdit_Volume, config.volume > 16 ? 10 : config.volume);
    ui->checkBox_KeyBeep->setChecked(config.options & UiConfig::KeyBeep);
    ui->checkBox_InitVar->setChecked(config.options & UiConfig::InitVariables);
}

void Dialogsettinginformation::showCommunication(const UiConfig &config)
{
    static const QStringList parities{"None", "Even", "Odd", "Odd"};
    display(ui->comboBox_BAUD, baudRateName(config.baudIndex));
    display(ui->comboBox_EOCheck, parities[config.commOptions >> 3 & 3]);
    ui->checkBox_NoFB->setChecked(config.commOptions & UiConfig::NoReply);
    ui->checkBox_NoCRC->setChecked(config.commOptions & UiConfig::NoCrc);
    ui->lineEdit_StartBytes->setText(intToHexText(config.cmdHeader[0], 2) + ',' +
                                     intToHexText(config.cmdHeader[1], 2));

    ui->checkBox_ModbusM->setChecked(config.commOptions & UiConfig::ModbusMaster);
    ui->lineEdit_DevAddr->setText(intToHexText(config.deviceAddress, 2));
    ui->lineEdit_DevNum->setText("1");
    ui->lineEdit_USER_KEY->setText(intToHexText(int(config.userId), 8));
    ui->lineEdit_UserVER->setText(textOf(config.userVersion));
}

void Dialogsettinginformation::showPanel(const UiConfig &config)
{
    display(ui->lineEdit_XSIZE, config.xSize);
    display(ui->lineEdit_YSIZE, config.ySize);
    const std::pair<QLineEdit *, int> timings[] = {
        {ui->lineEdit_VBPD, config.vbpd}, {ui->lineEdit_VFPD, config.vfpd}, {ui->lineEdit_VSPW, config.vspw},
        {ui->lineEdit_HBPD, config.hbpd}, {ui->lineEdit_HFPD, config.hfpd}, {ui->lineEdit_HSPW, config.hspw}};
    const bool hasTimings = !QVector<int>{0, 1, 2, 6, 7}.contains(config.icType);
    for (const auto &[edit, value] : timings)
        edit->setText(hasTimings ? QString::number(value) : QString());

    const std::pair<QCheckBox *, int> polarities[] = {{ui->checkBox_PCLK, UiConfig::PclkFalling},
                                                      {ui->checkBox_HSYNC, UiConfig::HsyncHigh},
                                                      {ui->checkBox_VSYNC, UiConfig::VsyncHigh},
                                                      {ui->checkBox_DE, UiConfig::DeHigh},
                                                      {ui->checkBox_BGR, UiConfig::BgrOrder}};
    for (const auto &[box, bit] : polarities)
        box->setChecked(config.polarity & bit);
}

void Dialogsettinginformation::DialogInfo_Clear_Setting()
{
    for (QComboBox *box : findChildren<QComboBox *>())
        box->clear();
    for (QLineEdit *edit : findChildren<QLineEdit *>())
        edit->clear();
    for (QCheckBox *box : findChildren<QCheckBox *>())
        box->setChecked(box == ui->checkBox_UserByte);
}
