#pragma once

#include "debugger/transport.h"

#include <QSerialPort>

struct SerialSettings
{
    QString port;
    int baudRate = 115200;
    QSerialPort::DataBits dataBits = QSerialPort::Data8;
    QSerialPort::Parity parity = QSerialPort::NoParity;
    QSerialPort::StopBits stopBits = QSerialPort::OneStop;
};

class SerialTransport : public Transport
{
    Q_OBJECT

public:
    explicit SerialTransport(const SerialSettings &settings);

    QString name() const override { return port.portName(); }
    QString open() override;
    void send(const QByteArray &block) override;

private:
    void handleError(QSerialPort::SerialPortError error);

    QSerialPort port;
};
