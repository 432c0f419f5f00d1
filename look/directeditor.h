#pragma once

#include <QDialog>
#include <memory>

namespace Ui {
class DirectEditor;
}

// Edits hexadecimal bytes as typed values or as a text. The owner fills the texts, calls loadData() and
// open(), and reads the texts again at SendData().
class DirectEditor : public QDialog
{
    Q_OBJECT

public:
    enum class Kind {
        Value,
        Command
    }; // a command has a function and an address, too, and packs chars into bytes

    explicit DirectEditor(QWidget *parent, Kind kind = Kind::Value);
    ~DirectEditor() override;

    void loadData();

    QString hexData;
    QString dataTypeName; // of the last OK; for a text its encoding
    QString cmdText, addrText;

signals:
    void SendData();

private slots:
    void on_lineEdit_originalData_textChanged(const QString &typed);
    void on_comboBox_dataType_currentIndexChanged(int type);
    void on_comboBox_encode_currentIndexChanged(int encoding);
    void on_pushButton_ok_clicked();

private:
    void showTyped();
    bool isText() const;

    std::unique_ptr<Ui::DirectEditor> ui;
    const Kind kind;
};
