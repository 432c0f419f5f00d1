// The tab in which variables of the running module are read and written.
#pragma once

#include "emulator/shell/variablemodel.h"
#include "format/uiconfig.h"

#include <QWidget>
#include <memory>

class WorkThread;

namespace Ui {
class DialogReg;
}

class DialogReg : public QWidget
{
    Q_OBJECT

public:
    explicit DialogReg(WorkThread &workThread);
    ~DialogReg() override;

    // Lists the variables of an image that now runs; nothing can be read or written when it does not.
    void AddrInit(const QString &folder, const UiConfig &config, bool isRunning);

protected:
    bool eventFilter(QObject *table, QEvent *event) override;

private slots:
    void OnSelectChanged();
    void on_pushButton_VarRead_clicked();
    void on_pushButton_VarWrite_clicked();
    void on_tableWidget_clicked(const QModelIndex &cell);
    void on_tableWidget_doubleClicked(const QModelIndex &cell);
    void on_tableWidget_customContextMenuRequested(const QPoint &place);

private:
    void prepareTable();
    void checkAddress(const QString &typed);
    QString completedAddress();
    void showInTopBar(const AddressRow &row, const QString &value);
    VariableType topBarType() const;
    void readRow(const QPersistentModelIndex &cell);

    void writeVariable(const QString &address, const QString &typed, const VariableType &type);
    void showReadFrame(const QString &address, const QString &value, const VariableType &type);
    void showFrame(const QByteArray &body);

    std::unique_ptr<Ui::DialogReg> ui;
    WorkThread &workThread;
    VariableModel variables;
    UiConfig config;
};
