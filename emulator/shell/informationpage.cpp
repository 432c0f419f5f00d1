/*
 * Fills the labels with the settings of an image and keeps a log below them. For a new image
 * showFile comes first, as it empties the log; lines added after it stay until the next file.
 */
#include "emulator/shell/informationpage.h"

#include "common/text.h"
#include "emulator/shell/configtext.h"
#include "emulator/shell/ui_informationpage.h"

InformationPage::InformationPage(QWidget *parent)
    : QWidget(parent)
    , ui(new Ui::InformationPage)
{
    ui->setupUi(this);
    for (QLabel *label : findChildren<QLabel *>())
        label->setTextFormat(Qt::PlainText); // an image may hold any text
}

// Stands here because deleting ui needs the complete Ui::InformationPage.
InformationPage::~InformationPage() = default;

void InformationPage::showLoading()
{
    // Goes in as HTML for its colour, past log() and its check for repeated lines.
    ui->textEdit->appendHtml("<font color='red'>Loading...</font>");
}

void InformationPage::showFile(const QString &path, qint64 size)
{
    ui->label_PathStr->setText("Path: " + path);
    // 1 << 20 bytes are one MB, so 16777216 shows as "16.00 MB".
    ui->label_Filesize->setText(QString::number(double(size) / (1 << 20), 'f', 2) + " MB");
    // This also removes the "Loading..." line.
    ui->textEdit->clear();
    log("File size:" + QString::number(size));
}

void InformationPage::showInformation(const UiConfig &config)
{
    // Only the low four bits pick the controller: 0x12 is looked up as 2. The baud index below is
    // cut in the same way.
    const QString name = controllerWithCode(config.icCode & 0x0F).name;
    ui->label_ICType->setText(name.isEmpty() ? "KQxxxx" : name);
    ui->label_RGBFormat->setText(colourFormatName(config.colorFormat));
    ui->label_BdRate->setText(baudRateName(config.baudIndex & 0x0F));
    ui->label_Flashsize->setText(flashSizeName(config.flashSize));
    ui->label_EditorVer->setText(textOf(config.editorVersion));
    ui->label_UserID->setText(intToHexText(int(config.userId), 8));
    ui->label_UserVer->setText(textOf(config.userVersion));
    ui->label_DevAddr->setText(intToHexText(config.deviceAddress, 2));
    ui->label_LCDresulution->setText(QStringLiteral("%1*%2").arg(config.xSize).arg(config.ySize));
}

void InformationPage::clearInformation()
{
    for (QLabel *value :
         {ui->label_ICType, ui->label_RGBFormat, ui->label_BdRate, ui->label_Flashsize, ui->label_EditorVer,
          ui->label_UserID, ui->label_UserVer, ui->label_DevAddr, ui->label_LCDresulution})
        value->clear();
}

void InformationPage::log(const QString &line)
{
    // Compares whole lines, so a text that is merely part of an earlier line is still added.
    if (!ui->textEdit->toPlainText().split('\n').contains(line))
        ui->textEdit->appendPlainText(line);
}
