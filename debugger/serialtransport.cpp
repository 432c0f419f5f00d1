#include "debugger/serialtransport.h"

SerialTransport::SerialTransport(const SerialSettings &settings)
{
    port.setPortName(settings.port);
    port.setBaudRate(settings.baudRate);
    port.setDataBits(settings.dataBits);
    port.setParity(settings.parity);
    port.setStopBits(settings.stopBits);
    port.setFlowControl(QSerialPort::NoFlowControl);
}

QString SerialTransport::open()
{
    if (!port.open(QIODevice::ReadWrite))
        return port.errorString();
    connect(&port, &QSerialPort::readyRead, this, [this] { emit received(port.readAll()); });
    connect(&port, &QSerialPort::bytesWritten, this, [this] {
        if (port.bytesToWrite() == 0)
            emit sent();
    });
    connect(&port, &QSerialPort::errorOccurred, this, &SerialTransport::handleError);
    return {};
}

void SerialTransport::send(const QByteArray &block)
{
    port.write(block);
}

void SerialTransport::handleError(QSerialPort::SerialPortError error)
{
    if (error == QSerialPort::NoError || error == QSerialPort::TimeoutError)
        return;
    port.disconnect(this); // a dead port repeats its error
    emit lost();
}
