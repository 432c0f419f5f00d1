#include "look/directeditor.h"

#include "common/hexlists.h"
#include "look/ui_directeditor.h"

#include <QRegularExpressionValidator>
#include <QSignalBlocker>

namespace {

constexpr int textType = 7; // behind the ValueTypes
constexpr int shortType = int(ValueType::Short);

CharWidth charWidthOf(DirectEditor::Kind kind)
{
    return kind == DirectEditor::Kind::Command ? CharWidth::Byte : CharWidth::Word;
}

} // namespace

DirectEditor::DirectEditor(QWidget *parent, Kind kind)
    : QDialog(parent)
    , ui(new Ui::DirectEditor)
    , kind(kind)
{
    ui->setupUi(this);
    ui->frame_command->setVisible(kind == Kind::Command);
    ui->comboBox_dataType->setCurrentIndex(shortType);
    const auto limitDigits = [this](QLineEdit *edit, const char *pattern) {
        edit->setValidator(new QRegularExpressionValidator(QRegularExpression(pattern), this));
    };
    limitDigits(ui->lineEdit_Od, "(0[xX])?[0-9A-Fa-f]{0,2}");
    limitDigits(ui->lineEdit_Addr, "(0[xX])?[0-9A-Fa-f]{0,4}");
    connect(ui->pushButton_cancel, &QPushButton::clicked, this, &QDialog::reject);
}

DirectEditor::~DirectEditor() = default;

void DirectEditor::loadData()
{
    ui->lineEdit_Od->setText(cmdText);
    ui->lineEdit_Addr->setText(addrText);
    ui->lineEdit_Data->setText(spacedHexBytes(withoutBlanks(hexData.toUpper())));

    const int encoding = ui->comboBox_encode->findText(dataTypeName, Qt::MatchFixedString);
    const int type = ui->comboBox_dataType->findText(dataTypeName, Qt::MatchFixedString);
    ui->comboBox_encode->setCurrentIndex(qMax(0, encoding));
    if (encoding >= 0)
        ui->comboBox_dataType->setCurrentIndex(textType);
    else if (dataTypeName.isEmpty())
        ui->comboBox_dataType->setCurrentIndex(int(ValueType::Int));
    else
        ui->comboBox_dataType->setCurrentIndex(type < 0 ? shortType : type);
    showTyped();
    ui->lineEdit_originalData->setFocus();
}

void DirectEditor::on_lineEdit_originalData_textChanged(const QString &typed)
{
    QString hex;
    if (!typed.isEmpty() && isText())
        hex = textToHexBytes(typed, TextEncoding(ui->comboBox_encode->currentIndex()));
    else if (!typed.isEmpty())
        hex = listToHexBytes(typed, ValueType(ui->comboBox_dataType->currentIndex()), charWidthOf(kind));
    ui->lineEdit_Data->setText(hex);
}

void DirectEditor::on_comboBox_dataType_currentIndexChanged(int)
{
    showTyped();
}

void DirectEditor::on_comboBox_encode_currentIndexChanged(int)
{
    showTyped();
}

void DirectEditor::on_pushButton_ok_clicked()
{
    hexData = withoutBlanks(ui->lineEdit_Data->text());
    dataTypeName = (isText() ? ui->comboBox_encode : ui->comboBox_dataType)->currentText();
    cmdText = ui->lineEdit_Od->text();
    addrText = ui->lineEdit_Addr->text();
    emit SendData();
    accept();
}

// Another type reads the same bytes in another way; they change only when the user types.
void DirectEditor::showTyped()
{
    const QSignalBlocker keepsHex(ui->lineEdit_originalData);
    const QString hex = ui->lineEdit_Data->text();
    QString typed;
    if (!hex.isEmpty() && isText()) {
        typed = hexBytesToText(hex, TextEncoding(ui->comboBox_encode->currentIndex()));
        while (typed.endsWith(QChar(0))) // what is typed behind the terminator would be lost
            typed.chop(1);
    } else if (!hex.isEmpty()) {
        typed = hexBytesToList(hex, ValueType(ui->comboBox_dataType->currentIndex()), charWidthOf(kind));
    }
    ui->lineEdit_originalData->setText(typed);
    ui->comboBox_encode->setEnabled(isText());
}

bool DirectEditor::isText() const
{
    return ui->comboBox_dataType->currentIndex() == textType;
}
