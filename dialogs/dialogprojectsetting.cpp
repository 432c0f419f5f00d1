/*
 * Copies project settings into the fields of a form and back. load() and settings() walk the same
 * settingsTable, and what has no field keeps its original value. Three lists steer other fields
 * through their slots, which also run when load() changes those lists; RGB timing that is blanked
 * for one controller waits in savedRgbTiming for the next that uses it. Escape and the close
 * button both end in closeEvent(), which accepts the dialog unless the user wants to go on
 * editing.
 */
#include "dialogs/dialogprojectsetting.h"

#include "dialogs/ui_dialogprojectsetting.h"
#include "look/messages.h"
#include "look/smallscreens.h"

#include <QCloseEvent>
#include <QListView>
#include <QRegularExpressionValidator>

namespace {

// The panel's porches and sync widths, then its signal polarities.
const char *const timingFields[]{"lineEdit_HBPD",  "lineEdit_HFPD", "lineEdit_HSPW", "lineEdit_VBPD",
                                 "lineEdit_VFPD",  "lineEdit_VSPW", "checkBox_PCLK", "checkBox_HSYNC",
                                 "checkBox_VSYNC", "checkBox_DE",   "checkBox_BGR"};
// Matched with timingFields by index: 140 goes to the HBPD field, and the last five set check
// boxes.
const QStringList defaultTiming{"140", "160", "20", "20", "12", "3", "1", "1", "1", "1", "0"};

// Values travel as text: 1 or 0 for a check box, the index for a list. setFieldText() takes the
// same forms. A field has to be of one of these three classes, as the last cast is used untested.
QString fieldText(const QWidget *field)
{
    if (const auto *box = qobject_cast<const QCheckBox *>(field))
        return QString::number(box->isChecked());
    if (const auto *list = qobject_cast<const QComboBox *>(field))
        return QString::number(list->currentIndex());
    return qobject_cast<const QLineEdit *>(field)->text();
}

void setFieldText(QWidget *field, const QString &text)
{
    if (auto *box = qobject_cast<QCheckBox *>(field))
        box->setChecked(text == u'1');
    else if (auto *list = qobject_cast<QComboBox *>(field))
        list->setCurrentIndex(text.toInt());
    else
        qobject_cast<QLineEdit *>(field)->setText(text);
}

void hideItems(QComboBox *list, int first, int last, bool hide)
{
    // Hidden rows keep their index, so a stored index means the same whatever is hidden.
    auto *view = qobject_cast<QListView *>(list->view());
    for (int row = first; row <= last; ++row)
        view->setRowHidden(row, hide);
}

} // namespace

DialogProjectSetting::DialogProjectSetting(const ProjectSettings &settings, const QStringList &pageNames,
                                           Purpose purpose, QWidget *parent)
    : QDialog(parent, Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint)
    , ui(std::make_unique<Ui::DialogProjectSetting>())
    , original(settings)
    , purpose(purpose)
{
    ui->setupUi(this);
    ui->comboBox_SPage->addItems(pageNames);
    ui->lineEdit_DevNum->setEnabled(false);
    installValidators();
    load();
    activateLayouts(*this);
    // Exchanges the scroll area's own hint for the full size of its contents: with 600 for the
    // dialog, 200 for the area and 500 for the contents, it asks for 900.
    resize(sizeHint() - ui->scrollArea->sizeHint() + ui->contents->sizeHint());
}

// Defaulted here, where the form's class is complete, as unique_ptr needs it to be to delete the
// form.
DialogProjectSetting::~DialogProjectSetting() = default;

void DialogProjectSetting::installValidators()
{
    const auto install = [this](const char *pattern, const QList<QLineEdit *> &fields) {
        for (QLineEdit *field : fields)
            field->setValidator(new QRegularExpressionValidator(QRegularExpression(pattern), field));
    };
    install("[0-9]*",
            {ui->lineEdit_XSIZE, ui->lineEdit_HSPW, ui->lineEdit_HBPD, ui->lineEdit_HFPD, ui->lineEdit_YSIZE,
             ui->lineEdit_VSPW, ui->lineEdit_VBPD, ui->lineEdit_VFPD, ui->lineEdit_GeData, ui->lineEdit_BLON,
             ui->lineEdit_BLSP, ui->lineEdit_KPTM, ui->lineEdit_Volume});
    // From 1 to 32; after a 3, another 3 cannot be typed.
    install("[1-9]|[12][0-9]|3[0-2]", {ui->lineEdit_LangueNum});
    install("[A-Fa-f0-9Xx]+", {ui->lineEdit_DevAddr});
    install("[A-Fa-f0-9Xx,]+", {ui->lineEdit_StartBytes});
}

// The choices that others depend on stand first in the settings table. What they would change in fields that
// follow is overwritten with the project's own values.
void DialogProjectSetting::load()
{
    // The defaults go in before the slots run: for a controller without an RGB panel they are then
    // kept in savedRgbTiming and the fields blanked. The slots are called by hand, as a list that
    // is set to the index it already has sends no signal.
    setRgbTiming(defaultTiming);
    on_comboBox_ICType_currentIndexChanged(ui->comboBox_ICType->currentIndex());
    on_comboBox_FalshType_currentIndexChanged(ui->comboBox_FalshType->currentIndex());
    on_comboBox_RGBoutput_currentIndexChanged(ui->comboBox_RGBoutput->currentIndex());
    for (const Setting &setting : settingsTable)
        if (QWidget *field = fieldOf(setting))
            setFieldText(field, setting.textOf(original));
    // A converted project has its panel's timing before it has the controller that needs it.
    if (rgbTimingDisabled && (original.hbpd > 0 || original.vbpd > 0))
        savedRgbTiming = rgbTiming();
}

