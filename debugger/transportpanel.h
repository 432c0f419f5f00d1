#pragma once

#include "debugger/devicemonitor.h"
#include "debugger/hiddevices.h"
#include "debugger/transport.h"

#include <QTabWidget>
#include <QTimer>
#include <memory>

class QCheckBox;
class QLineEdit;
class QPushButton;

namespace Ui {
class TransportPanel;
}

// The settings of the line to the module, a tab for each kind, and the one line that is open.
class TransportPanel : public QTabWidget
{
    Q_OBJECT

public:
    explicit TransportPanel(QWidget *parent = nullptr);
    ~TransportPanel() override;

    void openTransport(std::unique_ptr<Transport> candidate);
    void closeTransport();

    bool isReadyToSend();                         // tells the user what is missing
    bool send(const QVector<QByteArray> &frames); // false when the line is closed
    void dropUnsent() { drop(Transport::Drop::Waiting); }

    bool isHid() const;
    bool hasCrc() const;
    QByteArray startBytes() const;

signals:
    void received(const QByteArray &bytes);
    void sent();
    void closed();
    void dropped(int frames); // the last ones that were sent
    void sendSelectedRequested();
    void eventHappened(const QString &source, const QString &text); // for the log: "Uart", "Remove ttyUSB0"

private slots:
    void on_comboBox_Baudrate_activated(int index);
    void on_comboBox_Comm_activated(int);
    void on_pushButton_OpenCom_clicked();
    void on_pushButton_ConnectHID_clicked();

private:
    // What the kinds of line have in common.
    struct Tab
    {
        QString source; // in the log
        QString closedText, closedMessage;
        QPushButton *openButton, *sendButton;
        QLineEdit *header;
        QCheckBox *crc;
        QVector<QWidget *> settings; // fixed while the line is open
    };

    const Tab &currentTab() const { return tabs[currentIndex()]; }
    void openSerialPort();
    void connectHidDevice();
    void drop(Transport::Drop drop);
    void updateControls();

    void refreshDevices();
    void refreshSerialPorts();
    void refreshHidDevices();
    void reportNoMonitor();
    void handleArrival(DeviceMonitor::Kind kind, const QString &name);
    void handleRemoval(DeviceMonitor::Kind kind, const QString &name);
    void handleLost();

    std::unique_ptr<Ui::TransportPanel> ui;
    QVector<Tab> tabs; // in the order of DeviceMonitor::Kind

    std::unique_ptr<Transport> transport; // none while closed
    DeviceMonitor deviceMonitor;
    QTimer refreshTimer;
    QString openPortName;          // the last one, chosen again when it comes back
    QVector<HidDevice> hidDevices; // as their box lists them
};
