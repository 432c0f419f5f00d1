#pragma once

#include "debugger/commandrow.h"
#include "debugger/cyclicsender.h"
#include "debugger/devicemonitor.h"
#include "debugger/hiddevices.h"
#include "debugger/messagemodel.h"
#include "debugger/transport.h"

#include <QDialog>
#include <QSettings>
#include <memory>

class CommandModel;
class QCheckBox;
class QLineEdit;
class QPushButton;

namespace Ui {
class Dialog;
}

// The debugger's window: the command table, the message log and the line to the module.
class Dialog : public QDialog
{
    Q_OBJECT

public:
    explicit Dialog(QWidget *parent = nullptr);
    ~Dialog() override;

    void openTransport(std::unique_ptr<Transport> candidate);

protected:
    void closeEvent(QCloseEvent *event) override;
    void showEvent(QShowEvent *) override {} // placed by the window manager, like any main window
    void reject() override {}                // Escape belongs to the cell that is being edited

private slots:
    void on_tabWidget_currentChanged();
    void on_comboBox_Baudrate_activated(int index);
    void on_comboBox_Comm_activated(int);
    void on_pushButton_OpenCom_clicked();
    void on_pushButton_ConnectHID_clicked();

    void on_pushButton_LoadCommand_clicked();
    bool on_pushButton_SaveCommand_clicked(); // false when nothing was saved
    void on_pushButton_ClearCommand_clicked();
    void on_pushButton_SaveMessage_clicked();

    void on_pushButton_SendAll_clicked();
    void on_pushButton_SendAll_2_clicked() { on_pushButton_SendAll_clicked(); }
    void on_pushButton_Start_Loop_clicked();

private:
    // What the two lines have in common in the window.
    struct TransportTab
    {
        QString source; // in the log and in message titles
        QString closedText, closedMessage;
        QPushButton *openButton;
        QLineEdit *header;
        QCheckBox *crc;
        QVector<QWidget *> settings; // fixed while the line is open
    };

    void prepareForm();
    void loadSettings();
    void saveSettings();
    void rememberFolders();

    const TransportTab &currentTab() const;
    void openSerialPort();
    void connectHidDevice();
    void closeTransport();
    void updateControls();

    void refreshDevices();
    void handleArrival(DeviceMonitor::Kind kind, const QString &name);
    void handleRemoval(DeviceMonitor::Kind kind, const QString &name);
    void handleLost();
    void logEvent(const QString &source, const QString &text);

    FrameOptions frameOptions() const;
    QByteArray startBytes() const;
    bool isReadyToSend();
    void sendOne(const CommandRow &command);
    void sendBodies(const QVector<QByteArray> &bodies);
    void startOrStopCycle();
    void warnOfLongRows();
    void receive(const QByteArray &bytes);
    bool saveText(const QString &title, const QString &filter,
                  const QString &text); // false when nothing was saved

    std::unique_ptr<Ui::Dialog> ui;
    QVector<TransportTab> tabs;
    CommandModel *commands;
    MessageModel messages;
    bool isFollowingLog = true;

    std::unique_ptr<Transport> transport; // none while closed
    FrameSplitter splitter;
    CyclicSender cyclicSender;
    DeviceMonitor deviceMonitor;
    QTimer refreshTimer;
    QString openPortName;          // the last one, chosen again when it comes back
    QVector<HidDevice> hidDevices; // as their box lists them

    QSettings settings;
    QString lastLoadPath, lastSavePath;
    bool noAppendHeader = false, noAppendLength = false;
};