// Null for what the user cannot change here.
QWidget *DialogProjectSetting::fieldOf(const Setting &setting) const
{
    return setting.field ? findChild<QWidget *>(setting.field) : nullptr;
}

ProjectSettings DialogProjectSetting::settings() const
{
    ProjectSettings settings = original;
    for (const Setting &setting : settingsTable) {
        const QWidget *field = fieldOf(setting);
        if (!field)
            continue;
        const QString text = fieldText(field);
        // An empty number counts as 0, as with the blanked timing of a controller without an RGB
        // panel.
        const bool isNumber = std::holds_alternative<int ProjectSettings::*>(setting.member);
        setting.read(isNumber && text.isEmpty() ? QStringLiteral("0") : text, settings);
    }
    return settings;
}

void DialogProjectSetting::on_comboBox_ICType_currentIndexChanged(int index)
{
    const Controller &controller = controllerAt(index);
    ui->comboBox_FalshType->setEnabled(controller.has(Controller::TwoFlashes));
    // Where this changes the index, the list's own slot follows and resets the flash size.
    if (!controller.has(Controller::TwoFlashes))
        ui->comboBox_FalshType->setCurrentIndex(0);
    ui->checkBox_ByteSwap->setEnabled(controller.has(Controller::ByteSwap));
    ui->checkBox_ByteSwap->setChecked(controller.has(Controller::ByteSwapAtFirst));
    ui->checkBox_PageImageZip->setEnabled(controller.has(Controller::ZippedPages));
    if (!controller.has(Controller::ZippedPages))
        ui->checkBox_PageImageZip->setChecked(false);
    enableRgbTiming(controller.has(Controller::RgbPanel));
}

QStringList DialogProjectSetting::rgbTiming() const
{
    QStringList texts;
    for (const char *field : timingFields)
        texts += fieldText(findChild<QWidget *>(field));
    return texts;
}

void DialogProjectSetting::setRgbTiming(const QStringList &texts)
{
    for (int i = 0; i < texts.size(); ++i)
        setFieldText(findChild<QWidget *>(timingFields[i]), texts[i]);
}

void DialogProjectSetting::enableRgbTiming(bool enable)
{
    // From one controller without an RGB panel to another nothing may happen, or the blanks would
    // be saved over the kept timing.
    if (enable == !rgbTimingDisabled)
        return;
    if (enable) {
        setRgbTiming(savedRgbTiming);
    } else {
        savedRgbTiming = rgbTiming();
        setRgbTiming({"", "", "", "", "", "", "0", "0", "0", "0", "0"});
    }
    for (const char *field : timingFields)
        findChild<QWidget *>(field)->setEnabled(enable);
    rgbTimingDisabled = !enable;
}

void DialogProjectSetting::on_comboBox_FalshType_currentIndexChanged(int index)
{
    const bool isDouble = index == 1;
    // Sizes 0 to 8 go with a single flash, 9 and 10 with a double one. After a change the size
    // chosen before is hidden, so the choice moves to 9 or 3.
    hideItems(ui->comboBox_FlhSize, 0, 8, isDouble);
    hideItems(ui->comboBox_FlhSize, 9, 10, !isDouble);
    ui->comboBox_FlhSize->setCurrentIndex(isDouble ? 9 : 3);
}

void DialogProjectSetting::on_comboBox_RGBoutput_currentIndexChanged(int index)
{
    hideItems(ui->comboBox_RGBIF, 1, 1, index == 0);
    // Item 1 is hidden now, so it must not stay chosen.
    if (index == 0)
        ui->comboBox_RGBIF->setCurrentIndex(0);
}

// Escape is the close button.
void DialogProjectSetting::reject()
{
    close();
}

void DialogProjectSetting::closeEvent(QCloseEvent *event)
{
    // The base class's closeEvent() is not called, as it would turn to reject(), which here calls
    // close() again.
    if (mayChangeResolution())
        QDialog::done(Accepted);
    else
        event->ignore();
}

// False: the user wants to go on editing.
bool DialogProjectSetting::mayChangeResolution()
{
    const ProjectSettings changed = settings();
    const bool isSame = changed.lcdWidth == original.lcdWidth && changed.lcdHeight == original.lcdHeight;
    if (isSame || purpose == Purpose::NewProject)
        return true;
    const auto answer = ask(tr("Modifying the resolution may cause the page to be distorted, are you sure to "
                               "modify it?"),
                            tr("Message"), QMessageBox::Yes | QMessageBox::No | QMessageBox::Cancel,
                            QMessageBox::Cancel, this);
    // No puts the old size back and lets the window close with the other changes kept; Yes closes
    // with the new size; Cancel leaves the fields and the window as they are.
    if (answer == QMessageBox::No) {
        ui->lineEdit_XSIZE->setText(QString::number(original.lcdWidth));
        ui->lineEdit_YSIZE->setText(QString::number(original.lcdHeight));
    }
    return answer != QMessageBox::Cancel;
}
