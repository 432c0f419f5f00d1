#pragma once

#include "debugger/transport.h"

#include <QSerialPort>
#include <QTimer>
#include <deque>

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
    ~SerialTransport() override;

    QString name() const override { return port.portName(); }
    QString open() override;
    void send(const QVector<QByteArray> &frames) override;
    int dropUnsent(Drop drop) override;

private:
    void writeNext();
    int bytesInDriver() const;
    void handleError(QSerialPort::SerialPortError error);

    QSerialPort port; // gets little at a time: what is not in it yet can be dropped, frame by frame
    std::deque<QByteArray> queue;
    std::deque<int> begun; // lengths of the frames in the port; the first ones may have left
    QTimer writeTimer;
};
